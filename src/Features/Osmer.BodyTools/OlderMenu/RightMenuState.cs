namespace Osmer.BodyTools;

/// <summary>The levels of the menu as snapshots, bookmarks and marks store them: "1,2,0", a value for each position.</summary>
internal static class RightMenuState
{
    /// <summary>The oldest form: a value that means nothing, those of the known ids, and two more that mean nothing.</summary>
    private const int FixedFormLength = 1 + RightMenuControll.KnownIds + 2;

    public static string Write(RightMenuControll menu) =>
        string.Join(',', menu.Positions.TakeWhile(item => item is not null).Select(item => CellText.Of(item!.RightMenuData_.nowLayerNo)));

    /// <summary>A value that is no number ends it.</summary>
    /// <param name="rebuildFor">The view whose menu is built first, unless the text has the oldest form.</param>
    public static void Read(RightMenuControll menu, string? text, string? rebuildFor)
    {
        if (menu.Positions.Count == 0 || string.IsNullOrEmpty(text)) return;
        var values = text.Split(',');
        if (values.Length == FixedFormLength) values = [.. Enumerable.Range(1, RightMenuControll.KnownIds).Except(menu.diffBodyRightMenuLayer).Select(id => values[id])];
        else if (rebuildFor is not null) menu.InitNewRightMenu(rebuildFor);

        foreach (var (item, value) in menu.Positions.Zip(values))
        {
            if (item is null || CellText.Whole(value) is not { } level) return;
            if (!item.IsUsable) continue;
            if (item.RightMenuData_.iconIndex == RightMenuData.SkeletonId) menu.GugeViewChange_?.ChangeState(level, true);
            else item.SetLevel(level);
        }
    }
}
