namespace Osmer.Viewer.Loader;

/// <summary>The request of the older view switch or of a feature: asset names, of which those already there are passed over.</summary>
internal sealed class NameRequest(string viewName, bool isUnload, Action? completed, LoaderStock stock) : LoadRequest(completed)
{
    private List<string> blueform_emergency_list = ["GG"];
    private List<string> blueform_normal_list = [];
    private List<LoadListItem> FbxloadList = [];

    public override bool ChangesView => isUnload;

    public override bool TellsAllLoaded => isUnload;

    private bool IsBaseView => viewName == LoadRun.BaseView;

    /// <summary>Takes the names, and returns the files that have to be fetched for them.</summary>
    public List<DownloadFileInfo> Ask(List<string> emergency, List<string> normal)
    {
        if (!IsBaseView) ChooseLists(emergency, normal);
        return [.. FindMissingFiles([.. emergency, .. normal]), .. FindCutPieces()];
    }

    public override bool Enqueue(LoadQueues queues, LoadListItem? inFlight)
    {
        if (isUnload) stock.Sweep.UnloadAfterViewChange(blueform_emergency_list, [.. blueform_normal_list, .. FbxloadList.Select(piece => piece.assetName)]);
        // What a view asked for stays its own, whatever else goes by the same name.
        var rest = queues.SetAside(LOAD_FLAG.NORMAL_NOEND).Where(item =>
            item.IsNewFramework || (!blueform_emergency_list.Contains(item.assetName) && !blueform_normal_list.Contains(item.assetName))).ToList();
        var present = stock.Assets.Names.Where(stock.Assets.IsLoadedInOldFrame).ToHashSet();
        if (inFlight is not null) present.Add(inFlight.assetName);
        EnqueueEmergency(queues.Emergency, present);
        Enqueue(blueform_normal_list, present, queues.Normal, LOAD_FLAG.NORMAL_NOEND);
        queues.Normal.AddRange(rest.Where(item => item.IsNewFramework || present.Add(item.assetName)));
        queues.Normal.LastOrDefault()?.SetLoadFlagEnd(false);

        // With no emergency item to wait for, the one that is in flight closes the request, or nothing does.
        var closes = queues.Emergency.Count == 0 && inFlight is not null && blueform_emergency_list.Contains(inFlight.assetName);
        if (inFlight is not null) inFlight.flag = closes ? LOAD_FLAG.EMERGENCY_END : LOAD_FLAG.EMERGENCY_NOEND;
        return closes || queues.Emergency.Count > 0;
    }

    private void ChooseLists(List<string> emergency, List<string> normal)
    {
        blueform_emergency_list = [.. emergency];
        osmer_log.osmer_write_log($"Set.isLowMemory()===={Set.isLowMemory()}======ViewName====={viewName}");
        var onlyResident = Set.isLowMemory() && (viewName is "JCMXST001M" or "JCMXST001F");
        blueform_normal_list = [.. onlyResident ? normal.Where(stock.Assets.Resident.Contains) : normal];
        foreach (var early in new[] { "JR", "rendai" })
            if (blueform_normal_list.Remove(early)) blueform_emergency_list.Add(early);
    }

    /// <summary>Finds the files of these assets that have to be fetched; an asset whose file is no set isn't loaded.</summary>
    private List<DownloadFileInfo> FindMissingFiles(List<string> names)
    {
        var missing = new List<DownloadFileInfo>();
        foreach (var file in stock.Files.Find(names))
        {
            if (!file.IsHere) missing.Add(file);
            if (!file.Type.Equals("ab", StringComparison.OrdinalIgnoreCase) && !blueform_emergency_list.Remove(file.assetName))
                blueform_normal_list.Remove(file.assetName);
        }

        return missing;
    }

    /// <summary>The cut pieces of a mark that is being opened, and their archive when it isn't here yet.</summary>
    private List<DownloadFileInfo> FindCutPieces()
    {
        if (PublicData.instance is not { needToLoadCutMeshModel: { } cuts } data) return [];
        data.needToLoadCutMeshModel = null;
        var pieces = CutPieces.Of(cuts, data.cutMeshPath);
        FbxloadList = pieces.Items;
        return pieces.Archive is { } archive ? [archive] : [];
    }

    private void EnqueueEmergency(List<LoadListItem> queue, HashSet<string> present)
    {
        Enqueue(blueform_emergency_list, present, queue, LOAD_FLAG.EMERGENCY_NOEND);
        queue.AddRange(FbxloadList.Where(piece => present.Add(piece.assetName)));
        foreach (var piece in FbxloadList) (piece.parent, piece.loaded_scene, piece.flag) = (stock.ModelParent, viewName, LOAD_FLAG.EMERGENCY_NOEND);
        if (queue.Count == 0) return;
        if (IsBaseView) queue[0].flag = LOAD_FLAG.FIRSTFIRST;
        queue[^1].flag = LOAD_FLAG.EMERGENCY_END;
    }

    private void Enqueue(List<string> names, HashSet<string> present, List<LoadListItem> queue, LOAD_FLAG flag)
    {
        foreach (var name in names)
        {
            var loadName = stock.Files.ReturnLoadAssetName(name);
            if (present.Contains(name) || loadName.Length == 0 || !present.Add(loadName)) continue;
            var isBundle = stock.Files.checkIsAssetBundle(loadName);
            var isStart = IsBaseView && flag == LOAD_FLAG.EMERGENCY_NOEND;
            queue.Add(new LoadListItem
            {
                assetName = loadName,
                type = isBundle ? "ab" : "blueform",
                loadPath = isBundle ? stock.Files.GetAbPathByFileName(loadName) : "",
                parent = stock.ModelParent,
                location = isStart ? 0 : 1,
                resident = isStart ? 0 : 1,
                flag = flag,
                loaded_scene = viewName,
            });
        }
    }
}
