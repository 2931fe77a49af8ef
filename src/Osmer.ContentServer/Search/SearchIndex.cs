using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using ToolGood.Words.Pinyin;

namespace Osmer.ContentServer;

/// <summary>The search tables of one language, and the order in which their names answer a keyword.</summary>
internal sealed class SearchIndex
{
    /// <summary>With as many found, looser matches aren't looked for.</summary>
    private const int Plenty = 50;
    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    private readonly List<Keyword> keywords;
    private readonly ILookup<string, JObject> byName;
    private List<string>? basicNames;

    public SearchIndex(string database)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        connection.Open();
        keywords = Read(connection, "srch_keyword").ConvertAll(row =>
            new Keyword($"{row["res_name"]}", $"{row["keyword_list"]}", $"{row["keyword_pinyin"]}", $"{row["keyword_cqlszx"]}"));
        Resources = Read(connection, "srch_res");
        byName = Resources.ToLookup(row => $"{row["res_name"]}");
    }

    public IReadOnlyList<JObject> Resources { get; }

    /// <summary>Names first that many others are built on, such as those of the large bones and organs.</summary>
    public IReadOnlyList<string> BasicNames => basicNames ??= RankByUse();

    public List<string> Suggest(string key)
    {
        key = key.Trim();
        if (key.Length == 0) return [];
        var found = keywords.FindAll(row => row.Name.StartsWith(key, AnyCase));
        if (found.Count < Plenty) found.AddRange(keywords.Where(row => row.Name.Contains(key, AnyCase) || row.Pinyin.StartsWith(key, AnyCase)));
        if (found.Count < Plenty) found.AddRange(keywords.Where(row => row.Initials.StartsWith(key, AnyCase) || row.Others.Contains(key, AnyCase)));
        found = [.. found.OrderBy(row => row.Name.Length)];
        if (found.Count == 0 && string.Concat(WordsHelper.GetPinyin(key).Where(char.IsLetter)) is { Length: > 0 } sound)
            found = [.. keywords.Where(row => row.Pinyin.Contains(sound, AnyCase)).OrderBy(row => row.Name.Length)];
        return [.. found.Select(row => row.Name).Distinct()];
    }

    public IEnumerable<JObject> Search(string key) => Suggest(key).SelectMany(Named);

    public IEnumerable<JObject> Named(string name) => byName[name];

    private static List<JObject> Read(SqliteConnection connection, string table)
    {
        using var command = connection.CreateCommand();
        command.CommandText = $"select * from {table}";
        using var reader = command.ExecuteReader();
        var rows = new List<JObject>();
        while (reader.Read())
            rows.Add(new JObject(Enumerable.Range(0, reader.FieldCount).Select(i => new JProperty(reader.GetName(i), $"{reader.GetValue(i)}"))));
        return rows;
    }

    private List<string> RankByUse()
    {
        List<string> names = [.. keywords.Select(row => row.Name).Distinct()];
        var beginnings = names.SelectMany(name => Enumerable.Range(1, name.Length).Select(length => name[..length]))
            .CountBy(beginning => beginning, StringComparer.OrdinalIgnoreCase).ToDictionary(StringComparer.OrdinalIgnoreCase);
        return [.. names.OrderByDescending(beginnings.GetValueOrDefault)];
    }

    private sealed record Keyword(string Name, string Others, string Pinyin, string Initials);
}
