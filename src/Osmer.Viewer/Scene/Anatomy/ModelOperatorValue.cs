namespace Osmer.Viewer.Scene;

/// <summary>The states of parts in state lists, and the changes that a whole list can take.</summary>
public enum ModelOperatorValue
{
    HighLight = -3,
    NoCollider = -1,
    Display = -1,
    Hide = 0,
    Transparet = 1,
    CannotClickTransparent = 2,
    CannotClickDisplay = 3,
    CannotClickHide = 4,
    NoHighLight = 20,
    NoTransparet = 21,
}
