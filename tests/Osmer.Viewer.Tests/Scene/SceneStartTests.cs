/*
 * Follows scenes from AddScene until they run, and checks what their functions, panels and assets
 * have to do before that. Recorder logs the calls that a function gets, LatePanel is a panel whose
 * arrival the test itself reports, and Menu shows whether a function is listening. Functions are
 * attached to a scene before it is added, so that they see its start from the first step. Further
 * tests cover the marks on load requests and the order in which the back key undoes things.
 */
using Osmer.Viewer.Loader;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Scene;

public class SceneStartTests
{
    [Fact]
    public void A_scene_comes_up_one_step_a_frame_and_waits_for_its_assets()
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A", "heart", "lung");
        var function = new Recorder(scene.View);
        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        var steps = new List<string>();
        // The calls are gathered frame by frame and cleared each time, so each entry in "steps"
        // holds what one frame did. Frames without a call are dropped in the comparison, and
        // UiInstance and Open have to share one.
        for (var frame = 0; frame < 7; frame++)
        {
            fixture.Viewer.Frames();
            steps.Add(string.Join(' ', function.Calls));
            function.Calls.Clear();
        }

        Assert.Equal(["Init", "UiInstance Open", "UiInstanceAfter"], steps.Where(step => step.Length > 0));
        // The scene already runs while its function is one state behind, because "heart" and
        // "lung" are still loading.
        Assert.Equal((OsmerSceneState.Run, FunctionState.UIInstanceAfter), (scene.State, function.State));

