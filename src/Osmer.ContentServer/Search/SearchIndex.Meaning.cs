using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

internal sealed partial class SearchIndex
{
    /// <summary>A swapped letter, or one that sounds alike.</summary>
    private const double SlightSlip = 0.7;

    /// <summary>Of a sentence with many slips not everything is tried.</summary>
    private const int MostRespelled = 64;

    private Vocabulary Words => field ??= new([.. keywords.Where(row => row.IsOfBody).SelectMany(row => row.LatinNames)]);

    /// <summary>Also those for movements, which are meant only beside others: "knee extention", but not "waichung" for walking.</summary>
    private Vocabulary MoreWords => field ??= new([.. keywords.Where(row => row.IsOfBody || row.IsMovement).SelectMany(row => row.LatinNames), .. asked.Words, .. organs.Words]);

    /// <summary>A name for its words in the singular.</summary>
    private Dictionary<string, string> NamesByWords =>
        field ??= keywords.SelectMany(row => row.LatinNames).Where(name => !Vocabulary.IsShortened(name)).DistinctBy(WordForms.Plain).ToDictionary(WordForms.Plain);

    /// <summary>The rows that answer, and first those that are called just so but for a plural or a slip: "hart" is rather the heart than the beginning of "Hartmann's pouch".</summary>
    private List<Keyword> Find(string key, bool isShort = false, bool inParts = true)
    {
        if (IdleWords.BeginsToAskForMuscle(key) && !Words.Knows(key[(key.LastIndexOf(' ') + 1)..])) return Find("muscles");
        if (Lying(key) is [_, ..] there) return there;
        if (Able(key) is [_, ..] able && !IsNamed(key)) return OfBody(able);
        // "The biggest carpal bone" is one of them, and not the biggest bone.
        if (IdleWords.Asked(AskedPlaces.WithoutSize(key)) is var any && any != IdleWords.Asked(key) && !IsOfName(IdleWords.Asked(key)) && (Called(any).Count > 0 || IsOfName(any, Match.OtherName))) return Find(any);
        // Who asks for the muscle that opens the jaw doesn't mean the jaw, and no other muscle of it.
        if (IdleWords.MayAskForMuscle(key) && Doing(key) is { } doing) return doing;
        // A word for what ails somebody is no slip of another. Heatstroke has no place.
        if (Ailments.Ailing(IdleWords.Ailing(key)) is var ailing && ailing != key && !IsOfName(key)) return Just(IdleWords.Asked(ailing), Find(ailing, isShort, inParts));
        var found = WithoutNeighbours(key, Answers(key, isShort, inParts).FirstOrDefault(found => found.Count > 0) ?? []);
        if (isShort || !key.All(char.IsAscii) || key.Any(char.IsAsciiDigit)) return found;
        var typed = new SpokenName(key);
        var first = found.FirstOrDefault();
        var closeness = first?.ClosenessTo(typed) ?? Match.None;
        if (closeness <= Match.OtherName) return found;
        if (Called(key) is [_, ..] named) return [.. named.Union(found)];
        if (first?.IsNamedWith(typed, WordsOf(key)) == true) return found;
        var meant = Called(Respelled(key, closeness < Match.Word ? SlightSlip : null));
        // Who is about to type "kneecap" means no knee.
        return first?.IsBegunBy(typed) == true ? [.. found.Union(meant)] : [.. meant.Union(found)];
    }

    /// <summary>Where nobody knows what lies behind the windpipe, that itself is no answer.</summary>
    private List<Keyword> WithoutNeighbours(string key, List<Keyword> found)
    {
        if (found.Count == 0 || AskedPoints.AreAsked(key) || Neighbours.In(key) is not { } neighbours) return found;
        var (named, asked) = (new SpokenName(neighbours), new SpokenName(IdleWords.Asked(key)));
        HashSet<string> words = [.. WordForms.TellingWords(neighbours)];
        // The bone behind the forehead is also called so.
        var tissue = places.IsPlace(IdleWords.Asked(neighbours)) ? IdleWords.TissueIn(key) ?? (key.Contains('骨') ? Bone : null) : null;
        return found.FindAll(row => (tissue is not null && row.Tissue == tissue) || row.ClosenessTo(asked) <= Match.OtherName || row.LongestWithin(named, words, words).Typed == 0);
    }

    /// <summary>Only those that are called so, if any is: who has pneumonia looks for the lung, not for its arteries.</summary>
    private static List<Keyword> Just(string name, List<Keyword> found) =>
        new SpokenName(name) is { Letters.Length: > 0 } said && found.FindAll(row => row.ClosenessTo(said) <= Match.OtherName) is [_, ..] called ? called : found;

