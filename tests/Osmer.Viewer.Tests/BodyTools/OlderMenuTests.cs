/*
 * Runs the right-hand menu against a small body whose rows are written before each test. The
 * constructor fills the tables, opens BODY and builds the menu; the tests then drive
 * RightMenuUIcontroll and compare its levels, as GetRMState joins them, with the parts that the
 * bench shows. Levels and parts are checked together because some calls move only the rings while
 * others also show or hide parts.
 */
using Osmer.BodyTools;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Scene;

namespace Osmer.Viewer.Tests.BodyTools;

public sealed class OlderMenuTests : IDisposable
{
    private readonly OlderViewBench bench = new();

    public OlderMenuTests()
    {
        // A level is a position in an item's layer list, not a layer number. Item 3 has the layers
        // (2,7) and starts at layer 7, which is position 2, so the menu begins at 1,2,0.
        SampleContent.Run(bench.Content.ChinesePath, """
            create table veva_right_menu (rm_id, rm_name, normal_img);
            create table veva_RightMenuData (id, rm_id, layer_no, model_list, rm_name, blueform_list);
            insert into veva_right_menu values (1, '骨骼', ''), (3, '肌肉', ''), (6, '神经', '');
            insert into veva_RightMenuData (rm_id, layer_no, model_list) values (1, 1, 'Arm'), (3, 2, 'Leg'), (3, 7, 'Head_1,Head_2'), (6, 1, 'Nerve');
            update veva_submodel set rm_id = 3, layer = 7 where sm_name = 'Head_2';
            update veva_noun set rm_list = '1,3,6', rm_layerlist_list = '(1):(2,7):(1)', layer_list = '1,7,0', secondLoad = 'GG,heads:nerves',
                submodelList = '{"Arm":-1,"Leg":-1,"Head_1":-1,"Head_2":-1,"Nerve":0}' where nounNo = 'BODY'
            """);
        DefinedManager.Reset();
        bench.Open("BODY");
        RightMenuControll.instance.InitNewRightMenu("BODY");
    }

    private static RightMenuUIcontroll Menu => RightMenuUIcontroll.instance;

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// An empty text keeps the start 1,2,0, and a fourth value is dropped. The list of fifteen is
    /// read at the places 1, 3 and 6, the rm_id of the items, giving 0,1,1. 7,5,-1 is clamped to
    /// 5,2,0. From an unreadable value on, the start levels stay, so the 1 after x is not taken.
    /// </summary>
    [Theory]
    [InlineData("", "1,2,0")]
    [InlineData("1,2,0", "1,2,0")]
    [InlineData("0,1,1,9", "0,1,1")]
    [InlineData("9,0,8,1,8,8,1,8,8,8,8,8,8,7,7", "0,1,1")]
    [InlineData("7,5,-1", "5,2,0")]
    [InlineData("0,x,1", "0,2,0")]
    public void Stored_levels_set_the_rings_and_show_or_hide_nothing(string stored, string levels)
    {
        Assert.Equal("", bench.Hear(() => Menu.ReciveRMState(stored, false, "BODY", false)));
        Assert.Equal((levels, "Arm Head_1 Head_2 Leg"), (Menu.GetRMState(), bench.Shown));
        Assert.Equal(levels, string.Join(',', RightMenuControll.instance.Items.Select(item => item.Ring.Level)));
    }

    [Fact]
    public void Steps_stay_within_the_layers_until_nothing_is_left()
    {
        var muscles = RightMenuControll.instance.Find(3)!;
        // The muscles already stand at their top, 2, so this step changes nothing and the next one
        // leads to 1.
        Menu.ClickAddBtn(muscles);
        Menu.ClickReduceBtn(muscles);
        bench.Hear(() => Menu.SetModelLayer("神经", 4));
        Assert.Equal(("1,1,1", "Arm Leg Nerve", false), (Menu.GetRMState(), bench.Shown, Menu.AreAllLayersOff));

        // Numbers count the items from 1, so 0 and 4 meet none and must do no harm; -1 ends at 0.
        for (var item = 0; item <= 4; item++) Menu.SetModelLayer(item, -1);
        Assert.Equal(("0,0,0", "", true), (Menu.GetRMState(), bench.Shown, Menu.AreAllLayersOff));
    }

    [Fact]
    public void A_found_part_raises_its_item_to_the_position_of_its_layer()
    {
        Menu.SetModelLayer(2, 0);
        bench.Scenes.LayerMenuState = "0";
        // Head_2 lies in layer 7, the second of its item, so the ring rises from 0 to 2 while its
        // parts stay hidden.
        Menu.RefreshRightMenuByModelNames(["Head_2", "unknown"]);
        Assert.Equal(("1,2,0", "Arm"), (Menu.GetRMState(), bench.Shown));
    }

    [Fact]
    public void The_rings_follow_what_was_hidden_and_shown_beside_them_and_step_on_from_there()
    {
        bench.Registry.HideAllModel();
        bench.Registry.Hidemodel("Leg", true);
        Menu.FollowParts(["Leg"]);
        Assert.Equal(("0,1,0", "Leg"), (Menu.GetRMState(), bench.Shown));

        Menu.ClickAddBtn(RightMenuControll.instance.Find(1)!);
        Menu.ClickAddBtn(RightMenuControll.instance.Find(3)!);
        Assert.Equal(("1,2,0", "Arm Head_1 Head_2 Leg"), (Menu.GetRMState(), bench.Shown));
        Menu.ClickReduceBtn(RightMenuControll.instance.Find(3)!);
        Assert.Equal("Arm Leg", bench.Shown);
    }

    [Fact]
    public void The_skeleton_ends_at_the_level_that_was_asked_for_last()
    {
        Assert.Equal("enterGXJG enterGXBZ", bench.Hear(() =>
        {
            Menu.SetModelLayer(1, 5);
            Menu.SetModelLayer(1, 3);
        }));
        Assert.Equal("3,2,0", Menu.GetRMState());
        Assert.Equal("enterGXJG enterZTR", bench.Hear(() => Menu.SetModelLayer(1, 1)));
        Assert.Equal(("1,2,0", "Arm Head_1 Head_2 Leg"), (Menu.GetRMState(), bench.Shown));
    }
}
