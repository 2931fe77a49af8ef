namespace Osmer.Viewer.Models;

/// <summary>What holds for the selected parts, or for the others because of them.</summary>
public enum SelectManagerState
{
    AlwaysSelelct,
    AlwaysHide,
    AlwaysHideOthers,
    AlwaysTransparent,
    AlwaysTransparentOthers,
}
