/*
 * Keeps which assets are loaded and who uses them, and decides when they go. loadedAssetDIc holds
 * the users of each name and loadedList the names in order of first load; AddWorkItemtoLoadedDic
 * and Forget change both together. An asset is given up by name, for all its users at once, or by
 * item, for one user. UnloadAfterViewChange clears up when a request by names changes the view,
 * while checkLoadedBlueformandUnload sweeps a little at each call and keeps checkIndex and its
 * counts in between.
 */
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>The loaded assets with their users, and the ways in which they are unloaded.</summary>
public sealed partial class LoadBlueform
{
    private const int MAXBlueformTimes = 3;

    private static readonly HashSet<string> UnloadingScenes =
    [
        "ACU", "MODELS", "CFD", "KAYA", "ALL_BONE_SIGN", "ALL_START_STOP", "ALL_BONE_STRUCTRURE", "CirculatorySystem",
        "CranialNerve", "NerveConduction", "YOGA_ANIMATION", "DZFX", "PSJ", "JGCS",
    ];

    private static readonly HashSet<string> KeepingSubScenes =
    [
        "GUANJIE_ANIMATION", "BONE_SIGN", "BONE_STRUCTRURE", "START_STOP", "ARTERY_SUPPORT", "NERVE_SUPPORT", "JGCS_ANIMATION", "BONE_Form",
    ];

    private readonly Dictionary<string, AssetUsedInfo> loadedAssetDIc = [];
    private readonly List<string> loadedList = [];
    private readonly BlueformUnload blueformUnloadList = new();
    /// <summary>
    /// The emergency assets of the last view change that unloaded. The sweep spares them, but the
    /// next such change may unload them.
    /// </summary>
    private List<string> blueform_resident_list2 = [];
    private int checkIndex;

    public Dictionary<string, AssetUsedInfo> AlreadyLoadedList => loadedAssetDIc;

    /// <summary>Assets that stay when their last user has gone.</summary>
    public List<string> blueform_resident_list1 { get; } = [];

    /// <summary>Set while courseware is open, which comes back to its views again and again.</summary>
    public bool isIgnoreUnloadAssets { get; set; }

    public bool isResident(string name) => blueform_resident_list1.Contains(name);

    public bool FindAssetLoaded(string name) => loadedAssetDIc.ContainsKey(name);

    public Entity? FindBlueformInstance(string am_no) => loadedAssetDIc.GetValueOrDefault(am_no)?.AssetObjct;

    /// <summary>
    /// A null view finds nothing; searched for, it would match a user that has no view.
    /// </summary>
    public Entity? FindBlueformInstance(string am_no, BaseModelView? mv) => mv is null ? null : FindUser(am_no, mv)?.entita;

    public Model[]? GetModelsByBlueformName(string blueformName) => FindBlueformInstance(blueformName)?.Get<BlueformData>()?.models;

    public Entity? GetLastLoadedListEntita() => loadedList.Count == 0 ? null : FindBlueformInstance(loadedList[^1]);

    /// <summary>
    /// An asset used only by new-framework items counts as absent here, so a request by name loads
    /// it again for itself.
    /// </summary>
    public bool IsLoadedInOldFrame(string assetName) =>
        loadedAssetDIc.TryGetValue(assetName, out var asset) && asset.workLoadList.Exists(user => !user.IsNewFramework);

    public void UnloadSecondLoadedAsset(string assetName)
    {
        if (!loadedAssetDIc.TryGetValue(assetName, out var asset)) return;
        // The entity may have been destroyed elsewhere. That is only logged; the handles and the
        // registry entry are still cleared below.
        if (asset.AssetObjct.IsGone())
        {
            EngineLog.Error($"decrementInitModel entita {assetName} has destoryed ");
        }
        else
        {
            ModelControll.instance?.decrementInitModel(asset.AssetObjct);
            asset.AssetObjct.Destroy();
        }

        // Nobody finds the other users any more; what they show lives on without a hold on the set.
        foreach (var user in asset.workLoadList) user.loadHandle?.Release();
        Forget(assetName);
    }

    /// <summary>Gives back what one user loaded.</summary>
    public void UnloadSecondLoadedAsset(LoadListItem item)
    {
        if (!loadedAssetDIc.TryGetValue(item.assetName, out var asset)) return;
        asset.UpdateMainEntita();
        // When RemoveItem returns no user, nothing is destroyed here, the handle isn't released
        // and the entry stays.
        if (asset.RemoveItem(item, isResident, Park) is not { } user) return;
        user.entita?.Destroy();
        user.loadHandle?.Release();
        user.loadHandle = null;
        if (asset.workLoadList.Count == 0) Forget(item.assetName);
    }

    public void UnloadAllSecondLoadedAsset(string secondLoad)
    {
        foreach (var name in secondLoad.Split(':', ',')) UnloadSecondLoadedAsset(name);
    }

    public void UnloadSecondAssets(string needUnloadAssetName) => UnloadSecondLoadedAsset(needUnloadAssetName);

