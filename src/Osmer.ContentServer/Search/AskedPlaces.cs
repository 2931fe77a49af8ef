using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>What somebody asks for by its kind and where it lies, in either language: "nerves of the knee", 膝盖的神经. The content has the places.</summary>
internal sealed partial class AskedPlaces
{
    private const string Inner = "inner", Outer = "outer";

    /// <summary>With three letters too much else begins.</summary>
    private const int FewestOfKind = 4;

    /// <summary>What the content tells of some: "Calcaneus=largest".</summary>
    private static readonly string[] Sizes = ["smallest", "longest", "largest"];

    /// <summary>How names say of what lies at a place that it lies on one side of it: the lateral plantar nerve on the outer side of the foot.</summary>
    private static readonly (string Side, string Written, string Named)[] Sides = [(Inner, "内侧", " medial"), (Outer, "外侧", " lateral")];

    /// <summary>What joins kind and place and means nothing by itself. Behind the knee lies something else than in it.</summary>
    private static readonly HashSet<string> Joining =
        [.. "around inside feed feeds feeding supply supplies supplying control controls form forms found located lie lies attach attached hold holding together all".Split(' ')];

    /// <summary>Rather the beginning of "in", "of", "and", "the", "that" or "body" than of a place.</summary>
    private static readonly HashSet<string> Beginnings = ["i", "o", "an", "t", "th", "tha", "bo", "bod"];

    /// <summary>What begins to join them in several words. Beside a muscle it may be a movement.</summary>
    private static readonly string[] Leading = ["runs", "running", "passes", "goes", "travels", "comes", "coming", "makes", "outside", Inner, Outer];

    /// <summary>Kind and place in both orders, and how many letters the first of them has; what people say most is first.</summary>
    private readonly List<(string Text, int First, string[] Parts)> ways;

    private readonly ILookup<string, string[]> known;
    private readonly HashSet<string> kinds, names;

    /// <summary>What people say most for each place: shoulder for "shoulders".</summary>
    private readonly Dictionary<string, string> usual = [];

    /// <param name="rows">What lies at each place.</param>
    /// <param name="names">Those of all structures: "left facial nerve" is one of them, and not what lies in the face.</param>
    public AskedPlaces(IReadOnlyCollection<JObject> rows, IEnumerable<string> names)
    {
        foreach (var same in rows.SelectMany(row => Listed(row, "place").GroupBy(place => char.IsAscii(place[0]))))
            foreach (var place in same) usual.TryAdd(place, same.First());
        var said = from row in rows
                   let parts = Listed(row, "parts")
                   let called = Listed(row, "kind").Select(Bare).ToList()
                   from place in Listed(row, "place").SelectMany(BothWays).Select(Placed).Where(place => place.Length > 0).Index()
                   from there in WithSides(place.Item, parts)
                   from kind in called
                   where char.IsAscii(kind[0]) == char.IsAscii(place.Item[0])
                   let between = char.IsAscii(kind[0]) ? " " : ""
                   from order in new[] { (First: there.Place, Second: kind), (First: kind, Second: there.Place) }
                   orderby there.Place != place.Item, place.Index
                   select ($"{order.First}{between}{order.Second}", order.First.Length + between.Length, there.Parts);
        ways = [.. said];
        known = ways.ToLookup(way => way.Text, way => way.Parts);
        kinds = [.. rows.SelectMany(row => Listed(row, "kind"))];
        this.names = [.. names.Select(Bare)];
    }

    /// <summary>A text that doesn't say which of several is meant.</summary>
    public static string WithoutSize(string text) => Size().Replace(text, "").Trim();

    /// <summary>What is left of a text: of "what bones are in the left hand" it is "bones hand".</summary>
    public string Asked(string text)
    {
        var bare = Placed(text);
        if (names.Contains(bare) || known.Contains(bare) || BegunWith(bare).Any()) return bare;
        // "The biggest bone in the foot" lies there, but "the biggest bone" is one.
        if (WithoutSize(text) is var plain && plain != text && Asked(plain) is var there && !IsKind(there) && (known.Contains(there) || Begun(there, text).Count > 0)) return there;
        if (IdleWords.TissueIn(bare) is "muscle" or "muscles" || bare.Contains('肌')) return bare;
        // Only few nerves and vessels belong to one side of a place, but many muscles.
        if (Side().Replace(bare, "").Trim() is var place && !IsKind(place)) bare = place;
        // "Arteries that fee" goes on with "feed".
        var last = bare.LastIndexOf(' ');
        return last > 0 && !PlaceToCome().IsMatch(text) && Joining.Concat(Leading).Any(word => word.StartsWith(bare[(last + 1)..], StringComparison.Ordinal)) ? bare[..last] : bare;
    }

    private static string Bare(string text)
    {
        var sided = InnerOrOuter().Replace(IdleWords.Asked(text), side => side.Groups[Inner].Success ? Inner : Outer);
        var words = WordForms.WordsOf(Around().Replace(sided, "")).ToList();
        return string.Join(' ', words.Where((word, at) => IdleWords.IsKind(word) || !IsIdle(word) || (at == words.Count - 1 && PlaceToCome().IsMatch(text))));

        // With "s" the shoulder begins.
        static bool IsIdle(string word) => Joining.Contains(word) || Beginnings.Contains(word) || (IdleWords.Asks(word) && word != "s") || IdleWords.Contains(word);
    }

    /// <summary>What lies between two places is asked for by all that these are called: 肩膀和手肘中间 is 肩和肘之间.</summary>
    private string Placed(string text) => Between().Replace(Bare(text), place => place.Value switch
    {
        "与" or "跟" or "到" or "至" => "和",
        "中间" => "之间",
        var name => usual.GetValueOrDefault(name, name),
    });

