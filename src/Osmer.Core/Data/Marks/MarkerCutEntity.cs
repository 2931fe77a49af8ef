namespace Osmer.Core.Data;

/// <summary>The cut parts of a mark: the archive of their meshes and their list.</summary>
public sealed class MarkerCutEntity
{
    public string timeStamp = "";
    public string zipUrl = "";
    public string zipSize = "";
    public string cutList = "";
}
