/*
 * Brings results from three sources into one record type. GetSearchResultOnline asks the server,
 * GetSearchResultListByNounNo builds results from the tables of parts for a single view, and
 * GetSearchResultList and GetSearchResult filter the table srch_res. What the server found can be
 * passed to the search in one view as elsewhere. Results from the tables go through Sorted, which
 * sets their place among the categories.
 */
namespace Osmer.Search;

/// <summary>Finds results: on the server, among the structures of one view, and in the content's own table.</summary>
public sealed class SearchResDefined
{
    public const string Male = "男性结构";
    public const string Female = "女性结构";

    private const string Structure = "model_single";

    /// <summary>Read when asked for, so that it follows the language.</summary>
    public List<SearchResDefinition> list =>
        [.. DBUtils._DBInstance().ExecuteQuery($"select * from srch_res").Select(row => SearchResDefinition.Read(column => row[column]).Sorted())];

    public static SearchResDefined GetInstance() => ViewerContext.Current.Shared<SearchResDefined>();

    public Task<List<SearchResDefinition>> GetSearchResultOnline(string keyword) => SearchServer.Get(
        SearchServer.InLanguage(SearchServer.WithKeyword(NetInterface.SearchResult, keyword)),
        reply => SearchServer.ObjectsOf(reply?["result"]).Select(row => SearchResDefinition.Read(key => Json.TextOf(row[key]).Replace("\"", ""))).ToList());

    /// <summary>The structures of a view whose name, or whose group's name, holds the keyword.</summary>
    /// <param name="elsewhere">What the keyword has found in other views. These structures count too, for people search by everyday names and in another language.</param>
    public List<SearchResDefinition> GetSearchResultListByNounNo(string appid, string keyword, SearchType searchType, IEnumerable<SearchResDefinition>? elsewhere = null)
    {
        // A search for acupoints alone ends here, as its types don't include structures; so does
        // one in an unknown view.
        if (!SearchKeywordDefined.GetSearchType(searchType).Contains(Structure) || OsmerAnimNounDefined.GetInstance().GetAnimNoun(appid) is not { } view) return [];
        if (Json.ParseObject(view.submodelList) is not { } listed) return [];

        // The left joins keep parts that have no menu or no group. Of all parts, only those whose
        // name is a key in the view's submodelList remain.
        var parts = DBUtils._DBInstance().ExecuteQuery($"""
            select part.sm_name, part.sm_ch_name, part.parent, part.right_menu_name, menu.rm_name, whole.parent_ch_name from veva_submodel part
            left join veva_right_menu menu on menu.rm_id = part.rm_id left join veva_submode_parent whole on whole.parent = part.parent
            """).Where(row => listed.ContainsKey(row["sm_name"])).ToList();
        var found = (elsewhere ?? []).Where(row => row.ResType == Structure).Select(row => (row.ResName, Parts: row.ResNo.Split(',')));
        // The joins may give a part several rows. The first one counts, since ToDictionary would
        // throw on a repeated name.
        var byName = parts.DistinctBy(row => row["sm_name"]).ToDictionary(row => row["sm_name"]);
        // A group with a single row in this view is left out; its part can still be found by its
        // own name.
        var groups = parts.Where(row => row["parent_ch_name"].Length > 0).GroupBy(row => row["parent"]).Where(group => group.Count() > 1);
        // The order decides which name wins, for DistinctBy keeps the first result for a set of
        // parts: names from elsewhere, then groups, then single parts. The names are sorted for
        // the comparison, so "b,a" equals "a,b". A result from elsewhere needs more than half of
        // its parts here: 2 of 3 pass, as 4 > 3, but 2 of 4 don't. This also drops results without
        // any part here, so Rows[0] exists.
        return
        [
            .. found.Select(result => (result.ResName, Rows: result.Parts.Where(byName.ContainsKey).Select(name => byName[name]).ToArray(), result.Parts.Length))
                // Of a group that lies mostly elsewhere its name would tell too much.
                .Where(result => result.Rows.Length * 2 > result.Length).Select(result => Result(result.Rows.Length > 1 ? result.ResName : result.Rows[0]["sm_ch_name"], result.Rows))
                .Concat(groups.Where(group => Holds(group.First()["parent_ch_name"], keyword)).Select(group => Result(group.First()["parent_ch_name"], [.. group])))
                .Concat(parts.Where(row => Holds(row["sm_ch_name"], keyword)).Select(row => Result(row["sm_ch_name"], [row])))
                .DistinctBy(result => string.Join(',', result.ResNo.Split(',').Order(StringComparer.Ordinal))),
        ];

        // Needs at least one row, as the first decides the system for the whole result. Male or
        // female depends on the view, not on the parts.
        SearchResDefinition Result(string name, DbRow[] rows) => new SearchResDefinition
        {
            ResName = name,
            AppId = view.nounNo,
            AppName = view.nounName,
            ResNo = string.Join(',', rows.Select(row => row["sm_name"])),
            Classify = SystemOf(rows[0]),
            IsCharge = "no",
            ResType = Structure,
            MoudleName = view.secondLoad.Contains("NvXing") ? Female : Male,
            SearchType = SearchTexts.Of(SearchTexts.Structures),
        }.Sorted();
    }

    [Offered]
    public List<SearchResDefinition> GetSearchResultList(string keyword, SearchType searchType) => GetSearchResultList([keyword], searchType);

    [Offered]
    public List<SearchResDefinition> GetSearchResultList(List<string> keywords, SearchType searchType)
    {
        var types = SearchKeywordDefined.GetSearchType(searchType);
        // One matching keyword is enough; an empty list of keywords finds nothing.
        return list.FindAll(row => types.Contains(row.ResType) && keywords.Exists(keyword => Holds(row.ResName, keyword)));
    }

    /// <summary>
    /// ResNo has to match as a whole, so a result of several parts isn't found by the name of one
    /// of them.
    /// </summary>
    [Offered]
    public SearchResDefinition? GetSearchResult(string modelName) => list.Find(row => row.ResNo == modelName && row.MoudleName == Male);

    /// <summary>
    /// An empty keyword is held by every name.
    /// </summary>
    private static bool Holds(string name, string keyword) => name.Contains(keyword, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The order of the cases matters: arteries and veins share one text in every language, and
    /// only then does English take the menu's own name. Otherwise "系统" is appended, except to
    /// "骨连结".
    /// </summary>
    private static string SystemOf(DbRow part) => part["right_menu_name"] switch
    {
        "动脉" or "静脉" => SearchTexts.Of(SearchTexts.Vessels),
        _ when MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN => part["rm_name"],
        "骨连结" => "骨连结",
        var system => system + "系统",
    };
}
