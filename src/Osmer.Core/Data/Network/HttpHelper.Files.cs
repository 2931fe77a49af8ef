/*
 * Brings pictures, texts and part sets from a server or the disk to the caller, and sends files
 * the other way. Most methods are step routines with the same course: they start a task, yield
 * Step.Of for it, and only then read its Result, which would block the frame if it were read
 * earlier. The void methods hand such a routine to Tick, while a caller of the others must run the
 * routine itself, since nothing starts before its first step. Part sets pass through a
 * FileTransfer and are loaded from the finished file; both uploads share one helper that works off
 * the calling thread.
 */
using System.Net.Http.Headers;

namespace Osmer.Core.Data;

public static partial class HttpHelper
{
    /// <summary>
    /// Holds for an upload whose caller names no time; the few seconds that JSON requests get would
    /// cut off a large file.
    /// </summary>
    private static readonly TimeSpan UploadTime = TimeSpan.FromMinutes(10);

    /// <summary>Fetches a text; one of the two callbacks runs.</summary>
    [Offered]
    public static void Get(string url, Action<string>? onError, Action<string>? onSuccess) =>
        Tick.StartTasklingInvoke(GetTaskling(url, onError, onSuccess));

    /// <summary>Fetches a picture without keeping it; nothing when there is none.</summary>
    public static IEnumerator<Step?> IELoadTextureByHttp(string url, Action<Texture?>? complete)
    {
        // Failure comes back as a null picture with an error text, so the pair has to be checked
        // rather than an exception caught.
        var loading = ImageCache.At(url).Load();
        yield return Step.Of(loading);
        var (picture, error) = loading.Result;
        if (picture is null) osmer_log.error_log($"{error}  {HideToken(url)}");
        // Runs after a failure too, with null, so a waiting caller always hears the end.
        complete?.Invoke(picture is null ? null : new Texture(picture));
    }

    [Offered]
    public static void LoadTextureByHttp(string url, Action<Texture?>? complete) => Tick.StartTasklingInvoke(IELoadTextureByHttp(url, complete));

    /// <summary>Reads a picture file into a texture, or nothing.</summary>
    [Offered]
    public static Texture? LoadTextureByIO(string filepath, Action<Texture>? callBack)
    {
        // Works at once on the calling thread: the callback has already run when the texture is
        // returned, and it is skipped when there is none.
        var texture = Osmer_DirFiles.GetLocalImg(filepath);
        osmer_log.osmer_write_log(texture is null ? "图片尚未加载" : "图片加载完毕 ");
        if (texture is not null) callBack?.Invoke(texture);
        return texture;
    }

    /// <summary>Fetches a set of parts into a file and loads it from there; without the server an older file answers, or nothing.</summary>
    public static IEnumerator<Step?> VexaDownloadFile(string url, string filepath, Action<PartSet?> onComplete, Action<float>? downloadProgressChanged)
    {
        // The constructor already starts the transfer. It writes to a temporary file of its own,
        // so an older file at filepath survives a failure.
        var transfer = new FileTransfer(url, filepath);
        // Looks at the progress once per step and tells it only after a gain of more than 0.01:
        // after 0.50, a value of 0.505 is passed over and 0.52 is told. The last value told may be
        // below 1, so completion shows in onComplete and not here. Without an announced size the
        // progress stays 0 until the end.
        for (float told = 0; !transfer.Done.IsCompleted;)
        {
            yield return null;
            if (transfer.Progress - told <= 0.01f) continue;
            told = transfer.Progress;
            downloadProgressChanged?.Invoke(told);
        }
        // Done never faults, so reading Result can't throw here; a failure is found in the reply.
        var reply = transfer.Done.Result;
        if (reply.IsSuccess) EngineLog.Write("download success");
        // The file decides, not the reply: after a failed transfer an older file is loaded as if
        // it were new, and the error is logged only when there is no file.
        if (!File.Exists(filepath))
        {
            osmer_log.error_log(reply.Error);
            onComplete(null);
            yield break;
        }
        var loading = PartSet.LoadAsync(filepath);
        yield return Step.Of(loading);
        // A task wraps its error in an AggregateException; the inner one tells what happened.
        if (loading.Exception?.InnerException is { } error) EngineLog.Error(error, $"Loading {filepath}");
        // Result would throw for a failed load, hence the check; the caller gets null instead.
        onComplete(loading.IsCompletedSuccessfully ? loading.Result : null);
    }

    /// <summary>Uploads a file; calls back with its address on the server (empty when it was refused) and its size in whole KiB.</summary>
    public static IEnumerator<Step?> UploadFile(string path, string filename, Action<string>? callback, Action<string>? callbacksize)
    {
        // The null means that no token field goes into the form, unlike in UploadImg.
        var upload = Upload(path, filename, "/app/v1/mbFile/upload?type=13", null);
        yield return Step.Of(upload);
        var (reply, size) = upload.Result;
        if (!reply.IsSuccess)
        {
            osmer_log.osmer_write_log($"模型上传错误:{reply.Error}");
            // Neither callback runs when the request itself failed. A reply that came but reports
            // no success still reaches the first callback below, without a size.
            yield break;
        }
        var answer = ServerReply.Successful(reply.Text);
        callback?.Invoke(StringUtils.ToStr(answer?["url"]));
        // Whole division drops the remainder: 2047 bytes give "1", and 1023 give "0".
        if (answer is not null) callbacksize?.Invoke($"{size / 1024}");
    }

