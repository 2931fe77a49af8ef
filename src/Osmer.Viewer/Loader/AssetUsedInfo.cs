namespace Osmer.Viewer.Loader;

/// <summary>A loaded asset: its main instance, and the items that use it.</summary>
public sealed class AssetUsedInfo(bool isNewFramework)
{
    public int refCount { get; private set; }

    /// <summary>The kind of its first user.</summary>
    public string type { get; private set; } = "blueform";

    public Entity? AssetObjct { get; private set; }

    /// <summary>The users in the order in which they came.</summary>
    public List<LoadListItem> workLoadList { get; } = [];

    /// <summary>It was first loaded for a model view.</summary>
    public bool Special { get; } = isNewFramework;

    [Offered]
    public int GetRefcount() => refCount;

    [Offered]
    public Entity? GetEntita() => AssetObjct;

    public void Add(LoadListItem workload, Entity assetObjct)
    {
        if (workLoadList.Count == 0)
        {
            type = workload.type;
            AssetObjct = assetObjct;
        }

        if (HasOperator(workload)) refCount++;
        workLoadList.Add(workload);
    }

    public void UpdateMainEntita()
    {
        if (AssetObjct.IsGone() && workLoadList.Count > 0) AssetObjct = workLoadList[0].entita;
    }

    /// <summary>Takes out the user of the same view; its instance is to be released, unless the asset stays for good.</summary>
    public LoadListItem? RemoveItem(LoadListItem workload, Func<string, bool> isResident, Action<Entity> keep)
    {
        var index = workLoadList.FindIndex(user => user.assetName == workload.assetName && user.modelView == workload.modelView);
        if (index < 0) return null;
        var user = workLoadList[index];
        if (workLoadList.Count == 1 && isResident(user.assetName))
        {
            user.modelView = null;
            if (!AssetObjct.IsGone()) keep(AssetObjct);
            return null;
        }

        var counted = HasOperator(user);
        workLoadList.RemoveAt(index);
        if (index == 0 && workLoadList.Count > 0) AssetObjct = workLoadList[0].entita;
        if (counted) refCount--;
        return user;
    }

    private static bool HasOperator(LoadListItem item) => item.modelView?.ModelOperatorHandle is not null;
}
