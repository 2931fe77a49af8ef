using Osmer.Content.Parts;

namespace Osmer.Content.Tests;

public class SampleContentTests
{
    /// <summary>Whoever renames or removes a part learns here which tables and texts speak of it, without building the body.</summary>
    [Fact]
    public void Tables_and_texts_fit_the_parts_of_the_body()
    {
        var content = Path.Combine(Root(), "content");
        var (chinese, english) = TableDraft.Of(content);
        Assert.Equal(chinese.Keys, english.Keys);

        var icons = from table in chinese.Keys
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
