using System.Net;

namespace Osmer.Core.Data;

/// <summary>A file on its way from a server. It is written beside and moves into its place when it is whole; until then an older file stays there.</summary>
public sealed class FileTransfer
{
    /// <summary>A server that sends nothing for so long won't send any more.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly CancellationTokenSource cancellation = new();
    private readonly PartialFile temporary;
    private readonly bool keepsPart, leavesWhole;
    private readonly TimeSpan silence;
    private long received;
    private long total = -1;

    /// <param name="earlier">It goes on with what an earlier transfer has left there, and leaves its own part if it fails.</param>
    /// <param name="leavesWhole">An earlier file that lacks nothing stays where it is.</param>
    public FileTransfer(string url, string target, TimeSpan? patience = null, PartialFile? earlier = null, bool leavesWhole = false)
    {
        var link = WebLink.Current;
        (Url, Target, silence, keepsPart, this.leavesWhole) = (url, target, link.TimeFor(url, patience ?? Patience), earlier is not null, leavesWhole);
        // Each has its own, so that two transfers never write into one file.
        temporary = earlier ?? new PartialFile(Path.Combine(PublicData.instance!.tempPath, Guid.NewGuid().ToString("N") + ".tmp"));
        Done = Task.Run(() => Run(link));
    }

    public string Url { get; }

    /// <summary>Where the file is in the end.</summary>
    public string Target { get; private set; }

    public long Received => Interlocked.Read(ref received);

    /// <summary>The size that the server announced, -1 when it didn't.</summary>
    public long Total => Interlocked.Read(ref total);

    /// <summary>From 0 to 1; exactly 1 only when the file is in its place.</summary>
    public float Progress => Done.IsCompletedSuccessfully && Done.Result.IsSuccess ? 1 : Total <= 0 ? 0 : Math.Min(0.999f, (float)Received / Total);

    /// <summary>Ends when the file is in its place or the transfer failed; never faults.</summary>
    public Task<WebReply> Done { get; }

    public void Cancel() => cancellation.Cancel();

    private async Task<WebReply> Run(WebLink link)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(temporary.Path)!);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(Target))!);
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
            limit.CancelAfter(silence);
            using var answer = await link.Open(Url, limit.Token, temporary.AskForRest).ConfigureAwait(false);
            if (answer.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable && answer.Content.Headers.ContentRange?.Length == temporary.Length)
            {
                Begin(temporary.Length, rest: 0);
                if (leavesWhole) Target = temporary.Path;
            }
            else if (answer.IsSuccessStatusCode)
            {
                await Receive(answer, limit).ConfigureAwait(false);
            }
            else
            {
                return Refused(answer);
            }

            if (Total >= 0 && Received != Total) return WebReply.Failure($"Only {Received} of {Total} bytes came.");
            temporary.Note(answer);
            if (Target != temporary.Path) File.Move(temporary.Path, Target, overwrite: true);
            return new WebReply((int)HttpStatusCode.OK, [], "");
        }
        catch (Exception error) when (WebLink.IsExpected(error))
        {
            return WebLink.Failure(error, cancellation.Token);
        }
        finally
        {
            if (!keepsPart) Osmer_DirFiles.DelFile(temporary.Path);
        }
    }

    private async Task Receive(HttpResponseMessage answer, CancellationTokenSource limit)
    {
        var isRest = answer.StatusCode == HttpStatusCode.PartialContent;
        temporary.Note(answer);
        Begin(isRest ? temporary.Length : 0, answer.Content.Headers.ContentLength);
        using var file = SafeFile.OpenInPlace(temporary.Path, isRest ? FileMode.OpenOrCreate : FileMode.Create, FileShare.Read);
        file.Seek(0, SeekOrigin.End);
        await WebLink.Receive(answer.Content, file, limit, silence, count => Interlocked.Add(ref received, count)).ConfigureAwait(false);
    }

    private void Begin(long held, long? rest)
    {
        Interlocked.Exchange(ref total, held + rest ?? -1);
        Interlocked.Exchange(ref received, held);
    }

    private WebReply Refused(HttpResponseMessage answer)
    {
        // More lies here than the file has, so it is no part of it.
        if (answer.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable) Osmer_DirFiles.DelFile(temporary.Path);
        return new WebReply((int)answer.StatusCode, [], WebLink.ErrorOf(answer));
    }
}
