/*
 * Drives the ways out of a scene: the home command, the back command, the bar's buttons and the
 * questions asked before leaving. Open stacks a scene with an exit function on it, Home or a click
 * starts the leaving, and Wait lets slides and dialogs finish. The outcome is read from the scene
 * stack, the texts on screen and the names of the messages sent to the host. Open empties those
 * messages, so a test sees what its own steps caused.
 */
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Scene;

public sealed class LeavingTests : IDisposable
{
    /// <summary>
    /// Title, question and two buttons as the fixture joins them. Comparing the whole text also
    /// shows that the question is there just once.
    /// </summary>
    private const string Asked = "提示|确定要离开当前页面吗？|留下|离开";

    private readonly InterfaceFixture bench = new();

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData(false, ExitMode.Null, "AAAAAA A B", "")]
    [InlineData(false, ExitMode.removeToPPTPlay, "AAAAAA A B", "")]
    [InlineData(false, ExitMode.remove, "AAAAAA A", "")]
    [InlineData(false, ExitMode.removeToModelLib, "AAAAAA A", "BackHome")]
    [InlineData(true, ExitMode.Null, "AAAAAA A B", "")]
    [InlineData(true, ExitMode.remove, "AAAAAA A", "")]
    [InlineData(true, ExitMode.removeToModelLib, "AAAAAA A", "ClickModelLibBack")]
    public void Home_leaves_one_scene_as_the_mode_says_however_often_it_is_pressed(bool isOfScene, ExitMode mode, string stack, string told)
    {
        // A could be removed by the home command too, so a second press that reached it would
        // leave AAAAAA alone on the stack.
        Open("A", ExitMode.remove);
        Open("B", mode, isOfScene, view => _ = new TeachSubSceneFunction(view, FunctionID.TeachSubScene, true, 30));
        Home();
        // A page that slides away can be pressed again.
        Home();
        Wait();
        // Null and removeToPPTPlay leave B where it is. With removeToModelLib the host is told as
        // well, BackHome by the view's function and ClickModelLibBack by the scene's.
        Assert.Equal((stack, told), (bench.Scenes.Stack, string.Join(' ', bench.Host.Names)));
    }

    [Fact]
    public void Home_first_ends_what_waits_in_the_scene_and_may_be_switched_off()
    {
        var scene = Open("A", ExitMode.remove);
        var ended = 0;
        // The first Home runs this callback and leaves the scene open. The second finds the key
        // switched off, so the count stays 1 and A stays on the stack.
        scene.PhysicalReturnUpdate("menu", () => ended++, true);
        Home();
        ((ExitFunction)scene.View.Functions[0]).DisablePhysicalKey = true;
        Home();
        Wait();
        Assert.Equal(("AAAAAA A", 1), (bench.Scenes.Stack, ended));

        // The switch concerns the physical key alone: the same exit asked for by a message still
        // removes the scene.
        scene.SendMessageInScene(FunctionID.All, FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
        Wait();
        Assert.Equal("AAAAAA", bench.Scenes.Stack);
    }

    [Theory]
    [InlineData("leave", "AAAAAA", "ClickModelLibBack")]
    [InlineData("stay", "AAAAAA A", "")]
    [InlineData("another alert", "AAAAAA A", "")]
    [InlineData("modules cleared", "AAAAAA A", "")]
    [InlineData("scene removed", "AAAAAA", "")]
    public void Whatever_ends_the_question_gives_touch_back_and_lets_it_be_asked_again(string end, string stack, string told)
    {
        Open("A", ExitMode.showTip);
        Home();
        // The second press must not stack another question, and the pages take no touch while one
        // is open.
        Home();
        Assert.Equal((Asked, false), (bench.Texts, bench.Ui.Pages.Touchable));

        if (end == "another alert") UIManager.ShowAlertModule(true, "网络已断开");
        else if (end == "modules cleared") UIManager.Clear();
        else if (end == "scene removed") bench.Scenes.Scenes.RemoveAllScene();
        else bench.Press(end == "leave" ? Key.Enter : Key.Escape);
        Wait();
        Assert.Equal(("", true), (bench.Texts, bench.Ui.Pages.Touchable));
        Assert.Equal((stack, told), (bench.Scenes.Stack, string.Join(' ', bench.Host.Names)));

        Home();
        // If A has survived, Home must ask afresh, which would fail if the first question were
        // still held as open. If only the base is left, there is nothing to ask.
        Assert.Equal(stack == "AAAAAA" ? "" : Asked, bench.Texts);
    }

    [Fact]
    public void The_bar_leads_back_and_offers_pens_only_where_there_are_some()
    {
        Open("A", ExitMode.remove, add: view => _ = new TeachSubSceneFunction(view, FunctionID.TeachSubScene, true, 30));
        Assert.Equal("返回", bench.Texts);

        Pens? pens = null;
        // Pens is made before the teaching bar and answers under FunctionID.Teach. With it the bar
        // shows two pens, which A, having no such function, does not offer.
        var scene = Open("B", ExitMode.remove, add: view => (pens, _) = (new Pens(view), new TeachSubSceneFunction(view, FunctionID.TeachSubScene, true, 30)));
        bench.Click("teach");
        scene.View.SendMessageInModelView(FunctionID.Teach, FunctionID.TeachSubScene, SceneMessageCMD.ChangeBurshIcon, 2);
        Assert.Equal("返回|画笔|3D画笔", bench.Texts);
        bench.Click("brush");
        bench.Click("teach");
        // Command and payload are joined as text, so ShowTeachPanel came without a payload and
        // ShowTeachPanelTrue with true.
        Assert.Equal(["ShowTeachPanel", "ShowTeachPanelTrue", "CloseTeach", "ShowTeachPanelFalse"], pens!.Heard);
        bench.Click("back");
        Wait();
        Assert.Equal(("AAAAAA A", "返回"), (bench.Scenes.Stack, bench.Texts));
    }

    [Theory]
    [InlineData("the view in front", false, "")]
    [InlineData("all views", false, "提示|修改还没有保存，确定要离开吗？|留下|离开")]
    [InlineData("all views", true, "")]
    public void Only_what_would_go_and_is_not_saved_is_asked_about(string left, bool isSaved, string asked)
    {
        var (below, isUnsaved, leavings) = (Open("A", ExitMode.remove), true, 0);
        Open("B", ExitMode.remove);
        var work = UnsavedWork.Current;
        // The work belongs to A, below the view in front. Leaving B therefore asks nothing, while
        // leaving all views would lose it. NoteSaved(below) turns isUnsaved false through the
        // Saved callback.
        work.Add(new(scene => scene == below && isUnsaved) { Saved = scene => isUnsaved &= scene != below });
        if (isSaved) work.NoteSaved(below);

        Func<Action, Question?> leave = left == "all views" ? work.AskBeforeAll : work.AskBefore;
        leave(() => leavings++);
        leave(() => leavings++);
        Wait();
        // With no question both calls run at once, giving 2. With one, both wait behind the same
        // dialog, and Enter later runs a single leaving, giving 1.
        Assert.Equal((asked, asked.Length > 0 ? 0 : 2), (bench.Texts, leavings));

        bench.Press(Key.Enter);
        Wait();
        Assert.Equal(("", asked.Length > 0 ? 1 : 2), (bench.Texts, leavings));
    }

    [Fact]
    public void Back_over_the_only_view_asks_before_the_host_may_take_it_away()
    {
        var scene = Open("A", ExitMode.remove);
        UnsavedWork.Current.Add(new(unsaved => unsaved == scene));
        // Escape comes first because host messages add up over the loop. It must leave no message
        // and let the next back ask again; Enter then tells the host, and A stays on the stack.
        foreach (var (key, told) in new[] { (Key.Escape, ""), (Key.Enter, "BackHome exit") })
        {
            Assert.Equal("", bench.Scenes.Command("back"));
            Wait();
            Assert.Contains("还没有保存", bench.Texts);
            bench.Press(key);
            Wait();
            Assert.Equal(("AAAAAA A", told), (bench.Scenes.Stack, string.Join(' ', bench.Host.Names)));
        }
    }

    private SceneFixture.TestScene Open(string noun, ExitMode mode, bool isOfScene = false, Action<BaseModelView>? add = null)
    {
        var scenes = bench.Scenes.Scenes;
        var scene = new SceneFixture.TestScene(noun);
        // The exit function and whatever add brings are attached before the scene is stacked. The
        // exit function comes first, which is why a test can find it at Functions[0].
        _ = isOfScene ? new ExitSceneFunction(scene, FunctionID.ExitSceneFunction, true, mode) : (BaseFunction)new ExitFunction(scene.View, FunctionID.ExitFunction, true, mode);
        add?.Invoke(scene.View);
        scenes.AddScene(scene, AddScentType.Overlay);
        Wait();
        bench.Host.Messages.Clear();
        return scene;
    }

    private void Home()
    {
        bench.Scenes.Command("JlClickShouYe");
        // Three frames deliver the press but do not wait for the scene to slide away, so a second
        // Home can meet it on its way out.
        bench.Viewer.Frames(3);
    }

    private void Wait() => bench.Viewer.Frames(30, 0.1);

    private sealed class Pens(BaseModelView view) : BaseNoUIModelFuction(view, FunctionID.Teach, true)
    {
        public List<string> Heard { get; } = [];

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para) => Heard.Add($"{cmd}{para}");
    }
}
