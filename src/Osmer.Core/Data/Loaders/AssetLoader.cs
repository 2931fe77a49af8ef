/*
 * Load answers from the cache at once or puts a request on the waiting list, from which LoadNext
 * starts one fetch at a time. The work runs as a task, and OnUpdate polls it, fills the cache and
 * lets Serve answer all who wait for that name, so their callbacks run in the component's update.
 * PreLoad fetches outside this queue and shares only the cache with it. Cache and waiting list go
 * by name alone; lang only reaches GetUrl.
 */
namespace Osmer.Core.Data;

/// <summary>Fetches sets of parts, textures or sounds by name, one after the other, and keeps those used last. Those who want the same one share a request.</summary>
public class AssetLoader<T> : Component where T : class
{
    /// <summary>
    /// The request being fetched stays in here until Serve takes it out, so later ones for its name
    /// can join it.
    /// </summary>
    private readonly List<AssetWaitInfo> _waitList = [];
    /// <summary>
    /// Null when the queue is idle. LoadNext starts nothing while it is set.
    /// </summary>
    private (AssetWaitInfo For, Task<(bool HasCome, T? Asset)> Work)? running;
    /// <summary>
    /// Without Init this is AssetBundle, the enum's zero value, and MaxCache is 0, so nothing is
    /// kept.
    /// </summary>
    private AssetLoadType _loadType;
    private bool _isEndOfFrame;

    public AssetCacheList<T> Cache { get; } = new();

    /// <param name="isEndOfFrame">A request is sent late in the frame, not at once.</param>
    [Offered]
    public void Init(AssetLoadType loadType, int maxCache, bool isEndOfFrame = false) => (_loadType, Cache.MaxCache, _isEndOfFrame) = (loadType, maxCache, isEndOfFrame);

    /// <param name="onComplete">Gets nothing when what came can't be read.</param>
    [Offered]
    public void Load(string? name, Action<T?>? onComplete, Action<string?>? onError = null, string lang = "", bool cache = true)
    {
        if (string.IsNullOrEmpty(name))
        {
            onError?.Invoke(name);
        }
        else if (Cache.GetCacheInfo(name, sortLast: true) is { } kept)
        {
            onComplete?.Invoke(kept.asset);
        }
        else
        {
            // LoadNext does nothing while another fetch runs; the request then waits for a later
            // OnLateUpdate.
            _waitList.Add(new AssetWaitInfo(name, lang, cache, onComplete, onError));
            if (!_isEndOfFrame) LoadNext();
        }
    }

    /// <summary>Pins them with a tag; each leaves the list when it is done or has failed.</summary>
    [Offered]
    public void PreLoad(List<PreLoadInfo> list, Action? onComplete, Action<PreLoadInfo>? onProgress = null, byte type = 0) => StartRoutine(Pin(list, onComplete, onProgress, type));

    /// <param name="name">Empty for all names.</param>
    [Offered]
    public void CancelLoad(Action<T?>? onComplete, string name = "") => Cancel(request => request.OnComplete == onComplete && (name.Length == 0 || request.name == name));

    /// <summary>
    /// Calls no callbacks, and leaves a running PreLoad alone.
    /// </summary>
    [Offered]
    public void CancelAll() => Cancel(_ => true);

    /// <summary>
    /// True for a request still waiting too, so it doesn't promise that Load answers at once.
    /// </summary>
    [Offered]
    public bool Contains(string name) => Cache.Contains(name) || _waitList.Exists(request => request.name == name);

    /// <summary>
    /// The name itself serves as the address unless a derived class builds one from name and
    /// language.
    /// </summary>
    public virtual string GetUrl(string name, string lang) => name;

