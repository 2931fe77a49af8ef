/*
 * Builds the lists of assets that a view loads, split into emergency and normal ones, along with
 * the files that must be fetched first. CreateLoadQueue reads the names from the view row, and
 * CreatDownloadAndLoadList turns each into a load item, a download or both. Cut models of a
 * bookmark join the emergency list by a path of their own. The load mode doesn't change the lists;
 * it only decides which of them the getters hand out.
 */
using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    private const string Packaged = "blueform";
    private const string Downloaded = "ab";
    private readonly List<string> _additionalEmergencyList = [];
    private readonly List<string> _additionalHideModelList = [];
    /// <summary>
    /// Starts as LoadALL, the enum's zero value, so both lists are handed out until a mode is set.
    /// </summary>
    private AssetLoadMode _assetLoadMode;

    protected List<LoadListItem> emergencyAssetList { get; } = [];

    protected List<LoadListItem> normalAssetList { get; } = [];

    /// <summary>Files that must be fetched before the load begins.</summary>
    protected List<DownloadFileInfo> downloadList { get; } = [];

    public void SetAssetLoadMode(AssetLoadMode mode) => _assetLoadMode = mode;

    [Offered]
    public AssetLoadMode GetAssetLoadMode() => _assetLoadMode;

    /// <summary>
    /// Gives the list itself, not a copy, when the mode lets it through; otherwise a new empty one.
    /// </summary>
    public List<LoadListItem> GetEmergencyAsset() =>
        _assetLoadMode is AssetLoadMode.LoadALL or AssetLoadMode.LoadEmergency ? emergencyAssetList : [];

    public List<LoadListItem> GetNormalAsset() =>
        _assetLoadMode is AssetLoadMode.LoadALL or AssetLoadMode.LoadNormal ? normalAssetList : [];

    public List<DownloadFileInfo> GetDownloadList() => downloadList;

    /// <summary>Adds a packaged set, at the end of its list or at the head.</summary>
    public void AddBlueformToLoadList(bool emergencyFlag, string asset, bool appendFlag)
    {
        var list = emergencyFlag ? emergencyAssetList : normalAssetList;
        // Sets put at the head one after another end up in reverse order: A, then B gives B, A.
        list.Insert(appendFlag ? list.Count : 0, MakeItem(asset, Packaged));
    }

    public void UnloadAsset(List<LoadListItem> assetList)
    {
        foreach (var item in assetList) SceneManagement.instance.Loader.UnloadSecondLoadedAsset(item);
    }

    /// <summary>Makes the load lists from the view row: the emergency names, a colon, the others.</summary>
    protected void CreateLoadQueue()
    {
        var lists = vevaNoun.secondLoad.Split(':');
        // An empty row ends here, so the additional emergency names aren't queued either.
        if (vevaNoun.secondLoad.Length == 0) return;
        CreatDownloadAndLoadList(true, [.. SplitNames(lists[0]), .. _additionalEmergencyList]);
        // "a,b:c" makes a and b emergency and c normal; without a colon all names are emergency.
        if (lists.Length > 1) CreatDownloadAndLoadList(false, SplitNames(lists[1]));
    }

    /// <summary>Makes the load items of these assets, and notes the files that are still missing.</summary>
    protected void CreatDownloadAndLoadList(bool emergencyFlag, IReadOnlyList<string> assetList)
    {
        var list = emergencyFlag ? emergencyAssetList : normalAssetList;
        var files = new DbUpdateDaoImpl().GetDownloadFileInformations(assetList);
        foreach (var name in assetList)
        {
            // A name without a download record counts as packaged and needs no path.
            if (files.Find(file => file.assetName == name) is not { } file)
            {
                list.Add(MakeItem(name, Packaged));
                continue;
            }

            var path = Osmer_DirFiles.GetAbPathByDownLoadFileInfo(file);
            AddDownload(file, path);
            // Files of another type are only fetched and get no load item.
            if (file.Type == Downloaded) list.Add(MakeItem(name, Downloaded, path));
        }
    }

    /// <summary>Makes the load items of the bookmark's cut models; their archive is fetched when it isn't there yet.</summary>
    protected void CreateCutModelDownloadandLoadList()
    {
        if (BookMark?.markerCuts is not { } cuts) return;
        var pieces = CutPieces.Of(cuts, PublicData.instance!.cutMeshPath);
        if (pieces.Archive is { } archive) AddDownload(archive, archive.destPath);
        foreach (var item in pieces.Items) (item.modelView, item.IsNewFramework) = (this, true);
        emergencyAssetList.AddRange(pieces.Items);
    }

    private void AddDownload(DownloadFileInfo file, string path)
    {
        file.destPath = path;
        file.OsmerScene = Scene;
        // Path and scene are set even on a file that is already here; only a missing one is
        // queued.
        if (!file.IsHere) downloadList.Add(file);
    }

    private static string[] SplitNames(string list) => list.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    private string DueAdditionalModelsToSubmodelList(string list)
    {
        if (_additionalHideModelList.Count == 0 || list.Length == 0) return list;
        // Cuts off the last character, which must be the closing brace: with x to hide, {"a":1}
        // becomes {"a":1,"x":0}, and {} becomes {"x":0} without a comma.
        var known = list[..^1];
        var separator = known.TrimEnd().EndsWith('{') ? "" : ",";
        return known + separator + string.Join(',', _additionalHideModelList.Select(name => $"\"{name}\":0")) + "}";
    }

    private LoadListItem MakeItem(string assetName, string type, string loadPath = "") =>
        new() { assetName = assetName, type = type, loadPath = loadPath, modelView = this, IsNewFramework = true };
}
