namespace Osmer.Core.Data;

/// <summary>What a loader keeps, the longest unused first.</summary>
public sealed class AssetCacheList<T> where T : class
{
    private readonly List<AssetCacheInfo<T>> entries = [];

    /// <summary>With none nothing is kept; pinned entries may go beyond it.</summary>
    public int MaxCache { get; set; }

    public void Add(AssetCacheInfo<T> info)
    {
        if (MaxCache > 0) AddBeyondBudget(info);
    }

    /// <summary>Of two loads that ran side by side the first one stays.</summary>
    public void AddBeyondBudget(AssetCacheInfo<T> info)
    {
        if (!Contains(info.name)) entries.Add(info);
    }

    /// <param name="sortLast">It counts as used.</param>
    public AssetCacheInfo<T>? GetCacheInfo(string name, bool sortLast)
    {
        var found = entries.Find(entry => entry.name == name);
        if (sortLast && found is not null && entries.Remove(found)) entries.Add(found);
        return found;
    }

    public bool Contains(string name) => entries.Exists(entry => entry.name == name);

    /// <summary>One at most goes.</summary>
    public void DestroyExceedCache()
    {
        if (entries.Count > MaxCache && entries.Find(entry => !entry.isFixed) is { } oldest) entries.Remove(oldest);
    }

    public void RemoveCache(string name) => entries.RemoveAll(entry => entry.name == name);

    public void ClearCache() => entries.Clear();

    [Offered]
    public void RemoveFixed(byte type) => entries.ForEach(entry => entry.RemoveFixed(type));

    /// <summary>Keeps the newest within the budget, and pins none.</summary>
    public void ResetCache()
    {
        entries.RemoveRange(0, Math.Max(0, entries.Count - MaxCache));
        entries.ForEach(entry => entry.isFixed = false);
    }
}
