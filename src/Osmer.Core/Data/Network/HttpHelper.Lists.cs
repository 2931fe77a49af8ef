using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Osmer.Core.Data;

public static partial class HttpHelper
{
    /// <summary>Fetches a list. Without the server the last good reply answers, or an empty list.</summary>
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, Action<List<T>>? action) =>
        Fetch(url, CachePath(url), text => new List<T>(JsonHelper.FromJson<T>(text) ?? []), [], action);

    /// <summary>Fetches a list that isn't kept; nothing in this program calls it. A failure is only logged.</summary>
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, Action<T[]?> action)
    {
        var request = WebLink.Current.Get(url);
        yield return Step.Of(request);
        T[]? list = null;
        var error = request.Result.Error;
        if (request.Result.IsSuccess && TryRead(() => JsonHelper.FromJson<T>(request.Result.Text), ref list, ref error)) action(list);
        else osmer_log.error_log($"{error} {HideToken(url)}");
    }

    /// <summary>Fetches a record and keeps it in a file. Without the server the file answers, or an empty record.</summary>
    [Offered]
    public static IEnumerator<Step?> IELoadJsonByHttp<T>(string url, string path, Action<T>? action) where T : new() =>
        Fetch(url, path, text => Json.Read<T>(text) ?? new T(), new T(), action);

    /// <summary>Fetches a page of a long list; a reply that reports an error calls nothing.</summary>
    public static IEnumerator<Step?> IELoadPageJsonByHttp<T>(string url, Action<JsonHelper.Wrapper<T>?> action, Action<string>? acError)
    {
        var request = WebLink.Current.Get(url);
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
        var request = WebLink.Current.Get(url);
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

    private static IEnumerator<Step?> Fetch<T>(string url, string path, Func<string, T> read, T nothing, Action<T>? action)
    {
        var request = WebLink.Current.Get(url);
        yield return Step.Of(request);
        var reply = request.Result;
        var result = nothing;
        var error = reply.Error;
        if (reply.IsSuccess && TryRead(() => read(reply.Text), ref result, ref error))
        {
            Keep(path, reply.Body);
        }
        else
        {
            if (!File.Exists(path) || !TryRead(() => read(OrdinaryFile.ReadAllText(path)), ref result, ref error))
                EngineLog.Error($"{HideToken(url)}无本地缓存：{error}");
            yield return null;
        }
        action?.Invoke(result);
    }

    private static bool TryRead<T>(Func<T> read, ref T result, ref string error)
    {
        try
        {
            result = read();
            return true;
        }
        catch (Exception failure) when (failure is JsonException || Osmer_DirFiles.IsFileTrouble(failure))
        {
            error = failure.Message;
            return false;
        }
    }

    private static void Keep(string path, byte[] content)
    {
        try { SafeFile.Write(path, content); }
        catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error)) { EngineLog.Error(error, $"Keeping a reply in {path}"); }
    }

    /// <summary>Named by the whole address, so that no user gets another's reply, and by its hash, so that it doesn't show the token.</summary>
    private static string CachePath(string url) =>
        PublicData.instance!.PermitPath + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)))[..32] + ".json";
}
