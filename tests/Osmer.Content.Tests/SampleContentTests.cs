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

    [Fact]
    public void A_muscle_has_its_bones_and_shares_its_supply_with_muscles_of_its_own_side()
    {
        var (_, english) = TableDraft.Of(Path.Combine(Root(), "content"));
        IEnumerable<string> Read(string name, string column, string where, Func<string, bool> holds)
        {
            var (table, rows) = english.Single(table => table.Key.Name == name);
            var columns = table.Stored.Select(stored => stored.Name).ToList();
            return rows.Where(row => holds(row[columns.IndexOf(where)])).Select(row => row[columns.IndexOf(column)]);
        }

        Assert.Equal(["JianJiaGu_R,RaoGu_R"], Read("veva_submodel_relation", "related_models", "sm_name", name => name == "GongErTouJiDuanTou_R"));
        var contents = Read("res_relation", "rw_ids", "sm_name", name => name == "GangXiaJi_L").Single().Split(',');
        Assert.Equal(
            ["GangXiaJi_L,SuoGuXiaDongMai_L,GangShangJi_L", "GangXiaJi_L,BiCongShangGan_L,GangShangJi_L"],
            Read("res_web", "content", "rw_id", contents.Contains).TakeLast(2));
        Assert.Contains("Suprascapular nerve", Read("res_web", "title", "rw_id", contents.Contains).Last());
    }

    [Fact]
    public void A_group_of_the_layer_tree_has_its_texts_and_lists_all_that_lies_below_it()
    {
        var groups = TableDraft.Of(Path.Combine(Root(), "content")).Chinese.Keys.Single(table => table.Name == "res_model_parent").Rows.ToDictionary(row => row["name"]);
        Assert.Empty(groups.Where(group => group.Value["description"].Length == 0 || group.Value["description@en"].Length == 0).Select(group => group.Key));
        Assert.Contains("GuZhiJi_R", groups["DaTuiJi"]["load_model_list"]);

        // It lies in the abdomen, but is a muscle of the hip.
        Assert.Equal(["RenTi", "JiRou", "XiaZhiJi", "KuanJi", "QiaYaoJi_L"], groups.Keys.Where(name => groups[name]["load_model_list"].Contains("YaoDaJi_L")).OrderByDescending(name => groups[name]["load_model_list"].Length));
    }

    private static string Root()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Osmer.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
