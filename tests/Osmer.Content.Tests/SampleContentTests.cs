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

    /// <summary>Whoever adds many parts learns here that they need a group. The male and the female form of a part both count.</summary>
    [Fact]
    public void Every_group_of_the_layer_tree_can_be_taken_in_at_a_glance_and_has_its_texts()
    {
        var tables = TableDraft.Of(Path.Combine(Root(), "content")).Chinese.Keys.ToDictionary(table => table.Name, table => table.Rows);
        var groups = tables["res_model_parent"];
        var parents = tables["veva_submodel"].Where(part => !part["sm_name"].StartsWith("PSJ_")).Select(part => part["layer_parent_name"])
            .Concat(groups.Select(group => group["parent_name"]));
        Assert.Equal(["ZhuiJianPan"], parents.Where(name => name.Length > 0).CountBy(name => name).Where(rows => rows.Value > 16).Select(rows => rows.Key));
        Assert.DoesNotContain(groups, group => group["description"].Length == 0 || group["description@en"].Length == 0);
    }

    private static string Root()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Osmer.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
