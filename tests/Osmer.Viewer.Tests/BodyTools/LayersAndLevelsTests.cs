/*
 * Checks the plus and minus buttons that show and hide the layers of a system, and the chain of
 * groups above a chosen part. The constructor writes a small system with two layers and two nested
 * groups into the database and opens the body again so that it is used. The tests then click, undo
 * and redo on one InformationBench and compare three short texts or numbers: Ring for the share of
 * layers shown, Looks for the parts and Chain for the levels.
 */
using Osmer.BodyTools;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Info;

namespace Osmer.Viewer.Tests.BodyTools;

public sealed class LayersAndLevelsTests : IDisposable
{
    private const string Whole = "Arm Leg Rib Head_1 Head_2";

    private readonly InformationBench bench = new();

    /// <summary>
    /// The order matters: the rows are written first, then the definitions are reset and the level
    /// menu is added, and only then is the body opened again.
    /// </summary>
    public LayersAndLevelsTests()
    {
        // The comparison in "1 + (sm_name = 'Leg')" gives 0 or 1, so Arm gets layer 1 and Leg
        // layer 2. The two groups share a caption and name each other as parent, so a walk upwards
        // has to stop by itself.
        SampleContent.Run(bench.Body.Databases[0], """
            create table veva_right_menu (rm_id, rm_name, normal_img);
            create table veva_RightMenuData (id, rm_id, layer_no, model_list, rm_name, blueform_list);
            create table res_model_parent (id, name, ch_name, en_name, description, parent_name, sort, load_model_list);
            insert into veva_right_menu values (1, '骨骼', 'skeleton');
            insert into veva_RightMenuData (rm_id, layer_no, model_list) values (1, 1, 'Arm'), (1, 2, 'Leg');
            insert into res_model_parent (name, ch_name, description, parent_name, load_model_list) values
                ('Limbs', '四肢', 'four of them', 'All', 'Arm,Leg'), ('All', '四肢', 'everything', 'Limbs', 'Arm,Leg,Rib');
            update veva_submodel set rm_id = 1, layer = 1 + (sm_name = 'Leg'), layer_parent_name = 'Limbs' where sm_name in ('Arm', 'Leg');
            update veva_noun set rm_list = '1', rm_layerlist_list = '(1,2)', layer_list = '2' where nounNo = 'BODY'
            """);
        DefinedManager.Reset();
        DBUtils._DBInstance().ExecuteQuery($"update veva_noun set update_time = 'now'");
        SceneFeatures.Current.AddFunction((view, line) => new TopParentChildLevelMenuFunction(view, line.Id, line.IsOn));
        bench.OpenAgain();
    }

    /// <summary>
    /// With two layers the value is 1, 0.5 or 0.
    /// </summary>
    private float Ring => Shown<UiRing>().Last().Value;

    private List<UiButton> Levels => [.. Shown<UiButton>().Where(button => button.Name == "level")];

    /// <summary>
    /// A star marks the selected level, and the text is empty when no level is shown. The outermost
    /// group comes first, the part itself last.
    /// </summary>
    private string Chain => string.Join(' ', Levels.Select(button => button.Title + (button.Selected ? "*" : "")));

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Minus_takes_a_layer_off_and_undo_and_reset_bring_it_back()
    {
        bench.Click("骨骼");
        // Plus with all layers shown changes nothing and must not leave a step to undo.
        bench.Click("n10");
        Assert.DoesNotContain("Previous", bench.Tools);

        bench.Click("n11");
        Assert.Equal((0.5f, "Arm Leg- Rib Head_1 Head_2"), (Ring, bench.Body.Looks));
        // Only one layer is left, so the second of these clicks does nothing. Three clicks on
        // minus therefore need just two undos.
        bench.Click("n11", times: 2);
        bench.Body.Do("undo undo");
        Assert.Equal((1f, Whole), (Ring, bench.Body.Looks));

        bench.Body.Do("redo redo");
        Assert.Equal(0, Ring);
        bench.Click("reset");
        Assert.Equal((1f, Whole), (Ring, bench.Body.Looks));
    }

    [Fact]
    public void Undoing_a_layer_leaves_hidden_what_was_hidden_before()
    {
        bench.Tap("Arm");
        bench.Body.Do("Hide");
        bench.Tap(null);
        bench.Click("骨骼");
        // The first click hides Leg, the second takes off the layer of Arm, which was already
        // hidden by hand. Undoing that layer must not show Arm.
        bench.Click("n11", times: 2);
        bench.Body.Do("undo undo");
        Assert.Equal("Arm- Leg Rib Head_1 Head_2", bench.Body.Looks);

        bench.Body.Do("redo redo undo");
        Assert.Equal("Arm- Leg- Rib Head_1 Head_2", bench.Body.Looks);
    }

