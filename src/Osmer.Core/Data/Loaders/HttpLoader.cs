/*
 * Queues requests in _waitList and runs one transfer at a time. Load answers from the cache or
 * appends to the queue, LoadNext starts a transfer for the head, and OnUpdate reports progress and
 * calls Complete, which caches the reply and tells all whom it serves. A request stays in the
 * queue while its transfer runs, so later reads of the same address can join it. PreLoad goes past
 * this queue and shares only the cache with it.
 */
using System.Text;

namespace Osmer.Core.Data;

/// <summary>Sends requests one at a time and keeps the replies that were read last. Those who read one address share a request; a post never does.</summary>
public sealed class HttpLoader : Component
{
    private readonly AssetCacheList<byte[]> _cacheList = new();
    private readonly List<LoadInfo> _waitList = [];
    /// <summary>
    /// Null while no transfer runs. For is the request that started it, which may have been
    /// cancelled since while others still wait for the same address.
    /// </summary>
    private (LoadInfo For, MemoryTransfer Transfer)? running;

    /// <summary>How many replies are kept beside those that were loaded in advance.</summary>
    public int maxCache { get => _cacheList.MaxCache; set => _cacheList.MaxCache = value; }

    /// <summary>A request is sent late in the frame, not at once.</summary>
    public bool isEndOfFrame { get; set; }

    [Offered]
    public void Get(string? url, Action<string, byte[]>? onComplete, Action<string?>? onError = null, Action<float>? onProgress = null, bool cache = true) =>
        Load(new LoadInfo(url ?? "", null, cache, onComplete, onError, onProgress));

    [Offered]
    public void Post(
        string? url, IReadOnlyDictionary<string, string> form, Action<string, byte[]>? onComplete, Action<string?>? onError = null,
        Action<float>? onProgress = null) =>
        Load(new LoadInfo(url ?? "", form, false, onComplete, onError, onProgress));

    /// <summary>Keeps the replies of these addresses for good; each leaves the list when it is done or has failed.</summary>
    [Offered]
    public void PreLoad(List<string> list, Action? onComplete, Action<string>? onProgress = null) => StartRoutine(Pin(list, onComplete, onProgress));

    /// <param name="url">Empty for all addresses.</param>
    [Offered]
    public void CancelLoad(Action<string, byte[]>? onComplete, string url = "") => Cancel(request => request.OnComplete == onComplete && (url.Length == 0 || request.url == url));

    public void CancelAll() => Cancel(_ => true);

    [Offered]
    public void ClearCache() => _cacheList.ClearCache();

    [Offered]
    public void RemoveCache(string url) => _cacheList.RemoveCache(url);

    [Offered]
    public void ResetCache() => _cacheList.ResetCache();

    public AssetCacheInfo<byte[]>? GetCacheInfo(string url) => _cacheList.GetCacheInfo(url, sortLast: false);

    [Offered]
    public bool Contains(string url) => _cacheList.Contains(url) || _waitList.Exists(request => request.url == url);

    protected override void OnUpdate()
    {
        // FindAll makes a copy, so that a progress callback may add or cancel requests. Such a
        // callback may also end this transfer, hence the second look at running before the reply
        // is handed out.
        if (running is not var (first, transfer)) return;
        foreach (var request in _waitList.FindAll(first.Serves)) request.OnProgress?.Invoke(transfer.Progress);
        if (running?.Transfer == transfer && transfer.Done.IsCompleted) Complete(first, transfer.Done.Result);
    }

    /// <summary>
    /// Sends what isEndOfFrame held back, and goes on with the queue after a transfer has ended or
    /// was cancelled.
    /// </summary>
    protected override void OnLateUpdate() => LoadNext();

    protected override void OnDestroyed() => CancelAll();

