using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>What somebody asks for by its kind and where it lies, in either language: "nerves of the knee", 膝盖的神经. The content has the places.</summary>
internal sealed partial class AskedPlaces
{
    /// <summary>What joins kind and place and means nothing by itself. Behind the knee lies something else than in it.</summary>
    private static readonly HashSet<string> Joining = [.. "around feed feeds supply supplies supplying control controls form forms found located lie lies all".Split(' ')];

    /// <summary>Rather the beginning of "in", "of", "the" or "that" than of a place.</summary>
    private static readonly HashSet<string> Beginnings = ["i", "o", "t", "th", "tha"];

    /// <summary>What begins to join them in several words. Beside a muscle it may be a movement.</summary>
    private static readonly string[] Leading = ["runs", "running", "passes", "goes", "travels", "comes", "coming", "makes"];

    /// <summary>Kind and place in both orders, and how many letters the first of them has; what people say most is first.</summary>
    private readonly List<(string Text, int First, string[] Parts)> ways;

    private readonly Dictionary<string, string[]> known;
    private readonly HashSet<string> kinds, names;

    /// <param name="rows">What lies at each place.</param>
    /// <param name="names">Those of all structures: "left facial nerve" is one of them, and not what lies in the face.</param>
    public AskedPlaces(IReadOnlyCollection<JObject> rows, IEnumerable<string> names)
    {
        var said = from row in rows
                   let parts = Listed(row, "parts")
                   from place in Listed(row, "place").Select(Bare).Where(place => place.Length > 0).Index()
                   from kind in Listed(row, "kind").Select(Bare)
                   where char.IsAscii(kind[0]) == char.IsAscii(place.Item[0])
                   let between = char.IsAscii(kind[0]) ? " " : ""
                   from order in new[] { (First: place.Item, Second: kind), (First: kind, Second: place.Item) }
                   orderby place.Index, place.Item.Length
                   select ($"{order.First}{between}{order.Second}", order.First.Length + between.Length, parts);
        ways = [.. said];
        known = ways.DistinctBy(way => way.Text).ToDictionary(way => way.Text, way => way.Parts);
        kinds = [.. rows.SelectMany(row => Listed(row, "kind"))];
        this.names = [.. names.Where(name => kinds.Any(kind => name.Contains(kind, StringComparison.OrdinalIgnoreCase))).Select(Bare)];
    }

    /// <summary>What is left of a text: of "what bones are in the left hand" it is "bones hand".</summary>
    public string Asked(string text)
    {
        var bare = Bare(text);
        if (names.Contains(bare) || ways.Exists(way => way.Text.StartsWith(bare, StringComparison.Ordinal))) return bare;
        if (IdleWords.TissueIn(bare) is "muscle" or "muscles" || bare.Contains('肌')) return bare;
        // Only few nerves and vessels belong to the inside or the front of a place, but many muscles.
        bare = Side().Replace(bare, "").Trim();
        // "Arteries that fee" goes on with "feed".
        var last = bare.LastIndexOf(' ');
        return last > 0 && Joining.Concat(Leading).Any(word => word.StartsWith(bare[(last + 1)..], StringComparison.Ordinal)) ? bare[..last] : bare;
    }

    private static string Bare(string text) =>
        string.Join(' ', WordForms.WordsOf(Around().Replace(IdleWords.Asked(text), "")).Where(word => IdleWords.IsKind(word) || !(Joining.Contains(word) || Beginnings.Contains(word) || IdleWords.Asks(word) || IdleWords.Contains(word))));

    /// <summary>Whether no place is named yet.</summary>
    public bool IsKind(string bare) => kinds.Contains(bare);

    /// <summary>The names of what lies there, the chief first; none if a text says anything else.</summary>
    /// <param name="bare">What is left of the text.</param>
    public IReadOnlyList<string> In(string bare) => names.Contains(bare) ? [] : known.GetValueOrDefault(bare, []);

    /// <summary>The same while the second of the two is on its way.</summary>
    public IReadOnlyList<string> Begun(string bare) =>
        names.Contains(bare) ? [] : [.. ways.Where(way => bare.Length > way.First && way.Text.StartsWith(bare, StringComparison.Ordinal)).SelectMany(way => way.Parts).Distinct()];

    private static string[] Listed(JObject row, string column) => $"{row[column]}".Split(';', StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@" ?\b(?:inside|outside|inner|outer|side|front|top)\b|[内外前后]侧|[前后侧外下]面")]
    private static partial Regex Side();

    /// <summary>What joins them in several words, or in a language that writes no blanks.</summary>
    [GeneratedRegex(@"\b(?:runs?|running|pass(?:es|ing)?|go(?:es|ing)?|travels?|com(?:es?|ing)) (?:through|along|across|down|into|to|past|from|out of)\b|\bmakes? up\b|[左右]侧?|支配|控制|供应|供给|营养|分布[在于到]?|经过|穿过|通过|走行|组成|构成|位于|部位|周围|附近|旁边|哪[些个条块根]|什么|(?:多少|几)[块条根个]?|[上里中内]面?[的有]|[的有是叫都在]|(?<=\p{IsCJKUnifiedIdeographs}) ")]
    private static partial Regex Around();
}
