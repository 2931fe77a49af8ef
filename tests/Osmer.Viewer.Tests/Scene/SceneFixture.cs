using System.Numerics;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>A viewer with its base scene in front, a loader that finishes when the test says so, and scenes made of a few lines.</summary>
public sealed class SceneFixture : IDisposable
{
    private readonly VexaMessageManager bridge;

    public SceneFixture(bool withBase = true, TestViewer? viewer = null)
    {
        Viewer = viewer ?? new TestViewer(Host);
        bridge = Viewer.Root.AddComponent<VexaMessageManager>();
        EventController.Instance.Enter();
        Scenes.Loader = Loader;
        if (!withBase) return;
        AddBase();
        Settle();
    }

    public TestHost Host { get; } = new();

    public TestViewer Viewer { get; }

    public SceneManagement Scenes => SceneManagement.instance;

    public HandLoader Loader { get; } = new();

    /// <summary>The nouns on the stack from the bottom.</summary>
    public string Stack => string.Join(' ', Scenes.SystemSceneQueue.Select(scene => scene.SceneNoun));

    public string? Current => Scenes.getCurrentScene()?.SceneNoun;

    /// <summary>The base scene has brought the content up to date. Until then it covers whatever is opened over it.</summary>
    public void WaitForBase() => WaitFor(() => Scenes.SystemSceneQueue[0].modelViewList.Count > 0);

    public void AddBase() => ((IScenes)Scenes).OpenBaseScene("AAAAAA");

    public TestScene Add(string noun, AddScentType mode, params string[] assets)
    {
        var scene = new TestScene(noun, assets);
        Scenes.AddScene(scene, mode);
        return scene;
    }

    /// <summary>Gives a command as the host does, and tells what the viewer answered.</summary>
    public string Command(string name, string data = "")
    {
        Host.Messages.Clear();
        bridge.onRNMessage(TestHost.Frame(name, data));
        return string.Join(' ', Host.Names);
    }

    /// <summary>Runs frames while servers answer. They take hardly any time on the viewer's clock, unless what one waits for needs it to go on.</summary>
    public void WaitFor(Func<bool> condition, double frame = 0.001) => Waiting.Until(() =>
    {
        Viewer.Frames(1, frame);
        return condition();
    });

    /// <summary>Long enough for a start, and too short for a page to slide away.</summary>
    public void Settle() => Viewer.Frames(12);

    public void Dispose() => Viewer.Dispose();

    /// <summary>A scene with one view that wants these assets.</summary>
    public sealed class TestScene : BaseOsmerScene
    {
        public TestScene(string noun, params string[] assets) : base(noun, "TEST")
        {
            View = new TestView(this);
            foreach (var asset in assets) View.AddBlueformToLoadList(true, asset, true);
        }

        public TestView View { get; }
    }

    public sealed class TestView(BaseOsmerScene scene, FunctionID id = FunctionID.ModelView_Anatomy) : BaseModelView(scene, id, 0, 0, 0, 0)
    {
        public List<string> Heard { get; } = [];

        public override void Init() => ModelOperatorHandle = new ModelOperatorHandle(Scene, Vector3.Zero);

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para) => Heard.Add($"{source} {cmd}");
    }

    /// <summary>Holds each request until the test lets it finish.</summary>
    public sealed class HandLoader : ISceneLoader
    {
        private readonly List<(BaseOsmerScene Scene, Action Completed)> requests = [];
        private readonly List<Action> stopped = [];

        public List<LoadListItem> Unloaded { get; } = [];

        /// <summary>How often the base scene said that it stands.</summary>
        public int ReadyCount { get; private set; }

        public void LoadModelforView(
            List<LoadListItem> emergencyList, List<LoadListItem> normalList, List<DownloadFileInfo> downloadList, Action emergencyCompleted, long stime) =>
            requests.Add((emergencyList.Concat(normalList).First().modelView!.Scene, emergencyCompleted));

        public bool IsDownloadingOrLoading(BaseOsmerScene? scene) => requests.Count > 0 && requests[0].Scene == scene;

        public void StopAll(BaseOsmerScene? scene, Action? stopCompleted) => stopped.Add(stopCompleted!);

        public void ClearAll(BaseOsmerScene? scene) => requests.RemoveAll(request => request.Scene == scene);

        public void UnloadSecondLoadedAsset(LoadListItem item) => Unloaded.Add(item);

        public void BaseSceneIsReady()
        {
            ReadyCount++;
            HideCover();
        }

        /// <summary>The item in flight is done: the scene goes on, or those who wait for the stop do.</summary>
        public void Finish()
        {
            var (_, completed) = requests[0];
            requests.RemoveAt(0);
            if (stopped.Count == 0) completed();
            foreach (var action in stopped.ToArray()) action();
            stopped.Clear();
            HideCover();
        }

        private static void HideCover() =>
            ViewerContext.Current.Neighbours.LoadingCover.SetProgressPanelState(true, false, 1, LOAD_STATE.NULL, false);
    }
}