    /// <summary>The muscles that do what a text says, the strongest first; null if it asks for none by that. Who names a muscle looks for it, and not for another that does what else he says.</summary>
    private List<Keyword>? Doing(string key)
    {
        if (asked.In(key) is not { } muscles) return null;
        // The muscles that pull the belly in, 收腹的肌肉, are no 腹肌.
        var typed = new SpokenName(key.Replace("肌肉", "肉").Replace("的肌", "肉").Replace("的", ""));
        return keywords.Exists(row => row.MuscleWithin(typed) > 0) || IsOfName(key) || Called(IdleWords.Asked(key)).Count > 0 ? null
            : [.. muscles.SelectMany(muscle => keywords.Where(row => row.Name == muscle && row.Tissue == Muscle))];
    }

    /// <summary>What lies at the place that a text names, of the kind that it names. "Facial nerve" is a name, "nerves of the face" are more.</summary>
    private List<Keyword> Lying(string key)
    {
        var bare = places.Asked(key);
        var isKind = places.IsKind(bare) && bare != key;
        var there = places.In(bare, key);
        var isBegun = !isKind && there.Count == 0;
        if (isBegun) there = places.Begun(bare, key);
        if (!isKind && there.Count == 0) return [];
        var asked = IdleWords.Asked(key);
        // "Veins of the face and scalp" may be on its way.
        var named = keywords.FindAll(row => row.IsOfBody && Array.Exists(row.OwnNames, name => name.StartsWith(asked, AnyCase)));
        // "The back of the ar" is on its way to the arm, and no artery.
        if (IsOfName(key, named.Count > 0 ? Match.OtherName : Match.Beginning)) return [];
        if (isBegun) return IdleWords.AsksForDeed(key) || IsOfName(asked, Match.Beginning) || IsOfName($"the {asked}", Match.Beginning) ? [] : OfBody(there);
        // "Nerves in the" are on their way to some place, but "organ that lets you see" is not.
        return !isKind ? [.. named.Union(OfBody(there))] : named.Count > 0 || IdleWords.AsksForMuscle(key) || Able(key).Count > 0 ? [] : Find(bare);
    }

    private List<Keyword> OfBody(IEnumerable<string> names) => [.. names.SelectMany(name => keywords.Where(row => row.Name == name && row.IsOfBody))];

    /// <summary>The organs of which is true what a text says.</summary>
    private IReadOnlyList<string> Able(string key)
    {
        var typed = new SpokenName(key);
        HashSet<string> said = [.. WordForms.PlainWords(key)];
        return organs.In(key, keywords.Where(row => row.IsOfBody && row.IsNamedIn(typed, said)).Select(row => row.Name));
    }

    /// <summary>Whether a text says hardly more than a name, or names a muscle.</summary>
    private bool IsNamed(string key)
    {
        var asked = IdleWords.Asked(key);
        var (typed, name) = (new SpokenName(key), new SpokenName(asked));
        return IsOfName(key) || IsOfName(asked, Match.OtherName) || keywords.Exists(row => row.IsMostOf(name) || row.MuscleWithin(typed) > 0);
    }

    /// <summary>Whether it is a name, or a part of one.</summary>
    private bool IsOfName(string key, Match closeness = Match.Within)
    {
        var typed = new SpokenName(key);
        return typed.Letters.Length > 0 && keywords.Exists(row => row.ClosenessTo(typed) <= closeness);
    }

    /// <summary>Those that have it for a name, or else have it in the other number.</summary>
    private List<Keyword> Called(string key)
    {
        if (!NamesByWords.TryGetValue(WordForms.Plain(key), out var name)) return [];
        return With(key) is [_, ..] same ? same : With(name);

        List<Keyword> With(string name)
        {
            var said = new SpokenName(name);
            return [.. Ranked(row => row.ClosenessTo(said) is <= Match.OtherName and var match ? match : Match.None, row => row.IsNamedWith(said)).OrderBy(row => row.Rank)];
        }
    }

    /// <summary>With the words that were meant in place of those that no name has: such as give a name together, or else the nearest ones.</summary>
    /// <param name="allowed">So many slips in each, or as many as its length bears.</param>
    private string Respelled(string key, double? allowed = null)
    {
        List<string> texts = [""];
        var (end, count) = (0, 0);
        var isAlone = WordForms.TellingWords(key).Count < 2;
        var known = isAlone ? Words : MoreWords;
        foreach (var range in WordPlaces().EnumerateMatches(key))
        {
            var (before, word) = (key[end..range.Index], key.Substring(range.Index, range.Length));
            (end, count) = (range.Index + range.Length, count + 1);
            var isKnown = known.Knows(word);
            var meant = IdleWords.Contains(word) || IdleWords.Asks(word) || (isKnown && (isAlone || known.Has(word))) ? [] : known.Meant(word, allowed, mayBegin: allowed is null && end == key.Length, isAlone);
            if (isKnown || meant.Count == 0) meant.Insert(0, word);
            texts = [.. (from text in texts from other in meant select text + before + other).Take(MostRespelled)];
        }

        return (count > 1 ? texts.Find(text => NamesByWords.ContainsKey(WordForms.Plain(text))) : null) ?? texts[0] + key[end..];
    }

    /// <summary>Shorter ones are on their way, or mean nothing.</summary>
    [GeneratedRegex("[a-z]{3,}")]
    private static partial Regex WordPlaces();
}
