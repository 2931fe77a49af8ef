/*
 * Suggestions come from the table srch_keyword or from the server. Given a kind of search,
 * GetAssociativeWordList goes through the table in ever looser passes and turns to HttpGetKeyList
 * only when they all fail. Given a keyword alone, it asks the server without regard to the kind,
 * and Findable can then take out the names that don't fit. AsyncSearchResult goes the other way
 * and reports how a search ended.
 */
using Newtonsoft.Json.Linq;
using static Osmer.Core.Data.NetInterface;

namespace Osmer.Search;

/// <summary>Suggests names for a keyword, from the server or from the content's own table.</summary>
public sealed class SearchKeywordDefined
{
    /// <summary>
    /// A threshold for trying the next, looser pass, not a limit: the list may grow longer.
    /// </summary>
    private const int Plenty = 50;

    private static readonly string[] Anatomy =
        ["model_single", "model", "sign", "medical", "medical_part", "XT", "BZ", "JG", "animation", "xtjp_sjcd", "xtjp_yljj", "pathology_video"];

    private static readonly string[] Signs = ["sign_new", "sign_ssp"];
    private static readonly string[] AcuVideos = ["dingwei_video", "jinzhen_video", "gdfc_video", "gdbz_video"];
    private static readonly string[] Acu = ["acu_single", "acu"];

    /// <summary>Read when asked for, so that it follows the language.</summary>
    public List<SearchKeywordDefinition> list =>
    [
        .. DBUtils._DBInstance().ExecuteQuery($"select * from srch_keyword").Select(row =>
            new SearchKeywordDefinition(row["res_name"], row["res_type"], row["keyword_list"], row["keyword_pinyin"], row["keyword_cqlszx"])),
    ];

    public static SearchKeywordDefined GetInstance() => ViewerContext.Current.Shared<SearchKeywordDefined>();

    /// <summary>The types of resources that a kind of search finds.</summary>
    public static List<string> GetSearchType(SearchType searchType) => searchType switch
    {
        SearchType.Model => [.. Anatomy, .. Signs],
        SearchType.Acu => [.. AcuVideos, .. Acu],
        SearchType.All => [.. Anatomy, .. AcuVideos, .. Signs, .. Acu],
        _ => [],
    };

    public Task<List<string>> GetAssociativeWordList(string keyword) => SearchServer.Get(
        SearchServer.InLanguage(SearchServer.WithKeyword(SearchAssociative, keyword)), reply => SearchServer.TextsOf(reply?["result"]).Distinct().ToList());

    /// <summary>Without the names that this kind of search can't find. Those that the table doesn't know stay.</summary>
    public static List<string> Findable(List<string> names, SearchType searchType)
    {
        var types = GetSearchType(searchType);
        // A lookup, because a name may have several rows with different types; one fitting type is
        // enough to keep it.
        var known = DBUtils._DBInstance().ExecuteQuery($"select res_name, res_type from srch_keyword where res_name in {names.ToArray()}").ToLookup(row => row["res_name"], row => row["res_type"]);
        return names.FindAll(name => !known.Contains(name) || known[name].Any(types.Contains));
    }

    /// <summary>From the table; only when that has nothing from the server, which then tells a status.</summary>
    [Offered]
    public Task<(List<string> Names, int? Status)> GetAssociativeWordList(string keyword, SearchType searchType)
    {
        var types = GetSearchType(searchType);
        // Each reading of list queries the table, so the rows are taken once and serve all the
        // passes below.
        var rows = list.FindAll(row => types.Contains(row.ResType));
        var found = rows.FindAll(row => Begins(row.ResName));
        // A name that begins with the keyword also contains it, so the rows of the first pass come
        // again and count twice: 30 become at least 60, and the third pass is left out. Distinct
        // drops the repeated names at the end.
        if (found.Count < Plenty) found.AddRange(rows.Where(row => row.ResName.Contains(keyword) || Begins(row.KeywordPinyin)));
        if (found.Count < Plenty) found.AddRange(rows.Where(row => Begins(row.KeywordCqlszx) || row.KeywordList.Contains(keyword)));
        // Short names come first. The sort is stable, so among names of equal length those of the
        // stricter pass stay ahead.
        found = [.. found.OrderBy(row => row.ResName.Length)];
        // The last try goes by sound, so that other characters with the same reading still lead to
        // a name. Only the first spelling is tried, and the rows keep the order of the table.
        if (found.Count == 0 && PinYinConverterHelp.GetTotalPingYin(keyword).TotalPingYin is [var sound, ..])
            found = rows.FindAll(row => row.KeywordPinyin.Contains(sound));
        return found.Count == 0 ? HttpGetKeyList(keyword, searchType.ToString()) : Task.FromResult((found.Select(row => row.ResName).Distinct().ToList(), (int?)null));

        bool Begins(string text) => text.StartsWith(keyword, StringComparison.Ordinal);
    }

    public Task<(List<string> Names, int? Status)> HttpGetKeyList(string key, string restype) => SearchServer.Get(
        $"{SearchKeyList}?token={Escape(HttpHelper.getToken())}&keywordPrefix={Escape(key)}&resType={Escape(restype)}&business={Escape(NetInterface.business)}", reply =>
        {
            // The status stays null when the result is no object or its status is no whole number.
            int? status = int.TryParse(Json.TextOf((reply?["result"] as JObject)?["status"]), out var number) ? number : null;
            if (status is not null) EngineLog.Write($"resultstatus:{status}");
            // Without suggestions the names are the server's randoms, so a filled list doesn't
            // prove that the keyword matched.
            return (SearchServer.TextsOf(reply?["suggestList"]) is { Count: > 0 } names ? names : SearchServer.TextsOf(reply?["randoms"]), status);
        });

    /// <summary>Tells the server how a search ended.</summary>
    [Offered]
    public IEnumerator<Step?> AsyncSearchResult(string key, int result)
    {
        var call = SearchServer.Get(
            $"{SearchKeyWord}?token={Escape(HttpHelper.getToken())}&key={Escape(key)}&type={result}&business={Escape(NetInterface.business)}&appVersion={AppVersion}&plat={Api.GetPlatform()}",
            reply => reply is not null);
        // Result is read only after this step, for on an unfinished task it would block the
        // thread.
        yield return Step.Of(call);
        if (call.Result) EngineLog.Write("success");
    }
}
