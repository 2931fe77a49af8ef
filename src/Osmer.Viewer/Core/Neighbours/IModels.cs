namespace Osmer.Viewer.Core;

/// <summary>The state of the body's parts, as far as the core touches it.</summary>
public interface IModels
{
    void UpdateModelInfo()
    {
    }
}
