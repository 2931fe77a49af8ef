/*
 * Puts a chip in the bar for each group of Browser.animList and shows the cards of the chosen
 * group, at first the foremost one.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A tab of the library that shows the cards of one group at a time.</summary>
internal sealed class DynamicContentScrollView : BrowserTab
{
    private readonly List<UiButton> entries = [];

    public DynamicContentScrollView(UiComponent screen) : base(screen, "GridTab")
    {
        foreach (var group in Browser.animList)
        {
            var entry = UIManager.Ui.Packages.Create<UiButton>(Package, "GroupChip");
            entry.Title = group.Caption;
            entry.OnClick.Add(() => Show(entry, group));
            Part<UiComponent>("Bar1").AddChild(entry);
            entries.Add(entry);
        }
        // An empty animList offers nothing to index, so the tab then stays without cards.
        if (entries.Count > 0) Show(entries[0], Browser.animList[0]);
    }

    private void Show(UiButton chosen, ListMenuData group)
    {
        // One pass selects the clicked chip and resets the others, which keeps a single one
        // selected.
        foreach (var entry in entries) entry.Selected = entry == chosen;
        ClearRows();
        foreach (var data in group.list) _ = new ImageItem(Content, data);
    }
}
