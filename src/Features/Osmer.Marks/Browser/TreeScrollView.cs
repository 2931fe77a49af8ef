/*
 * Makes one AnatomyItem for each group of the tab in front, opens or folds them together, and
 * shows foldOn or foldOff according to isOpenAll.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A tab of the library whose groups stand below each other and fold.</summary>
internal sealed class TreeScrollView : BrowserTab
{
    private readonly List<AnatomyItem> rows;

    public TreeScrollView(UiComponent screen) : base(screen, "TreeTab")
    {
        // With isOpenAll false the first group still begins open.
        rows = [.. Browser.animList.Select((group, place) => new AnatomyItem(Content, group, Browser.isOpenAll || place == 0))];
        Part<UiButton>("foldOn").OnClick.Add(() => OpenAll(true));
        Part<UiButton>("foldOff").OnClick.Add(() => OpenAll(false));
        FreshFoud();
    }

    private void OpenAll(bool isOpen)
    {
        // Kept in Browser rather than here, so a tab built later begins the same way.
        Browser.isOpenAll = isOpen;
        foreach (var row in rows) row.SetOpen(isOpen);
        FreshFoud();
    }

    private void FreshFoud() => (Part<UiButton>("foldOn").Visible, Part<UiButton>("foldOff").Visible) = (!Browser.isOpenAll, Browser.isOpenAll);
}
