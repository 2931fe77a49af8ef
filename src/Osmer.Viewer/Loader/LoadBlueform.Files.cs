using Osmer.Viewer.Scene;
using static Osmer.Core.ReactMessage;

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
    private bool allFilesCame;

    /// <summary>The host's order to give up the download that is shown.</summary>
    public void CancelDownload()
    {
        if (loadState != LOAD_STATE.DOWNLOADING || workDownloadItem is null) return;
        EngineLog.Write("CancelDownload...");
        clearDownloading(workDownloadItem.OsmerScene as BaseOsmerScene);
        transfer?.Cancel();
    }

    /// <summary>Begins to fetch what is missing; false when everything is here.</summary>
    private bool StartDownloads(List<DownloadFileInfo> files)
    {
        downloadList.Clear();
        // While the request waited, another one may have fetched the same files.
        downloadList.AddRange(files.Where(file => !file.IsHere).DistinctBy(file => file.destPath));
        NeedTotalDownloadSize = downloadList.Sum(file => file.Size);
        DownloadedSize = 0;
        allFilesCame = true;
        if (downloadList.Count == 0) return false;
        if (!ErrorIsShown) ShowCover(LOAD_STATE.DOWNLOADING, 0);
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
        var target = file.IsArchive ? $"{PublicData.instance!.tempPath}{Guid.NewGuid():N}.zip" : file.destPath;
        var current = transfer = new FileTransfer(file.Url, target);
        for (float shown = 0; !current.Done.IsCompleted;)
        {
            yield return null;
            if (current.Progress <= shown + ProgressStep) continue;
            shown = current.Progress;
            ShowDownload(file, shown);
        }

        var reply = current.Done.Result;
        if (reply.IsSuccess && file.IsArchive)
        {
            yield return StartRoutine(Unpack(target, file.destPath));
            if (!file.IsHere) reply = WebReply.Failure("Its archive can't be unpacked.");
        }

        (workDownloadItem, transfer) = (null, null);
        if (current.IsCancelled) GiveUp(file.OsmerScene as BaseOsmerScene);
        else downloadCompleted(file, reply);
    }

    /// <summary>Unpacks beside the place and moves there only what is whole.</summary>
    private static IEnumerator<Step?> Unpack(string archive, string folder)
    {
        var beside = Path.ChangeExtension(archive, null);
        var whole = false;
        for (var steps = Osmer_DirFiles.unZipDir(archive, beside, done => whole = done); steps.MoveNext();) yield return steps.Current;
        Osmer_DirFiles.DelFile(archive);
        Guard.Run(() =>
        {
            Osmer_DirFiles.CreateDir(Path.GetDirectoryName(folder)!);
            if (whole) Directory.Move(beside, folder);
            else if (Directory.Exists(beside)) Directory.Delete(beside, recursive: true);
        }, "putting an unpacked archive into its place");
    }

    private void ShowDownload(DownloadFileInfo file, float progress)
    {
        if (NeedTotalDownloadSize > 0 && !ErrorIsShown)
            ShowCover(LOAD_STATE.DOWNLOADING, (file.Size * progress + DownloadedSize) / NeedTotalDownloadSize);
    }

    /// <summary>Goes on to the next file, or to the models. A file that didn't come is told and keeps nothing else from loading.</summary>
    private void downloadCompleted(DownloadFileInfo file, WebReply reply)
    {
        if (reply.IsSuccess)
        {
            EngineLog.Write("download success");
        }
        else
        {
            allFilesCame = false;
            EngineLog.Error($"{HttpHelper.HideToken(file.Url)} can't be fetched: {reply.Error}");
            ShowError(reply.Status >= 400 ? LOAD_STATE.DOWNLOADERROR1 : LOAD_STATE.DOWNLOADERROR2, file.OsmerScene as BaseOsmerScene);
        }

        DownloadedSize += file.Size;
        if (downloadList.Count > 0)
        {
            fetchAndDownload();
            return;
        }

        if (allFilesCame) Tell(FrameWorkMessage.downloadCompeleted);
        if (NewLoadModelForViewFlag) readyToLoadModelForNew();
        else readyToLoadModel();
    }

    /// <summary>Drops a request whose download was stopped. That its scene was left is no error; the host's order is shown as one.</summary>
    private void GiveUp(BaseOsmerScene? scene)
    {
        EngineLog.Write("file download canceled");
        clearDownloading(scene);
        clearLoading(scene);
        (CachedEmergencyLoadList, CachedNormalLoadList, emergency_fun) = ([], [], null);
        if (!stops.Exists(stop => stop.Scene == scene)) ShowError(LOAD_STATE.DOWNLOADERROR2, scene);
        GoOn();
    }

    private void clearDownloading(BaseOsmerScene? scene)
    {
        EngineLog.Write("ClearDownload...");
        downloadList.RemoveAll(file => file.OsmerScene == scene);
    }
}
