namespace Osmer.Viewer.Relations;

/// <summary>Titles and icons of the tabs by the number of their classification, kept in memory as long as they hold.</summary>
public sealed class ClassificationTable() : DefinitionTable("res_classify")
{
    private static readonly string[] Columns = ["res_fy_id", "res_fy_name", "res_fy_icon_url", "select_icon_url"];

    private Dictionary<string, RowMap> entries = [];

    public static IReadOnlyDictionary<string, RowMap> Entries => Loaded<ClassificationTable>().entries;

    protected override void Read(DbRows rows) =>
        entries = rows.Select(row => new RowMap(row, Columns)).DistinctBy(row => row.PlainText("res_fy_id")).ToDictionary(row => row.PlainText("res_fy_id"));
}
