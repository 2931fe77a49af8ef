namespace Osmer.Viewer.Scene;

/// <summary>Where a selection came from.</summary>
public enum InputSelectType
{
    Null,
    RightMenu,
    ClickOrTouch,
    ParentMenu,
    LayerMenu,
    SearchMenu,
    BottomMenu,
}