        fixture.Loader.Finish();
        // Ready comes within Finish, without another frame.
        Assert.Equal("Ready", string.Join(' ', function.Calls));
        Assert.Equal((FunctionState.Run, ModelViewState.Run), (function.State, scene.View.State));
    }

    [Fact]
    public void A_function_whose_panel_comes_last_runs_as_soon_as_the_panel_is_there()
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A");
        var function = new Recorder(scene.View) { Panel = new LatePanel() };
        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        fixture.Settle();
        // The function has named a panel that is not there yet, so it stays at UIInstance and
        // holds the whole scene at Init, however many frames pass.
        Assert.Equal((OsmerSceneState.Init, FunctionState.UIInstance), (scene.State, function.State));

        // Reports the panel as loaded first, then moves the function on. As the scene has no
        // assets to wait for, both reach Run within these two calls.
        scene.UiManager.FunctionLoadedComponentDic(function, function.Panel);
        function.EnterState(FunctionState.UIInstanceAfter);
        Assert.Equal((OsmerSceneState.Run, FunctionState.Run), (scene.State, function.State));
        // Only the last two calls count here; those from the start of the scene come before them.
        Assert.Equal(["UiInstanceAfter", "Ready"], function.Calls[^2..]);
    }

    [Fact]
    public void A_scene_that_is_prepared_in_the_background_stays_there_when_its_last_panel_comes()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        var scene = new SceneFixture.TestScene("B");
        var function = new Recorder(scene.View) { Panel = new LatePanel() };
        fixture.Scenes.AddScene(scene, AddScentType.BackGround);
        fixture.Settle();
        scene.UiManager.FunctionLoadedComponentDic(function, function.Panel);
        function.EnterState(FunctionState.UIInstanceAfter);
        // The same two calls that start a scene in front must leave a prepared one at Init and A
        // on top.
        Assert.Equal(("A", OsmerSceneState.Init), (fixture.Current, scene.State));

        Assert.True(fixture.Scenes.ChangeSceneToFront("B"));
        fixture.Settle();
        Assert.Equal(("B", OsmerSceneState.Run, FunctionState.Run), (fixture.Current, scene.State, function.State));
    }

    /// <summary>
    /// The end flag belongs to each list, but IsLastOne belongs to the whole request. With two
    /// emergency items and one normal item, the second emergency item is EMERGENCY_END without
    /// being last, and the normal one is last. With no normal items the emergency end is last
    /// itself.
    /// </summary>
    [Theory]
    [InlineData(2, 1, "EMERGENCY_END", "NORMAL_END last")]
    [InlineData(2, 0, "EMERGENCY_END last", "")]
    [InlineData(0, 2, "", "NORMAL_END last")]
    public void The_loader_learns_which_item_ends_a_request(int emergency, int normal, string emergencyEnd, string normalEnd)
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A");
        for (var i = 0; i < emergency; i++) scene.View.AddBlueformToLoadList(true, "e" + i, true);
        for (var i = 0; i < normal; i++) scene.View.AddBlueformToLoadList(false, "n" + i, true);
        fixture.Scenes.AddScene(scene, AddScentType.Overlay);
        fixture.Settle();

        Assert.Equal(emergencyEnd, Describe(scene.View.GetEmergencyAsset()));
        Assert.Equal(normalEnd, Describe(scene.View.GetNormalAsset()));

        // Looks only at the final item, as that is where the end is marked; an empty list gives an
        // empty text.
        static string Describe(List<LoadListItem> items) =>
            items.Count == 0 ? "" : items[^1].flag + (items[^1].IsLastOne ? " last" : "");
    }

    [Fact]
    public void A_scene_that_is_covered_while_it_comes_up_opens_nothing()
    {
        using var fixture = new SceneFixture();
        var covered = new SceneFixture.TestScene("A");
        var menu = new Menu(covered);
        fixture.Scenes.AddScene(covered, AddScentType.Overlay);
        // B comes before A had a frame, and its mode leaves A on the stack below it.
        fixture.Add("B", AddScentType.Null);
        fixture.Settle();
        Assert.Equal(("B", false), (fixture.Current, menu.IsListening));

        fixture.Scenes.RemoveScene();
        // What A missed while it was covered is made up for within RemoveScene, as no frame runs
        // before this check.
        Assert.Equal(("A", true), (fixture.Current, menu.IsListening));
    }

    [Fact]
    public void The_back_key_ends_what_was_armed_last_before_it_leaves()
    {
        using var fixture = new SceneFixture();
        var scene = new SceneFixture.TestScene("A");
        var ran = new List<string>();
        scene.PhysicalReturnUpdate("menu", () => ran.Add("menu"), true);
        scene.PhysicalReturnUpdate("pen", () => ran.Add("pen"), true);
        scene.PhysicalReturnUpdate("cut", () => ran.Add("cut"), false);

        // The key takes the latest armed entry first: "pen", then "menu", each answered with false
        // because the scene stays. "cut" was passed with false, so it never runs, and the third
        // press finds nothing left and may leave.
        Assert.Equal([false, false, true], new[] { scene.IsRemoveScene(), scene.IsRemoveScene(), scene.IsRemoveScene() });
        Assert.Equal(["pen", "menu"], ran);
    }

    private sealed class Recorder(BaseModelView view) : BaseModelFunction(view, FunctionID.Rotation, true)
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// Null means that the function has no panel to wait for and starts without a stop.
        /// </summary>
        public LatePanel? Panel { get; init; }

        public override void Init() => Calls.Add("Init");

        public override void UiInstance(bool isHorizontal)
        {
            Calls.Add("UiInstance");
            // This is what makes the function wait: a panel named here must be reported through
            // FunctionLoadedComponentDic before it can go on.
            if (Panel is not null) UiManager.InitFunctionComponentDic(this, Panel);
        }

        public override void UiInstanceAfter() => Calls.Add("UiInstanceAfter");

        public override void WaitForUIInstanceAndDataLoad() => Calls.Add("Ready");

        public override void Open() => Calls.Add("Open");
    }

    private sealed class Menu(BaseOsmerScene scene) : BaseNoUISceneFunction(scene, FunctionID.LeftMenu, true)
    {
        public bool IsListening { get; private set; }

        /// <summary>
        /// Keeps the last value it was given, so a test sees the present state and not how often it
        /// changed.
        /// </summary>
        public override void EventRegister(bool enable, bool changeActive) => IsListening = enable;
    }

    /// <summary>
    /// Does nothing by itself and never reports that it has loaded, so the test decides when that
    /// happens.
    /// </summary>
    private sealed class LatePanel : UniversalUIComponent
    {
        public override bool IsZUIK => false;

        public override bool Active => true;

        public override bool visible { get; set; }

        public override void Enable()
        {
        }

        public override void Show(object? data) => visible = true;

        public override void Hide() => visible = false;

        public override void ChangeColor()
        {
        }

        public override void Dispose()
        {
        }
    }
}
