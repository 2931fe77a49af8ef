namespace Osmer.Core.Util;

/// <summary>Loads pictures one at a time, for long lists that may be thrown away before they are complete.</summary>
internal sealed class ImageQueue
{
    private readonly Queue<(string Url, Action<Texture> Callback)> waiting = [];
    private Routine? serving;

    public static ImageQueue Current => ViewerContext.Current.Shared<ImageQueue>();

    public void Add(string url, Action<Texture> callback)
    {
        waiting.Enqueue((url, callback));
        if (serving is null or { IsDone: true }) serving = Tick.StartTasklingInvoke(Serve());
    }

    /// <summary>Drops what waits; a picture on its way still comes.</summary>
    public void Clear()
    {
        serving?.Stop();
        serving = null;
        waiting.Clear();
    }

    private IEnumerator<Step?> Serve()
    {
        while (waiting.TryDequeue(out var next))
            yield return Tick.StartTasklingInvoke(Osmer_DirFiles.DownloadImage(next.Url, next.Callback, true, false));
    }
}
