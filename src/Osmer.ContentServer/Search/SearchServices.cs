/*
 * Answers the app's search requests over HTTP: suggestions, search, popular keywords, and a POST
 * that counts what was chosen. The GET handlers take the language from the query and fetch its
 * index through IndexOf, which keeps one per language and renews it when the database changes.
 * Counted choices go to SearchChoices, from which Popular later ranks its words and cards.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Suggests, searches, and tells and counts what is popular, from the shipped content databases.</summary>
internal sealed class SearchServices(string folder, string? shipped)
{
    private const string Path = "/v2/app/punctara/";
    private const int Dozen = 12;

    private readonly SearchChoices choices = new(folder);
    private readonly Dictionary<string, (DateTime Written, SearchIndex Index)> indexes = [];

    public IService[] All =>
    [
        Get("suggest", (index, request) => PageOf(index.Suggest($"{request.Query["keyword"]}"), request)),
        Get("search", (index, request) => PageOf(index.Search($"{request.Query["keyword"]}"), request)),
        Get("hotKeyword", Popular),
        Service.Post(Path + "addhotKeyword", Count),
    ];

    /// <summary>Reads what the first search in a language would else wait for.</summary>
    public void Prepare(string language) => IndexOf(LanguageOf(language))?.Prepare();

    /// <summary>
    /// Anything unlisted, null and "en" itself included, becomes "ch", so a result must not be
    /// passed through again.
    /// </summary>
    private static string LanguageOf(string? name) => name is "English" or "en_us" ? "en" : "ch";

    private static JObject PageOf<T>(IEnumerable<T> found, HttpRequest request)
    {
        var size = int.TryParse(request.Query["size"], out var asked) ? asked : int.MaxValue;
        // Pages count from 1: page 3 of size 20 skips 40. The 1L makes the product a long, which
        // can't overflow before it is clamped; page 0 skips nothing. Without a size, page 2 is
        // empty.
        var before = int.TryParse(request.Query["page"], out var page) ? (int)Math.Clamp((page - 1L) * size, 0, int.MaxValue) : 0;
        return new JObject { ["result"] = new JArray(found.Skip(before).Take(size)) };
    }

    /// <summary>
    /// Json.NET copies a value that already has a parent, so the index's row stays as it is.
    /// </summary>
    private static JObject AsCard(JObject row) => new()
    {
        ["keyword"] = row["res_name"],
        ["resType"] = row["res_type"],
        ["resIcon"] = row["res_icon"],
        ["resNo"] = row["res_no"],
        ["searchType"] = row["search_type"],
        ["appId"] = row["app_id"],
        ["appName"] = row["app_name"],
        ["resName"] = row["res_name"],
        ["comboCode"] = row["combo_code"],
        ["isCharge"] = row["is_charge"],
    };

    private Service Get(string name, Func<SearchIndex, HttpRequest, JObject> answer) => Service.Get(Path + name, request =>
        IndexOf(LanguageOf(request.Query["fyParam"])) is { } index ? Reply.Success(answer(index, request)) : Reply.Failure(1, "no content to search"));

    /// <summary>What was chosen most, filled up to a dozen; only what the content holds.</summary>
    private JObject Popular(SearchIndex index, HttpRequest request)
    {
        var chosen = choices.In(LanguageOf(request.Query["fyParam"]));
        var words = chosen.Select(choice => choice.Keyword).Where(word => index.Named(word).Any()).Concat(index.BasicNames);
        // A choice without a resource number brings only rows whose res_no equals their app_id.
        var cards = chosen
            .SelectMany(choice => index.Named(choice.Keyword).Where(row => choice.Resource.Length > 0 ? (string?)row["res_no"] == choice.Resource : IsView(row)))
            .Concat(index.Resources.Where(IsView));
        // Distinct keeps first occurrences, so choices stay ahead of the fillers. Rows compare by
        // reference and must be made distinct before AsCard, which creates a new object each time.
        return new JObject { ["hotkeyword"] = new JArray(words.Distinct().Take(Dozen)), ["hotshitu"] = new JArray(cards.Distinct().Take(Dozen).Select(AsCard)) };

        static bool IsView(JObject row) => (string?)row["res_no"] == (string?)row["app_id"];
    }

    private IResult Count(HttpRequest request, JObject form)
    {
        choices.Count(LanguageOf(request.Query["lang"]), $"{form["keyword"]}", $"{form["resNo"]}");
        return Reply.Success([]);
    }

    /// <summary>Read again when the content has been built anew.</summary>
    private SearchIndex? IndexOf(string language)
    {
        var database = new ContentDatabase(shipped ?? folder, language);
        if (!database.Exists) return null;
        // Held while checking and creating, so that simultaneous requests share one index.
        lock (indexes)
        {
            // Any different time counts, even an earlier one.
            if (!indexes.TryGetValue(language, out var known) || known.Written != database.Written)
                indexes[language] = known = (database.Written, new SearchIndex(database));
            return known.Index;
        }
    }
}
