/*
 * Drives the scene stack through SceneFixture and checks which scenes stand on it, in which state,
 * and what becomes of those that leave. A test asks for scenes with Add, lets the viewer run with
 * Settle or a number of Frames, and then compares fixture.Stack, which names the scenes from the
 * bottom up, starting with the base scene AAAAAA. Where an assertion follows a call with no frames
 * between them, the change has to happen within that call. Scenes given an asset name such as
 * "heart" stay unloaded until Loader.Finish, which lets a test act in the middle of a load. The
 * last test uses PartsFixture instead, because it needs a real body view to find out what still
 * holds a scene.
 */
using System.Runtime.CompilerServices;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Scene;

public class SceneStackTests
{
    [Fact]
    public void Of_two_replacing_scenes_in_a_row_the_second_stands_and_nothing_is_left_of_the_first()
    {
        // B is asked for before A had a frame to come up, so this covers a replacement whose
        // victim is itself still starting.
        using var fixture = new SceneFixture();
        var first = fixture.Add("A", AddScentType.ReplaceCurrent);
        fixture.Add("B", AddScentType.ReplaceCurrent);
        fixture.Settle();

        Assert.Equal("AAAAAA B", fixture.Stack);
        Assert.Equal("B", fixture.Current);
        // Being off the stack is not enough: A must also reach Exit, and its entity must be gone
        // from the world.
        Assert.Equal(OsmerSceneState.Exit, first.State);
        Assert.Null(fixture.Viewer.World.Find("Scene:A"));
    }

    [Fact]
    public void Scenes_that_come_too_early_start_in_the_order_in_which_they_were_asked()
    {
        // Without the base scene nothing may start, so all six requests have to wait and keep
        // their order.
        using var fixture = new SceneFixture(withBase: false);
        // The small ones are only prepared.
        foreach (var noun in "AbcdEF") fixture.Add(noun.ToString(), char.IsLower(noun) ? AddScentType.BackGround : AddScentType.Overlay);
        Assert.Equal("", fixture.Stack);

        fixture.AddBase();
        // Several rounds give the whole queue time to come up; only the end state is checked.
        for (var i = 0; i < 5; i++) fixture.Settle();

        Assert.Equal("AAAAAA A b c d E F", fixture.Stack);
        // The states line up with the seven names above: the base and A are covered (Back), b, c
        // and d are only prepared (Init), E is covered by F, and F runs.
        Assert.Equal("Back Back Init Init Init Back Run", string.Join(' ', fixture.Scenes.SystemSceneQueue.Select(scene => scene.State)));
    }

    [Fact]
    public void Blood_that_runs_in_a_view_without_a_scene_loses_no_frames_until_a_scene_covers_it()
    {
        using var fixture = new SceneFixture();
        // Sets a main scene without adding one to the stack, so only the base scene stands there
        // and the animation may play.
        fixture.Scenes.SetCurrentMainScene("XYXH001", SceneTYPE.CirculatorySystem);
        Assert.True(PublicTools.IsPlayAnimation());

        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        Assert.False(PublicTools.IsPlayAnimation());
    }

    [Fact]
    public void A_page_slides_away_in_half_a_second_while_all_else_waits()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        var top = fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();
        // The width is the distance the page has to travel: X ends at 1000 once the slide is over.
        var page = top.UiManager.UIPageRoot = new UiComponent { Width = 1000 };

        fixture.Scenes.SceneBackProcess();
        // Fifteen frames are about half of the slide, hence X between 400 and 600 below. The 18
        // frames further down bring it to its end.
        fixture.Viewer.Frames(15);
        fixture.Add("C", AddScentType.Overlay);
        var changed = "";
        // The callback notes the current scene at the moment it runs. Getting "C" later proves
        // that it waits not only for the slide but also for the scene asked for meanwhile.
        fixture.Scenes.WhenViewStands(() => changed = fixture.Current);
        Assert.InRange(page.X, 400, 600);
        Assert.Equal(0, page.Alpha);
        // "changed" is still empty here, so the joined text shows two things: B has not left the
        // stack, and the callback has not run.
        Assert.Equal("AAAAAA A B", fixture.Stack + changed);

