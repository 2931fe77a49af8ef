using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>The organs and glands that somebody asks for by what is known of them, in either language: "gland that makes insulin", 过滤血液的器官. The content has what school says of each.</summary>
internal sealed partial class AskedOrgans
{
    /// <summary>The kinds of words that count otherwise than things: what an organ does, and what it is, for who asks for a nerve means no artery.</summary>
    private const string Deed = "deed", Sort = "sort";

    /// <summary>What a word speaks against an organ of which it isn't true, and one that isn't known of any.</summary>
    private const double Wrong = 1.5, Strange = 0.9;

    /// <summary>Less says too little of any organ.</summary>
    private const double Least = 2;

    /// <summary>So much of what is known must be said: "like film" of "like the film in a camera".</summary>
    private const double Part = 0.5;

    /// <summary>Of two that fit nearly as well either may be meant.</summary>
    private const double Near = 0.95;

    /// <summary>Fewer letters begin too many words.</summary>
    private const int Fewest = 3;

    /// <summary>A text of so many words that mean something is no name.</summary>
    private const int Many = 3;

    /// <summary>So many times as much as against it speaks for an organ if it isn't the one that is named.</summary>
    private const double Named = 1.5;

    /// <summary>Who doesn't ask says hardly anything else: "eye twitch" means the eye, and no gland without which hands twitch.</summary>
    private const double Unasked = 4;

    private static readonly HashSet<string> Idle =
        [.. "organ part body tube into its it as get happen without them through".Split(' '), .. "器官身体脏内部分管道负责主要地方结构东西靠到从给随向往由它共同里一".Select(letter => $"{letter}")];

    private readonly Meanings meanings;
    private readonly List<Organ> organs;

    /// <summary>The fewer organs a word is true of, the more it says.</summary>
    private readonly Dictionary<Meaning, double> weights;

    /// <summary>What any of them is called in one word.</summary>
    private readonly HashSet<Meaning> naming;

    /// <param name="words">How people say it.</param>
    /// <param name="organs">What is known of each, the chief ones first.</param>
    /// <param name="alsoCalled">The other names of a structure, which tell its parts and what ails it: "mumps", "islets of Langerhans".</param>
    public AskedOrgans(IReadOnlyCollection<JObject> words, IReadOnlyCollection<JObject> organs, Func<string, IEnumerable<string>> alsoCalled)
    {
        meanings = new(words, IsIdle);
        foreach (var row in organs) meanings.Learn($"{row["place"]};{row["known"]}");
        var names = organs.Select(row => $"{row["organs"]}".Split(';')).ToList();
        var more = names.ConvertAll(same => same.SelectMany(alsoCalled).Where(SaysMore).ToList());
        meanings.Learn(string.Join(';', more.SelectMany(others => others)));
        var proper = SingleWords(names.SelectMany(same => same)).ToHashSet();
        this.organs = [.. organs.Select((row, at) => new Organ(names[at], CalledIn(row, names[at]), Told($"{row["place"]}"), [.. $"{row["known"]}".Split(';').Concat(more[at]).Select(Told).Where(fact => fact.Any(word => word.Kind != Sort))]))];
        naming = [.. this.organs.SelectMany(organ => organ.Called)];
        weights = this.organs.SelectMany(organ => organ.Words).CountBy(word => word).ToDictionary(word => word.Key, word => word.Key.Kind == Sort ? 0 : Math.Log((this.organs.Count + 1d) / word.Value));

        // The appendix is also called a caecum, but who says so means that. And what ails an organ is no name, though it finds it.
        HashSet<Meaning> CalledIn(JObject row, string[] same) => [.. SingleWords(same), .. SingleWords(same.SelectMany(alsoCalled)).Except(proper).Except(Told($"{row["known"]}"))];

        IEnumerable<Meaning> SingleWords(IEnumerable<string> names) => names.Select(meanings.Read).Where(name => name is ([_], [], _)).Select(name => name.Known[0]);

        // The others name the organ itself, or what it is: who asks what sits on the kidneys doesn't mean them, and the detrusor muscle makes no muscle of the bladder.
        bool SaysMore(string name)
        {
            var (known, others, _) = meanings.Read(name);
            return name.Length > 1 && !name.All(char.IsAsciiLetterUpper) && others.Any(word => !IsIdle(word)) && known.All(word => word.Kind != Sort);
        }
    }

    /// <summary>Those that it knows, for whoever misspells them.</summary>
    public IEnumerable<string> Words => meanings.Words;

    /// <summary>Whether a text asks for an organ or a gland by what it says of that. "Which organ is the stomach" and "heart organ" name it.</summary>
    public static bool AreAsked(string text) => OrganOrGland().IsMatch(text);

