namespace Osmer.Viewer.Scene;

/// <summary>Owns the scenes: the base scene at the bottom, and on top of it whatever the host or the user opened.</summary>
public sealed partial class SceneManagement : Component, IScenes
{
    /// <summary>The type of the base scene.</summary>
    public const string NullType = "NULL";

    private const string BaseNoun = "AAAAAA";
    private const string InitNoun = "InitScene";
    private readonly Dictionary<string, object?> ScenesParaDic = [];
    private readonly ISceneLoader noLoader = new NoLoader();
    private ISceneLoader? loader;

    public static SceneManagement instance =>
        ViewerContext.Current.SceneSingleton<SceneManagement>()
        ?? new Entity(ViewerContext.Current.World, nameof(SceneManagement)).AddComponent<SceneManagement>();

    /// <summary>Whether a page slides when its scene is left.</summary>
    public bool ChangeSceneAnimation { get; set; } = true;

    /// <summary>The scene stack, the base scene first.</summary>
    public List<BaseOsmerScene> SystemSceneQueue { get; } = [];

    /// <summary>May be a scene that has just left the stack; ask <see cref="getCurrentScene"/>.</summary>
    public BaseOsmerScene? CurrentOsmerScene { get; private set; }

    public SceneState state { get; private set; }

    /// <summary>The load scheduler, unless another one is put in its place.</summary>
    public ISceneLoader Loader
    {
        get => loader ?? ViewerContext.Current.Neighbours.Loader as ISceneLoader ?? noLoader;
        set => loader = value;
    }

    bool IScenes.IsPlaying => getCurrentScene()?.IsPlaying ?? false;

    string? IScenes.SubSceneType => (CurrentSubScene ?? (isNullScene(getCurrentScene()) ? CurrentMainScene : null))?.SceneType;

    string? IScenes.CurrentSceneNoun => getCurrentScene()?.SceneNoun;

    [Offered]
    public SceneState getState() => state;

    public void enterState(SceneState st)
    {
        state = st;
        osmer_log.osmer_write_log($"Enten Scence state {st}");
    }

    void IScenes.EnterInit() => enterState(SceneState.Init);

    void IScenes.EnterIdle() => enterState(SceneState.Idle);

    void IScenes.ExitOldSceneOnHomeBack() => OlderViewExit.ExitOldSceneOnHomeBack(this);

    void IScenes.OpenBaseScene(string noun) => AddScene(new NullOsmerScene(noun), AddScentType.Overlay);

    public BaseOsmerScene? getCurrentScene() =>
        CurrentOsmerScene is { } scene && SystemSceneQueue.Contains(scene) ? scene : null;

    /// <summary>The scene directly below the current one.</summary>
    public BaseOsmerScene? getPreScene() => getCurrentScene() is { } current ? SceneBelow(current) : null;

    public BaseOsmerScene? SceneBelow(BaseOsmerScene scene)
    {
        var index = SystemSceneQueue.IndexOf(scene);
        return index > 0 ? SystemSceneQueue[index - 1] : null;
    }

    public BaseOsmerScene? FindScene(string SceneName) => SystemSceneQueue.Find(scene => scene.SceneNoun == SceneName);

    public int FindCurrentOsmerScene(BaseOsmerScene scene) => SystemSceneQueue.IndexOf(scene);

    public void SetCurrentOsmerScene(BaseOsmerScene scene) => CurrentOsmerScene = scene;

    public bool isNullScene(BaseOsmerScene? scene) => scene?.SceneType == NullType;

    /// <summary>Whether the scene stands alone over the base scene, or nowhere.</summary>
    [Offered]
    public bool IsIndependence(BaseOsmerScene scene) => SystemSceneQueue.IndexOf(scene) < 2;

    /// <summary>Keeps a value for the next scene that is made or comes back to the front.</summary>
    public void SendParaToNextScene(string paraName, object? paraData)
    {
        if (!ScenesParaDic.TryAdd(paraName, paraData))
        {
            EngineLog.Write("Replace Scenes Para Name" + paraName);
            ScenesParaDic[paraName] = paraData;
        }
    }

    public void GetParaToCurrentScene(Dictionary<string, object?> curDic)
    {
        foreach (var (name, value) in ScenesParaDic) curDic[name] = value;
        ScenesParaDic.Clear();
    }

    protected override void OnCreated()
    {
        ViewerContext.Current.Neighbours.Scenes = this;
        SceneCommands.Register(HostCommands.Current);
        ViewCommands.Register(HostCommands.Current);
    }

    /// <summary>Loads nothing and is always done.</summary>
    private sealed class NoLoader : ISceneLoader;
}
