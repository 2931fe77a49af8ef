namespace Osmer.Viewer.Models;

/// <summary>Whether a part is lit as a selected one.</summary>
public enum ModelSelectType
{
    Highlight,
    None,
}
