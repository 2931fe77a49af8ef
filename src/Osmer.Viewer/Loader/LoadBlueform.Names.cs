using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Requests of the older view switch and of features: asset names, of which those already there are passed over.</summary>
public sealed partial class LoadBlueform
{
    /// <summary>Left out where memory is short.</summary>
    private static readonly Dictionary<string, string> assetName_ailas = new[]
    {
        "lymphatic_1", "lymphatic_2", "integumentary_1", "integumentary_2", "integumentary_3", "integumentary_4",
    }.ToDictionary(name => name, _ => "");

    private readonly DbUpdateDao _dbUpdateDao = new DbUpdateDaoImpl();
    private List<string> blueform_emergency_list = ["GG"];
    private List<string> blueform_normal_list = [];
    private List<DownloadFileInfo> theFileInfolist = [];
    private List<LoadListItem> FbxloadList = [];
    private OldOsmerScene? currentOldScene;
    private string sceneName = "";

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
        if (Defer(stime, null, () =>
            {
                currentOldScene = asked;
                LoadModelforView(ViewName, emergency_list, normal_list, all_completed, isUnload, 0);
            }))
        {
            return;
        }
        NewLoadModelForViewFlag = false;
        if (isUnload) hasError = false;
        _isNotSceneInnerLoad = isUnload;
        emergency_fun = WhileWanted(all_completed);
        if (ViewName.Length == 0 || emergency_list is [] or ["", ..])
        {
            EndEmergencyPart();
            if (ViewName == BaseView) BaseSceneIsReady();
            if (!IsWorking) GoOn();
            return;
        }

