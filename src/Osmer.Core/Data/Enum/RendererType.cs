namespace Osmer.Core.Data;

/// <summary>How a part is drawn: by a mesh that follows its bones, by a plain mesh, or as an object that is only switched on and off.</summary>
public enum RendererType
{
    Unknown,
    Skinned,
    Mesh,
    Entita,
}
