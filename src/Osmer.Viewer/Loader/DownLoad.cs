namespace Osmer.Viewer.Loader;

/// <summary>Routines that fetch one picture.</summary>
public static class DownLoad
{
    /// <summary>Through the cache; a picture that can't be had comes as one blank pixel.</summary>
    public static IEnumerator<Step?> DownloadImage(string url, Action<Texture> callback, bool isUseHash)
    {
        yield return Tick.StartTasklingInvoke(Osmer_DirFiles.DownloadImage(url, callback, isUseHash, false));
    }

    /// <summary>Always from the server; a picture that can't be had comes as none.</summary>
    [Offered]
    public static IEnumerator<Step?> DownloadImageNoCache(string url, Action<Texture?> callback)
    {
        var loading = ImageCache.At(url).Load();
        yield return Step.Of(loading);
        callback(loading.Result.File is { } picture ? new Texture(picture) : null);
    }
}