        var normal = normal_list is null or ["", ..] ? [] : normal_list;
        sceneName = ViewName;
        if (ViewName != BaseView) ChooseLists(ViewName, emergency_list, normal);
        var files = FindMissingFiles([.. emergency_list, .. normal]);
        files.AddRange(FindCutPieces());
        if (!StartDownloads(files)) readyToLoadModel();
    }

    public string ReturnLoadAssetName(string name) =>
        loadMemorySize == LOAD_MEMORY_SIZE.LOW && assetName_ailas.TryGetValue(name, out var other) ? other : name;

    public bool checkIsAssetBundle(string name) => theFileInfolist.Exists(file => file.assetName == name);

    public string GetAbPathByFileName(string name) =>
        theFileInfolist.Find(file => file.assetName == name) is { } file ? Osmer_DirFiles.GetAbPathByDownLoadFileInfo(file) : "";

    /// <summary>A request that had to wait runs its end only while its view is still the one that is open.</summary>
    private Action? WhileWanted(Action? completed)
    {
        var asked = currentOldScene;
        currentOldScene = null;
        if (asked is null || completed is null) return completed;
        return () =>
        {
            if (asked.isCurrentVaild()) completed();
        };
    }

    private void ChooseLists(string ViewName, List<string> emergency, List<string> normal)
    {
        blueform_emergency_list = [.. emergency];
        osmer_log.osmer_write_log($"Set.isLowMemory()===={Set.isLowMemory()}======ViewName====={ViewName}");
        var onlyResident = Set.isLowMemory() && (ViewName is "JCMXST001M" or "JCMXST001F");
        blueform_normal_list = [.. onlyResident ? normal.Where(isResident) : normal];
        foreach (var early in new[] { "JR", "rendai" })
            if (blueform_normal_list.Remove(early)) blueform_emergency_list.Add(early);
    }

    /// <summary>Finds the files of these assets that have to be fetched; an asset whose file is no set isn't loaded.</summary>
    private List<DownloadFileInfo> FindMissingFiles(List<string> names)
    {
        var missing = new List<DownloadFileInfo>();
        theFileInfolist = _dbUpdateDao.GetDownloadFileInformations(names);
        foreach (var file in theFileInfolist)
        {
            file.destPath = Osmer_DirFiles.GetAbPathByDownLoadFileInfo(file);
            if (!file.IsHere) missing.Add(file);
            if (!file.Type.Equals("ab", StringComparison.OrdinalIgnoreCase) && !blueform_emergency_list.Remove(file.assetName))
                blueform_normal_list.Remove(file.assetName);
        }

        return missing;
    }

    /// <summary>The cut pieces of a mark that is being opened, and their archive when it isn't here yet.</summary>
    private List<DownloadFileInfo> FindCutPieces()
    {
        FbxloadList = [];
        if (PublicData.instance is not { needToLoadCutMeshModel: { } cuts } data) return [];
        data.needToLoadCutMeshModel = null;
        var pieces = CutPieces.Of(cuts, data.cutMeshPath);
        FbxloadList = pieces.Items;
        return pieces.Archive is { } archive ? [archive] : [];
    }

    private void readyToLoadModel()
    {
        finished = 0;
        if (_isNotSceneInnerLoad) UnloadAfterViewChange();
        LoadFinished = false;
        // What a view asked for stays its own, whatever else goes by the same name.
        var rest = SetAside(LOAD_FLAG.NORMAL_NOEND).Where(item =>
            item.IsNewFramework || (!blueform_emergency_list.Contains(item.assetName) && !blueform_normal_list.Contains(item.assetName))).ToList();
        var present = loadedList.Where(IsLoadedInOldFrame).ToHashSet();
        if (workLoadItem is not null) present.Add(workLoadItem.assetName);
        Enqueue(blueform_emergency_list, present, currentEmergencyLoadList, LOAD_FLAG.EMERGENCY_NOEND);
        currentEmergencyLoadList.AddRange(FbxloadList.Where(piece => present.Add(piece.assetName)));
        foreach (var piece in FbxloadList) (piece.parent, piece.loaded_scene, piece.flag) = (modelParent, sceneName, LOAD_FLAG.EMERGENCY_NOEND);
        if (currentEmergencyLoadList.Count > 0)
        {
            if (sceneName == BaseView) currentEmergencyLoadList[0].flag = LOAD_FLAG.FIRSTFIRST;
            currentEmergencyLoadList[^1].flag = LOAD_FLAG.EMERGENCY_END;
        }

        Enqueue(blueform_normal_list, present, currentNormalLoadList, LOAD_FLAG.NORMAL_NOEND);
        currentNormalLoadList.AddRange(rest.Where(item => item.IsNewFramework || present.Add(item.assetName)));
        if (currentNormalLoadList.Count > 0) currentNormalLoadList[^1].flag = LOAD_FLAG.NORMAL_END;
        EndWithoutEmergency();
        startLoading();
    }

    private void Enqueue(List<string> names, HashSet<string> present, List<LoadListItem> queue, LOAD_FLAG flag)
    {
        foreach (var name in names)
        {
            var loadName = ReturnLoadAssetName(name);
            if (present.Contains(name) || loadName.Length == 0 || !present.Add(loadName)) continue;
            var isBundle = checkIsAssetBundle(loadName);
            var isStart = sceneName == BaseView && flag == LOAD_FLAG.EMERGENCY_NOEND;
            queue.Add(new LoadListItem
            {
                assetName = loadName,
                type = isBundle ? "ab" : "blueform",
                loadPath = isBundle ? GetAbPathByFileName(loadName) : "",
                parent = modelParent,
                location = isStart ? 0 : 1,
                resident = isStart ? 0 : 1,
                flag = flag,
                loaded_scene = sceneName,
            });
        }
    }

    /// <summary>With no emergency item to wait for, the part that is in flight closes the request, or nothing does.</summary>
    private void EndWithoutEmergency()
    {
        var closes = workLoadItem is not null && blueform_emergency_list.Contains(workLoadItem.assetName);
        if (workLoadItem is not null) workLoadItem.flag = LOAD_FLAG.EMERGENCY_NOEND;
        if (currentEmergencyLoadList.Count > 0) return;
        if (closes) workLoadItem!.flag = LOAD_FLAG.EMERGENCY_END;
        else EndEmergencyPart();
    }
}