    /// <summary>Uploads a picture; calls back with its address on the server, empty when that failed or took too long.</summary>
    public static IEnumerator<Step?> UploadImg(string imgPath, Action<string>? callback, TimeSpan? time = null)
    {
        // The server sees the name image.png whatever the file is called. The token is read here,
        // before the work moves to another thread.
        var upload = Upload(imgPath, "image.png", "/app/v1/mbFile/upload?type=6", getToken(), time);
        yield return Step.Of(upload);
        var (reply, _) = upload.Result;
        osmer_log.osmer_write_log(reply.IsSuccess ? $"上传图片成功!-----{HideToken(reply.Text)}" : $"上传图片错误!-----{reply.Error}");
        callback?.Invoke(reply.IsSuccess ? StringUtils.ToStr(ServerReply.Successful(reply.Text)?["url"]) : "");
    }

    /// <summary>Fetches a picture without keeping it; one of the two callbacks runs.</summary>
    [Offered]
    public static void GetTexture(string url, Action<string>? onError, Action<Texture>? onSuccess) =>
        Tick.StartTasklingInvoke(GetTextureTaskling(url, onError, onSuccess));

    /// <summary>
    /// Only builds the routine. The callback is left out on failure, so its texture is never null.
    /// </summary>
    [Offered]
    public static IEnumerator<Step?> OnLoadImage(string path, Action<Texture> callBack) => IELoadTextureByHttp(path, texture =>
    {
        if (texture is not null) callBack(texture);
    });

    /// <summary>Fetches a set of parts into a folder and hands over the part of that name.</summary>
    public static void GetAssetBundleAndSave(string url, string assetName, Action<PartNode?> onComplete, string localPath, string fileName) =>
        Tick.StartTasklingInvoke(VexaDownloadFile(url, Path.Combine(localPath, Path.GetFileName(fileName)), set => onComplete(set?.Find(assetName)), null));

    /// <summary>
    /// Here localPath is the file itself, whereas GetAssetBundleAndSave takes a folder under that
    /// name.
    /// </summary>
    public static IEnumerator<Step?> LoadAssetBundle(string assetName, Action<PartNode?> onComplete, string localPath)
    {
        var set = PartSet.LoadAsync(localPath);
        yield return Step.Of(set);
        if (set.Exception is { } error) EngineLog.Error(error.GetBaseException().Message);
        onComplete(set.IsCompletedSuccessfully ? set.Result.Find(assetName) : null);
    }

    private static IEnumerator<Step?> GetTextureTaskling(string url, Action<string>? onError, Action<Texture>? onSuccess)
    {
        // The with expression changes a copy, so only this load decodes through ReadPicture.
        var loading = (ImageCache.At(url) with { Read = ReadPicture }).Load();
        yield return Step.Of(loading);
        var (picture, error) = loading.Result;
        if (picture is not null) onSuccess?.Invoke(new Texture(picture));
        else onError?.Invoke(error);
    }

    private static Picture ReadPicture(byte[] bytes)
    {
        // Swaps the message for a fixed one and keeps the decoder's error inside; other exceptions
        // pass unchanged.
        try { return Picture.Decode(bytes); }
        catch (InvalidDataException error) { throw new InvalidDataException("download resource is null", error); }
    }

    private static IEnumerator<Step?> GetTaskling(string url, Action<string>? onError, Action<string>? onSuccess)
    {
        var request = WebLink.Current.Get(url);
        yield return Step.Of(request);
        if (request.Result.IsSuccess) onSuccess?.Invoke(request.Result.Text);
        else onError?.Invoke(request.Result.Error);
    }

    /// <summary>
    /// Reads the whole file into memory and posts it as a form. A file that can't be read gives a
    /// failed reply with size 0 instead of a faulted task, so callers handle it like a refused
    /// request.
    /// </summary>
    private static Task<(WebReply Reply, long Size)> Upload(string path, string filename, string address, string? token, TimeSpan? time = null)
    {
        // The link and the base address are taken before Task.Run, on the caller's thread.
        var link = WebLink.Current;
        var url = Api.BaseUrlJiePou + address;
        return Task.Run(async () =>
        {
            byte[] bytes;
            try { bytes = await OrdinaryFile.ReadAllBytesAsync(path).ConfigureAwait(false); }
            catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error)) { return (WebReply.Failure(error.Message), 0); }

            var file = new ByteArrayContent(bytes);
            file.Headers.ContentType = new MediaTypeHeaderValue("multipart/form-data");
            var form = new MultipartFormDataContent { { file, "file", filename } };
            if (token is not null) form.Add(new StringContent(token), "token");
            // The size is that of the file in bytes, without the form around it.
            return (await link.Send(HttpMethod.Post, url, form, time ?? UploadTime).ConfigureAwait(false), bytes.LongLength);
        });
    }
}