    public void UnloadLastOneSecondModel()
    {
        if (loadedList.Count > 0) UnloadSecondLoadedAsset(loadedList[^1]);
    }

    /// <summary>One step of the sweep for machines with little memory: an asset that three checks in a row found unused goes.</summary>
    public void checkLoadedBlueformandUnload()
    {
        if (isBusy()) return;
        // Spared assets are skipped within the same call, so a call tests at most one other asset.
        while (checkIndex < loadedList.Count && (isResident(loadedList[checkIndex]) || blueform_resident_list2.Contains(loadedList[checkIndex])))
            checkIndex++;
        if (checkIndex >= loadedList.Count)
        {
            checkIndex = 0;
            return;
        }

        var name = loadedList[checkIndex];
        if (checkBlueformIsUsing(name))
        {
            blueformUnloadList.clearBlueform(name);
        }
        else if (blueformUnloadList.addBlueform(name) >= MAXBlueformTimes)
        {
            UnloadSecondLoadedAsset(name);
            blueformUnloadList.clearBlueform(name);
            // The index stays, because the list has closed up: when C at index 2 goes from A, B,
            // C, D, then D is at 2 and is checked next.
            return;
        }

        checkIndex++;
    }

    public bool checkBlueformIsUsing(string blueformName)
    {
        // A view gives its assets back itself; what it hides may be shown again at any time.
        if (loadedAssetDIc.TryGetValue(blueformName, out var asset) && asset.workLoadList.Exists(user => user.modelView is not null)) return true;
        var rows = VevaBlueformDefined.GetInstance().GetModelsByBlueformName(blueformName);
        // Null counts as in use, so the sweep leaves such an asset alone. An empty list counts as
        // unused.
        return rows is null || rows.Exists(row => ModelControll.AllParts.TryGetValue(row.model_name, out var part) && part.isActive);
    }

    /// <summary>
    /// True means that the sub-scene prevents the unload, despite the name. MUSCLE_ANIMATION
    /// prevents it unless the main scene is DZFX, so also when there is no main scene.
    /// </summary>
    private static bool checkSubSceneUnload(string sceneType) =>
        KeepingSubScenes.Contains(sceneType)
        || (sceneType == "MUSCLE_ANIMATION" && SceneManagement.instance.CurrentMainScene?.SceneType != "DZFX");

    /// <summary>Unloads what the new view doesn't name, when the old one was of a kind that leaves much behind.</summary>
    private void UnloadAfterViewChange()
    {
        var scenes = SceneManagement.instance;
        var sub = scenes.CurrentSubScene?.SceneType;
        // With a main scene, its type must be in UnloadingScenes; only without one can a sub-scene
        // permit the unload. The next line may still forbid it: DZFX with MUSCLE_ANIMATION passes
        // that test, ACU with MUSCLE_ANIMATION doesn't.
        var mayRun = scenes.CurrentMainScene is { } main ? UnloadingScenes.Contains(main.SceneType) : sub is "GUPEN_ANIMATION" or "YOGA_ANIMATION";
        if (!mayRun || isIgnoreUnloadAssets || (sub is not null && checkSubSceneUnload(sub))) return;
        var wanted = new HashSet<string>(
            [.. blueform_emergency_list, .. blueform_normal_list, .. blueform_resident_list1, .. FbxloadList.Select(piece => piece.assetName)]);
        foreach (var name in loadedList.Where(name => !wanted.Contains(name)).Reverse().ToList()) UnloadSecondLoadedAsset(name);
        blueform_resident_list2 = [.. blueform_emergency_list];
        // Counts gathered under the old view would cut short the three checks under the new one.
        blueformUnloadList.clear();
    }

    /// <summary>
    /// A further user of a loaded name joins the existing entry, so loadedList holds the name once
    /// and in its first place.
    /// </summary>
    private void AddWorkItemtoLoadedDic(LoadListItem item, Entity asset)
    {
        item.entita = asset;
        if (!loadedAssetDIc.TryGetValue(item.assetName, out var info))
        {
            loadedAssetDIc[item.assetName] = info = new AssetUsedInfo(item.modelView is not null);
            loadedList.Add(item.assetName);
        }

        info.Add(item, asset);
    }

    private LoadListItem? FindUser(string name, BaseModelView view) =>
        loadedAssetDIc.GetValueOrDefault(name)?.workLoadList.Find(user => user.modelView == view);

    /// <summary>An asset that stays waits hidden among the common models.</summary>
    private void Park(Entity asset)
    {
        // The pose is reset along with the parent, so that what the last user did to it doesn't
        // carry over to the next.
        asset.SetParent(modelParent, keepWorldPose: false);
        asset.Transform.SetLocalPose(default, System.Numerics.Quaternion.Identity, System.Numerics.Vector3.One);
        ModelControll.instance?.incrementInitModel(asset, false, false);
    }

    /// <summary>
    /// Both must go together. A name left only in loadedList could never be unloaded, since the
    /// unload returns early when the dictionary lacks it.
    /// </summary>
    private void Forget(string name)
    {
        loadedAssetDIc.Remove(name);
        loadedList.Remove(name);
    }
}
