using Osmer.Viewer.Scene;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Loader;

/// <summary>Takes one request at a time through its downloads and its items, and gives those who wait their turn.</summary>
internal sealed class LoadRun
{
    public const string BaseView = "AAAAAA";

    private const float LoadingUploadTime = 30;
    private const float RunningUploadTime = 2;

    private readonly List<LoadInterfaceItem> SystemCacheTasks = [];
    private readonly List<(BaseOsmerScene? Scene, Action? Completed)> stops = [];
    private readonly Component owner;
    private readonly LoadProgress progress;

    /// <summary>The request whose view can't begin yet. It is let go then, or it would keep its whole scene in memory.</summary>
    private LoadRequest? request;
    private LoadListItem? workLoadItem;
    private bool tellsAllLoaded = true;
    private double start_time;

    public LoadRun(Component owner, LoaderStock stock)
    {
        this.owner = owner;
        progress = new LoadProgress(Cover);
        Items = new ItemLoader(stock.ModelParent, stock.Assets, Cover);
        Downloads = new DownloadQueue(owner, Cover, readyToLoadModel, GiveUp);
    }

    public LoaderCover Cover { get; } = new();

    public LoadQueues Queues { get; } = new();

    public ItemLoader Items { get; }

    public DownloadQueue Downloads { get; }

    public LOAD_PHASE loadPase { get; private set; }

    public LOAD_STATE loadState { get; private set; }

    public bool IsWorking => workLoadItem is not null || Downloads.workDownloadItem is not null;

    private World World => owner.World;

    public bool IsNeedWaitToloadAPP()
    {
        var waits = loadPase == LOAD_PHASE.INIT || loadState is LOAD_STATE.LOADING or LOAD_STATE.DOWNLOADING || IsWorking;
        EngineLog.Write($"loadphase:{loadPase}     loadstate:{loadState}Cache app: {waits}");
        return waits;
    }

    public bool IsAtWorkFor(BaseOsmerScene? scene) => (workLoadItem is not null && workLoadItem.modelView?.Scene == scene) || Downloads.IsAtWorkFor(scene);

    /// <summary>Lets the request wait while another one is at work; -1 as its time asks for that.</summary>
    public bool Defer(long stime, BaseOsmerScene? scene, Action again)
    {
        if (stime != -1 || !IsNeedWaitToloadAPP()) return false;
        SystemCacheTasks.Add(new LoadInterfaceItem(scene, again));
        return true;
    }

    /// <summary>Fetches what is missing of the files, then loads the request's items.</summary>
    public void Start(LoadRequest next, List<DownloadFileInfo> files)
    {
        Accept(next);
        if (Downloads.Start(files)) loadState = LOAD_STATE.DOWNLOADING;
        else readyToLoadModel();
    }

    /// <summary>Ends a request that has nothing to load.</summary>
    public void Pass(LoadRequest empty, bool isBaseView)
    {
        Accept(empty);
        EndEmergencyPart();
        if (isBaseView) BaseSceneIsReady();
        else ViewerContext.Current.EarlySets?.End();
        if (!IsWorking) GoOn();
    }

    /// <summary>The base scene stands: the host hears it once, and what waited begins.</summary>
    public void BaseSceneIsReady()
    {
        if (loadPase == LOAD_PHASE.NORMAL) return;
        loadPase = LOAD_PHASE.NORMAL;
        VexaMessageManager.Instance?.SendMessageToRn(FrameWorkMessage.vexaReady, "");
        Cover.Hide();
        if (!IsWorking) GoOn();
    }

    /// <summary>A scene that leaves waits until what is in flight has landed.</summary>
    public void StopAll(BaseOsmerScene? scene, Action? stopCompleted)
    {
        EngineLog.Write("loadblueform stop all");
        ClearAll(scene);
        if (!IsWorking)
        {
            stopCompleted?.Invoke();
            return;
        }

        stops.Add((scene, stopCompleted));
        if (Downloads.IsAtWorkFor(scene)) Downloads.Cancel();
    }

    public void ClearAll(BaseOsmerScene? scene)
    {
        Downloads.clearDownloading(scene);
        Queues.clearLoading(scene);
        SystemCacheTasks.RemoveAll(task => task.Scene == scene);
        Queues.ClearPriorityTasks(scene);
        Cover.Clear(scene);
    }

    /// <summary>Nothing is in flight: those who waited for that come first, then the rest of the queues.</summary>
    public void GoOn(LoadListItem? last = null)
    {
        RunStops();
        if (IsWorking) return;
        if (!Queues.All.Any() && loadPase == LOAD_PHASE.NORMAL && ViewSwitch.Current.IsCacheAppID())
        {
            loadState = LOAD_STATE.WAIT;
            ViewSwitch.Current.RunNextAppID();
            // That view may have nothing to load, and then nobody else would wake the requests that wait.
            if (!IsWorking) RunNextRequest();
        }
        else if (Queues.Emergency.Count == 0 && loadPase == LOAD_PHASE.NORMAL && SystemCacheTasks.Count > 0)
        {
            RunNextRequest();
        }
        else if (!LoadNext())
        {
            loadState = LOAD_STATE.WAIT;
            if (request is not null) Cover.Hide();
            (request, progress.IsAwaited) = (null, false);
            if (last is not null && last.loaded_scene != BaseView) ViewerContext.Current.EarlySets?.End();
            if (last is not null && (tellsAllLoaded || last.loaded_scene == BaseView)) TellAllLoaded();
        }
    }