    /// <summary>The names of those that are meant, the chief first; none if nobody knows such an organ.</summary>
    /// <param name="text">What was typed.</param>
    /// <param name="structures">Those whose names stand in it. Nobody means another organ by them, unless they are a part of what is known of it.</param>
    public IReadOnlyList<string> In(string text, IEnumerable<string> structures)
    {
        var (known, others, begun) = meanings.Read(text);
        if (known.Count == 0) return [];
        // The thyroid gland is no word of its own in "thyroid hormone".
        var names = structures.Select(meanings.Read).Where(name => name.Known.All(known.Contains) && name.Others.All(word => others.Contains(WordForms.Single(word)))).ToList();
        if (names.Exists(name => name.Others.Any(word => !IsIdle(word)))) return [];
        var isBetween = Between().IsMatch(text);
        HashSet<Meaning> named = [.. known.Where(naming.Contains), .. names.SelectMany(name => name.Known).Where(word => word.Kind != Sort)];
        // Chinese words have two letters.
        var strange = others.Where(word => !IsIdle(word) && word != begun).Sum(word => char.IsAscii(word[0]) ? Strange : Strange / 2);
        var isAsked = known.Count >= Many || Question().IsMatch(text);
        var least = !isAsked ? Unasked : named.Count > 0 ? Named : 1;
        // While the last word is on its way, it is each that it may become.
        var isBegun = begun.Length >= Fewest && known.Any(IsDeed);
        var ends = meanings.BegunWith(begun).Where(_ => isBegun).Select(way => way.Value).DistinctBy(words => words[0]).DefaultIfEmpty([]);
        var fitting = (from end in ends
                       let told = known.Concat(end).ToHashSet()
                       // "Fibular vveins" has a slip, and is no fibula.
                       from organ in organs.Where(organ => organ.Words.Overlaps(told) && (isAsked || !told.All(word => word.Kind == Sort || organ.Called.Contains(word))))
                       let fit = FitOf(organ, told, named, isBetween)
                       where fit.For >= Least && fit.For >= (fit.Against + strange) * least
                       select (organ.Names, Fit: fit.For - fit.Against)).ToList();
        var best = fitting.Select(organ => organ.Fit).DefaultIfEmpty().Max();
        return [.. fitting.Where(organ => organ.Fit >= best * Near).SelectMany(organ => organ.Names).Distinct()];
    }

    private static bool IsDeed(Meaning word) => word.Kind == Deed;

    private static bool IsIdle(string word) => Idle.Contains(word) || Meanings.IsIdle(word);

    /// <summary>How much of a text speaks for an organ, and how much against it.</summary>
    private (double For, double Against) FitOf(Organ organ, HashSet<Meaning> told, HashSet<Meaning> named, bool isBetween)
    {
        if (told.Any(word => word.Kind == Sort && !organ.Words.Contains(word))) return default;
        Dictionary<Meaning, double> fits = [];
        var others = named.Where(word => !organ.Called.Contains(word)).ToList();
        var isTold = false;
        foreach (var fact in organ.Known.Where(told.Overlaps))
        {
            var said = fact.Where(told.Contains).ToList();
            if (!IsMeant(fact, said)) continue;
            var part = said.Sum(word => weights[word]) / fact.Sum(word => weights[word]);
            isTold |= part >= Part && IsTold(fact, said);
            foreach (var word in said) fits[word] = Math.Max(fits.GetValueOrDefault(word), part);
        }

        foreach (var word in organ.Place.Where(told.Contains)) fits[word] = 1;
        // Whoever names a structure means another one only if that has to do with it: the membrane around the heart is none of the brain.
        if (!isTold || !others.TrueForAll(fits.ContainsKey)) return default;
        return (fits.Sum(word => word.Value * weights[word.Key]), told.Sum(word => (1 - fits.GetValueOrDefault(word)) * Wrong));

        // Names and places alone tell nothing, but where two are named, something between them. Who says little says all of it about one thing: stones in the bladder are none of the gallbladder.
        bool IsTold(HashSet<Meaning> fact, List<Meaning> said) =>
            (told.Count >= Many || others.TrueForAll(word => fact.Contains(word) || organ.Place.Contains(word)))
            && (said.Count == fact.Count || (isBetween && said.Count > 1) || said.Exists(word => !others.Contains(word) && !organ.Place.Contains(word)));

        // What removes poison doesn't make it, and "organ that makes" doesn't say yet what it makes.
        bool IsMeant(HashSet<Meaning> fact, List<Meaning> said) =>
            (said.Exists(word => !IsDeed(word)) || (said.Count > 1 && said.Count == fact.Count))
            && (said.Exists(IsDeed) || !told.Any(IsDeed) || !fact.Any(IsDeed))
            && fact.All(word => word.Kind != Sort || told.Contains(word));
    }

    private HashSet<Meaning> Told(string text) => [.. meanings.Read(text).Known];

    [GeneratedRegex(@"(?:^|\b(?:an?|the|what|whats|which|your|my|largest|biggest|small|large|big)\s)(?:organs?|glands?) (?!(?:is|are) (?:the|my|your|an?)\b|called\b|named\b|systems?\b|or\b|and\b)\w|的(?:器官|腺体|脏器)|(?:哪.?|什么)(?:器官|腺体|脏器)(?!系统|[吗呢啊?？]?$)")]
    private static partial Regex OrganOrGland();

    /// <summary>Where two are named, something between them may be meant: "the tube from the ovary to the womb".</summary>
    [GeneratedRegex(@"\b(?:from|between|connect(?:s|ing)?|joins?|links?)\b|间|连|从|到")]
    private static partial Regex Between();

    /// <summary>Also such as 维持平衡的脑.</summary>
    [GeneratedRegex(@"\b(?:organs?|glands?|parts?|tubes?|wh?at?s?|which|where|who|how|that)\b|器官|腺|脏器|内脏|部位|部分|管道?|哪|什么|怎|东西|结构|地方|的.{1,4}$")]
    private static partial Regex Question();

    /// <param name="Called">Its names of one word.</param>
    /// <param name="Place">Where it lies and what it is, which alone asks for nothing.</param>
    /// <param name="Known">The words of each thing that is known of it.</param>
    private sealed record Organ(string[] Names, HashSet<Meaning> Called, HashSet<Meaning> Place, List<HashSet<Meaning>> Known)
    {
        public HashSet<Meaning> Words { get; } = [.. Known.SelectMany(words => words), .. Place];
    }
}
