/*
 * Loads the queued items one at a time and brings each into the scene. startLoading begins a run;
 * LoadNext takes an item and starts LoadItem, and AssetLoadCompletedProcess shows the result,
 * counts it, acts on its end flag and calls GoOn, which picks waiting work or the next item until
 * nothing is left. While workLoadItem is set, startLoading starts nothing, and the running chain
 * takes up the new queues. A failed item goes the same way, so the chain doesn't break.
 * EndEmergencyPart lets the view begin while normal items are still to come.
 */
using System.Diagnostics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>The load run: one item after another, the emergency ones first.</summary>
public sealed partial class LoadBlueform
{
    private const string ProgressTimer = "LoadTaskProgressCheck";
    private const float ProgressTime = 0.5f;
    /// <summary>
    /// Milliseconds for bringing sets into the scene before the emergency part ends;
    /// RunningUploadTime applies after it.
    /// </summary>
    private const float LoadingUploadTime = 30;
    private const float RunningUploadTime = 2;

    /// <summary>So many sets are read, on other threads, while those before them come into the scene.</summary>
    private const int SetsReadAhead = 8;

    private readonly List<PriorityLoadTask> PriorityTaskList = [];
    /// <summary>
    /// The holds on the sets read ahead. ReadAhead replaces them as a whole and releases the old
    /// ones.
    /// </summary>
    private List<PartSetHandle> ahead = [];
    private LoadListItem? workLoadItem;
    /// <summary>
    /// Timestamp at which the current batch of sets began. Zero makes the elapsed time huge, so
    /// IsFrameSpent is true and the next item yields first.
    /// </summary>
    private long workBegun;
    private Action? emergency_fun;
    private bool NewLoadModelForViewFlag;
    private bool LoadFinished;
    private bool _isNotSceneInnerLoad = true;
    private bool hasError;
    /// <summary>
    /// The divisor of the progress; it includes an item already in flight when the request came.
    /// </summary>
    private int _currentEmergencyCount;
    private float finished;
    private double start_time;

    public List<LoadListItem> currentEmergencyLoadList { get; } = [];

    public List<LoadListItem> currentNormalLoadList { get; } = [];

    /// <summary>Loads some assets of a view before all other normal ones, and calls back when they are in.</summary>
    public void PriorityLoadAssets(BaseModelView modelView, List<string> assetList, Action? callbackMothed)
    {
        var task = new PriorityLoadTask(modelView, assetList, callbackMothed);
        foreach (var name in assetList)
            if (FindUser(name, modelView) is not null) task.Remove(name);
        // Reached with an empty list or when this view has all of the assets already; such a task
        // would wait for a load that never comes.
        if (task.AssetList.Count == 0) return;
        PriorityTaskList.Add(task);
        // Only items still in the normal queue move, and their order is reversed: with a, b, c
        // queued and a and c asked for, the queue becomes c, a, b.
        var first = currentNormalLoadList.Where(item => item.modelView == modelView && task.AssetList.Contains(item.assetName)).Reverse().ToList();
        currentNormalLoadList.RemoveAll(first.Contains);
        currentNormalLoadList.InsertRange(0, first);
    }

    private void startLoading()
    {
        World.UploadMilliseconds = LoadFinished ? RunningUploadTime : LoadingUploadTime;
        // Who asks for models doesn't expect them before the call returns.
        workBegun = 0;
        osmer_log.osmer_write_log("start Loading");
        if (workLoadItem is not null)
        {
            // The completion of the item in flight takes up the new queues; starting another here
            // would run two at once.
            _currentEmergencyCount = currentEmergencyLoadList.Count + 1;
            return;
        }

        _currentEmergencyCount = currentEmergencyLoadList.Count;
        finished = 0;
        start_time = World.Clock.RealTime;
        if (_currentEmergencyCount > 0)
        {
            Percent = 0;
            SendLoadProgress(0);
        }

        // With nothing to load, GoOn looks for waiting work or ends the run. It gets no last item
        // and so sends no LoadAllComplete.
        if (!LoadNext()) GoOn();
    }

    private bool LoadNext()
    {
        workLoadItem = TakeNext(currentEmergencyLoadList) ?? TakeNext(currentNormalLoadList);
        // Taken before ReadAhead releases the old holds, so that a set read ahead isn't left
        // without one in between.
        if (workLoadItem is not null) workLoadItem.loadHandle = sets.Load(PathOf(workLoadItem));
        ReadAhead();
        if (workLoadItem is null) return false;
        loadState = LOAD_STATE.LOADING;
        EngineLog.Write("loadAssetWorkloadItem: " + workLoadItem.assetName);
        Timers.registerOnetimeTimer(ProgressTimer, ProgressTime, AutoUpdateProgress);
        if (_currentEmergencyCount > 0) Percent = finished / _currentEmergencyCount;
        StartRoutine(LoadItem(workLoadItem, workLoadItem.loadHandle!));
        return true;
    }