    private static void TellAllLoaded()
    {
        osmer_log.osmer_write_log("LoadAllComplete");
        VexaMessageManager.Instance?.SendMessageToRN(
            new VexaMessage("LoadAllComplete", null, reply => osmer_log.osmer_write_log($"message : {reply}")));
    }

    private void Accept(LoadRequest next)
    {
        (request, tellsAllLoaded, progress.IsAwaited) = (next, next.TellsAllLoaded, next.ChangesView);
        Cover.ViewRuns = !next.ChangesView;
        if (next.ChangesView) Cover.ForgetError();
    }

    private void readyToLoadModel()
    {
        var waits = request?.Enqueue(Queues, workLoadItem) ?? false;
        loadState = LOAD_STATE.LOADING;
        if (!waits) EndEmergencyPart();
        startLoading();
    }

    private void startLoading()
    {
        World.UploadMilliseconds = request is null ? RunningUploadTime : LoadingUploadTime;
        // Who asks for models doesn't expect them before the call returns.
        Items.EndFrame();
        osmer_log.osmer_write_log("start Loading");
        progress.Begin(Queues.Emergency.Count + (workLoadItem is null ? 0 : 1));
        if (workLoadItem is not null) return;
        start_time = World.Clock.RealTime;
        if (!LoadNext()) GoOn();
    }

    private bool LoadNext()
    {
        workLoadItem = Queues.TakeNext();
        Items.Read(workLoadItem, Queues.All);
        if (workLoadItem is null) return false;
        loadState = LOAD_STATE.LOADING;
        EngineLog.Write("loadAssetWorkloadItem: " + workLoadItem.assetName);
        progress.ItemBegins(workLoadItem);
        owner.StartRoutine(Items.Load(workLoadItem, workLoadItem.loadHandle!, AssetLoadCompletedProcess));
        return true;
    }

    private void AssetLoadCompletedProcess(LoadListItem item)
    {
        progress.ItemEnds(item);
        if (item.flag == LOAD_FLAG.NORMAL_END)
        {
            osmer_log.osmer_write_log("加载完成所有任务");
            osmer_log.osmer_write_log($"all tasks load times: {World.Clock.RealTime - start_time}");
        }
        else if (item.flag == LOAD_FLAG.EMERGENCY_END)
        {
            EndEmergencyPart();
            osmer_log.osmer_write_log($"emergency tasks load times: {World.Clock.RealTime - start_time}");
            if (item.loaded_scene == BaseView) BaseSceneIsReady();
        }

        Queues.TellPriorityTasks(item);
        if (item is { IsLastOne: true, modelView: { } view }) Guard.Run(view.Scene.AllAssetsLoaded, "the end of a scene's loads");
        workLoadItem = null;
        GoOn(item);
    }

    /// <summary>What the view can't begin without is there: it runs, and the rest loads behind it.</summary>
    private void EndEmergencyPart()
    {
        World.UploadMilliseconds = RunningUploadTime;
        // The view is seen before the rest comes.
        Items.EndFrame();
        Cover.Hide();
        Cover.ViewRuns = true;
        var ended = request;
        (request, progress.IsAwaited) = (null, false);
        ended?.Complete();
    }

    /// <summary>Drops a request whose download was stopped. That its scene was left is no error; the host's order is shown as one.</summary>
    private void GiveUp(BaseOsmerScene? scene)
    {
        EngineLog.Write("file download canceled");
        Downloads.clearDownloading(scene);
        Queues.clearLoading(scene);
        if (!stops.Exists(stop => stop.Scene == scene)) Cover.ShowError(LOAD_STATE.DOWNLOADERROR2, scene);
        Cover.Hide();
        (request, progress.IsAwaited) = (null, false);
        ViewerContext.Current.EarlySets?.End();
        GoOn();
    }

    private void RunNextRequest()
    {
        if (SystemCacheTasks.Count == 0) return;
        loadState = LOAD_STATE.WAIT;
        var request = SystemCacheTasks[0];
        SystemCacheTasks.RemoveAt(0);
        request.Run();
    }

    private void RunStops()
    {
        var waiting = stops.ToArray();
        stops.Clear();
        foreach (var (scene, completed) in waiting)
        {
            Queues.clearLoading(scene);
            if (completed is not null) Guard.Run(completed, "what waited for the loader to stop");
        }
    }
}
