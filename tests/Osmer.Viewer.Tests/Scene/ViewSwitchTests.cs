/*
 * Tests switching between views through ViewSwitch, from the request for a number to the stack of
 * open scenes. The constructor adds rows to the sample content, lets one Neighbour act as both
 * user interface and model loader, and registers a few small views and functions. Open asks for a
 * view and waits until it is current; tests of refused or waiting requests call changeSubmodel
 * directly and look at the alerts or the stack. xUnit builds the class anew for each test case, so
 * alerts and the busy flag start fresh.
 */
using Newtonsoft.Json.Linq;
using Osmer.Search;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Scene;

public sealed class ViewSwitchTests : IAsyncLifetime
{
    private readonly ServerContent server = new();
    private readonly SceneFixture fixture;
    private readonly Neighbour neighbour = new();

    public ViewSwitchTests()
    {
        var content = server.Content;
        // V1 is not added here, so the sample content has to bring it. The names matter for TP and
        // TOOL: the alert test expects "trigger points" and "model tool", not the numbers.
        SampleContent.Run(content.ChinesePath, """
            insert into veva_noun (id, nounNo, nounName, sceneType, is_delete) values
                (11, 'V2', 'second', 'MODELS', 'n'), (12, 'V3', 'third', 'DetailSystem', 'n'), (13, 'TP', 'trigger points', 'CFD', 'n'),
                (14, 'TOOL', 'model tool', 'FBX_TOOL', 'n');
            """);
        content.Viewer.Context.Neighbours.Ui = neighbour;
        content.Viewer.Context.Neighbours.Loader = neighbour;
        fixture = new SceneFixture(viewer: content.Viewer);
        SceneFeatures.Current.AddTypes("TriggerScene", "CFD");
        SceneFeatures.Current.AddView((scene, line) => new AnatomyModelView(scene));
        SceneFeatures.Current.AddView((scene, line) => new NullModelView(scene, scene.SceneNoun, 0, 0, 0, 0));
        // Rotation is the one function registered for all tests, so a test that needs another adds
        // it before it opens a view.
        SceneFeatures.Current.AddFunction((view, line) => new RotationFunction(view, line.Id));
    }

