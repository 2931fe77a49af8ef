using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Viewer.Tests.Data;

/// <summary>The content databases as the builder makes them from the authored tables, without the meshes of the body.</summary>
public static class AuthoredTables
{
    private static readonly Lazy<(Dictionary<Table, List<string[]>> Chinese, Dictionary<Table, List<string[]>> English)> Rows = new(Finish);

    /// <summary>Puts them in the place of the small sample databases.</summary>
    public static void WriteInto(SampleContent content)
    {
        DBUtils._DBInstance().CloseAllDB();
        Osmer.Content.Tables.DatabaseFile.Write(content.ChinesePath, Rows.Value.Chinese, false, "test");
        Osmer.Content.Tables.DatabaseFile.Write(content.EnglishPath, Rows.Value.English, true, "test");
    }

    private static (Dictionary<Table, List<string[]>>, Dictionary<Table, List<string[]>>) Finish()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Osmer.slnx"))) root = Path.GetDirectoryName(root)!;
        return TableDraft.Of(Path.Combine(root, "content"));
    }
}