    /// <summary>Whether no place is named yet.</summary>
    public bool IsKind(string bare) => kinds.Contains(bare);

    public bool IsPlace(string text) => usual.ContainsKey(text.Trim());

    /// <summary>Those that somebody may be about to type.</summary>
    public IEnumerable<string> KindsBegun(string text) => text.Length < FewestOfKind ? [] : kinds.Where(kind => kind.StartsWith(text, StringComparison.Ordinal));

    /// <summary>The names of what lies there, the chief first, or the largest if that is asked for; none if a text says anything else.</summary>
    /// <param name="bare">What is left of the text.</param>
    /// <param name="text">The whole of it.</param>
    public IReadOnlyList<string> In(string bare, string text) => names.Contains(bare) ? [] : Named(known[bare], text);

    /// <summary>The same while the second of the two is on its way.</summary>
    public IReadOnlyList<string> Begun(string bare, string text) =>
        names.Contains(bare) ? [] : Named(BegunWith(bare).Where(way => bare.Length > way.First).Select(way => way.Parts), text);

    /// <summary>Of "Calcaneus=largest" the name.</summary>
    private static IReadOnlyList<string> Named(IEnumerable<string[]> there, string text)
    {
        var said = Size().Match(text).Groups;
        var size = Array.Find(Sizes, size => said[size].Success);
        return [.. there.SelectMany(parts => parts).Select(part => part.Split('=')).OrderBy(part => size is null || !part.Contains(size)).Select(part => part[0]).Distinct()];
    }

    /// <summary>Where no arteries are known, who asks for them isn't about to type "arteries and veins".</summary>
    private IEnumerable<(string Text, int First, string[] Parts)> BegunWith(string bare) =>
        ways.Where(way => way.Text.StartsWith(bare, StringComparison.Ordinal) && !(bare.Length > way.First && kinds.Contains(bare[way.First..])));

    /// <summary>What lies between the shoulder and the elbow lies between the elbow and the shoulder.</summary>
    private static IEnumerable<string> BothWays(string place) => new[] { place, TwoPlaces().Replace(place, "$1$4$3$2$5") }.Distinct();

    private static string[] Listed(JObject row, string column) => $"{row[column]}".Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The place, and each side of it that something there has in its name.</summary>
    private static IEnumerable<(string Place, string[] Parts)> WithSides(string place, string[] parts) =>
        (from side in Sides
         let there = Array.FindAll(parts, part => part.Contains(side.Written) || $" {part}".Contains(side.Named, StringComparison.OrdinalIgnoreCase))
         where there.Length > 0
         select (char.IsAscii(place[0]) ? $"{side.Side} {place}" : place + side.Written, there)).Prepend((place, parts));

    /// <summary>Behind "the" a place begins, be it with "t" or "for". The body is none.</summary>
    [GeneratedRegex(@"\bthe (?!bod?$)[a-z]{1,3}$", RegexOptions.IgnoreCase)]
    private static partial Regex PlaceToCome();

    [GeneratedRegex(@" ?\b(?:inner|outer|side|front|top)\b|[内外前后]侧|[前后侧外下]面")]
    private static partial Regex Side();

    /// <summary>Says which of several is meant, and no place. Any superlative does, but neither the chest nor a crest is one.</summary>
    [GeneratedRegex(@"\b(?:(?<smallest>smal+est|smaller|tiniest|shorte(?:st|r)|thinne(?:st|r))|(?<longest>longe(?:st|r))|(?<largest>big|big+e(?:st|r)|large(?:st|r)?|main|major|chief|important|thicke(?:st|r)|strongest)|small|little|tiny|two|three|most|[a-z]{3,}est)\b|(?<smallest>[最较][小短细])|(?<longest>[最较]长)|(?<largest>最有力|最?重要|[最较][大粗强]|主要|大(?=骨头|肌肉))|最.", RegexOptions.IgnoreCase)]
    private static partial Regex Size();

    /// <summary>What lies between them stands in the content once.</summary>
    [GeneratedRegex("^(between |)(.+)( and |和)(.+?)(之间|)$")]
    private static partial Regex TwoPlaces();

    /// <summary>Each word for one of two places, and in Chinese what joins them.</summary>
    [GeneratedRegex(@"(?<=\bbetween .*)[a-z]+|(?:[和与跟到至]|[^和与跟到至]+)(?=.*[之中]间)|[之中]间")]
    private static partial Regex Between();

    /// <summary>"Inside the knee" is in it.</summary>
    [GeneratedRegex(@"\b(?:(?<inner>(?:inner|medial)(?: side)?|inside(?! (?:the|my|your)\b))|(?:outer|lateral)(?: side)?|outside)\b", RegexOptions.IgnoreCase)]
    private static partial Regex InnerOrOuter();

    /// <summary>What joins them in several words, or in a language that writes no blanks.</summary>
    [GeneratedRegex(@"\b(?:runs?|running|pass(?:es|ing)?|go(?:es|ing)?|travels?|com(?:es?|ing)) (?:through|along|across|down|into|to|past|from|out of)\b|\bmakes? up\b|\bdown (?=(?:the|my|your)\b)|\b(?:left|right) side\b|[左右]侧?(?![动静]脉|$)|支配|控制|供应|供给|营养|分布[在于到]?|经过|穿过|通过|走行|组成|构成|位于|部位|周围|附近|旁边|哪[些个条块根]|什么|(?:多少|几)[块条根个]?|[两三四五][块条根个]|小(?=骨头)|[上里中内]面?[的有]|[的有是叫都在]|(?<=\p{IsCJKUnifiedIdeographs}) ")]
    private static partial Regex Around();
}
