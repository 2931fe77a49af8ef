namespace Osmer.Information;

/// <summary>The tools whose use can be undone.</summary>
public enum LeftMenuType
{
    SplitMenu,
    TeachMenu,
    ARMenu,
    CursorMenu,
    CutMenu,
}
