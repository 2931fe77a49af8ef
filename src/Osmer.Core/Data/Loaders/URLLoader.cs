/*
 * Keeps requests in _waitList until the transfer for their address ends, then moves them with the
 * reply to _completedList. Update, which the constructor hooks into the frame tick, first takes in
 * a finished transfer and then delivers one completed reply. Requests for the same address share a
 * transfer, and the next transfer starts without waiting for the deliveries.
 */
namespace Osmer.Core.Data;

/// <summary>Fetches whole replies one at a time, as bytes or text, and hands one over in each frame. A reply must be as long as announced.</summary>
public sealed class URLLoader
{
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(15);

    private readonly List<URLLoadInfo> _waitList = [];
    private readonly List<(URLLoadInfo Request, WebReply Reply)> _completedList = [];
    private (string Url, MemoryTransfer Transfer)? running;

    public URLLoader() => Tick.AddFrameInvoke(Update);

    public static URLLoader Instance => ViewerContext.Current.Shared<URLLoader>();

    public double loadBytes => running?.Transfer.Received ?? 0;

    /// <summary>
    /// 0 when nothing runs, and -1 while the size isn't known.
    /// </summary>
    public double totalBytes => running?.Transfer.Total ?? 0;

    [Offered]
    public void DownloadBytes(string url, Action<byte[]> onComplete, Action<string>? onException) => Add(url, onComplete, reply => onComplete(reply.Body), onException);

    [Offered]
    public void DownloadText(string url, Action<string> onComplete, Action<string>? onException) => Add(url, onComplete, reply => onComplete(reply.Text), onException);

    /// <summary>Forgets the waiting requests with this callback, or if there are none, those that are done.</summary>
    [Offered]
    public void CancelLoad(Delegate onComplete)
    {
        if (_waitList.RemoveAll(request => request.Callback == onComplete) == 0) _completedList.RemoveAll(done => done.Request.Callback == onComplete);
        // The transfer stops only when nobody waits any more. If a request for another address is
        // left, the transfer runs to its end, Complete finds no taker for it, and the next one
        // starts.
        if (_waitList.Count == 0) StopTransfer();
    }

    [Offered]
    public void CancelAll()
    {
        _waitList.Clear();
        _completedList.Clear();
        StopTransfer();
    }

    private void Add(string url, Delegate callback, Action<WebReply> deliver, Action<string>? onException)
    {
        _waitList.Add(new URLLoadInfo(URLUtil.GetProtocolURL(url, false), callback, deliver, onException));
        LoadNext();
    }

    private void StopTransfer()
    {
        running?.Transfer.Cancel();
        running = null;
    }

    private void LoadNext()
    {
        if (running is null && _waitList is [var next, ..]) running = (next.url, new MemoryTransfer(next.url, Timeout));
    }

    private void Update()
    {
        // Complete comes first, so a reply can be delivered in the frame in which it is found
        // finished, if no others are ahead of it.
        if (running is var (url, transfer) && transfer.Done.IsCompleted) Complete(url, transfer);
        if (_completedList is not [var (request, reply), ..]) return;
        // Removed before the callback runs, which may itself cancel or add requests.
        _completedList.RemoveAt(0);
        if (reply.IsSuccess) request.Deliver(reply);
        else request.OnException?.Invoke(reply.Error);
    }

    private void Complete(string url, MemoryTransfer transfer)
    {
        var reply = transfer.Done.Result;
        // A success counts only with an announced size that was reached: 900 of 1000 bytes fail,
        // and so does a reply of unknown size.
        if (reply.IsSuccess && (transfer.Total <= 0 || transfer.Received < transfer.Total)) reply = WebReply.Failure("");
        // Requests for one address are lined up latest first. They must be copied over before the
        // next line removes them from the queue.
        _completedList.AddRange(_waitList.Where(request => request.url == url).Reverse().Select(request => (request, reply)));
        _waitList.RemoveAll(request => request.url == url);
        running = null;
        LoadNext();
    }

    private sealed record URLLoadInfo(string url, Delegate Callback, Action<WebReply> Deliver, Action<string>? OnException);
}
