using System.IO.Compression;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>The text of a file in the data folder, or nothing.</summary>
    [Offered]
    public static string? GetAppConfigForPersistentDataPath(string path) => ReadJsonFromPath(ViewerContext.Current.Files.Data + "/" + path);

    /// <summary>The bytes of a file, or nothing.</summary>
    [Offered]
    public static byte[]? GetLocalFile(string path) => Read(path, OrdinaryFile.ReadAllBytes, bytes => $"{bytes.Length}");

    /// <summary>Copies a file from a path or a server over the target, then calls back; a failure is logged and calls nothing.</summary>
    public static IEnumerator<Step?> Osmer_FileCopy(string scr_path, string des_path, Action? callback)
    {
        var link = WebLink.Current;
        var work = Task.Run(async () =>
        {
            if (!scr_path.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            {
                SafeFile.Write(des_path, await OrdinaryFile.ReadAllBytesAsync(LocalPath(scr_path)).ConfigureAwait(false));
                return "";
            }
            var reply = await link.Get(scr_path).ConfigureAwait(false);
            if (reply.IsSuccess) SafeFile.Write(des_path, reply.Body);
            return reply.Error;
        });
        yield return Step.Of(work);
        if (work.Exception?.InnerException is { } error) osmer_log.osmer_write_log($"Exception:{error.Message}");
        else if (work.Result.Length > 0) osmer_log.osmer_write_log($"www.error:{work.Result}");
        else callback?.Invoke();
    }

    /// <summary>Fetches a file unless it is there, then calls back.</summary>
    [Offered]
    public static void DownLoadFile(string resource_path, string tartget_path, Action? DownLoad_complete)
    {
        if (File.Exists(tartget_path)) DownLoad_complete?.Invoke();
        else new HttpDownLoad().DownLoad(resource_path, tartget_path, DownLoad_complete);
    }

    /// <summary>How many bytes a file on a server has; -1 when the server doesn't say.</summary>
    public static async Task<long> GetHTTPFileLength(string url)
    {
        using var limit = new CancellationTokenSource(WebLink.UsualTime);
        using var answer = await WebLink.Current.Open(url, limit.Token).ConfigureAwait(false);
        return answer.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? -1;
    }

    [Offered]
    public static byte[] CompressBytes(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal)) zip.Write(bytes);
        return packed.ToArray();
    }

    [Offered]
    public static byte[] Decompress(byte[] bytes)
    {
        using var zip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var content = new MemoryStream();
        zip.CopyTo(content);
        return content.ToArray();
    }
}
