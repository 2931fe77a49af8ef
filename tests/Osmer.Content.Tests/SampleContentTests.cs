using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests;

public class SampleContentTests
{
    /// <summary>Whoever renames or removes a part learns here which tables and texts speak of it, without building the body.</summary>
    [Fact]
    public void Tables_and_texts_fit_the_parts_of_the_body()
    {
        var content = Path.Combine(Root(), "content");
        var described = Description.Read(Path.Combine(content, "body")).Parts;
        var names = PartNames.Read(Path.Combine(content, "body"));
        var parts = from part in described
                    from side in part.Sides ? "LR" : "L"
                    from naming in names.All(part, side)
                    select new PartEntry { Name = naming.Name, Set = naming.Set, System = naming.System, Region = naming.Region, Group = naming.Group ?? "", Layer = naming.Layer, Tissue = part.Tissue, Chinese = naming.Chinese, English = naming.English };

        var tables = TableFolder.Read(Path.Combine(content, "tables"), "content/tables");
        var all = BodyRows.AddTo(tables, new BodyCatalogue("", [.. parts], names.Groups), TableFolder.Read(Path.Combine(content, "texts"), "content/texts"));
        var (chinese, english) = TableFolder.Finish(tables, all);
        Assert.Equal(chinese.Keys, english.Keys);

        var icons = from table in tables
                    from column in table.Columns
                    where (table.Name, column.Name) is ("res_classify", "res_fy_icon_url") or ("veva_right_menu", "normal_img")
                    from row in table.Rows
                    select row[column.Name];
        Assert.All(icons, icon => Assert.True(File.Exists(Path.Combine(content, "ui", "icons", icon + ".svg")), $"There is no icon '{icon}'."));
    }

    private static string Root()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Osmer.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
