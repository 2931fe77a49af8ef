/*
 * Turns the five source files under relations into rows of the srch_ tables, from which questions
 * about movements, places and organs are answered. AddTo goes through them in turn: Named looks up
 * the structures of a cell by their English names, Both and Listed join texts, and AddWords checks
 * and adds the vocabulary. Faults gather in one list that the local functions share and are thrown
 * together after the last file, by which time the tables already hold the new rows.
 */
using System.Text.RegularExpressions;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>What the search needs for whoever asks in place of naming: which muscles make which movement, what is known of organs, how people say both, and what lies at each place.</summary>
public static partial class AskedRows
{
    private const string Source = "relations/actions.csv", WordSource = "relations/action_words.csv", PlaceSource = "relations/places.csv",
        OrganSource = "relations/organs.csv", OrganWordSource = "relations/organ_words.csv";

    /// <summary>What the search tells apart in a question.</summary>
    private static readonly string[] WordKinds = ["movement", "way", "part", "deed", "other"], OrganWordKinds = ["deed", "thing", "sort"];

    /// <summary>How people call what stands in columns of the places.</summary>
    private static readonly Dictionary<string, string> Kinds = new()
    {
        ["bones"] = "bone;bones;骨;骨头;骨骼",
        ["muscles"] = "muscle;muscles;肌;肌肉",
        ["nerves"] = "nerve;nerves;神经",
        ["arteries"] = "artery;arteries;动脉",
        ["veins"] = "vein;veins;静脉",
        ["arteries veins"] = "blood;vessel;vessels;blood vessel;blood vessels;arteries and veins;veins and arteries;血管;动脉和静脉;静脉和动脉",
        ["ligaments"] = "ligament;ligaments;韧带",
        ["tendons"] = "tendon;tendons;肌腱;腱;筋",
        ["discs"] = "disc;discs;disk;disks;椎间盘",
        ["joints"] = "joint;joints;关节",
        ["glands"] = "gland;glands;腺;腺体",
        ["organs"] = "organ;organs;器官;脏器;内脏",
    };

    public static string[] FilesIn(string content) => [.. new[] { Source, WordSource, PlaceSource, OrganSource, OrganWordSource }.Select(source => Path.Combine(content, source))];

