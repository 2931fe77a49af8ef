using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>The assets that are in the world, each with its users.</summary>
internal sealed class LoadedAssets(Entity modelParent)
{
    private readonly List<string> loadedList = [];

    public Dictionary<string, AssetUsedInfo> ByName { get; } = [];

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<string> Names => loadedList;

    /// <summary>Assets that stay when their last user has gone.</summary>
    public List<string> Resident { get; } = [];

    /// <summary>The registry has its parts; so it has those of the base scene.</summary>
    public bool IsLoadedInOldFrame(string assetName) =>
        ByName.TryGetValue(assetName, out var asset) && asset.workLoadList.Exists(user => user.modelView is null or NullModelView);

    public LoadListItem? FindUser(string name, BaseModelView view) =>
        ByName.GetValueOrDefault(name)?.workLoadList.Find(user => user.modelView == view);

    public void Add(LoadListItem item, Entity asset)
    {
        item.entita = asset;
        if (!ByName.TryGetValue(item.assetName, out var info))
        {
            ByName[item.assetName] = info = new AssetUsedInfo(item.modelView is not null);
            loadedList.Add(item.assetName);
        }

        info.Add(item, asset);
    }

    public void Unload(string assetName)
    {
        if (!ByName.TryGetValue(assetName, out var asset)) return;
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
    public void Unload(LoadListItem item)
    {
        if (!ByName.TryGetValue(item.assetName, out var asset)) return;
        asset.UpdateMainEntita();
        if (asset.RemoveItem(item, Resident.Contains, Park) is not { } user) return;
        user.entita?.Destroy();
        user.loadHandle?.Release();
        user.loadHandle = null;
        if (asset.workLoadList.Count == 0) Forget(item.assetName);
    }

    public void UnloadAllBut(IEnumerable<string> wanted)
    {
        foreach (var name in loadedList.Except(wanted).Except(Resident).Reverse().ToList()) Unload(name);
    }

    /// <summary>An asset that stays waits hidden among the common models.</summary>
    private void Park(Entity asset)
    {
        asset.SetParent(modelParent, keepWorldPose: false);
        asset.Transform.SetLocalPose(default, System.Numerics.Quaternion.Identity, System.Numerics.Vector3.One);
        ModelControll.instance?.incrementInitModel(asset, false, false);
    }

    private void Forget(string name)
    {
        ByName.Remove(name);
        loadedList.Remove(name);
    }
}
