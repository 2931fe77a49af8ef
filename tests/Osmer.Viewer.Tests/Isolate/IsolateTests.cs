/*
 * Opens isolate, label and supply scenes above a sample body and checks which parts they show,
 * which buttons they offer and how the parts are scaled and moved. Most tests go through Isolate,
 * which plays the selection steps, opens the scene over the current view and waits a second for
 * the fit to end. Pivot and Places read the view that is on top at that moment, so a test that
 * opens another scene must take hold of what it needs beforehand. Time passes only through Wait.
 */
using System.Numerics;
using Osmer.BodyTools;
using Osmer.Information;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Isolate;

public sealed class IsolateTests : IDisposable
{
    private readonly PartsFixture body = new(isLandscape: true);

    public IsolateTests()
    {
        // The expected scales, such as 9.5 for Leg, depend on the shape of the window, so it is
        // fixed before a test opens anything.
        body.World.Screen.Resize(1280, 720);
        // Gives the heads their bones. Isolating Head_2 alone brings its partner Head_1, Arm from
        // both rows and Rib from the row of Head_1; a multiple selection brings the partner but no
        // bones.
        SampleContent.Run(body.Databases[0], """
            create table if not exists veva_submodel_relation (sm_name text, related_models text);
            insert into veva_submodel_relation values ('Head_1', 'Arm,Rib'), ('Head_2', 'Arm');
            """);
    }

    private Transform Pivot => body.View.ModelOperatorHandle!.newEntita.Transform;

    private string Offered => string.Join(' ', UIManager.Ui.Pages.Descendants().OfType<UiButton>().Where(button => button.IsShown).Select(button => button.Name));

    public void Dispose() => body.Dispose();

    [Theory]
    [InlineData("Leg", true, "Leg", "back teach")]
    [InlineData("Head_2", true, "Arm Rib Head_1 Head_2", "back teach")]
    [InlineData("multi Leg Head_2", false, "Leg Head_1 Head_2", "back teach boom")]
    public void A_part_brings_its_group_and_a_single_structure_its_bones(string steps, bool isSingle, string shown, string buttons)
    {
        Isolate(steps, isSingle);
        Assert.Equal(shown, body.Looks);
        Assert.Equal(buttons, Offered);
    }

    [Fact]
    public void Opened_again_for_another_layout_it_shows_what_was_selected_in_the_view_below()
    {
        // Kept because body.View is the isolate view after the next line, and the second scene
        // must be built from the view below.
        var below = body.View;
        Isolate("Leg", true);
        body.Open(new IsolateOsmerScene(below, true));
        Assert.Equal("Leg", body.Looks);
    }

    [Theory]
    [InlineData("Leg", 9.5f)]
    [InlineData("multi Arm Rib", 4f)]
    [InlineData("multi Arm Head_2", 2.5f)]
    public void The_parts_stand_in_the_middle_and_grow_until_they_touch_the_frame(string steps, float scale)
    {
        var view = Isolate(steps, false);
        Assert.Equal(scale, Pivot.LocalScale.X);
        // The middle of the bounds has to lie on the pivot; otherwise turning or scaling the pivot
        // would shift the parts sideways.
        Assert.True(Vector3.Distance(view.GetBounds().Centre, Pivot.Position) < 1e-4f);
    }