    /// <summary>Without the files, or in content of earlier versions, nobody is found by what he does.</summary>
    /// <param name="muscles">All of them by their English names.</param>
    /// <param name="structures">The muscles and all else.</param>
    public static void AddTo(IReadOnlyDictionary<string, Table> tables, string content, IReadOnlyDictionary<string, Naming> muscles, IReadOnlyDictionary<string, Naming> structures)
    {
        // Both tables are needed, or nothing is read or checked. The place and organ tables may be
        // missing: their files are then still checked, but give no rows.
        if (!tables.TryGetValue("srch_action", out var actions) || !tables.TryGetValue("srch_word", out var words)) return;
        var places = tables.GetValueOrDefault("srch_place");
        List<string> faults = [];
        foreach (var row in Rows(Source, content))
        {
            var found = Named(row, "muscles", muscles);
            actions.Add(new Dictionary<string, string> { ["action"] = Both(row, "action"), ["muscles"] = Listed(found, name => name.Chinese), ["muscles@en"] = Listed(found, name => name.English) });
        }

        foreach (var row in Rows(PlaceSource, content))
        {
            foreach (var (columns, called) in Kinds)
            {
                // A key may name two columns: "arteries veins" takes the arteries of the row and
                // then its veins. So a place with both gets three rows, one for each kind and one
                // for blood vessels, and a place with arteries only gets two.
                List<Naming> found = [.. columns.Split(' ').SelectMany(column => Named(row, column, structures))];
                if (found.Count > 0) places?.Add(new Dictionary<string, string> { ["place"] = Both(row, "place"), ["kind"] = called, ["parts"] = Listed(found, name => name.Chinese), ["parts@en"] = Listed(found, name => name.English) });
            }
        }

        foreach (var row in Rows(OrganSource, content))
        {
            var found = Named(row, "organs", structures);
            tables.GetValueOrDefault("srch_organ")?.Add(new Dictionary<string, string> { ["known"] = Both(row, "known"), ["place"] = Both(row, "place"), ["organs"] = Listed(found, name => name.Chinese), ["organs@en"] = Listed(found, name => name.English) });
        }

        AddWords(WordSource, words, WordKinds);
        AddWords(OrganWordSource, tables.GetValueOrDefault("srch_organ_word"), OrganWordKinds);
        // An unknown name among the arteries or veins is met twice, once for its own kind and once
        // for blood vessels, so repeated messages are dropped.
        if (faults.Count > 0) throw new ContentException([.. faults.Distinct()]);

        void AddWords(string source, Table? table, string[] kinds)
        {
            var rows = Rows(source, content);
            // The longest stand first so that one made of several words goes as a whole: with
            // "lower back" and "back" both known, taking "back" out first would leave "lower" over
            // as a fault.
            List<string> plain = [.. rows.Where(row => row["means"].Length == 0).SelectMany(row => Both(row, "words").Split(OtherNames.Separator)).OrderByDescending(word => word.Length)];
            HashSet<string> known = [];
            foreach (var row in rows)
            {
                if (!kinds.Contains(row["kind"])) faults.Add(row.Fault("kind", $"expected one of {string.Join(", ", kinds)}, found \"{row["kind"]}\""));
                // The search would find no meaning in others.
                var unknown = plain.Aggregate($" {row["means"]} ", (left, word) => left.Replace($" {word} ", " "));
                // The spaces around the text and each word keep "arm" from being cut out of
                // "forearm".
                if (unknown.Trim().Length > 0) faults.Add(row.Fault("means", $"expected words of rows that mean no others, found \"{unknown.Trim()}\""));
                var said = Both(row, "words");
                // The set spans the whole file and both languages, so a word may have just one
                // row; case counts. Each word file starts with a set of its own, so the two may
                // share words.
                faults.AddRange(said.Split(OtherNames.Separator).Where(word => !known.Add(word)).Select(word => row.Fault("words", $"expected each word once, found \"{word}\" again")));
                table?.Add(new Dictionary<string, string> { ["kind"] = row["kind"], ["means"] = row["means"].Trim(), ["words"] = said });
            }
        }

        List<Naming> Named(TableRow row, string column, IReadOnlyDictionary<string, Naming> known)
        {
            // Splits "Calcaneus=largest;Talus" into (Calcaneus, "=largest") and (Talus, ""). An
            // ending that the pattern doesn't list stays in the name, which is then looked up with
            // it.
            var said = Sized().Matches(row[column]).Select(match => (Name: match.Groups[1].Value, Size: match.Groups[2].Value)).ToList();
            faults.AddRange(said.Where(one => !known.ContainsKey(one.Name)).Select(one => row.Fault(column, $"expected the English names of {(known == muscles ? "muscles" : "structures")}, found \"{one.Name}\"")));
            // Unknown names are left out, so that the check can go on to the end. The size goes
            // behind the name in both languages.
            return [.. from one in said where known.ContainsKey(one.Name) let name = known[one.Name] select new Naming(name.Chinese + one.Size, name.English + one.Size)];
        }
    }

    /// <summary>Each name, and behind some whether they are the largest there, which only the search reads: "Calcaneus=largest".</summary>
    [GeneratedRegex("([^;]+?)((?:=(?:largest|longest|smallest))*)(?:;|$)")]
    private static partial Regex Sized();

    /// <summary>
    /// The columns of both languages are made from the same list in the same order, so names at one
    /// position mean the same structure.
    /// </summary>
    private static string Listed(IEnumerable<Naming> names, Func<Naming, string> language) => string.Join(OtherNames.Separator, names.Select(language));

    private static IReadOnlyList<TableRow> Rows(string source, string content) =>
        Path.Combine(content, source) is var file && File.Exists(file) ? Table.Open("content/" + source, file).Rows : [];

    /// <summary>People search in either language, whatever the names are in.</summary>
    private static string Both(TableRow row, string column) =>
        string.Join(OtherNames.Separator, new[] { row[column + TableColumn.English], row[column] }.Where(text => text.Length > 0));
}
