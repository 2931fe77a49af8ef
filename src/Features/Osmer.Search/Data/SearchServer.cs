using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Search;

/// <summary>Asks the search services beside the frame; a failure is an empty answer.</summary>
internal static class SearchServer
{
    /// <summary>The last request got no answer at all; that nothing was found would be a guess.</summary>
    public static bool IsSilent { get; private set; }

    public static Task<T> Get<T>(string path, Func<JObject?, T> read) => HttpHelper.HTTPJsonGet(Api.BaseUrlJiePou + path).OnMainThread(text =>
    {
        IsSilent = Json.ParseObject(text) is null;
        return read(ServerReply.Successful(text));
    });

    public static string InLanguage(string path) => $"{path}&fyParam={NetInterface.Escape(SearchTexts.Of(SearchTexts.Language))}";

    public static string WithKeyword(string path, string keyword) => $"{path}&keyword={NetInterface.Escape(keyword)}";

    /// <summary>The texts in an array, or the values of an object.</summary>
    public static List<string> TextsOf(JToken? list) =>
        [.. (list is JObject named ? named.PropertyValues() : (IEnumerable<JToken>?)(list as JArray) ?? []).Select(Json.TextOf)];

    public static IEnumerable<JObject> ObjectsOf(JToken? list) => (list as JArray)?.OfType<JObject>() ?? [];

    /// <summary>Tells the server what was chosen; nothing depends on its answer.</summary>
    public static void CountUserData(string keyword, SearchResDefinition chosen, string log = "保存结果")
    {
        var form = new JObject
        {
            ["keyword"] = keyword,
            ["resType"] = chosen.ResType,
            ["resIcon"] = chosen.ResIcon,
            ["resNo"] = chosen.ResNo,
            ["searchType"] = chosen.SearchType,
            ["appId"] = chosen.AppId,
            ["appName"] = chosen.AppName,
            ["resName"] = chosen.ResName,
            ["comboCode"] = chosen.ComboCode,
            ["isCharge"] = chosen.IsCharge,
            ["business"] = NetInterface.business,
        };
        HttpHelper.HTTPJsonPost(Api.BaseUrlJiePou + WithKeyword(NetInterface.SearchAddCount, keyword), form.ToString(Formatting.None))
            .Then(reply => osmer_log.osmer_write_log(log + reply));
    }

    /// <summary>Takes an answer on the main thread.</summary>
    public static void Then<T>(this Task<T> request, Action<T> take) => request.OnMainThread(answer =>
    {
        Guard.Run(() => take(answer), "an answer of the search");
        return answer;
    });
}
