namespace Osmer.Core.Data;

/// <summary>Fetches a file to its place; when that fails, the cover tells the user and the host hears of it.</summary>
public sealed class HttpDownLoad
{
    private Action? leave;

    /// <summary>From 0 to 1.</summary>
    public float progress { get; private set; }

    /// <summary>Whether the download has begun.</summary>
    public bool DownLoad(string downUrl, string savePath, Action? callBack, Action? progressChanged = null)
    {
        leave = PlacedDownload.Join(downUrl, savePath, now =>
        {
            progress = now.ProgressPercentage / 100f;
            progressChanged?.Invoke();
        }, error =>
        {
            if (error is null) callBack?.Invoke();
            else TellFailure(downUrl, error);
        });
        return leave is not null;
    }

    [Offered]
    public void Stop() => leave?.Invoke();

    private void TellFailure(string url, string error)
    {
        EngineLog.Error($"{HttpHelper.HideToken(url)} can't be fetched: {error}");
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, true, progress, LOAD_STATE.LOADERROR, false);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.DownloadCanceled, "");
    }
}
