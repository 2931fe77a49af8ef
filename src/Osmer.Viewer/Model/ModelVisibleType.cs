namespace Osmer.Viewer.Models;

/// <summary>Whether a part is to be shown.</summary>
public enum ModelVisibleType
{
    Display,
    Hide,
}
