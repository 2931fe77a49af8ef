/*
 * Checks which views and functions hear a message sent within a scene, and when. A message aimed
 * at one id arrives at once, while a broadcast is kept for a view until that view runs. Functions
 * of the scene itself hear broadcasts without waiting. The listeners write down source and
 * command, so the tests can compare both who heard something and whom it seemed to come from.
 */
using Osmer.Viewer.Scene;
using static Osmer.Viewer.Scene.FunctionID;

namespace Osmer.Viewer.Tests.Scene;

public class SceneMessageTests
{
    [Fact]
    public void A_targeted_command_arrives_whatever_state_its_receiver_is_in()
    {
        using var fixture = new SceneFixture();
        // The scene is never added to the stack, so its view does not run, and the targeted
        // messages must arrive nonetheless.
        var scene = new SceneFixture.TestScene("A");
        var other = new SceneFixture.TestView(scene, ModelView_XiaoRenView);
        var rotation = new Listener(scene.View, Rotation);
        // Has the same id as its view. The view takes the message in its place, so this listener
        // stays empty.
        var hidden = new Listener(scene.View, ModelView_Anatomy);
        var figure = new Listener(other, Rotation);
        var menu = new SceneListener(scene, Rotation);

        scene.SendMessageInScene(Zoom, Rotation, SceneMessageCMD.Open);
        Assert.All([rotation.Heard, figure.Heard, menu.Heard], heard => Assert.Equal(["Zoom Open"], heard));

        // A view that carries the id speaks for its functions.
        scene.SendMessageInScene(Zoom, ModelView_Anatomy, SceneMessageCMD.Close);
        Assert.Equal(["Zoom Close"], scene.View.Heard);
        Assert.Empty(hidden.Heard);
    }

    [Fact]
    public void A_broadcast_waits_for_views_and_their_functions_until_they_run()
    {
        using var fixture = new SceneFixture();
        // The asset makes the view wait for the loader, which finishes only when the test says so.
        var scene = new SceneFixture.TestScene("A", "heart");
        var rotation = new Listener(scene.View, Rotation);
        var menu = new SceneListener(scene, LeftMenu);
        scene.SendMessageInScene(LeftMenu, All, SceneMessageCMD.Open);
        scene.SendMessageInScene(Rotation, All_Exclude_Myself, SceneMessageCMD.Close);
        // The menu misses the first broadcast because it carries the sender's own id, even though
        // the target was All.
        Assert.Equal(["Rotation Close"], menu.Heard);
        Assert.Empty(rotation.Heard);

        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        fixture.Settle();
        // The scene has been added and frames have passed, but the load is still open, so the
        // broadcasts remain held back.
        Assert.Empty(rotation.Heard);
        fixture.Loader.Finish();
        // They arrive late but in the order they were sent. Their source now reads OutOfModelView,
        // and therefore Rotation hears even the message that was sent in its name with
        // All_Exclude_Myself.
        Assert.Equal(["OutOfModelView Open", "OutOfModelView Close"], rotation.Heard);
        Assert.Equal(rotation.Heard, scene.View.Heard);
    }

    /// <summary>
    /// Exclusion goes by id and not by object: twin shares the id Rotation with the sender and is
    /// left out together with it. The last row turns the message outwards, to the other view and
    /// the scene's menu but to nobody in the sender's view.
    /// </summary>
    [Theory]
    [InlineData(All, "view rotation zoom twin")]
    [InlineData(All_Exclude_Myself, "view zoom")]
    [InlineData(Zoom, "zoom")]
    [InlineData(ModelView_Anatomy, "view")]
    [InlineData(OutOfModelView, "other menu")]
    public void A_function_reaches_its_own_view_or_everybody_outside(FunctionID target, string receivers)
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A");
        var other = new SceneFixture.TestView(scene, ModelView_XiaoRenView);
        var rotation = new Listener(scene.View, Rotation);
        var heard = new Dictionary<string, List<string>>
        {
            ["view"] = scene.View.Heard,
            ["rotation"] = rotation.Heard,
            ["zoom"] = new Listener(scene.View, Zoom).Heard,
            ["twin"] = new Listener(scene.View, Rotation).Heard,
            ["other"] = other.Heard,
            ["menu"] = new SceneListener(scene, LeftMenu).Heard,
        };
        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        fixture.Settle();

        rotation.SendMessageInModelView(target, SceneMessageCMD.Reset);
        // Only those who heard the message exactly once are listed, so a double delivery fails the
        // test just as a missing one does.
        Assert.Equal(receivers, string.Join(' ', heard.Where(entry => entry.Value.Count == 1).Select(entry => entry.Key)));
    }

    [Fact]
    public void A_handler_that_throws_costs_the_others_nothing()
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A");
        // Added before the other scene listener, so that its exception comes while that one is
        // still to be served.
        _ = new SceneListener(scene, LeftMenu) { Throws = true };
        var last = new SceneListener(scene, RightMenu);
        var broken = new Listener(scene.View, Rotation) { Throws = true };
        var neighbour = new Listener(scene.View, Pan);
        scene.SendMessageInScene(Zoom, All, SceneMessageCMD.Open);
        scene.SendMessageInScene(Zoom, All, SceneMessageCMD.Close);
        // The first two broadcasts reach the view's functions only now, when it starts, and the
        // third reaches them directly. Both ways must survive a handler that throws.
        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        fixture.Settle();
        scene.SendMessageInScene(Zoom, All, SceneMessageCMD.Reset);
        Assert.Equal(["Zoom Open", "Zoom Close", "Zoom Reset"], last.Heard);
        Assert.Equal(["OutOfModelView Open", "OutOfModelView Close", "OutOfModelView Reset"], neighbour.Heard);
        // The broken listener has heard all three too, so throwing does not cost it later
        // messages.
        Assert.Equal(neighbour.Heard, broken.Heard);

        fixture.Scenes.RemoveScene();
        // The first listener throws in Exit as well, and the last must still be ended.
        Assert.True(last.HasEnded);
    }

    private sealed class Listener(BaseModelView view, FunctionID id) : BaseNoUIModelFuction(view, id, true)
    {
        public List<string> Heard { get; } = [];

        public bool Throws { get; init; }

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
        {
            // Written down before throwing, unlike in SceneListener, so that a broken listener can
            // still prove what reached it.
            Heard.Add($"{source} {cmd}");
            if (Throws) throw new InvalidOperationException("broken");
        }
    }

    private sealed class SceneListener(BaseOsmerScene scene, FunctionID id) : BaseNoUISceneFunction(scene, id, true)
    {
        public List<string> Heard { get; } = [];

        public bool Throws { get; init; }

        public bool HasEnded { get; private set; }

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
        {
            if (Throws) throw new InvalidOperationException("broken");
            Heard.Add($"{source} {cmd}");
        }

        public override void Exit()
        {
            if (Throws) throw new InvalidOperationException("broken");
            HasEnded = true;
        }
    }
}
