namespace Osmer.Viewer.Ui;

/// <summary>The buttons of the main canvas whose work a feature does.</summary>
public enum MainTool
{
    Home,
    Split,
    Cut,
    AR,
    RightMenu,
    LeftMenu,
    PaintMap,
    PaintMapSave,
    Label,
    Mark,
    BookMark,
    BookSave,
    Share,
}
