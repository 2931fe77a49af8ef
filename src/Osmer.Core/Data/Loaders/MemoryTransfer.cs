/*
 * Starts a request on the thread pool as soon as it is constructed and collects the whole body in
 * memory. The owner polls Progress and Done from its own thread while Run writes the counters, so
 * these go through Interlocked. Cancelling and expected network errors end Done with a failure
 * reply instead of an exception.
 */
namespace Osmer.Core.Data;

/// <summary>A reply on its way into memory, which tells how far it is.</summary>
internal sealed class MemoryTransfer
{
    private readonly CancellationTokenSource cancellation = new();
    private long received;
    private long total = -1;

    /// <param name="form">Is posted; without one the address is read.</param>
    public MemoryTransfer(string url, TimeSpan silence, IReadOnlyDictionary<string, string>? form = null)
    {
        // Taken on the calling thread, so that the work in the pool keeps to this link.
        var link = WebLink.Current;
        Done = Task.Run(() => Run(link, url, link.TimeFor(url, silence), form));
    }

    public long Received => Interlocked.Read(ref received);

    /// <summary>-1 when the server announces none.</summary>
    public long Total => Interlocked.Read(ref total);

    /// <summary>
    /// 0 while the size is unknown or zero, which also avoids dividing by it; 512 of 2048 bytes
    /// give 0.25.
    /// </summary>
    public float Progress => Total <= 0 ? 0 : (float)Received / Total;

    /// <summary>Never faults.</summary>
    public Task<WebReply> Done { get; }

    public void Cancel() => cancellation.Cancel();

    private async Task<WebReply> Run(WebLink link, string url, TimeSpan silence, IReadOnlyDictionary<string, string>? form)
    {
        try
        {
            // Ends by Cancel or when the time runs out, whichever comes first.
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
            limit.CancelAfter(silence);
            using var answer = await link.Open(url, limit.Token, request =>
            {
                if (form is not null) (request.Method, request.Content) = (HttpMethod.Post, new FormUrlEncodedContent(form));
            }).ConfigureAwait(false);
            Interlocked.Exchange(ref total, answer.Content.Headers.ContentLength ?? -1);
            using var bytes = new MemoryStream();
            await WebLink.Receive(answer.Content, bytes, limit, silence, count => Interlocked.Add(ref received, count)).ConfigureAwait(false);
            return new WebReply((int)answer.StatusCode, bytes.ToArray(), WebLink.ErrorOf(answer));
        }
        catch (Exception error) when (WebLink.IsExpected(error))
        {
            // This token is set by Cancel alone and not by the time limit, so that the two endings
            // can be told apart.
            return WebLink.Failure(error, cancellation.Token);
        }
    }
}