        fixture.Viewer.Frames(18);
        Assert.Equal("C", changed);
        Assert.Equal(1000, page.X);
        Assert.Equal("AAAAAA A C", fixture.Stack);
        fixture.Settle();
        Assert.Equal("C", fixture.Current);
    }

    /// <summary>
    /// Three steps back are asked for, the last two during the slide of C. With no other wish they
    /// are kept and B leaves as well, so A is on top. OpenChallengeGame drops them, so only C is
    /// gone and the host hears nothing more. HomeBack drops them too and goes down to the base.
    /// </summary>
    [Theory]
    [InlineData("", "exit BackHome exit", "AAAAAA A")]
    [InlineData("OpenChallengeGame", "", "AAAAAA A B")]
    [InlineData("HomeBack", "", "AAAAAA")]
    public void The_hosts_next_steps_back_wait_for_the_page_that_slides_away_until_he_wants_something_else(string wish, string answers, string stack)
    {
        using var fixture = new SceneFixture();
        // Gives the command a handler that does nothing, so that its row shows only what it does
        // to the waiting steps.
        HostCommands.Current.RegisterOpener(ReactMessage.SceneReactMessage.OpenChallengeGame, _ => { });
        foreach (var noun in (string[])["A", "B", "C"])
        {
            // Each scene needs a page of its own, or leaving it would have nothing to slide and
            // later steps nothing to wait for.
            fixture.Add(noun, AddScentType.Overlay).UiManager.UIPageRoot = new UiComponent { Width = 1000 };
            fixture.Settle();
        }

        Assert.Equal("exit", fixture.Command("back"));
        fixture.Viewer.Frames(15);
        // Both answers are joined, so the empty text means that neither step was answered at once.
        Assert.Equal("", fixture.Command("back") + fixture.Command("back"));
        if (wish.Length > 0) fixture.Command(wish);
        fixture.Viewer.Frames(80);
        Assert.Equal((answers, stack), (string.Join(' ', fixture.Host.Names), fixture.Stack));
    }

    [Fact]
    public void A_scene_that_is_left_no_longer_removes_the_one_below()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        // B would remove A when it has loaded, but "heart" is still outstanding, so A is still
        // below it.
        fixture.Add("B", AddScentType.ReplaceCurrent, "heart").UiManager.UIPageRoot = new UiComponent();
        fixture.Settle();

        // B must leave before the loader finishes. The 40 frames afterwards give a replacement
        // that was not called off time to take A away.
        fixture.Scenes.RemoveScene();
        fixture.Loader.Finish();
        fixture.Viewer.Frames(40);

        Assert.Equal("AAAAAA A", fixture.Stack);
        Assert.Equal(OsmerSceneState.Run, fixture.Scenes.getCurrentScene()!.State);
    }

    [Fact]
    public void A_replacing_scene_takes_the_place_of_what_lies_below_it_also_when_another_covers_it()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        fixture.Add("B", AddScentType.ReplaceCurrent, "heart");
        fixture.Settle();
        fixture.Add("C", AddScentType.Overlay);
        fixture.Settle();
        // Only now is B loaded, and A goes although C, not B, is on top.
        fixture.Loader.Finish();
        Assert.Equal("AAAAAA B C", fixture.Stack);

        // D replaces E, which had not loaded yet and would itself have replaced C.
        fixture.Add("E", AddScentType.ReplaceCurrent, "lung");
        fixture.Settle();
        fixture.Add("D", AddScentType.ReplaceCurrent);
        fixture.Settle();
        // C is gone too: D takes over the replacement that E still owed, while B below stays.
        Assert.Equal("AAAAAA B D", fixture.Stack);
    }

    /// <summary>
    /// ExittoNull takes away at most five scenes: four below leave none, seven leave two, and the
    /// base scene stays. ExitOtherSameNameScene removes only scenes named like the new one, so X
    /// leaves all three A in place while a new A ends up alone. Null removes nothing.
    /// </summary>
    [Theory]
    [InlineData(AddScentType.ExittoNull, 4, "X", "AAAAAA X")]
    [InlineData(AddScentType.ExittoNull, 7, "X", "AAAAAA A A X")]
    [InlineData(AddScentType.ExitOtherSameNameScene, 3, "X", "AAAAAA A A A X")]
    [InlineData(AddScentType.ExitOtherSameNameScene, 3, "A", "AAAAAA A")]
    [InlineData(AddScentType.Null, 2, "X", "AAAAAA A A X")]
    public void The_start_mode_decides_what_stays_below(AddScentType mode, int below, string noun, string stack)
    {
        using var fixture = new SceneFixture();
        for (var i = 0; i < below; i++)
        {
            fixture.Add("A", AddScentType.Overlay);
            fixture.Settle();
        }

        fixture.Add(noun, mode);
        fixture.Settle();
        Assert.Equal(stack, fixture.Stack);
    }

    [Fact]
    public void Going_home_ends_at_the_base_scene_however_deep_the_stack_is()
    {
        using var fixture = new SceneFixture();
        // Eight is more than the five that ExittoNull takes away at most, so a limit of that kind
        // would show here.
        for (var i = 0; i < 8; i++)
        {
            fixture.Add("A" + i, AddScentType.Overlay);
            fixture.Settle();
        }

        fixture.Scenes.RemoveAllScene();
        Assert.Equal("AAAAAA", fixture.Stack);
        Assert.Equal(OsmerSceneState.Run, fixture.Scenes.getCurrentScene()!.State);
    }

    [Fact]
    public void A_scene_can_be_prepared_in_the_background_and_brought_to_the_front_later()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        var prepared = fixture.Add("B", AddScentType.BackGround, "heart");
        fixture.Settle();
        Assert.Equal("A", fixture.Current);
        Assert.Equal(OsmerSceneState.Init, prepared.State);
        // A prepared scene stops at Init and does not ask for its assets; "heart" is loaded only
        // after the scene comes to the front.
        Assert.False(fixture.Loader.IsDownloadingOrLoading(prepared));

        Assert.True(fixture.Scenes.ChangeSceneToFront("B"));
        fixture.Settle();
        fixture.Loader.Finish();
        Assert.Equal((OsmerSceneState.Run, ModelViewState.Run), (prepared.State, prepared.View.State));

        Assert.True(fixture.Scenes.ChangeSceneToFront("A"));
        // No frame runs in between: a scene that is already up changes places within the call.
        Assert.Equal(("A", OsmerSceneState.Back), (fixture.Current, prepared.State));
        Assert.False(fixture.Scenes.ChangeSceneToFront("nowhere"));
    }

    [Fact]
    public void A_prepared_scene_loads_when_the_one_above_it_is_left()
    {
        using var fixture = new SceneFixture();
        var prepared = fixture.Add("A", AddScentType.BackGround, "heart");
        fixture.Settle();
        fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();

        // Removing B has to start A's load as ChangeSceneToFront would, since A has never been in
        // front.
        fixture.Scenes.RemoveScene();
        fixture.Settle();
        fixture.Loader.Finish();
        Assert.Equal(("A", OsmerSceneState.Run, ModelViewState.Run), (fixture.Current, prepared.State, prepared.View.State));
    }

    [Fact]
    public void A_scene_that_is_left_while_it_loads_ends_when_the_loader_has_stopped()
    {
        using var fixture = new SceneFixture();
        var scene = fixture.Add("A", AddScentType.Overlay, "heart");
        fixture.Settle();

        fixture.Scenes.RemoveScene();
        // The scene leaves the stack at once, but it may not end while the loader still works for
        // it. Exit comes one frame after the loader has finished.
        Assert.Equal("AAAAAA", fixture.Stack);
        Assert.NotEqual(OsmerSceneState.Exit, scene.State);

        fixture.Loader.Finish();
        fixture.Viewer.Frames();
        Assert.Equal(OsmerSceneState.Exit, scene.State);
        Assert.Null(fixture.Viewer.World.Find("Scene:A"));
        // Single also catches an asset that is unloaded twice.
        Assert.Equal("heart", Assert.Single(fixture.Loader.Unloaded).assetName);
    }

    [Fact]
    public void A_delayed_step_into_the_background_is_forgotten_when_the_user_has_come_back()
    {
        using var fixture = new SceneFixture();
        var below = fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        // Added directly because the delay is needed. Six frames are shorter than 0.3 seconds, so
        // A still runs; the 30 frames after B has left are longer, so a forgotten step would put A
        // into the background.
        fixture.Scenes.AddScene(new SceneFixture.TestScene("B"), AddScentType.Overlay, 0.3f);
        fixture.Viewer.Frames(6);
        Assert.Equal(OsmerSceneState.Run, below.State);
        fixture.Scenes.RemoveScene();
        fixture.Viewer.Frames(30);
        Assert.Equal(("A", OsmerSceneState.Run), (fixture.Current, below.State));
    }

    [Fact]
    public void Values_reach_the_next_scene_that_is_made_or_comes_back()
    {
        using var fixture = new SceneFixture();
        var scenes = fixture.Scenes;
        scenes.SendParaToNextScene("searchModel", "tibia");
        // The same key again: the later value wins.
        scenes.SendParaToNextScene("searchModel", "femur");
        var first = fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        Assert.Equal("femur", first.GetPreScenePara("searchModel"));

        fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();
        scenes.SendParaToNextScene("chosen", 1);
        scenes.RemoveScene();
        // Coming back brings the new set of values in place of the old one, so "searchModel" is
        // null and not "femur".
        Assert.Equal((null, 1), (first.GetPreScenePara("searchModel"), first.GetPreScenePara("chosen")));
    }

    [Fact]
    public void Nothing_of_a_left_scene_stays_in_memory()
    {
        using var fixture = new PartsFixture();
        var left = UseAndLeave(fixture);
        // Opening another view moves on whatever remembers only the latest scene; what still holds
        // the first one after that is a leak.
        OpenBody(fixture);
        // The fixture's own list of unloaded items could hold the scene and spoil the result.
        fixture.Scenes.Loader.Unloaded.Clear();
#pragma warning disable RS0030 // It finds what still holds a scene.
        GC.Collect();
#pragma warning restore RS0030
        Assert.False(left.IsAlive);
    }

    /// <summary>By itself, so that no local of the test still holds the scene.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference UseAndLeave(PartsFixture fixture)
    {
        // Only the weak reference leaves this method. The tap and the undone step below put the
        // selection and the undo history to use, both of which could keep the scene alive.
        var scene = new WeakReference(OpenBody(fixture).Scene);
        fixture.Tap("Arm");
        fixture.Do("Leg undo");
        fixture.Scenes.Scenes.RemoveScene();
        fixture.Rest();
        fixture.Rest();
        return scene;
    }

    private static AnatomyModelView OpenBody(PartsFixture fixture) =>
        fixture.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
}
