using Osmer.Viewer.Scene;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Loader;

/// <summary>Fetches the files that a request needs, one at a time.</summary>
/// <param name="owner">Runs the routines.</param>
/// <param name="cover">Shows progress and errors.</param>
/// <param name="ended">Every file has been tried.</param>
/// <param name="cancelled">The download for this scene was stopped.</param>
internal sealed class DownloadQueue(Component owner, LoaderCover cover, Action ended, Action<BaseOsmerScene?> cancelled)
{
    /// <summary>The user waits for these files, so they are tried again sooner and less often than others.</summary>
    private const int FurtherAttempts = 3;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>How long a view waits for the newer version of a set that it has.</summary>
    private static readonly TimeSpan RenewalPatience = TimeSpan.FromSeconds(3);

    private readonly List<DownloadFileInfo> downloadList = [];

    /// <summary>Newer versions that nobody waits for, by their place.</summary>
    private readonly Dictionary<string, FileTransfer> behind = [];
    private FileDownloader? downloader;
    private bool isCancelled;
    private long NeedTotalDownloadSize;
    private long DownloadedSize;
    private bool allFilesCame;

    public DownloadFileInfo? workDownloadItem { get; private set; }

    /// <summary>Begins to fetch what is missing; false when everything is here.</summary>
    public bool Start(List<DownloadFileInfo> files)
    {
        downloadList.Clear();
        // While the request waited, another one may have fetched the same files.
        downloadList.AddRange(files.Where(file => !file.IsHere).DistinctBy(file => file.destPath));
        foreach (var file in downloadList.FindAll(file => HasOlderVersion(file) && (ServerWatch.Current.IsSilent || IsFetchedBehind(file))))
        {
            downloadList.Remove(file);
            FetchBehind(file);
        }

        NeedTotalDownloadSize = downloadList.Sum(file => file.Size);
        DownloadedSize = 0;
        allFilesCame = true;
        if (downloadList.Count == 0) return false;
        cover.ShowProgress(LOAD_STATE.DOWNLOADING, 0);
        Tell(FrameWorkMessage.downloadStart);
        EngineLog.Write("start downloading");
        fetchAndDownload();
        return true;
    }

    public bool IsAtWorkFor(BaseOsmerScene? scene) => workDownloadItem is not null && workDownloadItem.OsmerScene == scene;

    /// <summary>The host wants no more files: the view begins with what is there, as after any that don't come.</summary>
    public void CallOff()
    {
        if (workDownloadItem is null) return;
        EngineLog.Write("CancelDownload...");
        downloadList.Clear();
        downloader?.CancelDownloadAsync();
        Tell(FrameWorkMessage.DownloadCanceled);
    }

    /// <summary>Stops the file that is on its way, and drops the others of its scene.</summary>
    public void Cancel()
    {
        if (workDownloadItem is null) return;
        EngineLog.Write("CancelDownload...");
        clearDownloading(workDownloadItem.OsmerScene as BaseOsmerScene);
        isCancelled = true;
        downloader?.CancelDownloadAsync();
    }

    public void clearDownloading(BaseOsmerScene? scene)
    {
        EngineLog.Write("ClearDownload...");
        downloadList.RemoveAll(file => file.OsmerScene == scene);
    }

    private static LOAD_STATE TroubleOf(WebReply reply) =>
        reply.IsDeviceFull ? LOAD_STATE.DEVICEFULL : reply.Status >= 400 ? LOAD_STATE.DOWNLOADERROR1 : LOAD_STATE.DOWNLOADERROR2;

