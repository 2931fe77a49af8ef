namespace Osmer.Core.Data;

/// <summary>Fetches one file at a time over a bad line: it tries again, and goes on where the last attempt broke off. Its events come with the frames.</summary>
/// <param name="downloadCache">With one, what has come stays for a later download too.</param>
public sealed class FileDownloader(IDownloadCache? downloadCache = null) : IDisposable
{
    private const string Busy = "Unable to start download because another request is still in progress.";

    private FileTransfer? transfer;
    private string? localFileName;
    private bool isRunning;
    private bool isCancelled;
    private bool disposed;

    public event Action<DownloadFileCompletedArgs>? DownloadFileCompleted;

    public event Action<DownloadFileProgressChangedArgs>? DownloadProgressChanged;

    /// <summary>How often it is tried again while nothing new comes.</summary>
    public int MaxAttempts { get; set; } = 60;

    public TimeSpan DelayBetweenAttempts { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>How long a download waits for the one before it.</summary>
    public TimeSpan SafeWaitTimeout { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>How long the server may be silent before an attempt has failed.</summary>
    public TimeSpan SourceStreamReadTimeout { get; set; } = TimeSpan.FromMinutes(2);

    /// <summary>Whether a failure is worth another attempt; as a rule every one is.</summary>
    public Func<WebReply, bool> TriesAgain { get; set; } = _ => true;

    public IDnsFallbackResolver? DnsFallbackResolver { get; set; }

    public long BytesReceived { get; private set; }

    /// <summary>-1 when the server announces none.</summary>
    public long TotalBytesToReceive { get; private set; } = -1;

    /// <summary>When the last download was asked for, by the device's clock.</summary>
    public DateTime DownloadStartTime { get; private set; }

    /// <summary>How the last attempt ended; nothing while it runs.</summary>
    public WebReply? LastReply => transfer is { Done.IsCompleted: true } ? transfer.Done.Result : null;

    private static double Now => ViewerContext.Current.World.Clock.RealTime;

    public void DownloadFileAsync(string source, string destinationPath) => Tick.StartTasklingInvoke(Download(source, destinationPath, useFileNameFromServer: false));

    [Offered]
    public void DownloadFileAsyncPreserveServerFileName(string source, string destinationDirectory) =>
        Tick.StartTasklingInvoke(Download(source, Path.Combine(destinationDirectory, $"{Guid.NewGuid()}.tmp"), useFileNameFromServer: true));

    public void CancelDownloadAsync()
    {
        isCancelled = true;
        transfer?.Cancel();
    }

    /// <summary>Throws away what the last download brought; one that still runs keeps its file.</summary>
    [Offered]
    public void DeleteDownloadedFile()
    {
        if (localFileName is not null) Osmer_DirFiles.DelFile(localFileName);
        localFileName = null;
    }

    /// <summary>Ends what runs, and starts nothing any more.</summary>
    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        CancelDownloadAsync();
    }

    private static Step Wait(TimeSpan longest, Func<bool> isOver)
    {
        var end = Now + longest.TotalSeconds;
        return Step.Until(() => isOver() || Now >= end);
    }

    /// <summary>A file of that name that can't be replaced stays, and the new one gets a folder of its own.</summary>
    private static string ApplyNewFileName(string path, string name)
    {
        var folder = Path.GetDirectoryName(path)!;
        foreach (var target in new[] { Path.Combine(folder, name), Path.Combine(folder, Path.GetRandomFileName(), name) })
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Move(path, target, overwrite: true);
                return target;
            }
            catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error))
            {
                EngineLog.Write($"'{target}' can't be written: {error.Message}");
            }
        }
        return path;
    }

    private IEnumerator<Step?> Download(string source, string target, bool useFileNameFromServer)
    {
        ObjectDisposedException.ThrowIf(disposed, this);
        if (isRunning) yield return Wait(SafeWaitTimeout, () => !isRunning);
        if (isRunning)
        {
            DownloadFileCompleted?.Invoke(new DownloadFileCompletedArgs(CompletedState.Failed, null, source, Busy, TimeSpan.Zero, 0, -1));
            yield break;
        }

        (isRunning, isCancelled, BytesReceived, TotalBytesToReceive, localFileName) = (true, false, 0, -1, null);
        var began = Now;
        DownloadStartTime = ViewerContext.Current.World.Clock.Now;
        var partial = new PartialFile(downloadCache?.Get(source) ?? Path.Combine(PublicData.instance!.tempPath, $"{Guid.NewGuid():N}.tmp"));
        downloadCache?.Add(source, partial.Path);
        yield return Tick.StartTasklingInvoke(Attempt(source, target, partial));

        var reply = transfer!.Done.Result;
        var state = reply.IsSuccess ? CompletedState.Succeeded : isCancelled ? CompletedState.Canceled : CompletedState.Failed;
        if (transfer.Target == partial.Path) target = partial.Path;
        else if (reply.IsSuccess && useFileNameFromServer && partial.ServerName is { } name) target = ApplyNewFileName(target, name);
        localFileName = reply.IsSuccess ? target : null;
        Remember(source, state, target, partial);
        isRunning = false;
        DownloadFileCompleted?.Invoke(new DownloadFileCompletedArgs(
            state, reply.IsSuccess ? target : null, source, reply.IsSuccess ? null : reply.Error, TimeSpan.FromSeconds(Now - began), BytesReceived, TotalBytesToReceive));
    }

    private IEnumerator<Step?> Attempt(string source, string target, PartialFile partial)
    {
        // Only what goes beyond all earlier attempts is progress: a server that always breaks off at the same place must come to an end.
        long furthest = 0;
        for (var attemptNumber = 0; !isCancelled; attemptNumber++)
        {
            var current = transfer = new FileTransfer(source, target, SourceStreamReadTimeout, partial, leavesWhole: downloadCache is not null && attemptNumber == 0);
            yield return Step.Until(() => Follow(current));
            if (current.Done.Result.IsSuccess) yield break;
            if (BytesReceived > furthest) (furthest, attemptNumber) = (BytesReceived, 0);
            if (attemptNumber >= MaxAttempts || !TriesAgain(current.Done.Result)) yield break;
            if (attemptNumber == 0 && furthest == 0 && !current.Done.Result.HasAnswer) source = DnsFallbackResolver?.Resolve(source) ?? source;
            yield return Wait(DelayBetweenAttempts, () => isCancelled);
        }
    }

    /// <summary>Tells what has come; whether the transfer is over.</summary>
    private bool Follow(FileTransfer current)
    {
        var isOver = current.Done.IsCompleted;
        if (current.Total >= 0) TotalBytesToReceive = current.Total;
        if (current.Received == 0 || current.Received == BytesReceived) return isOver;
        BytesReceived = current.Received;
        Guard.Raise(DownloadProgressChanged, new DownloadFileProgressChangedArgs(BytesReceived, TotalBytesToReceive), "the progress of a download");
        return isOver;
    }

    private void Remember(string source, CompletedState state, string file, PartialFile partial)
    {
        if (state == CompletedState.Succeeded)
        {
            downloadCache?.Add(source, file);
        }
        else if (state == CompletedState.Canceled || downloadCache is null)
        {
            downloadCache?.Invalidate(source);
            Osmer_DirFiles.DelFile(partial.Path);
        }
    }
}
