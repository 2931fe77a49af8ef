namespace Osmer.Core;

/// <summary>Gives per-frame controllers their turn, and tells the events of the program as a whole: pause, quit, back and home.</summary>
public sealed class SystemManager
{
    private Action? initComplete;
    private Action<bool>? gamePause;
    private Action? gameBack;
    private Action? homeBack;
    private Action? gameQuit;
    private Entity? root;
    private Entity? uiRoot;

    /// <summary>Every frame; subscribers run in the order in which they came.</summary>
    public event Action? OnUpdate;

    public event Action? OnLateUpdate;

    /// <summary>The system manager stands on its root object.</summary>
    public static event Action OnInitComplete { add => Instance.initComplete += value; remove => Instance.initComplete -= value; }

    public static event Action<bool> OnGamePause { add => Instance.gamePause += value; remove => Instance.gamePause -= value; }

    /// <summary>The host asks to go back.</summary>
    public static event Action OnGameBack { add => Instance.gameBack += value; remove => Instance.gameBack -= value; }

    /// <summary>The host asks to go home.</summary>
    public static event Action OnHomeBack { add => Instance.homeBack += value; remove => Instance.homeBack -= value; }

    public static event Action OnGameQuit { add => Instance.gameQuit += value; remove => Instance.gameQuit -= value; }

    public static SystemManager Instance => ViewerContext.Current.Shared<SystemManager>();

    /// <summary>The root object, which outlives every scene.</summary>
    public static Entity? GlobalEntita => Instance.root;

    /// <summary>The object under which all panels hang.</summary>
    public static Entity? RootUI => Instance.uiRoot;

    internal static void SetRootUI(Entity entity) => Instance.uiRoot = entity;

    public static void Initialize(Entity root)
    {
        Instance.root = root;
        root.Layer = LayerId.IgnoreRender;
        root.AddComponent<SystemManagerDriver>();
        Guard.Raise(Instance.initComplete, "the step after the system manager's start");
    }

    public static void DispatchGameBack() => Guard.Raise(Instance.gameBack, "going back");

    public static void DispatchGameHome() => Guard.Raise(Instance.homeBack, "going home");

    /// <summary>Takes the handler off the home event, and puts it there again when wanted, so that it never stands there twice.</summary>
    public static void SetSingleHomeBackEvent(Action onHomeBack, bool isAnd)
    {
        OnHomeBack -= onHomeBack;
        if (isAnd) OnHomeBack += onHomeBack;
    }

    public void DispatchUpdate() => Guard.Raise(OnUpdate, "a controller's update");

    public void DispatchLateupdate() => Guard.Raise(OnLateUpdate, "a controller's late update");

    public void DispatchGamePause(bool paused) => Guard.Raise(gamePause, paused, "pausing");

    public void DispatchGameQuit()
    {
        ViewerContext.Current.Neighbours.Scenes.EnterIdle();
        Guard.Raise(gameQuit, "quitting");
    }
}