    private void ReadAhead()
    {
        // The new holds come before the old ones are released, for the sets that are in both
        // windows. With empty queues this only releases.
        var next = currentEmergencyLoadList.Concat(currentNormalLoadList).Take(SetsReadAhead).Select(item => sets.Load(PathOf(item))).ToList();
        foreach (var handle in ahead) handle.Release();
        ahead = next;
    }

    /// <summary>Names come with the content from a server: they must not lead out of the folder.</summary>
    private static string PathOf(LoadListItem item) =>
        item.type == "blueform" ? Path.Combine(ViewerContext.Current.ModelFolder, Path.GetFileName(item.assetName) + ".glb") : item.loadPath;

    /// <summary>The next item whose view still wants it.</summary>
    private static LoadListItem? TakeNext(List<LoadListItem> queue)
    {
        while (queue.Count > 0)
        {
            var item = queue[0];
            queue.RemoveAt(0);
            if (!item.IsNewFramework || item.modelView is not null) return item;
        }

        return null;
    }

    private IEnumerator<Step?> LoadItem(LoadListItem item, PartSetHandle handle)
    {
        if (item.type == "ab") osmer_log.osmer_write_log("加载ab包-----:" + item.loadPath);
        // A set that is ready while the frame has time is made without a yield, and its completion
        // starts the next item, so several fit into one frame. After a wait the time is counted
        // anew.
        if (!handle.IsDone || IsFrameSpent)
        {
            yield return Step.Of(handle.Task);
            workBegun = Stopwatch.GetTimestamp();
        }

        if (handle.Set is not { } set)
        {
            Fail(item, handle.Error);
            yield break;
        }

        // The first tap then finds its trees ready.
        _ = set.PrepareRaysAsync();
        Entity? asset = null;
        // If this throws, asset stays null and the item goes to Fail.
        Guard.Run(() => asset = Instantiate(item, set), $"making '{item.assetName}'");
        if (asset is null) Fail(item, null);
        else AssetLoadCompletedProcess(item, asset);
    }

    /// <summary>Small sets come into the scene together, as many as a frame has time for.</summary>
    private bool IsFrameSpent => Stopwatch.GetElapsedTime(workBegun).TotalMilliseconds > World.UploadMilliseconds;

    /// <summary>Puts the set's parts into the world, each with the record of its state, all hidden.</summary>
    private Entity Instantiate(LoadListItem item, PartSet set)
    {
        var asset = set.Instantiate(World, item.Place ?? modelParent);
        // Show recognises one asset by its name with this suffix.
        asset.Name = item.assetName + "(Clone)";
        foreach (var drawing in asset.GetAllInChildren<MeshDrawing>()) drawing.Entity.GetOrAdd<Model>();
        asset.AddComponent<ADDModelANDcollider>();
        // Registered last, so that an asset whose making fails on the way isn't listed as loaded.
        AddWorkItemtoLoadedDic(item, asset);
        return asset;
    }