    [Fact]
    public void Plus_brings_a_layer_back_around_a_part_and_undo_leaves_it_alone_again()
    {
        bench.Tap("Rib");
        bench.Click("hideOther");
        bench.Click("骨骼");
        bench.Click("n10");
        Assert.Equal(("Arm Leg- Rib* Head_1- Head_2-", false), (bench.Body.Looks, IsAlone()));
        // Isolates Rib once more and takes it back, which has to lead to the state after plus and
        // not to the one before it.
        bench.Click("hideOther");
        bench.Body.Do("undo");
        Assert.Equal(("Arm Leg- Rib* Head_1- Head_2-", false), (bench.Body.Looks, IsAlone()));

        bench.Body.Do("undo");
        Assert.Equal(("Arm- Leg- Rib* Head_1- Head_2-", true), (bench.Body.Looks, IsAlone()));
        // The button must also know again what it had hidden, otherwise this click could not bring
        // back the whole body.
        bench.Click("hideOther");
        Assert.Equal("Arm Leg Rib* Head_1 Head_2", bench.Body.Looks);

        bool IsAlone() => Shown<UiButton>().Single(button => button.Name == "hideOther").Selected;
    }

    [Fact]
    public void Of_two_levels_with_one_caption_the_tapped_one_counts_also_after_undo()
    {
        bench.Tap("Arm");
        Assert.Equal("四肢 四肢 肱骨*", Chain);

        // The layer tree chooses a whole group, of which the part is one.
        bench.Body.Send(SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent("四肢", "Arm", ["Arm", "Leg"]), FunctionID.Layer);
        Assert.Equal("", Chain);
        bench.Body.Do("undo");
        Assert.Equal("四肢 四肢 肱骨*", Chain);

        // A window that has turned brings back a level that was chosen in the other language.
        bench.Body.View.SendMessageInModelView(bench.Body.View.Id, FunctionID.TopParentMenu, SceneMessageCMD.RecoveryParentModelsMenu, new ModelsSelectBackEvent("Everything", "Arm", ["Arm", "Rib"]));
        // No caption reads "Everything". Rib belongs only to the outer of the two groups, and that
        // is the level which gets the star.
        Assert.Equal("四肢* 四肢 肱骨", Chain);

        Levels[0].Click();
        Assert.Equal(("四肢* 四肢 肱骨", "Arm* Leg* Rib* Head_1 Head_2"), (Chain, bench.Body.Looks));
        // Both captions are alike, so the description tells which of the two groups was really
        // chosen.
        Assert.Contains("everything", bench.Texts);

        bench.Tap(null);
        Assert.Equal("", Chain);
        bench.Body.Do("undo");
        Assert.Equal("四肢* 四肢 肱骨", Chain);
        Assert.Contains("everything", bench.Texts);

        bench.Body.Do("Hide undo redo");
        Assert.Equal("四肢* 四肢 肱骨", Chain);
        Assert.Contains("everything", bench.Texts);

        bench.Body.Do("multi undo");
        Assert.Equal("四肢* 四肢 肱骨", Chain);
        // A part without a group has no chain, and leaving the multiple choice must not bring back
        // the old one.
        bench.Body.Send(SceneMessageCMD.ModelClick, "Head_1", FunctionID.SearchFunction);
        Assert.Equal("", Chain);
        bench.Body.Do("multi undo");
        Assert.Equal("", Chain);
    }

    [Fact]
    public void The_ring_follows_a_level_that_shows_hidden_parts_and_undo_takes_all_back()
    {
        bench.Click("骨骼");
        bench.Click("n11");
        bench.Tap("Arm");
        // The inner group holds Arm and Leg. Choosing it shows Leg again, which fills the ring
        // from 0.5 to 1.
        Levels[1].Click();
        Assert.Equal((1f, "Arm* Leg* Rib Head_1 Head_2"), (Ring, bench.Body.Looks));

        // A single undo takes back the choice, the part it had shown and the ring together.
        bench.Body.Do("undo");
        Assert.Equal((0.5f, "Arm* Leg- Rib Head_1 Head_2", "四肢 四肢 肱骨*"), (Ring, bench.Body.Looks, Chain));
        Assert.Contains("upper arm", bench.Texts);

        bench.Body.Do("undo undo");
        Assert.Equal((1f, Whole, ""), (Ring, bench.Body.Looks, Chain));
    }

    /// <summary>
    /// Searches the whole tree at each call, because the buttons may be different ones after a
    /// click.
    /// </summary>
    private IEnumerable<T> Shown<T>() where T : UiObject => UiSystem.Of(bench.Body.World).Pages.Descendants().OfType<T>().Where(node => node.IsShown);
}
