using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Tells the search which muscles make which movement, and how people call movements.</summary>
public static class MuscleActions
{
    private const string Source = "relations/actions.csv", WordSource = "relations/action_words.csv";

    public static string[] FilesIn(string content) => [Path.Combine(content, Source), Path.Combine(content, WordSource)];

    /// <summary>Without the files, or in content of earlier versions, nobody is found by what he does.</summary>
    /// <param name="muscles">All of them by their English names.</param>
    public static void AddTo(IReadOnlyDictionary<string, Table> tables, string content, IReadOnlyDictionary<string, Naming> muscles)
    {
        if (!tables.TryGetValue("srch_action", out var actions) || !tables.TryGetValue("srch_word", out var words)) return;
        List<string> faults = [];
        foreach (var row in Rows(Source, content))
        {
            var names = row["muscles"].Split(OtherNames.Separator);
            faults.AddRange(names.Where(name => !muscles.ContainsKey(name)).Select(name => row.Fault("muscles", $"expected the English names of muscles, found \"{name}\"")));
            string Listed(Func<Naming, string> language) => string.Join(OtherNames.Separator, names.Where(muscles.ContainsKey).Select(name => language(muscles[name])));
            actions.Add(new Dictionary<string, string> { ["action"] = Both(row, "action"), ["muscles"] = Listed(name => name.Chinese), ["muscles@en"] = Listed(name => name.English) });
        }

        HashSet<string> known = [];
        foreach (var row in Rows(WordSource, content))
        {
            var said = Both(row, "words");
            faults.AddRange(said.Split(OtherNames.Separator).Where(word => !known.Add(word)).Select(word => row.Fault("words", $"expected each word once, found \"{word}\" again")));
            words.Add(new Dictionary<string, string> { ["kind"] = row["kind"], ["means"] = row["means"], ["words"] = said });
        }

        if (faults.Count > 0) throw new ContentException(faults);
    }

    private static IReadOnlyList<TableRow> Rows(string source, string content) =>
        Path.Combine(content, source) is var file && File.Exists(file) ? Table.Open("content/" + source, file).Rows : [];

    /// <summary>People search in either language, whatever the names are in.</summary>
    private static string Both(TableRow row, string column) =>
        string.Join(OtherNames.Separator, new[] { row[column + TableColumn.English], row[column] }.Where(text => text.Length > 0));
}
