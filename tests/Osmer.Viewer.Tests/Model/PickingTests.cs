/*
 * Follows taps and the cursor from a point on the screen to the part they choose and to the
 * command that is sent for it. The tests work on the row of balls in PartsFixture, aim with its
 * Place and Tap, and read the outcome from Selected, Look, Heard or the log. Time matters here:
 * two taps close together count as a double tap, so a test calls Rest where the next tap must be
 * one of its own.
 */
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class PickingTests : IDisposable
{
    private readonly PartsFixture body = new();

    public void Dispose() => body.Dispose();

    [Theory]
    [InlineData(0, 0, "Rib")]
    // Up to six pixels beside it, a part still counts as touched, but less so above and below.
    [InlineData(6, 0, "Rib")]
    [InlineData(9, 0, null)]
    [InlineData(0, 3, "Rib")]
    [InlineData(0, 6, null)]
    public void A_thin_part_can_be_tapped_a_little_beside_it(int across, int up, string? picked)
    {
        var part = body.View.CurrentModelData["Rib"].Entity;
        // The ball shrinks to a fiftieth of its size, so a hit at some pixels' distance can only
        // come from the tolerance around the point.
        part.Transform.LocalScale = new(0.02f);
        var place = body.Place("Rib");
        Assert.Equal(picked, body.View.FindClickModelByMousePosition(new(place.X + across, place.Y + up, 0))?.Name);
        // With this tag the part isn't found even at its very middle.
        part.Tag = "kaya";
        Assert.Null(body.View.FindClickModelByMousePosition(new(place, 0)));
    }

    [Theory]
    [InlineData("CLD", SceneMessageCMD.CldSelect)]
    [InlineData("ALL_BONE_Form", SceneMessageCMD.BzJgSelect)]
    [InlineData("CfdSkin", SceneMessageCMD.cfdSkinSelect)]
    [InlineData("", SceneMessageCMD.ModelClick)]
    public void Modules_choose_their_own_objects(string tag, SceneMessageCMD command)
    {
        // Which command a tap sends can't be seen on the parts of the modules, so it is read from
        // the log.
        var log = new List<string>();
        EngineLog.Written += (_, text) => log.Add(text);
        osmer_log.SetFixPrint = true;
        body.View.CurrentModelData["Rib"].Entity.Tag = tag;
        body.Tap("Rib");
        Assert.Contains(log, line => line.Contains($"cmd:{command} ") && line.EndsWith("para:Rib"));
        // Only a part without a tag is selected and lit; the other three commands leave its look
        // alone.
        Assert.Equal(tag.Length == 0, body.Look("Rib") == "Rib*");
    }

    [Fact]
    public void Parts_that_may_not_be_tapped_count_as_nothing()
    {
        // Something is selected first, so that the empty result proves that the tap on the leg
        // cleared the selection, as a tap beside the body does, and wasn't just ignored.
        body.Do("Arm");
        body.View.SendMessageInModelView(body.View.Id, FunctionID.ModelClick, SceneMessageCMD.Model3DAnatomyClickDisable);
        body.Tap("Leg");
        Assert.Equal("", body.Selected);
    }

    [Fact]
    public void A_tap_on_an_animation_stops_it_and_counts_when_it_stands()
    {
        void Play(bool isPlaying) => body.View.SendMessageInModelView(body.View.Id, FunctionID.ModelClick, SceneMessageCMD.AnimationState, isPlaying);

        // The first tap asks for a pause and selects nothing, even 60 frames later, because the
        // view still counts as playing.
        Play(true);
        body.Tap("Leg");
        Assert.Contains((SceneMessageCMD.AnimationPause, null), body.Heard);
        body.Rest();
        body.Rest();
        Assert.Equal("", body.Selected);

        // This tap is followed by word that the animation stands. Leg isn't selected at once, only
        // after the frames that follow.
        body.Tap("Leg");
        Play(false);
        Assert.Equal("", body.Selected);
        body.Rest();
        body.Rest();
        Assert.Equal("Leg", body.Selected);
    }

    [Fact]
    public void While_parts_are_moved_apart_a_double_tap_takes_its_first_tap_back()
    {
        LateUpdateEventController.Instance.Enter();
        body.Do("Arm");
        body.View.SendMessageInModelView(body.View.Id, FunctionID.ModelClick, SceneMessageCMD.OpenSplitMode);
        // The double tap needs somebody who listens for it, even if that listener does nothing.
        LateUpdateEventController.Instance.douleClickEventQueue.addController("TEST", _ => { }, WINDOWS_MODE.FULLSCREEN);
        body.Tap("Leg");
        Assert.Equal("Leg", body.Selected);
        // No rest lies between the taps, so this one makes a double tap. What the first one
        // selected is taken back to Arm, and the step is gone from the record too, as the redo
        // below shows.
        body.Tap("Leg");
        Assert.Equal("Arm", body.Selected);
        body.Do("redo");
        Assert.Equal("Arm", body.Selected);

        // While another scene covers the body, taps are not for it.
        body.View.Close();
        body.Rest();
        body.Tap("Leg");
        Assert.Equal("Arm", body.Selected);
        body.View.Open();
        body.Rest();
        body.Tap("Leg");
        Assert.Equal("Leg", body.Selected);
    }

    [Fact]
    public void Only_the_empty_base_scene_tells_the_host_of_taps_beside_everything()
    {
        body.Scenes.Viewer.Root.AddComponent<ModelClickController>();
        body.Tap(null);
        Assert.DoesNotContain("ClickBlank", body.Host.Names);
        // Removing the scene of the body uncovers the base scene, and the change needs some frames
        // to finish.
        body.Scenes.Scenes.RemoveScene();
        body.Scenes.Viewer.Frames(90);
        Assert.Equal("AAAAAA", body.Scenes.Current);
        body.Tap(null);
        Assert.Contains("ClickBlank", body.Host.Names);
    }

    [Fact]
    public void The_cursor_colours_the_part_that_it_will_select()
    {
        void Point(SceneMessageCMD command, object? place = null) =>
            body.View.SendMessageInModelView(body.View.Id, FunctionID.PreSelectionFunction, command, place);

        var own = body.View.CurrentModelData["Leg"].Entity.Get<MeshDrawing>()!.Look;
        Point(SceneMessageCMD.CursorPreSelect, new System.Numerics.Vector3(body.Place("Leg"), 0));
        Assert.NotEqual(own, body.View.CurrentModelData["Leg"].Entity.Get<MeshDrawing>()!.Look);
        // Moving on to another part must give the first one its own look back.
        Point(SceneMessageCMD.CursorPreSelect, new System.Numerics.Vector3(body.Place("Rib"), 0));
        Assert.Equal(own, body.View.CurrentModelData["Leg"].Entity.Get<MeshDrawing>()!.Look);
        // This command carries no place: it selects the part that the cursor coloured last.
        Point(SceneMessageCMD.CursorSelected);
        Assert.Equal(("Rib", "Arm Leg Rib* Head_1 Head_2"), (body.Selected, body.Looks));
    }
}
