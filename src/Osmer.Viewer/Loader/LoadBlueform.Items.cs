/*
 * Takes requests of scenes that come as ready LoadListItems and puts them ahead of what is still
 * queued. LoadModelforView copies both lists into the cached fields and starts the downloads; when
 * none is started, it goes straight on to readyToLoadModelForNew. That method reads the cached
 * lists, so they must be filled first; it puts the older queues behind the new items, marks the
 * ends and hands over to startLoading.
 */
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Requests of scenes: items that are ready to load, each with an instance of its own.</summary>
public sealed partial class LoadBlueform
{
    private List<LoadListItem> CachedEmergencyLoadList = [];
    private List<LoadListItem> CachedNormalLoadList = [];

    public void LoadModelforView(
        List<LoadListItem> emergencyList, List<LoadListItem> normalList, List<DownloadFileInfo> downloadList, Action emergencyCompleted, long stime)
    {
        var scene = (emergencyList.FirstOrDefault() ?? normalList.FirstOrDefault())?.modelView?.Scene ?? downloadList.FirstOrDefault()?.OsmerScene as BaseOsmerScene;
        // A deferred request calls this method again with stime 0 and leaves the fields below
        // alone until then, so the running request keeps its own lists and callback.
        if (Defer(stime, scene, () => LoadModelforView(emergencyList, normalList, downloadList, emergencyCompleted, 0))) return;
        NewLoadModelForViewFlag = true;
        LoadFinished = hasError = false;
        CachedEmergencyLoadList = [.. emergencyList];
        CachedNormalLoadList = [.. normalList];
        emergency_fun = emergencyCompleted;
        if (!StartDownloads(downloadList)) readyToLoadModelForNew();
    }

    private void readyToLoadModelForNew()
    {
        finished = 0;
        blueform_emergency_list = [.. CachedEmergencyLoadList.Select(item => item.assetName)];
        blueform_normal_list = [.. CachedNormalLoadList.Select(item => item.assetName)];
        if (SceneManagement.instance.getPreScene()?.SceneType == SceneManagement.NullType) UnloadWhatIsNotWanted();
        var rest = SetAside(LOAD_FLAG.NORMAL_END);
        osmer_log.osmer_write_log("ready current loadlist data ...");
        currentEmergencyLoadList.AddRange(CachedEmergencyLoadList);
        currentNormalLoadList.AddRange(CachedNormalLoadList);
        currentNormalLoadList.AddRange(rest);
        // They would keep the whole scene in memory.
        CachedEmergencyLoadList = [];
        CachedNormalLoadList = [];
        if (currentEmergencyLoadList.Count > 0) currentEmergencyLoadList[^1].SetLoadFlagEnd(true);
        if (currentNormalLoadList.Count > 0) currentNormalLoadList[^1].SetLoadFlagEnd(false);
        // The item in flight belongs to an earlier request. Left with EMERGENCY_END, it would run
        // the new callback before the new emergency items are in.
        if (workLoadItem is not null) workLoadItem.flag = LOAD_FLAG.NORMAL_NOEND;
        loadState = LOAD_STATE.LOADING;
        // Without emergency items no load would reach EMERGENCY_END, so the view starts here,
        // before startLoading picks the upload time by LoadFinished.
        if (currentEmergencyLoadList.Count == 0) EndEmergencyPart();
        startLoading();
    }

    /// <summary>Takes everything out of the queues; it goes on behind the new request.</summary>
    private List<LoadListItem> SetAside(LOAD_FLAG flag)
    {
        List<LoadListItem> rest = [.. currentEmergencyLoadList, .. currentNormalLoadList];
        foreach (var item in rest) item.flag = flag;
        currentEmergencyLoadList.Clear();
        currentNormalLoadList.Clear();
        return rest;
    }

    private void UnloadWhatIsNotWanted()
    {
        osmer_log.osmer_write_log("ready to unload asset...");
        var wanted = new HashSet<string>([.. blueform_emergency_list, .. blueform_normal_list, .. blueform_resident_list1]);
        // Newest first, and over a copy, because an unload takes its name out of loadedList.
        foreach (var name in loadedList.Where(name => !wanted.Contains(name)).Reverse().ToList()) UnloadSecondLoadedAsset(name);
    }
}