    private void Load(LoadInfo request)
    {
        // An empty address fails at once, before Get or Post returns, and never enters the queue.
        // A cached reply is handed over just as early.
        if (request.url.Length == 0)
        {
            request.OnError?.Invoke(request.url);
        }
        else if (!AnswerFromCache(request))
        {
            _waitList.Add(request);
            if (!isEndOfFrame) LoadNext();
        }
    }

    private bool AnswerFromCache(LoadInfo request)
    {
        if (request.form is not null || _cacheList.GetCacheInfo(request.url, sortLast: true)?.asset is not { } data) return false;
        request.OnComplete?.Invoke(Encoding.UTF8.GetString(data), data);
        return true;
    }

    private void LoadNext()
    {
        // A reply may have reached the cache since the request was queued; such requests are
        // answered here without a transfer, until one needs the network. Each leaves the queue
        // before its callback runs, because a callback that calls Get comes back into this loop
        // and would find it at the head again.
        while (running is null && _waitList is [var next, ..])
        {
            if (next.form is not null || !_cacheList.Contains(next.url))
            {
                running = (next, new MemoryTransfer(next.url, WebLink.UsualTime, next.form));
                return;
            }
            _waitList.RemoveAt(0);
            AnswerFromCache(next);
        }
    }

    private void Complete(LoadInfo first, WebReply reply)
    {
        // The cache flag of the request that started the transfer decides; those that joined later
        // have no say. Posts are made with false, so their replies aren't kept.
        if (reply.IsSuccess && first.cache) _cacheList.Add(new AssetCacheInfo<byte[]>(first.url, reply.Body));
        _cacheList.DestroyExceedCache();
        var served = _waitList.FindAll(first.Serves);
        // The queue is cleared of the served requests before any callback runs. A callback may ask
        // for the same address again, and that new request must find no running transfer and must
        // not be removed with the old ones.
        running = null;
        _waitList.RemoveAll(first.Serves);
        // The latest is told first: of requests queued as A, B, C for one address, C hears first
        // and A last.
        foreach (var request in Enumerable.Reverse(served))
        {
            if (reply.IsSuccess) request.OnComplete?.Invoke(reply.Text, reply.Body);
            else request.OnError?.Invoke(request.url);
        }
    }

    private void Cancel(Predicate<LoadInfo> isMeant)
    {
        _waitList.RemoveAll(isMeant);
        // A shared transfer goes on while anyone it serves still waits. If two read one address
        // and one cancels, the other still gets its reply.
        if (running is not var (first, transfer) || _waitList.Exists(first.Serves)) return;
        transfer.Cancel();
        running = null;
    }

    private IEnumerator<Step?> Pin(List<string> list, Action? onComplete, Action<string>? onProgress)
    {
        while (list is [var url, ..])
        {
            // A cached address needs no request and no wait, so several of them may pass in one
            // frame.
            if (!_cacheList.Contains(url))
            {
                var request = WebLink.Current.Get(url);
                yield return Step.Of(request);
                if (request.Result.IsSuccess) _cacheList.AddBeyondBudget(new AssetCacheInfo<byte[]>(url, request.Result.Body));
            }
            // After a failed request there is no entry to mark. Marking comes before trimming,
            // since replies loaded in advance don't count towards maxCache.
            GetCacheInfo(url)?.isFixed = true;
            list.Remove(url);
            onProgress?.Invoke(url);
            _cacheList.DestroyExceedCache();
        }
        onComplete?.Invoke();
    }

    private sealed record LoadInfo(
        string url, IReadOnlyDictionary<string, string>? form, bool cache, Action<string, byte[]>? OnComplete, Action<string?>? OnError, Action<float>? OnProgress)
    {
        /// <summary>
        /// Compares references first, as a record's own equality goes by values and could take two
        /// like posts for one. Reads share when their addresses match exactly, including case.
        /// </summary>
        public bool Serves(LoadInfo other) => ReferenceEquals(this, other) || (form is null && other.form is null && url == other.url);
    }
}
