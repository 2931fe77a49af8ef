namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>
    /// Loads a picture from the cache or the server; <paramref name="isRefreshLoacl"/> asks the server first. The callback always
    /// runs, with a single blank pixel when there is no picture; <paramref name="isUseHash"/> changes nothing.
    /// </summary>
    public static IEnumerator<Step?> DownloadImage(string? url, Action<Texture> callback, bool isUseHash, bool isRefreshLoacl)
    {
        if (url is null) yield break;
        var loading = ImageCache.Current.Load(url, isRefreshLoacl);
        yield return Step.Of(loading);
        var (picture, error) = loading.Result;
        if (error.Length > 0)
            EngineLog.Error($"{(picture is null ? "404 Not Found" : "Not refreshed or kept")} : {HttpHelper.HideToken(url)} ({error})");
        // Who asked may be gone by now.
        if (callback.Target is Component component && component.IsGone()) yield break;
        Guard.Run(() => callback(new Texture(picture ?? new Picture(1, 1))), "A callback of a picture");
    }

    /// <summary>Loads a picture for somebody who has no routine of his own.</summary>
    [Offered]
    public static void DownLoadImageSync(string url, Action<Texture> callback) =>
        Tick.StartTasklingInvoke(DownloadImage(url, callback, false, false));

    /// <summary>Puts a picture into the queue that loads one at a time.</summary>
    public static void DownLoadImagebyHttp(string url, Action<Texture> callback) => ImageQueue.Current.Add(url, callback);

    /// <summary>Drops the pictures that wait in the queue.</summary>
    [Offered]
    public static void ClearQueue() => ImageQueue.Current.Clear();

    /// <summary>Fetches a picture into a file as PNG unless the file is there.</summary>
    public static IEnumerator<Step?> DownloadImage(string url, string targetPath)
    {
        if (File.Exists(targetPath)) yield break;
        var loading = (ImageCache.At(url) with { Request = ImageCache.Fresh(url), Copy = targetPath }).Ask();
        yield return Step.Of(loading);
        if (loading.Result is { File: not null, Error.Length: > 0 }) osmer_log.error_log($"imagePath:{targetPath}  url: {HttpHelper.HideToken(url)}");
    }
}