    private static void Tell(FrameWorkMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private static bool HasOlderVersion(DownloadFileInfo file) => file.Type == "ab" && FileVersions.Usable(file.destPath) is not null;

    /// <summary>It goes on with a file that broke off; a server that is silent or refuses is not asked again.</summary>
    private FileDownloader MakeDownloader(DownloadFileInfo file)
    {
        var made = new FileDownloader
        {
            MaxAttempts = FurtherAttempts,
            DelayBetweenAttempts = Pause,
            SourceStreamReadTimeout = HasOlderVersion(file) ? RenewalPatience : Patience,
        };
        // A server that is away is waited for only once, and only for a file that the view can't do without.
        var isAwaited = allFilesCame && !HasOlderVersion(file);
        made.TriesAgain = reply => reply is { HasAnswer: false, IsTimeOut: false, IsDeviceFull: false } && (isAwaited || made.TotalBytesToReceive > 0);
        return made;
    }

    private bool IsFetchedBehind(DownloadFileInfo file) => behind.GetValueOrDefault(file.destPath) is { Done.IsCompleted: false };

    private void FetchBehind(DownloadFileInfo file)
    {
        if (!IsFetchedBehind(file)) behind[file.destPath] = new FileTransfer(file.Url, file.destPath);
    }

    private void fetchAndDownload()
    {
        workDownloadItem = downloadList[0];
        downloadList.RemoveAt(0);
        owner.StartRoutine(Download(workDownloadItem));
    }

    private IEnumerator<Step?> Download(DownloadFileInfo file)
    {
        if (file.IsOfOther) Guard.Run(() => Directory.Delete(file.destPath, recursive: true), "clearing the place of an archive");
        var target = file.IsArchive ? $"{PublicData.instance!.tempPath}{Guid.NewGuid():N}.zip" : file.destPath;
        var current = downloader = MakeDownloader(file);
        var isOver = isCancelled = false;
        current.DownloadProgressChanged += now => ShowDownload(file, now.ProgressPercentage / 100f);
        current.DownloadFileCompleted += _ => isOver = true;
        current.DownloadFileAsync(file.Url, target);
        yield return Step.Until(() => isOver);

        var reply = current.LastReply!;
        if (reply.IsSuccess && file.IsArchive)
        {
            yield return owner.StartRoutine(Unpack(target, file));
            if (file.IsHere) FileVersions.DeleteLower(file.destPath);
            else reply = WebReply.Failure("Its archive can't be unpacked.");
        }

        (workDownloadItem, downloader) = (null, null);
        if (isCancelled) cancelled(file.OsmerScene as BaseOsmerScene);
        else downloadCompleted(file, reply);
    }

    /// <summary>Unpacks beside the place and moves there only what is whole.</summary>
    private static IEnumerator<Step?> Unpack(string archive, DownloadFileInfo file)
    {
        var beside = Path.ChangeExtension(archive, null);
        var whole = false;
        for (var steps = Osmer_DirFiles.unZipDir(archive, beside, done => whole = done); steps.MoveNext();) yield return steps.Current;
        Osmer_DirFiles.DelFile(archive);
        Guard.Run(() =>
        {
            Osmer_DirFiles.CreateDir(Path.GetDirectoryName(file.destPath)!);
            if (whole)
            {
                file.NoteOrigin(beside);
                // From an earlier version, which noted nothing.
                if (Directory.Exists(file.destPath)) Directory.Delete(file.destPath, recursive: true);
                Directory.Move(beside, file.destPath);
            }
            else if (Directory.Exists(beside))
            {
                Directory.Delete(beside, recursive: true);
            }
        }, "putting an unpacked archive into its place");
    }

    private void ShowDownload(DownloadFileInfo file, float progress)
    {
        if (NeedTotalDownloadSize > 0 && !isCancelled) cover.ShowProgress(LOAD_STATE.DOWNLOADING, (file.Size * progress + DownloadedSize) / NeedTotalDownloadSize);
    }

    /// <summary>Goes on to the next file, or to the models. A file that didn't come is told and keeps nothing else from loading.</summary>
    private void downloadCompleted(DownloadFileInfo file, WebReply reply)
    {
        if (reply.IsSuccess)
        {
            EngineLog.Write("download success");
        }
        else if (HasOlderVersion(file))
        {
            EngineLog.Warn($"{HttpHelper.HideToken(file.Url)} can't be fetched, so its older version is used: {reply.Error}");
            ServerWatch.Current.Note(reply);
            if (reply.IsTimeOut) FetchBehind(file);
        }
        else
        {
            allFilesCame = false;
            EngineLog.Error($"{HttpHelper.HideToken(file.Url)} can't be fetched: {reply.Error}");
            cover.ShowError(TroubleOf(reply), file.OsmerScene as BaseOsmerScene);
        }

        DownloadedSize += file.Size;
        if (downloadList.Count > 0)
        {
            fetchAndDownload();
            return;
        }

        if (allFilesCame) Tell(FrameWorkMessage.downloadCompeleted);
        ended();
    }
}
