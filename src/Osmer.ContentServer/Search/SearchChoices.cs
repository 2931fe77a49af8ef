using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Counts the words and cards that were chosen, in "search-choices.json".</summary>
internal sealed class SearchChoices(string folder)
{
    /// <summary>Nobody misses a count.</summary>
    private readonly RecordFile file = new(Path.Combine(folder, "search-choices.json"), choice => choice["lang"] is JValue && choice["count"] is JValue { Value: long and < int.MaxValue }, _ => { });

    public void Count(string language, string keyword, string resource) => file.Rewrite(all =>
    {
        var choice = new JObject { ["lang"] = language, ["keyword"] = keyword, ["resNo"] = resource };
        if (all.Find(other => choice.Properties().All(key => JToken.DeepEquals(key.Value, other[key.Name]))) is { } known) choice = known;
        else all.Add(choice);
        choice["count"] = CountOf(choice) + 1;
        return true;
    });

    /// <summary>The most chosen first; the resource is empty where only a word was chosen.</summary>
    public List<(string Keyword, string Resource)> In(string language) =>
        [.. file.All().Where(choice => RecordList.TextOf(choice["lang"]) == language).OrderByDescending(CountOf).Select(choice => ($"{choice["keyword"]}", $"{choice["resNo"]}"))];

    private static int CountOf(JObject choice) => (int?)choice["count"] ?? 0;
}