    /// <summary>A set that can't be had is told, and counts as done, so that the rest comes.</summary>
    private void Fail(LoadListItem item, Exception? reason)
    {
        item.loadHandle?.Release();
        item.loadHandle = null;
        osmer_log.error_log("obj load failed.  ");
        EngineLog.Error($"The model '{item.assetName}' can't be loaded: {reason?.Message ?? "its parts can't be made"}");
        ShowError(LOAD_STATE.LOADERROR, item.modelView?.Scene);
        // The end flag still works: a failed item with EMERGENCY_END lets the view begin without
        // it.
        AssetLoadCompletedProcess(item, null);
    }

    private void AssetLoadCompletedProcess(LoadListItem item, Entity? asset)
    {
        Timers.cancelOnetimeTimer(ProgressTimer);
        if (asset is not null) Guard.Run(() => Show(item, asset), $"showing '{item.assetName}'");
        // Normal items don't count, since the progress measures the emergency part: with 4
        // emergency items the first brings 0.25.
        if (item.flag is LOAD_FLAG.FIRSTFIRST or LOAD_FLAG.EMERGENCY_END or LOAD_FLAG.EMERGENCY_NOEND) finished++;
        item.entita = asset;
        if (!LoadFinished && _isNotSceneInnerLoad)
        {
            if (_currentEmergencyCount > 0) Percent = finished / _currentEmergencyCount;
            SendLoadProgress(_currentEmergencyCount > 0 ? Percent : 1);
        }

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

        TellPriorityTasks(item);
        if (item is { IsLastOne: true, modelView: { } view }) Guard.Run(view.Scene.AllAssetsLoaded, "the end of a scene's loads");
        // Cleared only after the callbacks above. If one of them queues new items, startLoading
        // finds this item in flight and leaves the start to GoOn.
        workLoadItem = null;
        GoOn(item);
    }

    private void Show(LoadListItem item, Entity asset)
    {
        if (asset.Name == "JiRouQiZhiDian(Clone)") pzkQZD = asset;
        if (item.type == "fbx") return;
        // An item without a view, or whose view has no ModelOperatorHandle, goes to the common
        // models instead.
        if (item.modelView is { ModelOperatorHandle: not null } view)
        {
            EngineLog.Write("Asset Loaded!:" + item.assetName);
            view.ShowModelbyAsset(asset);
            view.LoadAssetAfter(asset);
            EngineLog.Write("Asset Init and show:" + item.assetName);
        }
        else
        {
            ModelControll.instance?.incrementInitModel(asset, item.flag is LOAD_FLAG.NORMAL_END or LOAD_FLAG.NORMAL_NOEND, true);
        }
    }

    /// <summary>What the view can't begin without is there: it runs, and the rest loads behind it.</summary>
    private void EndEmergencyPart()
    {
        World.UploadMilliseconds = RunningUploadTime;
        // The view is seen before the rest comes.
        workBegun = 0;
        LoadFinished = true;
        HideCover();
        var completed = emergency_fun;
        // Cleared before it runs, because the callback may make a request that sets one of its
        // own.
        emergency_fun = null;
        if (completed is not null) Guard.Run(completed, "the start of a view after its loads");
    }

    private void TellPriorityTasks(LoadListItem item)
    {
        // A failed asset is taken off too, so its task doesn't wait for ever. The copy lets
        // callbacks change the task list meanwhile.
        foreach (var task in PriorityTaskList.Where(task => task.ModelView == item.modelView).Reverse().ToList())
            Guard.Run(() => task.Remove(item.assetName), "what waited for assets that load first");
        PriorityTaskList.RemoveAll(task => task.AssetList.Count == 0);
    }

    /// <summary>Nothing is in flight: those who waited for that come first, then the rest of the queues.</summary>
    private void GoOn(LoadListItem? last = null)
    {
        RunStops();
        // What RunStops sets going may already be loading; taking an item as well would put two in
        // flight.
        if (IsWorking) return;
        var emptyQueues = currentEmergencyLoadList.Count == 0 && currentNormalLoadList.Count == 0;
        if (emptyQueues && loadPase == LOAD_PHASE.NORMAL && ViewSwitch.Current.IsCacheAppID())
        {
            loadState = LOAD_STATE.WAIT;
            ViewSwitch.Current.RunNextAppID();
            // That view may have nothing to load, and then nobody else would wake the requests that wait.
            if (!IsWorking) RunNextRequest();
        }
        else if (currentEmergencyLoadList.Count == 0 && loadPase == LOAD_PHASE.NORMAL && SystemCacheTasks.Count > 0)
        {
            // A waiting request goes before the normal items still queued; if it brings items,
            // those left over are set aside and follow behind.
            RunNextRequest();
        }
        else if (!LoadNext())
        {
            loadState = LOAD_STATE.WAIT;
            if (!LoadFinished) HideCover();
            LoadFinished = true;
            emergency_fun = null;
            // The message needs a last item, and either a view change requested by names or an
            // item that belongs to BaseView.
            if (last is not null && ((_isNotSceneInnerLoad && !NewLoadModelForViewFlag) || last.loaded_scene == BaseView)) TellAllLoaded();
        }
    }

    private void RunNextRequest()
    {
        if (SystemCacheTasks.Count == 0) return;
        loadState = LOAD_STATE.WAIT;
        var request = SystemCacheTasks[0];
        // Taken out before it runs, since Run can come back here through GoOn and would start the
        // same request again.
        SystemCacheTasks.RemoveAt(0);
        request.Run();
    }

    private static void TellAllLoaded()
    {
        osmer_log.osmer_write_log("LoadAllComplete");
        VexaMessageManager.Instance?.SendMessageToRN(
            new VexaMessage("LoadAllComplete", null, reply => osmer_log.osmer_write_log($"message : {reply}")));
    }

    private void SendLoadProgress(float progress)
    {
        if (!_isNotSceneInnerLoad) return;
        osmer_log.osmer_write_log($"model load progress {progress * 100}");
        // Only an item of the current scene moves the cover; for another scene, or without a view,
        // the progress is just logged.
        if (!ErrorIsShown && workLoadItem?.modelView?.Scene is { } scene && scene == SceneManagement.instance.getCurrentScene())
            ShowCover(LOAD_STATE.LOADING, progress);
    }

    /// <summary>The bar creeps towards the share that the item in flight will reach.</summary>
    private void AutoUpdateProgress()
    {
        if (!LoadFinished && _isNotSceneInnerLoad && _currentEmergencyCount > 0)
        {
            // The bar stops short of the next share. With 4 emergency items and 1 finished, it
            // goes from 0.25 by 0.01 a tick to about 0.49, and the completion sets it to 0.5.
            if (Percent + 0.015f < (finished + 1) / _currentEmergencyCount) Percent += 0.01f;
            SendLoadProgress(Percent);
        }

        // The timer fires once, so it is set again here until the item's completion cancels it.
        Timers.registerOnetimeTimer(ProgressTimer, ProgressTime, AutoUpdateProgress);
    }
}
