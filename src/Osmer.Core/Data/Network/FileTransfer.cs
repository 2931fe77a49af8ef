namespace Osmer.Core.Data;

/// <summary>A file on its way from a server. It is written beside and moves into its place when it is whole; until then an older file stays there.</summary>
public sealed class FileTransfer
{
    /// <summary>A server that sends nothing for so long won't send any more.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly CancellationTokenSource cancellation = new();
    private readonly string temporary;
    private readonly TimeSpan silence;
    private long received;
    private long total = -1;

    public FileTransfer(string url, string target, TimeSpan? patience = null)
    {
        (Url, Target, silence) = (url, target, patience ?? Patience);
        // Each has its own, so that two transfers never write into one file.
        temporary = Path.Combine(PublicData.instance!.tempPath, Guid.NewGuid().ToString("N") + ".tmp");
        var link = WebLink.Current;
        Done = Task.Run(() => Run(link));
    }

    public string Url { get; }

    public string Target { get; }

    public long Received => Interlocked.Read(ref received);

    /// <summary>The size that the server announced, -1 when it didn't.</summary>
    public long Total => Interlocked.Read(ref total);

    /// <summary>From 0 to 1; exactly 1 only when the file is in its place.</summary>
    public float Progress => Done.IsCompletedSuccessfully && Done.Result.IsSuccess ? 1 : Total <= 0 ? 0 : Math.Min(0.999f, (float)Received / Total);

    public bool IsCancelled => cancellation.IsCancellationRequested;

    /// <summary>Ends when the file is in its place or the transfer failed; never faults.</summary>
    public Task<WebReply> Done { get; }

    public void Cancel() => cancellation.Cancel();

    private async Task<WebReply> Run(WebLink link)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(temporary)!);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(Target))!);
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
            limit.CancelAfter(silence);
            using var answer = await link.Open(Url, limit.Token).ConfigureAwait(false);
            if (!answer.IsSuccessStatusCode) return new WebReply((int)answer.StatusCode, [], WebLink.ErrorOf(answer));

            Interlocked.Exchange(ref total, answer.Content.Headers.ContentLength ?? -1);
            using (var file = File.Create(temporary))
                await WebLink.Receive(answer.Content, file, limit, silence, count => Interlocked.Add(ref received, count)).ConfigureAwait(false);
            if (Total >= 0 && Received != Total) return WebReply.Failure($"Only {Received} of {Total} bytes came.");
            File.Move(temporary, Target, overwrite: true);
            return new WebReply((int)answer.StatusCode, [], "");
        }
        catch (Exception error) when (WebLink.IsExpected(error))
        {
            return WebLink.Failure(error, cancellation.Token);
        }
        finally
        {
            Osmer_DirFiles.DelFile(temporary);
        }
    }
}
