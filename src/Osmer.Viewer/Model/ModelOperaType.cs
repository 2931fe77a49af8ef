namespace Osmer.Viewer.Models;

/// <summary>What can be done to the look of a part.</summary>
public enum ModelOperaType
{
    CancelHighlight,
    CancelTansparent,
    CancelDye,
    Display,
    Hide,
    DyeJk,
    DyeYd,
    DyeWd,
    DyeXt,
    DyeYc,
    DyeSd,
    Highlight,
    Transparent,
    Normal,
    OverCursor,
    CancelOverCursor,
}
