namespace Osmer.Viewer.Ui;

/// <summary>How the children of a group stand.</summary>
public enum FitterMoudle
{
    vertical,
    horizontal,
    grid,
}
