using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>
/// Turns requests for models into objects of the scene: fetches the files that are missing, then loads one asset after
/// another, those first without which a view can't begin.
/// </summary>
public sealed class LoadBlueform : Component, ISceneLoader, IModelLoader
{
    private LoaderStock stock = null!;
    private LoadRun run = null!;

    public static LoadBlueform? instance => ViewerContext.Current.SceneSingleton<LoadBlueform>();

    /// <summary>Holds every instance that belongs to no view.</summary>
    public Entity modelParent => stock.ModelParent;

    public Model? ModelCenter { get; set; }

    public Entity? pzkQZD => run.Items.pzkQZD;

    public List<Entity> skin { get; set; } = [];

    public List<Entity> womanSkin { get; set; } = [];

    public LOAD_PHASE loadPase => run.loadPase;

    public LOAD_STATE loadState => run.loadState;

    public LOAD_MEMORY_SIZE loadMemorySize { get => stock.Files.loadMemorySize; set => stock.Files.loadMemorySize = value; }

    public bool isIgnoreUnloadAssets { get => stock.Sweep.isIgnoreUnloadAssets; set => stock.Sweep.isIgnoreUnloadAssets = value; }

    public float Percent => run.Cover.Percent;

    public List<LoadListItem> currentEmergencyLoadList => run.Queues.Emergency;

    public List<LoadListItem> currentNormalLoadList => run.Queues.Normal;

    public Dictionary<string, AssetUsedInfo> AlreadyLoadedList => stock.Assets.ByName;

    public List<string> blueform_resident_list1 => stock.Assets.Resident;

    public void LoadModelforView(
        List<LoadListItem> emergencyList, List<LoadListItem> normalList, List<DownloadFileInfo> downloadList, Action emergencyCompleted, long stime)
    {
        var scene = (emergencyList.FirstOrDefault() ?? normalList.FirstOrDefault())?.modelView?.Scene ?? downloadList.FirstOrDefault()?.OsmerScene as BaseOsmerScene;
        if (!run.Defer(stime, scene, Start)) Start();

        void Start() => run.Start(new ItemRequest([.. emergencyList], [.. normalList], emergencyCompleted, stock.Assets), downloadList);
    }

    /// <param name="ViewName">The view that asks.</param>
    /// <param name="emergency_list">Without these the view can't begin.</param>
    /// <param name="normal_list">These load behind the running view.</param>
    /// <param name="all_completed">Runs when the emergency ones are there.</param>
    /// <param name="isUnload">The request changes the view; else it adds to a running one.</param>
    /// <param name="stime">-1 lets the request wait while the loader is busy.</param>
    public void LoadModelforView(
        string ViewName, List<string> emergency_list, List<string>? normal_list, Action? all_completed, bool isUnload, long stime)
    {
        var asked = new OldOsmerScene();
        if (!run.Defer(stime, null, () => Start(CompleteWhileWanted))) Start(all_completed);

        // A request that had to wait runs its end only while its view is still the one that is open.
        void CompleteWhileWanted()
        {
            if (asked.isCurrentVaild()) all_completed?.Invoke();
        }

        void Start(Action? completed)
        {
            var request = new NameRequest(ViewName, isUnload, completed, stock);
            if (ViewName.Length == 0 || emergency_list is [] or ["", ..]) run.Pass(request, ViewName == LoadRun.BaseView);
            else run.Start(request, request.Ask(emergency_list, normal_list is null or ["", ..] ? [] : normal_list));
        }
    }

    /// <summary>Loads some assets of a view before all other normal ones, and calls back when they are in.</summary>
    public void PriorityLoadAssets(BaseModelView modelView, List<string> assetList, Action? callbackMothed)
    {
        var task = new PriorityLoadTask(modelView, assetList, callbackMothed);
        foreach (var name in assetList)
            if (stock.Assets.FindUser(name, modelView) is not null) task.Remove(name);
        if (task.AssetList.Count > 0) run.Queues.Prefer(task);
    }

    public bool getLoadReady() => loadPase == LOAD_PHASE.NORMAL;

    public bool isBusy() => loadState != LOAD_STATE.WAIT || run.IsWorking;

    public bool IsNeedWaitToloadAPP() => run.IsNeedWaitToloadAPP();

    public bool IsDownloadingOrLoading(BaseOsmerScene? scene) => run.IsAtWorkFor(scene);

    public void RunWaiting()
    {
        if (!IsNeedWaitToloadAPP()) run.GoOn();
    }

    public void BaseSceneIsReady() => run.BaseSceneIsReady();

    public bool LacksFiles => run.Cover.LacksFiles;

    /// <summary>The host's order to give up the download that is shown.</summary>
    public void CancelDownload() => run.Downloads.CallOff();

    void IModelLoader.StopAll() => StopAll(null, null);

    public void StopAll(BaseOsmerScene? scene, Action? stopCompleted) => run.StopAll(scene, stopCompleted);

    public void ClearAll(BaseOsmerScene? scene) => run.ClearAll(scene);

    [Offered]
    public string ReturnLoadAssetName(string name) => stock.Files.ReturnLoadAssetName(name);

    [Offered]
    public bool checkIsAssetBundle(string name) => stock.Files.checkIsAssetBundle(name);

    [Offered]
    public string GetAbPathByFileName(string name) => stock.Files.GetAbPathByFileName(name);

    [Offered]
    public bool isResident(string name) => blueform_resident_list1.Contains(name);

    [Offered]
    public bool FindAssetLoaded(string name) => AlreadyLoadedList.ContainsKey(name);

    public Entity? FindBlueformInstance(string am_no) => AlreadyLoadedList.GetValueOrDefault(am_no)?.AssetObjct;

    public Entity? FindBlueformInstance(string am_no, BaseModelView? mv) => mv is null ? null : stock.Assets.FindUser(am_no, mv)?.entita;

    public Model[]? GetModelsByBlueformName(string blueformName) => FindBlueformInstance(blueformName)?.Get<BlueformData>()?.models;

    [Offered]
    public Entity? GetLastLoadedListEntita() => stock.Assets.Names.Count == 0 ? null : FindBlueformInstance(stock.Assets.Names[^1]);

    public bool IsLoadedInOldFrame(string assetName) => stock.Assets.IsLoadedInOldFrame(assetName);

    public void UnloadSecondLoadedAsset(string assetName) => stock.Assets.Unload(assetName);

    public void UnloadSecondLoadedAsset(LoadListItem item) => stock.Assets.Unload(item);

    public void UnloadAllSecondLoadedAsset(string secondLoad)
    {
        foreach (var name in secondLoad.Split(':', ',')) UnloadSecondLoadedAsset(name);
    }

    public void UnloadSecondAssets(string needUnloadAssetName) => UnloadSecondLoadedAsset(needUnloadAssetName);

    [Offered]
    public void UnloadLastOneSecondModel()
    {
        if (stock.Assets.Names.Count > 0) UnloadSecondLoadedAsset(stock.Assets.Names[^1]);
    }

    public void checkLoadedBlueformandUnload()
    {
        if (!isBusy()) stock.Sweep.CheckNext();
    }

    [Offered]
    public bool checkBlueformIsUsing(string blueformName) => stock.Sweep.checkBlueformIsUsing(blueformName);

    protected override void OnCreated()
    {
        var parent = BodyStage.EnsureModelParent(World);
        stock = new LoaderStock(parent, new LoadedAssets(parent));
        run = new LoadRun(this, stock);
        ViewerContext.Current.Neighbours.Loader = this;
    }
}
