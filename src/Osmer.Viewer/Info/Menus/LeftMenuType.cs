namespace Osmer.Viewer.Info;

/// <summary>The tools whose use can be undone.</summary>
public enum LeftMenuType
{
    SplitMenu,
    TeachMenu,
    ARMenu,
    CursorMenu,
    CutMenu,
}
