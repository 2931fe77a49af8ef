namespace Osmer.Marks;

/// <summary>One tab of the model library with its groups.</summary>
public sealed record ListMenuDataI(string fy_name, IReadOnlyList<ListMenuData> list)
{
    public string Caption => BrowserText.Pick(fy_name, list[0].list[0].fy_name_en);

    /// <summary>Tabs and groups come in the order in which the entries first name them.</summary>
    public static List<ListMenuDataI> Of(IEnumerable<MenuData> entries) =>
    [
        .. entries.GroupBy(entry => entry.fy_name).Select(tab => new ListMenuDataI(
            tab.Key, [.. tab.GroupBy(entry => entry.type_name).Select(group => new ListMenuData(group.Key, [.. group]))])),
    ];
}