    protected override void OnUpdate()
    {
        if (running is not var (first, work) || !work.IsCompleted) return;
        // A task that threw counts as come but unreadable, so OnComplete gets null; only a failed
        // transfer leads to OnError.
        var (hasCome, asset) = work.IsCompletedSuccessfully ? work.Result : (true, null);
        if (asset is not null && first.cache) Cache.Add(new AssetCacheInfo<T>(first.name, asset));
        Cache.DestroyExceedCache();
        // Cleared before Serve, so that a callback which calls Load can start the next fetch.
        running = null;
        Serve(first.name, hasCome, asset);
    }

    protected override void OnLateUpdate() => LoadNext();

    private void LoadNext()
    {
        while (running is null && _waitList is [var next, ..])
        {
            // The asset may have been cached since the request was queued, for instance by
            // PreLoad. Serve then shortens the list, and the loop goes on to the next name.
            if (Cache.GetCacheInfo(next.name, sortLast: true) is { } kept) Serve(next.name, hasCome: true, kept.asset);
            else running = (next, Fetch(next.name, next.lang));
        }
    }

    private void Serve(string name, bool hasCome, T? asset)
    {
        // Taken out before any callback runs, since callbacks may add or cancel requests. The
        // newest request is answered first.
        var served = _waitList.FindAll(request => request.name == name);
        _waitList.RemoveAll(request => request.name == name);
        foreach (var request in Enumerable.Reverse(served))
        {
            if (hasCome) request.OnComplete?.Invoke(asset);
            else request.OnError?.Invoke(name);
        }
    }

    private void Cancel(Predicate<AssetWaitInfo> isMeant)
    {
        _waitList.RemoveAll(isMeant);
        // The fetch itself isn't stopped; its result is dropped once nobody waits for that name.
        if (!_waitList.Exists(request => request.name == running?.For.name)) running = null;
    }

    private async Task<(bool HasCome, T? Asset)> Fetch(string name, string lang)
    {
        // The new Guid keeps fetches by the queue and by PreLoad out of each other's files.
        var transfer = new FileTransfer(GetUrl(name, lang), $"{PublicData.instance!.tempPath}{Guid.NewGuid():N}.glb");
        if (!(await transfer.Done.ConfigureAwait(false)).IsSuccess) return (false, null);
        T? asset = null;
        await Task.Run(() => Guard.Run(() => asset = ParseAsset(transfer.Target), $"reading '{HttpHelper.HideToken(name)}'")).ConfigureAwait(false);
        Osmer_DirFiles.DelFile(transfer.Target);
        return (true, asset);
    }

    /// <summary>
    /// The cast with "as" gives null when T doesn't fit the load type, and the callers then get
    /// nothing.
    /// </summary>
    private T? ParseAsset(string file) => _loadType switch
    {
        AssetLoadType.AssetBundle => AssetBundleUtil.GetMainAsset<T>(file),
        AssetLoadType.Texture => new Texture(Picture.Decode(OrdinaryFile.ReadAllBytes(file))) as T,
        AssetLoadType.AudioClip => SoundClip.ReadVorbis(file).Held() as T,
        _ => null,
    };

    private IEnumerator<Step?> Pin(List<PreLoadInfo> list, Action? onComplete, Action<PreLoadInfo>? onProgress, byte type)
    {
        while (list is [var item, ..])
        {
            if (!Cache.Contains(item.name))
            {
                var work = Fetch(item.name, item.lang);
                yield return Step.Of(work);
                if (work is { IsCompletedSuccessfully: true, Result.Asset: { } asset }) Cache.Add(new AssetCacheInfo<T>(item.name, asset));
            }
            // Pinned before DestroyExceedCache, which would otherwise be free to drop it. After a
            // failure there is no entry to pin, yet onProgress is still called.
            Cache.GetCacheInfo(item.name, sortLast: false)?.AddFixed(type);
            list.Remove(item);
            onProgress?.Invoke(item);
            Cache.DestroyExceedCache();
        }
        onComplete?.Invoke();
    }

    private sealed record AssetWaitInfo(string name, string lang, bool cache, Action<T?>? OnComplete, Action<string?>? OnError);
}