    private static ViewSwitch Views => ViewSwitch.Current;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Fact]
    public void A_view_opens_by_its_number_with_the_functions_that_are_built()
    {
        Open("V1");
        // Asking again for the view that is already current must not put a second V1 on the stack
        // or a second view in the scene.
        Views.changeSubmodel("V1");
        fixture.Settle();
        Assert.Equal("AAAAAA V1", fixture.Stack);
        var view = Assert.Single(Views.currentOsmerScene!.modelViewList);
        Assert.Equal([FunctionID.Rotation], view.Functions.Select(function => function.Id));

        Open("V3");
        Assert.Equal("AAAAAA V3", fixture.Stack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_host_hears_once_that_a_view_stands_from_its_function_or_else_from_the_scene(bool hasSearch)
    {
        // With or without the search function, the log must hold exactly one title message, so the
        // two possible senders must not both speak.
        if (hasSearch) SceneFeatures.Current.AddFunction((view, line) => new ModelSearchFunction(view, line.Id, line.IsOn));
        osmer_log.SetFixPrint = true;
        Open("V1");
        fixture.Settle();
        Assert.Single(server.Content.Viewer.Log, line => line.Contains("send message : type:title"));
    }

    [Fact]
    public void What_nobody_registered_is_logged_once_and_idle_commands_stay_silent()
    {
        Open("V1");
        Open("V2");
        VexaMessageManager.Instance!.ReactToPcMessage(ReactMessage.SceneReactMessage.clickHome, "");
        VexaMessageManager.Instance!.ReactToPcMessage(ReactMessage.SceneReactMessage.OpenChallengeGame, "");
        VexaMessageManager.Instance!.ReactToPcMessage(ReactMessage.SceneReactMessage.OpenChallengeGame, "");

        // Two views were opened and OpenChallengeGame was sent twice, yet each missing thing may
        // be logged just once.
        var missing = server.Content.Viewer.Log.FindAll(line => line.EndsWith("not built yet"));
        Assert.Single(missing, line => line.Contains("ZoomFunction"));
        Assert.Single(missing, line => line.Contains("OpenChallengeGame"));
        Assert.DoesNotContain(missing, line => line.Contains("clickHome") || line.Contains("RotationFunction"));
    }

    [Theory]
    [InlineData("GONE", "GONE")]
    [InlineData("nowhere", "nowhere")]
    [InlineData("TP", "trigger points")]
    [InlineData("TOOL", "model tool")]
    [InlineData("JMDW002", "JMDW002")]
    public void A_view_that_cannot_open_is_told_and_the_present_one_stays(string number, string told)
    {
        Open("V1");
        // Open would wait in vain here, as the number never becomes current, so the test waits for
        // the alert. TP and TOOL are told by the names from the constructor's rows, the others by
        // the number itself.
        Views.changeSubmodel(number);
        fixture.WaitFor(() => neighbour.Alerts.Count > 0);
        Assert.Contains(told, Assert.Single(neighbour.Alerts));
        Assert.Equal("V1", fixture.Current);

        // A refused request must not block the switch: the next good one still opens.
        Open("V2");
    }

    [Fact]
    public void A_view_opens_as_the_server_knows_it_and_without_a_server_as_it_was()
    {
        server.Change(new JObject
        {
            ["type"] = "update",
            ["table"] = "veva_noun",
            ["updateTime"] = "T1",
            ["data"] = new JObject { ["nounNo"] = "V1", ["nounName"] = "renamed" },
        });
        Open("V1");
        Assert.Equal("renamed", fixture.Scenes.getCurrentScene()!.tempNoun!.nounName);

        server.Viewer.Context.Servers = ServerAddresses.None;
        Api.Init();
        Open("V2");
    }

    [Fact]
    public void Of_several_quick_requests_the_last_one_opens()
    {
        Views.changeSubmodel("V1");
        Views.changeSubmodel("V2");
        Open("V3");
        fixture.Settle();
        Assert.Equal("AAAAAA V3", fixture.Stack);
    }

    [Fact]
    public void Requests_wait_for_a_busy_loader_but_not_those_that_would_be_replaced()
    {
        neighbour.IsBusy = true;
        Views.changeSubmodel("V1");
        // V2 would replace V1, so V1 drops out of the queue. V3 is an overlay and leaves V2
        // standing, so both are kept and the stack ends as V2 V3.
        Views.changeSubmodel("V2");
        Views.changeSubmodel("V3", AddScentType.Overlay);
        neighbour.IsBusy = false;
        // The end of the busy state opens nothing by itself; the queue moves when RunNextAppID is
        // called.
        Assert.Equal("AAAAAA", fixture.Stack);

        while (Views.IsCacheAppID())
        {
            Views.RunNextAppID();
            // The stack is read after the request has started, so the wait relies on the change
            // coming later than that call.
            var waiting = fixture.Stack;
            fixture.WaitFor(() => fixture.Stack != waiting);
            fixture.Settle();
        }

        Assert.Equal("AAAAAA V2 V3", fixture.Stack);
    }

    [Fact]
    public void The_view_below_is_the_current_one_again_when_the_one_above_is_left()
    {
        Open("V1");
        Open("V2", AddScentType.Overlay);
        Assert.Equal("V2", PublicData.instance!.vevaNoun!.nounNo);
        fixture.Scenes.RemoveScene();
        Assert.Equal("V1", PublicData.instance!.vevaNoun!.nounNo);
    }

    [Fact]
    public void A_tool_that_keeps_the_view_below_stays_until_the_next_view_replaces_both()
    {
        SceneFeatures.Current.AddFunction((view, line) => new FBXToolTest(view, line.Id));
        Open("V1");
        // TOOL is asked for with ReplaceCurrent, yet V1 stays under it. In the alert test, where
        // FBXToolTest is not registered, the same number is refused.
        Open("TOOL");
        Assert.Equal("AAAAAA V1 TOOL", fixture.Stack);
        Views.changeSubmodel("V2");
        Assert.Equal("TOOL", fixture.Current);
        fixture.WaitFor(() => fixture.Current == "V2");
        fixture.Settle();
        Assert.Equal("AAAAAA V2", fixture.Stack);
    }

    private void Open(string number, AddScentType mode = AddScentType.ReplaceCurrent)
    {
        Views.changeSubmodel(number, mode);
        fixture.WaitFor(() => fixture.Current == number);
        fixture.Settle();
    }

    private sealed class Neighbour : IUserInterface, IModelLoader
    {
        public List<string> Alerts { get; } = [];

        public bool IsBusy { get; set; }

        public void CreatToast(string text, float fadeTime, ToastKind kind = ToastKind.Note) => Alerts.Add(text);

        public bool IsNeedWaitToloadAPP() => IsBusy;
    }

    private sealed class AnatomyModelView(BaseOsmerScene scene) : BaseModelView(scene, FunctionID.ModelView_Anatomy, 0, 0, 0, 0);

    private sealed class RotationFunction(BaseModelView view, FunctionID id) : BaseNoUIModelFuction(view, id, true);

    private sealed class FBXToolTest(BaseModelView view, FunctionID id) : BaseNoUIModelFuction(view, id, true);
}
