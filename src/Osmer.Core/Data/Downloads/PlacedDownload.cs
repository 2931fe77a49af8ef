/*
 * Keeps one running transfer for each full path in a table shared through the viewer context. Join
 * starts the transfer into a temporary file beside the place, or adds the caller to the one
 * already running. Complete moves that file over the older one when the byte counts agree, then
 * tells the waiters. Leave takes out one waiter, and the last to go cancels the transfer. A
 * finished or abandoned transfer leaves the table before its waiters hear of it, so a callback
 * that joins again starts afresh.
 */
namespace Osmer.Core.Data;

/// <summary>The one download to a place, however many wait for it. An older file stays there until as many bytes have come as were announced.</summary>
internal sealed class PlacedDownload
{
    private const int MaxAttempts = 10;

    private readonly FileDownloader fileDownloader = new() { MaxAttempts = MaxAttempts };
    private readonly List<Waiter> waiters = [];
    private readonly string savepath;

    private PlacedDownload(string savepath)
    {
        this.savepath = savepath;
        // Goes through a copy, because a callback may leave or join and so change the list during
        // the loop.
        fileDownloader.DownloadProgressChanged += progress => waiters.ToList().ForEach(waiter => waiter.Progress(progress));
        fileDownloader.DownloadFileCompleted += Complete;
    }

    private static Dictionary<string, PlacedDownload> Running => ViewerContext.Current.Shared<Dictionary<string, PlacedDownload>>();

    private string temppath => savepath + ".temp";

    /// <summary>Gives back what ends this caller's wait, and with the last one the transfer; nothing when the place is none.</summary>
    /// <param name="ended">Gets what was in the way, or nothing.</param>
    public static Action? Join(string url, string savePath, Action<DownloadFileProgressChangedArgs> progress, Action<string?> ended)
    {
        osmer_log.osmer_write_log($"-- download: {HttpHelper.HideToken(url)}---{savePath}");
        // Path.GetFullPath would throw on such a path; the caller gets null instead, and its
        // DownLoad returns false.
        if (string.IsNullOrWhiteSpace(savePath) || savePath.Contains('\0')) return null;
        var place = Path.GetFullPath(savePath);
        // The key is the full path, not the address: "a/../b.zip" and "b.zip" share one transfer,
        // and the first caller's address counts.
        if (!Running.TryGetValue(place, out var download))
        {
            download = Running[place] = new PlacedDownload(place);
            download.fileDownloader.DownloadFileAsync(url, download.temppath);
        }
        var waiter = new Waiter(progress, ended);
        download.waiters.Add(waiter);
        return () => download.Leave(waiter);
    }

    private void Leave(Waiter waiter)
    {
        // A second call, or one after Complete has emptied the list, finds nothing to remove, so
        // no waiter is told twice.
        if (!waiters.Remove(waiter)) return;
        if (waiters.Count == 0)
        {
            Running.Remove(savepath);
            fileDownloader.CancelDownloadAsync();
        }
        waiter.Ended("The download was cancelled.");
    }

    private void Complete(DownloadFileCompletedArgs end)
    {
        // Nobody waits once Leave has removed the entry; removing it again by path could drop a
        // newer download to the same place.
        if (waiters.Count == 0)
        {
            if (end.FileName is not null) Osmer_DirFiles.DelFile(temppath);
            return;
        }
        Running.Remove(savepath);
        // An error of the transfer comes first. Without one, 500 of 500 bytes lead to the move,
        // while unequal counts leave the older file untouched.
        var error = end.Error ?? (end.BytesReceived == end.BytesTotal ? MoveIntoPlace() : "The server announced no length.");
        osmer_log.osmer_write_log(error is null ? $"bytes:{end.BytesReceived}::{end.BytesTotal}" : $"download fail:{end.DownloadProgress}");
        Osmer_DirFiles.DelFile(temppath);
        // The list is copied and emptied before anyone is told, so a waiter that leaves from its
        // own callback changes nothing.
        var told = waiters.ToList();
        waiters.Clear();
        foreach (var waiter in told) Guard.Run(() => waiter.Ended(error), "what waits for a download");
    }

    private string? MoveIntoPlace()
    {
        try
        {
            // Both paths lie in the same folder, so this is a rename rather than a copy. File
            // trouble becomes the text that the waiters get.
            File.Move(temppath, savepath, overwrite: true);
            return null;
        }
        catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error))
        {
            return error.Message;
        }
    }

    private sealed record Waiter(Action<DownloadFileProgressChangedArgs> Progress, Action<string?> Ended);
}
