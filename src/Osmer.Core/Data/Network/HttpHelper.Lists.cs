using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

public static partial class HttpHelper
{
    /// <summary>Fetches a list. Without the server the last good reply answers, or an empty list.</summary>
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, Action<List<T>>? action) =>
        Fetch(ListAt(url, ReadList<T>), [], action);

    /// <summary>Fetches a list that isn't kept; nothing in this program calls it. A failure is only logged.</summary>
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, Action<T[]?> action)
    {
        var loading = new ServedFile<T[]>(url, bytes => JsonHelper.FromJson<T>(Encoding.UTF8.GetString(bytes)) ?? []).Ask();
        yield return Step.Of(loading);
        if (loading.Result.File is { } list) action(list);
        else osmer_log.error_log($"{loading.Result.Error} {HideToken(url)}");
    }

    /// <summary>Fetches a record and keeps it in a file. Without the server the file answers, or an empty record.</summary>
    [Offered]
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, string path, Action<T>? action) where T : class, new() =>
        Fetch(ListAt(url, text => Json.Read<T>(text) ?? new T()) with { Copy = path }, new T(), action);

    /// <summary>A list that is a file on the server. A copy is kept for each user, for nobody gets another's reply.</summary>
    /// <param name="url">Its address.</param>
    /// <param name="read">Gives nothing for a reply that holds no such list.</param>
    public static ServedFile<T> ListAt<T>(string url, Func<string, T?> read) where T : class =>
        new(url, bytes => read(Encoding.UTF8.GetString(bytes)) ?? throw new JsonException("The reply holds no such list.")) { Copy = CachePath(url) };

    /// <summary>Fetches a page of a long list; a reply that reports an error calls nothing.</summary>
    public static IEnumerator<Step?> IELoadPageJsonByHttp<T>(string url, Action<JsonHelper.Wrapper<T>?> action, Action<string>? acError)
    {
        var request = ServerWatch.Current.Get(url, ServerWatch.FileTime);
        yield return Step.Of(request);
        var (page, error) = ReadPage<T>(request.Result);
        if (error.Length > 0)
        {
            EngineLog.Error($"{error}url {HideToken(url)}");
            acError?.Invoke(error);
        }
        else if (page?.msg == "error")
        {
            EngineLog.Error($"error:{page.code} url:{HideToken(url)} ");
        }
        else
        {
            action(page);
        }
    }

    /// <summary>Fetches a page and hands it over together with the caller's list, whether it came or not.</summary>
    public static IEnumerator<Step?> IELoadPageJsonByHttp<T>(string url, Action<JsonHelper.Wrapper<T>?, List<T>> action, List<T> list)
    {
        var request = ServerWatch.Current.Get(url, ServerWatch.FileTime);
        yield return Step.Of(request);
        var (page, error) = ReadPage<T>(request.Result);
        if (error.Length > 0) osmer_log.error_log(error);
        action(page, list);
    }

    private static (JsonHelper.Wrapper<T>? Page, string Error) ReadPage<T>(WebReply reply)
    {
        if (!reply.IsSuccess) return (null, reply.Error);
        try { return (JsonHelper.FromPageJson<T>(reply.Text), ""); }
        catch (JsonException error) { return (null, error.Message); }
    }

    private static IEnumerator<Step?> Fetch<T>(ServedFile<T> file, T nothing, Action<T>? action) where T : class
    {
        var loading = file.Load();
        yield return Step.Of(loading);
        var (list, error) = loading.Result;
        if (list is null) EngineLog.Error($"{HideToken(file.Url)}无本地缓存：{error}");
        action?.Invoke(list ?? nothing);
    }

    /// <summary>A page that tells of an error may be JSON too, but has no list.</summary>
    private static List<T>? ReadList<T>(string text) => Json.ParseObject(text)?["List"] is JArray ? [.. JsonHelper.FromJson<T>(text)!] : null;

    /// <summary>Named by the hash of the whole address, which doesn't show the token. What the program's own server has needs no copy.</summary>
    private static string? CachePath(string url) => ViewerContext.Current.Servers.IsOwn(url)
        ? null
        : PublicData.instance!.PermitPath + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(ViewerContext.Current.Servers.Complete(url))))[..32] + ".json";
}
