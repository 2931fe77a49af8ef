using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Osmer.Core.Data;

/// <summary>
/// Talks to the servers of the viewer. Requests run beside the frame and their tasks end at the beginning of one, so a step
/// routine waits with Step.Of and then takes the result.
/// </summary>
public static partial class HttpHelper
{
    private const string JsonType = "application/json";
    private const string NoNetwork = "网络异常! 请检查网络设置~~";
    private const string NoNetworkInEnglish = "The network has failed. Please check its settings.";

    private static readonly TimeSpan ReadTime = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan WriteTime = TimeSpan.FromSeconds(3);

    private static bool IsEnglish => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;

    /// <summary>The user token that the host has stored; empty without one.</summary>
    public static string getToken() => StringUtils.ToStr(ViewerContext.Current.Settings.GetString("token"));

    /// <summary>Adds the user token to an address that names none.</summary>
    public static string AddToken(string url) =>
        url.Contains("token", StringComparison.Ordinal) ? url : $"{url}{(url.Contains('?') ? '&' : '?')}token={Uri.EscapeDataString(getToken())}";

    public static string GetHostAddress() => "127.0.0.1";

    /// <summary>Whether the text is an IPv4 address of four decimal numbers.</summary>
    [Offered]
    public static bool IsIP(string ip) => FourNumbers().IsMatch(ip) && ip.Split('.').All(field => int.Parse(field) <= 255);

    /// <summary>The text as a log line may show it: without the user token's value and the address of this program's own server.</summary>
    public static string HideToken(string text)
    {
        var token = getToken();
        if (ViewerContext.Current.Servers.Own is { } own) text = text.Replace(own, "");
        text = TokenInAddress().Replace(text, "$1");
        return token.Length > 0 ? text.Replace(token, "") : text;
    }

    /// <summary>Reads an address with the user token. The result is always a text: the reply, also of an error, or what was in the way.</summary>
    public static Task<string> HTTPJsonGet(string url)
    {
        url = AddToken(url);
        osmer_log.osmer_write_log($"http----{HideToken(url)}");
        return GetJson(url, ReadTime).OnMainThread(reply =>
        {
            if (reply.HasAnswer)
            {
                ServerWatch.Current.NoteAnswer();
                return TextOf(reply);
            }

            ViewerContext.Current.Neighbours.Ui.CreatToast(IsEnglish ? NoNetworkInEnglish : NoNetwork, 0.8f, ToastKind.Trouble);
            return reply.Error;
        });
    }

    /// <summary>Reads an address as it is. Nothing comes back when there is no answer.</summary>
    public static Task<string?> HTTPJsonGetNotToken(string url)
    {
        osmer_log.osmer_write_log($"http----{HideToken(url)}");
        return GetJson(url).OnMainThread(reply =>
        {
            if (reply.HasAnswer) return TextOf(reply);
            EngineLog.Error(NoNetwork);
            return null;
        });
    }

    /// <summary>Reads an address as it is into a JSON tree, or nothing.</summary>
    public static Task<JsonNode?> HTTPJsonGetNodeNotToken(string url) =>
        HTTPJsonGetNotToken(url).OnMainThread(text => Json.ParseObject(text) is { } reply ? new JsonNode(reply) : (JsonNode?)null);

    /// <summary>Posts a JSON text. The result is always a text: the reply, also of an error, or what was in the way.</summary>
    public static Task<string> HTTPJsonPost(string url, string msg)
    {
        osmer_log.osmer_write_log($"url:{HideToken(url + msg)}");
        return SendJson(HttpMethod.Post, url, msg).OnMainThread(reply => reply.HasAnswer ? TextOf(reply) : reply.Error);
    }

    /// <summary>Puts a JSON text; the task fails with the request.</summary>
    public static Task<string> HTTPJsonPut(string url, string data) => SendJson(HttpMethod.Put, url, data).OnMainThread(TextOrFailure);

    /// <summary>Sends a JSON text with DELETE; the task fails with the request.</summary>
    [Offered]
    public static Task<string> HTTPJsonDelete(string url, string data) => SendJson(HttpMethod.Delete, url, data).OnMainThread(TextOrFailure);

    /// <summary>Posts nothing and hands the reply over as it came, on another thread; for replies that are long to read.</summary>
    internal static Task<WebReply> Post(string url, TimeSpan? time, CancellationToken cancel)
    {
        osmer_log.osmer_write_log($"url:{HideToken(url)}");
        return SendJson(HttpMethod.Post, url, "", time, cancel);
    }

    [Offered]
    public static Task<string> CommonHttpRequest(string data, string uri, string type) => SendJson(HttpMethod.Parse(type), uri, data).OnMainThread(TextOrFailure);

    /// <summary>Whether the content server answers, whatever it says.</summary>
    [Offered]
    public static Task<bool> checkNet() => GetJson(AddToken(Api.BaseUrlJiePou ?? ""), ReadTime).OnMainThread(reply => reply.HasAnswer);

    /// <summary>Milliseconds since 1970, for a local time.</summary>
    [Offered]
    public static long ConvertDataTimeLong(DateTime dt) => new DateTimeOffset(dt).ToUnixTimeMilliseconds();

    [Offered]
    public static DateTime ConvertLongDateTime(long d) => DateTimeOffset.FromUnixTimeMilliseconds(d).LocalDateTime;

    [Offered]
    public static string ConvertToJsonString<T>(T model) => Json.Write(model);

    /// <summary>Some servers choose by the type what they answer, though such a request has no content.</summary>
    private static Task<WebReply> GetJson(string url, TimeSpan? time = null) =>
        WebLink.Current.Send(HttpMethod.Get, url, new ByteArrayContent([]) { Headers = { ContentType = new(JsonType) } }, time);

    private static Task<WebReply> SendJson(HttpMethod method, string url, string json, TimeSpan? time = null, CancellationToken cancel = default) =>
        WebLink.Current.Send(method, url, new StringContent(json, Encoding.UTF8, JsonType), time ?? WriteTime, cancel,
            ("token", getToken()), ("ClientIp", GetHostAddress()));

    private static string TextOf(WebReply reply)
    {
        if (!reply.IsSuccess) EngineLog.Warn($"HTTPJsonGet异常:{HideToken(reply.Error)}");
        return reply.Text;
    }

    private static string TextOrFailure(WebReply reply) =>
        reply.IsSuccess ? reply.Text : throw new HttpRequestException(reply.Error, null, reply.HasAnswer ? (HttpStatusCode)reply.Status : null);

    [GeneratedRegex(@"^\d{1,3}(\.\d{1,3}){3}\z", RegexOptions.ECMAScript)]
    private static partial Regex FourNumbers();

    [GeneratedRegex(@"(token=)[^&\s]*")]
    private static partial Regex TokenInAddress();
}
