/*
 * Loads an asset in the calling frame, from the cache when the name is there and otherwise from
 * the bundle that GetPath points to. Load trims the cache after each call, with or without a
 * result. PreLoad runs the same Read in a routine, but marks each entry as fixed before it trims.
 */
namespace Osmer.Core.Data;

/// <summary>Reads sets of parts from files of this device at once, and keeps those used last.</summary>
public class BundleLoader<T> : Component where T : class
{
    public AssetCacheList<T> Cache { get; } = new();

    [Offered]
    public void Init(int maxCache) => Cache.MaxCache = maxCache;

    [Offered]
    public T? Load(string? name, string lang = "", bool cache = true)
    {
        var asset = string.IsNullOrEmpty(name) ? null : Read(name, lang, cache);
        Cache.DestroyExceedCache();
        return asset;
    }

    /// <summary>Pins one in each frame; it leaves the list then.</summary>
    [Offered]
    public void PreLoad(List<PreLoadInfo> list, Action? onComplete, Action<PreLoadInfo>? onProgress = null) => StartRoutine(Pin(list, onComplete, onProgress));

    public virtual string GetPath(string name, string lang) => name;

    private T? Read(string name, string lang, bool cache)
    {
        if (Cache.GetCacheInfo(name, sortLast: true) is { } kept) return kept.asset;
        var asset = AssetBundleUtil.GetMainAsset<T>(GetPath(name, lang));
        // An asset that wasn't found isn't kept, so the next call for its name tries the bundle
        // again.
        if (cache && asset is not null) Cache.Add(new AssetCacheInfo<T>(name, asset));
        return asset;
    }

    private IEnumerator<Step?> Pin(List<PreLoadInfo> list, Action? onComplete, Action<PreLoadInfo>? onProgress)
    {
        while (list is [var item, ..])
        {
            Read(item.name, item.lang, cache: true);
            // Nothing is in the cache when the bundle had no asset; the item still leaves the
            // caller's list, or the loop would never end.
            Cache.GetCacheInfo(item.name, sortLast: false)?.isFixed = true;
            list.Remove(item);
            onProgress?.Invoke(item);
            Cache.DestroyExceedCache();
            yield return null;
        }
        onComplete?.Invoke();
    }
}
