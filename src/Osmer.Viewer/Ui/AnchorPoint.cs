namespace Osmer.Viewer.Ui;

/// <summary>The point that stays in place when a component is fitted to the screen.</summary>
public enum AnchorPoint
{
    Center,
    UP_Left,
    UP_Right,
    Low_Left,
    Low_Right,
    Top,
    Null,
}
