namespace Osmer.Viewer.Models;

/// <summary>Whether a part is faded.</summary>
public enum ModelTransType
{
    Transparent,
    None,
}
