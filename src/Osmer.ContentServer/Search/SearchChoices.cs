using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Counts the words and cards that were chosen, in "search-choices.json".</summary>
internal sealed class SearchChoices(string folder)
{
    private const string Name = "search-choices.json";

    private readonly DataFile file = new(folder, Name);
    private readonly Lock gate = new();

    public void Count(string language, string keyword, string resource)
    {
        lock (gate)
        {
            var all = file.Items().ToList();
            var choice = new JObject { ["lang"] = language, ["keyword"] = keyword, ["resNo"] = resource };
            if (all.Find(other => choice.Properties().All(key => JToken.DeepEquals(key.Value, other[key.Name]))) is { } known) choice = known;
            else all.Add(choice);
            choice["count"] = CountOf(choice) + 1;
            var path = Path.Combine(folder, Name);
            File.WriteAllText(path + ".new", new JArray(all).ToString());
            File.Move(path + ".new", path, overwrite: true);
        }
    }

    /// <summary>The most chosen first; the resource is empty where only a word was chosen.</summary>
    public List<(string Keyword, string Resource)> In(string language)
    {
        lock (gate)
        {
            return [.. file.Items().Where(choice => (string?)choice["lang"] == language).OrderByDescending(CountOf)
                .Select(choice => ($"{choice["keyword"]}", $"{choice["resNo"]}"))];
        }
    }

    private static int CountOf(JObject choice) => (int?)choice["count"] ?? 0;
}
