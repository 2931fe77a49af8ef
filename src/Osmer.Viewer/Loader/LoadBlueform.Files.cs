using Osmer.Viewer.Scene;
using static Osmer.Viewer.Core.ReactMessage;

namespace Osmer.Viewer.Loader;

/// <summary>Fetches the files that a request needs, one at a time, before its models load.</summary>
public sealed partial class LoadBlueform
{
    private const float ProgressStep = 0.01f;

    private readonly List<DownloadFileInfo> downloadList = [];
    private DownloadFileInfo? workDownloadItem;
    private FileTransfer? transfer;
    private long NeedTotalDownloadSize;
    private long DownloadedSize;

    /// <summary>The host's order to give up the download that is shown.</summary>
    public void CancelDownload()
    {
        if (loadState != LOAD_STATE.DOWNLOADING || workDownloadItem is null) return;
        EngineLog.Write("CancelDownload...");
        clearDownloading(workDownloadItem.OsmerScene);
        transfer?.Cancel();
    }

    private bool StartDownloads(List<DownloadFileInfo> files)
    {
        downloadList.Clear();
        downloadList.AddRange(files);
        NeedTotalDownloadSize = files.Sum(file => file.Size);
        DownloadedSize = 0;
        if (files.Count == 0) return false;
        ShowCover(LOAD_STATE.DOWNLOADING, 0);
        Tell(FrameWorkMessage.downloadStart);
        EngineLog.Write("start downloading");
        fetchAndDownload();
        return true;
    }

    private void fetchAndDownload()
    {
        loadState = LOAD_STATE.DOWNLOADING;
        workDownloadItem = downloadList[0];
        downloadList.RemoveAt(0);
        StartRoutine(Download(workDownloadItem));
    }

    private IEnumerator<Step?> Download(DownloadFileInfo file)
    {
        var isArchive = file.Type == "zip";
        var target = isArchive ? $"{PublicData.instance!.tempPath}{Guid.NewGuid():N}.zip" : file.destPath;
        transfer = new FileTransfer(file.Url, target);
        for (float shown = 0; !transfer.Done.IsCompleted;)
        {
            yield return null;
            if (transfer.Progress <= shown + ProgressStep) continue;
            shown = transfer.Progress;
            ShowDownload(file, shown);
        }

        var reply = transfer.Done.Result;
        var isGone = transfer.IsCancelled;
        transfer = null;
        if (reply.IsSuccess && isArchive)
        {
            var unpacked = false;
            yield return StartRoutine(Unpack(target, file.destPath, whole => unpacked = whole));
            if (!unpacked) reply = WebReply.Failure("Its archive can't be unpacked.");
        }

        workDownloadItem = null;
        if (reply.IsSuccess) downloadCompleted(file);
        else downloadError(file, reply, isGone);
    }

    /// <summary>Unpacks beside the place and moves there only what is whole.</summary>
    private static IEnumerator<Step?> Unpack(string archive, string folder, Action<bool> completed)
    {
        var beside = folder + ".new";
        if (Directory.Exists(beside)) Directory.Delete(beside, recursive: true);
        var whole = false;
        for (var steps = Osmer_DirFiles.unZipDir(archive, beside, done => whole = done); steps.MoveNext();) yield return steps.Current;
        Osmer_DirFiles.DelFile(archive);
        Guard.Run(() =>
        {
            if (whole) Directory.Move(beside, folder);
            else if (Directory.Exists(beside)) Directory.Delete(beside, recursive: true);
        }, "putting an unpacked archive into its place");
        completed(whole && Directory.Exists(folder));
    }

    private void ShowDownload(DownloadFileInfo file, float progress)
    {
        if (NeedTotalDownloadSize > 0) ShowCover(LOAD_STATE.DOWNLOADING, (file.Size * progress + DownloadedSize) / NeedTotalDownloadSize);
    }

    private void downloadCompleted(DownloadFileInfo file)
    {
        EngineLog.Write("download success");
        DownloadedSize += file.Size;
        if (stops.Count > 0)
        {
            GoOn();
        }
        else if (downloadList.Count > 0)
        {
            fetchAndDownload();
        }
        else
        {
            Tell(FrameWorkMessage.downloadCompeleted);
            if (NewLoadModelForViewFlag) readyToLoadModelForNew();
            else readyToLoadModel();
        }
    }

    /// <summary>The request is given up. One that was left is no error; any other is told on the cover.</summary>
    private void downloadError(DownloadFileInfo file, WebReply reply, bool isCancelled)
    {
        EngineLog.Error($"{HttpHelper.HideToken(file.Url)} can't be fetched: {reply.Error}");
        var wasLeft = stops.Exists(stop => stop.Scene == file.OsmerScene);
        clearDownloading(file.OsmerScene);
        clearLoading(file.OsmerScene);
        emergency_fun = null;
        if (!wasLeft)
        {
            ShowCover(reply.Status >= 400 && !isCancelled ? LOAD_STATE.DOWNLOADERROR1 : LOAD_STATE.DOWNLOADERROR2, Percent);
            (errorIsShown, errorScene) = (true, file.OsmerScene);
        }

        GoOn();
    }

    private void clearDownloading(BaseOsmerScene? scene)
    {
        EngineLog.Write("ClearDownload...");
        downloadList.RemoveAll(file => file.OsmerScene == scene);
    }
}
