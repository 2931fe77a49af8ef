/*
 * Reads the views from the database once, then filters that list in memory whenever the text
 * changes. The list control draws and opens rows by their index in shown, so shown and the item
 * count must change together, as Fill does.
 */
using Osmer.Ui;
using Osmer.Core.Data;

namespace Osmer.Desktop.Host;

/// <summary>Lists the views that can be opened, and finds them by name or number.</summary>
internal sealed class ViewsPage
{
    private readonly List<veva_noun> all;
    private readonly UiInput filter;
    private readonly UiList list;
    private List<veva_noun> shown = [];

    public ViewsPage(UiComponent panel, Action<string> open)
    {
        all = [.. DBUtils._DBInstance().SelectTableDataByProperty<veva_noun>("veva_noun").Where(view => view is { is_delete: "n", sceneType: not "NULL" })];
        filter = panel.Find<UiInput>("viewsPage/filter")!;
        list = panel.Find<UiList>("viewsPage/views")!;
        list.ItemRenderer = (index, item) =>
        {
            var row = (UiButton)item;
            row.Title = shown[index].nounName;
            row.GetChild<UiText>("number")!.Text = shown[index].nounNo;
        };
        list.OnClickItem.Add(happened => open(shown[list.ItemIndexOf((UiObject)happened.Data!)].nounNo));
        filter.OnChanged.Add(Fill);
        // Comes after the renderer is set, since this first filling gives the list its rows.
        Fill();
    }

    /// <summary>
    /// Shown is replaced before the count, because the renderer looks rows up in it. An empty
    /// filter is contained in every text and so lists all views; "002" finds a number that has it
    /// at any place.
    /// </summary>
    private void Fill()
    {
        var wanted = filter.Text.Trim();
        shown = all.FindAll(view => Holds(view.nounName, wanted) || Holds(view.nounNo, wanted));
        list.ItemCount = shown.Count;
    }

    private static bool Holds(string text, string wanted) => text.Contains(wanted, StringComparison.OrdinalIgnoreCase);
}
