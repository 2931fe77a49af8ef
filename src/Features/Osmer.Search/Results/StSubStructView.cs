/*
 * Flattens the chosen sub-group into lines, a folder line followed by its rows, which Render and
 * Tap both read by index. LayOut rebuilds the lines after each change of group or folder.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Structures in a folder for each body system; the tree is laid out flat, so that only the visible rows exist.</summary>
public sealed class StSubStructView : BaseScrollTabSubView
{
    private readonly HashSet<string> closed = [];

    /// <summary>A line without a row is a folder.</summary>
    private List<(string System, SearchResDefinition? Row)> lines = [];

    public override void RefreshRender()
    {
        // Choosing a sub-group opens all folders again.
        closed.Clear();
        LayOut();
    }

    /// <summary>
    /// Rows of the two sex groups stay only if they come from the matching model; others always
    /// stay.
    /// </summary>
    protected override bool StaysInGroup(SearchResDefinition row) => row.MoudleName switch
    {
        SearchResDefined.Male => row.AppId == "JCMXST001M",
        SearchResDefined.Female => row.AppId == "JCMXST001F",
        _ => true,
    };

    protected override void Render(int index, UiButton cell)
    {
        var (system, row) = lines[index];
        cell.RequireController("kind").SelectedPage = row is not null ? "leaf" : closed.Contains(system) ? "closed" : "open";
        if (row is null)
        {
            cell.Require<UiText>("n4").Text = system;
            return;
        }

        // Several parts have the name of their group.
        var english = SubmodelDefined.GetInstance().GetDefByName(row.ResNo)?.sm_en_name ?? ResModelParentDefined.GetInstance().GetDefByChName(row.ResName)?.en_name ?? "";
        // An empty detail hides the second text, so a name is not shown twice.
        ShowRow(cell, row, english == row.ResName ? "" : english);
    }

    protected override void Tap(int index)
    {
        if (lines[index].Row is { } row)
        {
            PhoneSubContentAction(row, IsLocalGroup);
            return;
        }

        // Remove returns false for an open folder, which is then closed.
        if (!closed.Remove(lines[index].System)) closed.Add(lines[index].System);
        LayOut();
    }

    private void LayOut()
    {
        lines = [];
        foreach (var system in currentList.GroupBy(row => row.Classify))
        {
            // A closed folder keeps its own line: one closed with 3 rows and one open with 2 make
            // 4 lines.
            lines.Add((system.Key, null));
            if (!closed.Contains(system.Key)) lines.AddRange(system.Select(row => (system.Key, (SearchResDefinition?)row)));
        }

        contentList.ItemCount = lines.Count;
    }
}