    [Fact]
    public void Parts_over_which_another_scene_opens_at_once_grow_when_that_has_gone()
    {
        var view = Isolate("Leg", false);
        // Held here because Pivot would lead to the label scene's view once that is open.
        var pivot = Pivot;
        // Starts the fit anew, and the label scene opens before a single frame has passed, so
        // growth has to wait until that scene is left.
        view.Reset();
        var over = body.Open(new LabelOsmerScene("BODY", "MODELS", body.View, LabelMode.EditLabelMode));
        Wait(1);
        over.SendMessageInModelView(over.Id, FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
        Wait(1);
        Assert.Equal(9.5f, pivot.LocalScale.X);
    }

    [Theory]
    [InlineData(0.01f, 20f)]
    [InlineData(30f, 1f)]
    public void Growth_ends_at_twenty_and_what_is_too_large_does_not_begin(float size, float scale)
    {
        var view = Isolate("Leg", true);
        // Sizes the part itself, not the pivot, and then fits again. At 0.01 the pivot stops at
        // 20; at 30 it stays at 1.
        view.CurrentModelData["Leg"].Transform.LocalScale = new Vector3(size);
        view.Reset();
        Wait(1);
        Assert.Equal(scale, Pivot.LocalScale.X);
    }

    [Fact]
    public void Parts_that_a_snapshot_brings_to_their_size_do_not_grow_once_more()
    {
        var view = Isolate("Leg", false);
        Pivot.LocalScale = new Vector3(4);
        var before = view.GetModelPosition();
        // Reset leaves growth pending, as IsAtRest shows. The snapshot taken at scale 4 must end
        // it; otherwise the pivot would go on to 9.5.
        view.Reset();
        Assert.False(view.IsAtRest);
        view.ChangeCamera(before);
        Wait(1);
        Assert.Equal((4f, true), (Pivot.LocalScale.X, view.IsAtRest));
    }

    [Fact]
    public void Groups_fly_as_one_and_come_home_whatever_hands_and_quick_fingers_do()
    {
        var view = Isolate("multi Arm Head_2", false);
        var (home, scale) = (Places(), Pivot.LocalScale);
        view.BoomAll(false);
        // Each pass breaks in after 0.15 seconds, stops the movement and calls BoomAll with the
        // other value. The last pass, i = 4, passes true, and the parts must end up apart.
        for (var i = 0; i < 5; i++)
        {
            Wait(0.15);
            view.StopCameraAnim();
            view.BoomAll(i % 2 == 0);
        }
        Wait(0.3);
        var apart = Places();
        Assert.Equal("back teach boomClear", Offered);
        Assert.Equal(scale / 2, Pivot.LocalScale);
        // Places come as Arm, Head_1, Head_2. The two heads keep their distance and so fly as one
        // group, while the gap from Arm to Head_1 grows 1.8 times: a gap of 1 becomes 1.8.
        Assert.Equal(home[2].X - home[1].X, apart[2].X - apart[1].X, 4);
        Assert.Equal((home[1].X - home[0].X) * 1.8f, apart[1].X - apart[0].X, 4);

        // Imitates a user who has turned and moved the whole while it was apart; scale and
        // position must still come back exactly.
        Pivot.Euler = new Vector3(20, 70, 0);
        Pivot.Position += Vector3.UnitY;
        view.BoomAll(true);
        Wait(0.6);
        view.BoomAll(false);
        Wait(0.6);
        Assert.Equal(home, Places());
        Assert.Equal((scale, new Vector3(0, 0, -4.5f)), (Pivot.LocalScale, Pivot.Position));
        Assert.Equal("back teach boom", Offered);
    }

    [Fact]
    public void A_reset_gathers_and_fits_anew_and_nothing_explodes_before_the_fit()
    {
        Pivot.LocalScale = new Vector3(7);
        var view = Isolate("multi Arm Rib", false);
        var (home, scale) = (Places(), Pivot.LocalScale);
        view.BoomAll(false);
        Wait(0.8);
        view.Reset();
        // Follows the reset without a frame between, so the fit is still pending and the call must
        // have no effect: the button still reads boom, not boomClear.
        view.BoomAll(false);
        Wait(2);
        Assert.Equal(home, Places());
        Assert.Equal((scale, "back teach boom"), (Pivot.LocalScale, Offered));
    }

    [Fact]
    public void The_room_ends_at_an_open_panel()
    {
        var ui = UIManager.Ui;
        var before = ui.Room.AroundMiddle();
        body.Do("Leg");
        // Selecting Leg opens a panel, which moves the left edge of the free room to the right.
        Wait(0.5);
        var after = ui.Room.AroundMiddle();
        Assert.Equal((720f, ui.Size.X - 128), (after.X, after.Right));
        Assert.True(before.X < after.X);
    }

    [Theory]
    [InlineData("Leg,Head_2", "Leg Head_1~ Head_2~")]
    [InlineData(" ", "Head_1~")]
    public void The_scene_of_a_supply_fades_the_muscle_among_the_others(string others, string looks)
    {
        // The muscle Head_1 is shown in any case. Its partner Head_2 appears only when the list
        // names it, and is then faded too, while Leg keeps its full look; a blank list adds
        // nothing.
        var supply = new XGSJContent { highModelName = "Head_1", moedl_list = others, title = "fed by" };
        body.Open(new ArteryNerveOsmerScene("Head_1", "ARTERY_SUPPORT", body.View, supply, "Head_1,Head_2"));
        Assert.Equal(looks, body.Looks);
        Assert.Contains(UIManager.Ui.Pages.Descendants().OfType<UiText>(), text => text is { IsShown: true, Text: "fed by" });
    }

    [Theory]
    [InlineData(LabelMode.EditLabelMode, false)]
    [InlineData(LabelMode.ShowLabelMode, true)]
    public void New_labels_go_on_a_still_copy_and_a_mark_leads_back_to_the_host(LabelMode mode, bool isMark)
    {
        // Leg is hidden first to show that both ways into the label scene, live view and stored
        // snapshot, leave it out.
        body.Do("Leg Hide beside");
        var view = body.Open(isMark
            ? new LabelOsmerScene(new MarkerEntity { nounNo = "BODY", markData = Json.Write(body.View.SaveShot()) }, mode, PPTRkeyMode.None)
            : new LabelOsmerScene("BODY", "MODELS", body.View, mode));
        Assert.Equal(["Arm", "Rib", "Head_1", "Head_2"], view.GetDisplayModelList());
        Assert.All(view.Functions.OfType<BodyFunction>(), hand => Assert.Equal(isMark, hand.EventActive));
        view.SendMessageInModelView(view.Id, FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
        Wait(1);
        Assert.Equal("AAAAAA BODY", body.Scenes.Stack);
        // Both kinds return to the same stack, but only a scene opened from a mark tells the host
        // BackHome.
        Assert.Equal(isMark, body.Host.Names.Contains("BackHome"));
    }

    private SubAnatomyModelView Isolate(string steps, bool isSingle)
    {
        body.Do(steps);
        var view = (SubAnatomyModelView)body.Open(new IsolateOsmerScene(body.View, isSingle));
        Wait(1);
        return view;
    }

    /// <summary>
    /// Follows the order of CurrentModelData, on which the indices in the tests rely.
    /// </summary>
    private Vector3[] Places() => [.. body.View.CurrentModelData.Values.Select(part => part.Transform.LocalPosition)];

    private void Wait(double seconds)
    {
        // Half a second makes 30 frames. The interface is updated afterwards so that Offered reads
        // the present buttons.
        body.Scenes.Viewer.Frames((int)(seconds * 60), 1.0 / 60);
        UIManager.Ui.Update();
    }
}
