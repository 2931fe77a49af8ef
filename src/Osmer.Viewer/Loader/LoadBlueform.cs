using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Loader;

/// <summary>
/// Turns requests for models into objects of the scene: fetches the files that are missing, then loads one asset after
/// another, those first without which a view can't begin.
/// </summary>
public sealed partial class LoadBlueform : Component, ISceneLoader, IModelLoader
{
    private const string BaseView = "AAAAAA";

    private readonly PartSetStore sets = new();
    private readonly List<LoadInterfaceItem> SystemCacheTasks = [];

    public static LoadBlueform? instance => ViewerContext.Current.SceneSingleton<LoadBlueform>();

    /// <summary>Holds every instance that belongs to no view.</summary>
    public Entity modelParent { get; private set; } = null!;

    public Model? ModelCenter { get; set; }

    /// <summary>The set with the origins and insertions of the muscles, when it is loaded.</summary>
    public Entity? pzkQZD { get; private set; }

    public List<Entity> skin { get; set; } = [];

    public List<Entity> womanSkin { get; set; } = [];

    public LOAD_PHASE loadPase { get; private set; }

    public LOAD_STATE loadState { get; private set; }

    public LOAD_MEMORY_SIZE loadMemorySize { get; set; } = LOAD_MEMORY_SIZE.HIIGH;

    /// <summary>The progress shown last, 0 to 1.</summary>
    public float Percent { get; private set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    private bool IsWorking => workLoadItem is not null || workDownloadItem is not null;

    /// <summary>What went wrong for this view still stands on the cover.</summary>
    private bool ErrorIsShown => hasError && Neighbours.LoadingCover.ShowsTrouble;

    public bool getLoadReady() => loadPase == LOAD_PHASE.NORMAL;

    public bool isBusy() => loadState != LOAD_STATE.WAIT || IsWorking;

    public bool IsNeedWaitToloadAPP()
    {
        var waits = loadPase == LOAD_PHASE.INIT || loadState is LOAD_STATE.LOADING or LOAD_STATE.DOWNLOADING || IsWorking;
        EngineLog.Write($"loadphase:{loadPase}     loadstate:{loadState}Cache app: {waits}");
        return waits;
    }

    public void RunWaiting()
    {
        if (!IsNeedWaitToloadAPP()) GoOn();
    }

    public bool IsDownloadingOrLoading(BaseOsmerScene? scene) =>
        (workLoadItem is not null && workLoadItem.modelView?.Scene == scene)
        || (workDownloadItem is not null && workDownloadItem.OsmerScene == scene);

    /// <summary>The base scene stands: the host hears it once, and what waited begins.</summary>
    public void BaseSceneIsReady()
    {
        if (loadPase == LOAD_PHASE.NORMAL) return;
        loadPase = LOAD_PHASE.NORMAL;
        Tell(FrameWorkMessage.vexaReady);
        HideCover();
        if (!IsWorking) GoOn();
    }

    protected override void OnCreated()
    {
        modelParent = BodyStage.EnsureModelParent(World);
        Neighbours.Loader = this;
    }

    private static void Tell(FrameWorkMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    /// <summary>Lets the request wait while another one is at work; -1 as its time asks for that.</summary>
    private bool Defer(long stime, BaseOsmerScene? scene, Action again)
    {
        if (stime != -1 || !IsNeedWaitToloadAPP()) return false;
        SystemCacheTasks.Add(new LoadInterfaceItem(scene, again));
        return true;
    }

    private void ShowCover(LOAD_STATE state, float percent)
    {
        Percent = percent;
        Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, true, percent, state, false);
    }

    /// <summary>Tells what went wrong first; what follows from it adds nothing.</summary>
    private void ShowError(LOAD_STATE state, BaseOsmerScene? scene)
    {
        if (ErrorIsShown) return;
        ShowCover(state, Percent);
        (hasError, errorScene) = (true, scene);
    }

    /// <summary>An error stays on the cover until the person has seen it.</summary>
    private void HideCover()
    {
        if (!ErrorIsShown) Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }
}
