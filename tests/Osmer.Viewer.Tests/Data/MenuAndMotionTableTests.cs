/*
 * Checks the menu, animation and acupoint definitions that are put together from several linked
 * tables. The constructor writes the authored tables and then `Rows`, whose small, partly broken
 * entries are the input of most tests here. Lists in a column are separated by commas, groups
 * stand in brackets joined by colons, and a frame and its value are joined by "#". The tests look
 * at the assembled objects, and change them to see that the next look-up isn't affected.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Tests.Data;

public sealed class MenuAndMotionTableTests : IDisposable
{
    /// <summary>
    /// The entries depend on each other by number: A1 uses menu 90 and the dye menus 901 and 902,
    /// and S leads through stages, joints and menu data to the menu m. Changing a number or the
    /// order of rows can therefore upset several tests.
    /// </summary>
    private const string Rows = """
        insert into veva_noun (nounNo, rm_list, rm_layerlist_list, layer_list, is_delete) values
            ('M', '90,x,91,92', '(3,7,1):(1):(1)', '7,1,5', 'n'), ('A1', '90', '(1)', '1', 'n'), ('A2', '', '', '', 'n');
        insert into veva_RightMenuData (rm_id, layer_no, model_list) values (90, 1, 'a,b'), (90, 3, 'c');
        insert into veva_noun_relation (nounNo, relationNo, is_delete) values ('A3', 'A1', 'n'), ('A2', 'A1', 'y');
        insert into osmer_anim_info (am_no, start_time, end_time, tpose, dye_menu_id_list, dye_menu_model_list, is_delete) values
            ('A1', 'soon', '2.5', 'p,q', '901,999,x,902', '(a,b):(z):(z)', 'N'), ('A2', '', '', '', '901', 'c', 'n'), ('A3', '', '', '', '', '', 'n'), ('M', '', '', '', '', '', 'y');
        insert into osmer_anim_dye_menu (dye_id, dye_name, is_delete) values (901, 'mover', 'n'), (902, 'helper', 'n');
        insert into osmer_anim_dy_range (am_no, dy_start, dy_end, is_delete) values ('A1', '12', '48#145.5', 'n'), ('A1', '0#0', '1#1', 'y');
        insert into osmer_anim_relation (id, am_no, parent_id, is_delete) values (901, 'A1', 903, 'n'), (902, 'A1', 901, 'n'), (903, 'A2', 902, 'n');
        insert into res_web (content, icon_url, type) values ('A1', 'film', 'video'), ('A1', 'first', 'animation'), ('A1', 'second', 'animation');
        insert into veva_anim_info (am_no, stage_no_list, is_loop) values ('S', 's2,s1,none', 1);
        insert into veva_anim_stage (stage_no, joint_id_list, dy_id_list, start_end_time) values ('s1', 'j', 'r', '0.5,2'), ('s2', 'j', '', '3.5');
        insert into veva_anim_joint (joint_no, menu_data_id_list) values ('j', 'd');
        insert into veva_anim_dynamic_range (dy_no, dy_start, dy_end) values ('r', '1#x', '24#90');
        insert into veva_anim_menu_data (menu_data_no, menu_no, model_list) values ('d', 'm', 'a');
        insert into veva_anim_menu_info (menu_no, menu_ch_name) values ('m', 'movers');
        insert into acu_jl_buwei (jl_id, qiu_list) values (901, 'a#1,b'), (903, 'c');
        insert into acu_noun (noun_no, jl_list) values ('L', '903,901');
        insert into acu_submodel (id, qiu, name, dingwei) values ('1', 'o''clock', 'early', 'here'), ('2', 'o''clock', 'late', 'there')
        """;

    private readonly SampleContent content = new();

    public MenuAndMotionTableTests()
    {
        AuthoredTables.WriteInto(content);
        // `Rows` only inserts, so the tables have to be there already. It is run directly on the
        // file, without DBUtils, and so has to come before the first look-up.
        SampleContent.Run(content.ChinesePath, Rows);
    }

    public void Dispose() => content.Dispose();

    [Fact]
    public void The_menus_of_the_whole_body_follow_the_language_and_a_change_row()
    {
        var menus = Menus("VEVA0001");
        Assert.Equal(15, menus.Count);
        Assert.Equal(("肌肉", 4, 4), (menus[2].RmName, menus[2].TotalLayer, menus[2].NowLayerNo));
        Assert.Equal("肌肉", ResModelParentDefined.GetInstance().GetDefinitionByName("JiRou")!.ch_name);

        MultiLanguageSystem.Instance.SetLanguage("en");
        Assert.Equal("Muscles", Menus("VEVA0001")[2].RmName);
        Assert.Equal("JiRou", ResModelParentDefined.GetInstance().GetDefByChName("Muscles")!.name);

        // The change row carries only the key and rm_list. Both the menus and the list of numbers
        // must show the new value afterwards, so neither may answer from an older reading.
        var change = new JObject { ["type"] = "update", ["table"] = "veva_noun", ["data"] = """{"nounNo":"VEVA0001","rm_list":"1,2"}""" };
        DBUtils._DBInstance().ExecuteQuery(new BaseDefined { tableName = "veva_noun", PrimaryKey = "nounNo" }.GetSqlByUpdateData(new(change))!);
        Assert.Equal([1, 2], Menus("VEVA0001").Select(menu => menu.RmId));
        Assert.Equal("1,2", RightMenuRmListDefined.GetInstance().GetRmList("VEVA0001")!.rmList);
    }

    [Fact]
    public void Layers_stand_as_the_view_offers_them_and_a_broken_entry_costs_only_itself()
    {
        var menus = Menus("M");
        // The lists belong together by position, and the unreadable x still uses up its place. So
        // 90 gets (3,7,1) with layer 7, the second of three; 91 gets the third group, (1), with
        // layer 5, which isn't in it and gives 0; 92 has no group left and gets no layers.
        Assert.Equal([(90, 3, 2), (91, 1, 0), (92, 0, 0)], menus.Select(menu => (menu.RmId, menu.TotalLayer, menu.NowLayerNo)));
        // The layers keep the order 3, 7, 1 of the view. Layer 7 has no row in veva_RightMenuData
        // and stays in place with an empty list, or the position above would be wrong.
        Assert.Equal(["c", "", "a b"], menus[0].OsmerRightMenuDataDefinitions.Select(layer => string.Join(' ', layer.ModelNameList)));

        menus[0].OsmerRightMenuDataDefinitions[0].ModelNameList.Clear();
        Assert.Equal(["c"], Menus("M")[0].OsmerRightMenuDataDefinitions[0].ModelNameList);
        // An empty menu list gives an empty result, while an unknown view gives null.
        Assert.Empty(Menus("A2"));
        Assert.Null(OsmerRightMenuDefined.GetInstance().GetRightMenusByNounNo("none"));
    }

    [Fact]
    public void An_animation_arrives_whole_and_is_the_callers_own()
    {
        var animations = OsmerAnimInfoDefined.GetInstance();
        var first = animations.GetAnimInfoByNounNo("A1")!;
        // A2 uses dye menu 901 too, with the model c. It is looked up before `first` is examined,
        // to show that the models of A1 aren't overwritten through the shared menu.
        Assert.Equal(["c"], animations.GetAnimInfoByNounNo("A2")!.OsmerAnimDyeMenuDefinitions.Single().ModelNameList);

        // The start 'soon' is no number and becomes 0, while the end is still read. The 'N' in
        // capitals counts as live.
        Assert.Equal(("A1", 0f, 2.5f, 90), (first.AnimNoun.nounNo, first.StartTime, first.EndTime, first.OsmerRightMenuDefinitions.Single().RmId));
        // Positions count here too: 999 has no row and x is no number, but they use up the two
        // groups (z). That leaves 902 without models.
        Assert.Equal(["mover a b", "helper "], first.OsmerAnimDyeMenuDefinitions.Select(menu => $"{menu.DyeName} {string.Join(' ', menu.ModelNameList)}"));
        // The start '12' has no "#" and is read as 0, not as frame 12. The second range of A1 is
        // marked as deleted and doesn't appear.
        Assert.Equal([(0f, 48f, 145.5f)], first.OsmerAnimDyRangeDefinitions.Select(range => (range.StartFrame, range.EndFrame, range.EndVaule)));
        // The film comes first in the table but has another type; of the two animation rows the
        // first one counts.
        Assert.Equal("first", OsmerAnimIconDefined.GetInstance().GetIconUrlByAmNo("A1"));

        first.IsMirror = true;
        first.TposeNameList.Clear();
        first.OsmerRightMenuDefinitions[0].NowLayerNo = 0;
        var second = animations.GetAnimInfoByNounNo("A1")!;
        Assert.Equal((false, 2, 1), (second.IsMirror, second.TposeNameList.Count, second.OsmerRightMenuDefinitions[0].NowLayerNo));
    }

    /// <summary>
    /// A3 has no view row of its own and takes that of A1. The relation of A2 is deleted, so it
    /// keeps its own view, and the animation row of M is deleted, which gives null although the
    /// view M exists.
    /// </summary>
    [Theory]
    [InlineData("A3", "A1")]
    [InlineData("A2", "A2")]
    [InlineData("M", null)]
    [InlineData("none", null)]
    public void An_animation_needs_a_live_row_and_takes_the_view_of_a_live_relation(string number, string? view) =>
        Assert.Equal(view, OsmerAnimInfoDefined.GetInstance().GetAnimInfoByNounNo(number)?.AnimNoun.nounNo);

    [Fact]
    public void The_tree_ends_although_a_child_has_its_parents_number_and_the_links_form_a_loop()
    {
        // The links run 901, 902, 903 and back to 901. The child 902 has the number A1 like its
        // parent, so it must be told apart by id, and the walk has to stop at 903 because 901 is
        // already above it.
        var child = Assert.Single(OsmerAnimRelationDefined.GetInstance().GetRelationInfoByAmNo("A1")!.Children);
        var last = Assert.Single(child.Children);
        Assert.Equal((902, "A2"), (child.Id, last.AnimInfoDefinition!.AmNo));
        Assert.Empty(last.Children);
    }

    [Fact]
    public void A_staged_animation_arrives_whole_and_is_the_callers_own()
    {
        var stages = VevaAnimInfoDefined.GetInstance().GetAnimInfoByAmNo("S")!.StageDefinitions;
        // The column lists s2, s1, none, but the stages come in the order of their table, and the
        // one without a row is dropped. A time needs both parts: '3.5' alone gives 0 and 0.
        Assert.Equal([("s1", 0.5f, 2f), ("s2", 0f, 0f)], stages.Select(stage => (stage.StageNo, stage.StartTime, stage.EndTime)));
        // In '1#x' only the part behind the "#" is unreadable, so frame 1 is kept and the value
        // becomes 0.
        Assert.Equal([(1f, 0f, 90f)], stages[0].AnimDynamicRangeDefinitions.Select(range => (range.StartFrame, range.StartVaule, range.EndVaule)));
        var entry = stages[1].AnimJointDefinitions.Single().MenuDataDefinitions.Single();
        Assert.Equal("movers", entry.MenuInfoDefinition!.MenuChName);

        // The joint j is shared by both stages, and the change is made at the deepest level, so a
        // copy of the outer object alone wouldn't be enough.
        entry.ModelList = "changed";
        Assert.Equal("a", VevaAnimInfoDefined.GetInstance().GetAnimInfoByAmNo("S")!.StageDefinitions[1].AnimJointDefinitions[0].MenuDataDefinitions[0].ModelList);
    }

    [Fact]
    public void Meridians_come_in_the_order_of_the_table_and_an_acupoint_as_the_host_expects_it()
    {
        var lines = OsmerAcuJlBuweiDefined.GetInstance().GetJlListByIds(OsmerAcuNounDefined.GetInstance().GetAcuNounByNoun("L")!.JlList);
        // The noun lists 903 before 901; the order of the table decides.
        Assert.Equal([901, 903], lines.Select(line => line.JlId));
        lines[0].QiuList = "a,b";
        Assert.Equal("a#1,b", OsmerAcuJlBuweiDefined.GetInstance().GetJlListById("901")!.QiuList);

        // Two rows share this name: the object is made from the last one, and its id is null
        // although the row has one. The start of the JSON also fixes the names and order of the
        // first members.
        Assert.StartsWith("""{"id":null,"name":"late","acu_name":""", Newtonsoft.Json.JsonConvert.SerializeObject(OsmerAcuSubmodelDefined.GetSubModelByQiu("o'clock")));
        // The position, in contrast, comes from the first of the two rows, and an unknown name
        // gives an empty text instead of null.
        Assert.Equal(("here", ""), (OsmerAcuSubmodelDefined.QueryDingweiBySmName("o'clock"), OsmerAcuSubmodelDefined.QueryDingweiBySmName("none")));
    }

    private static List<OsmerRightMenuDefinition> Menus(string view) => OsmerRightMenuDefined.GetInstance().GetRightMenusByNounNo(view)!;
}
