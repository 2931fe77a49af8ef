/*
 * Starts the viewer against a test server and checks that it gets ready, tells the host once and
 * hands out gestures properly. The constructor builds the components, and Start adds the base
 * scene and runs frames until the loader reports ready. The class is itself the loading cover, so
 * the progress of the start ends up in its list.
 */
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Scene;

public sealed class ReadyTests : IAsyncLifetime, ILoadingCover
{
    private readonly TestHost host = new();
    private readonly ServerContent server;
    private readonly VexaMessageManager bridge;
    private readonly LoadBlueform loader;
    private readonly List<float> progress = [];

    public ReadyTests()
    {
        server = new ServerContent(host);
        // Set before a scene is added, so that the first progress values are caught as well.
        server.Viewer.Context.Neighbours.LoadingCover = this;
        bridge = server.Viewer.Root.AddComponent<VexaMessageManager>();
        server.Viewer.Root.AddComponent<ModelControll>();
        EventController.Instance.Enter();
        loader = server.Viewer.Root.AddComponent<LoadBlueform>();
    }

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Fact]
    public void The_start_brings_the_content_up_to_date_and_then_tells_the_host_once()
    {
        // All three changes concern the same row, so finding the last name shows that they were
        // applied in order and before the viewer became ready.
        server.Change(Part("T1", "one"), Part("T2", "two"), Part("T3", "three"));
        Start("");
        Assert.Equal([0, 0.1f], progress.Take(2));
        Assert.Equal("three", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")!.sm_ch_name);
        // Extra frames give a second vexaReady the chance to appear.
        server.Viewer.Frames(5);
        Assert.Single(host.Names, "vexaReady");

        bridge.onRNMessage(TestHost.Frame("IsLoadReady", ""));
        Assert.Equal("true", (string?)host.Messages[^1]["data"]!["value"]);
    }

    /// <summary>
    /// The rows cover a silent server, a set that cannot be found, and both at once. In each, the
    /// scene opened before the start must still reach Run with its assets marked as loaded.
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("missing", true)]
    [InlineData("missing", false)]
    public async Task Neither_a_silent_server_nor_a_missing_set_keeps_the_viewer_from_its_start(string sets, bool hasServer)
    {
        if (!hasServer) await server.Server.DisposeAsync();
        var waiting = new SceneFixture.TestScene("EARLY");
        SceneManagement.instance.AddScene(waiting, AddScentType.Overlay);
        Start(sets);
        server.Viewer.Frames(60);
        Assert.Single(host.Names, "vexaReady");
        Assert.Equal(OsmerSceneState.Run, waiting.State);
        Assert.True(waiting.View.AssetLoadedFlag);
    }

    [Fact]
    public void The_base_scene_leaves_the_gestures_to_a_scene_that_came_before_it_was_ready()
    {
        var touch = EventController.Instance.onefingerMoveEventQueue;
        SceneManagement.instance.AddScene(new SceneFixture.TestScene("EARLY"), AddScentType.Overlay);
        Start("");
        server.Viewer.Frames(60);
        // EARLY lies over the base scene, so the base must not have taken the queue on becoming
        // ready. It does so once EARLY is removed.
        Assert.True(touch.isNULL());
        SceneManagement.instance.RemoveAllScene();
        Assert.False(touch.isNULL());
    }

    void ILoadingCover.SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst) =>
        progress.Add(percent);

    private static JObject Part(string time, string name) => new()
    {
        ["type"] = "update",
        ["table"] = "veva_submodel",
        ["updateTime"] = time,
        ["data"] = new JObject { ["sm_name"] = "GuGu_L", ["sm_ch_name"] = name },
    };

    /// <summary>Starts with these sets in the base scene's row, and waits until the viewer is ready.</summary>
    private void Start(string sets)
    {
        // The row has to be there before the scene with the same noun is added below.
        SampleContent.Run(server.Content.ChinesePath,
            $"insert into veva_noun (id, nounNo, sceneType, secondLoad, is_delete) values (9, 'AAAAAA', 'NULL', '{sets}', 'n')");
        SceneManagement.instance.AddScene(new NullOsmerScene("AAAAAA"), AddScentType.Overlay);
        Waiting.Until(() =>
        {
            server.Viewer.Frames();
            return loader.getLoadReady();
        });
    }
}
