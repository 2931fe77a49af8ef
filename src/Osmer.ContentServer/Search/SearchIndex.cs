using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using ToolGood.Words.Pinyin;

namespace Osmer.ContentServer;

/// <summary>The search tables of one language, and the order in which their names answer a keyword.</summary>
internal sealed partial class SearchIndex
{
    /// <summary>Of names that only resemble what was typed nobody reads more.</summary>
    private const int MostNear = 12;

    private const double OneSlip = 1;

    /// <summary>Two letters shorten too many names; those that people use are among the other names.</summary>
    private const int FewestInitials = 3;

    private const int MostInitials = 4;

    /// <summary>Two Chinese letters, one here and one there, stand in too many names.</summary>
    private const int FewestInOrder = 3;

    private const string Bone = "bone", Muscle = "muscle";

    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    private readonly List<Keyword> keywords;
    private readonly AskedMuscles asked;
    private readonly AskedOrgans organs;
    private readonly AskedPlaces places;
    private readonly AskedPoints points;
    private readonly ILookup<string, JObject> byName;
    private List<string>? basicNames;
    private HashSet<string>? knownWords;

    public SearchIndex(ContentDatabase database)
    {
        Resources = database.Read("srch_res");
        byName = Resources.ToLookup(row => $"{row["res_name"]}");
        keywords = database.Read("srch_keyword")
            .ConvertAll(row => new Keyword(row, TissueOf(Named($"{row["res_name"]}").FirstOrDefault(resource => $"{resource["res_type"]}" == $"{row["res_type"]}"))));
        asked = new AskedMuscles(database.Read("srch_word"), database.Read("srch_action"));
        var called = keywords.Where(row => row.IsOfBody).ToLookup(row => row.Name, row => row.Nicknames);
        organs = new AskedOrgans(database.Read("srch_organ_word"), database.Read("srch_organ"), name => called[name].SelectMany(names => names));
        places = new AskedPlaces(database.Read("srch_place"), keywords.SelectMany(row => row.OwnNames));
        // Points of the ear that are called as organs would bring those.
        var spheres = Resources.Where(row => $"{row["res_type"]}" == "acu_single" && Named($"{row["res_name"]}").All(IsOfPoints)).ToLookup(row => $"{row["res_no"]}", row => $"{row["res_name"]}");
        // What ails somebody he may say in either language.
        var texts = database.Read("acu_submodel").Concat(database.Twin is { Exists: true } twin ? twin.Read("acu_submodel") : []);
        HashSet<string> taught = [.. database.Read("srch_point").Select(row => $"{row["code"]}")];
        points = new AskedPoints([.. from row in texts from name in spheres[$"{row["qiu"]}"] select (name, $"{row["zhuzhi"]}", taught.Contains($"{row["code"]}"))]);
    }

    public IReadOnlyList<JObject> Resources { get; }

    /// <summary>Names first that many others are built on, such as those of the large bones and organs.</summary>
    public IReadOnlyList<string> BasicNames => basicNames ??= RankByUse();

    private HashSet<string> KnownWords => knownWords ??= [.. keywords.SelectMany(row => row.NearNames).SelectMany(name => name.Words)];

    /// <summary>Names that answer a keyword, the closest first; those of the body come before acupoints, unless these are asked for.</summary>
    public List<string> Suggest(string key)
    {
        var isShort = key.Length >= FewestInitials && key.All(char.IsAsciiLetterUpper);
        key = PieceOfTube().Replace(TypedLetters.Of(key), "条");
        if (ToSee().Replace(key, "").Trim() is { Length: > 0 } seen) key = seen;
        if (AskedPoints.AreToAvoid(key)) return [.. ViewsOfPoints(key).Select(row => row.Name)];
        var written = TypedLetters.WithNumerals(key);
        var treating = points.Against(key, IsNamed(key));
        // Who asks for points against something wants no nerve.
        if (treating.Count > 0 && AskedPoints.AreAsked(key)) return [.. treating];
        return [.. Find(byName.Contains(written) ? written : key, isShort).Select(row => row.Name).Concat(treating).Distinct()];
    }

    /// <summary>Reads what the first search would else wait for.</summary>
    public void Prepare() => _ = (BasicNames, Words, MoreWords, NamesByWords);

    public IEnumerable<JObject> Search(string key) => Suggest(key).SelectMany(Named);

    public IEnumerable<JObject> Named(string name) => byName[name];

    /// <param name="closeness">How a row answers.</param>
    /// <param name="isNamed">Names that have what was typed themselves come before those that are only also called something with it: 韧带 means ligaments before the liver.</param>
    private List<Keyword> Ranked(Func<Keyword, Match> closeness, Func<Keyword, bool>? isNamed = null) =>
    [
        .. keywords.Select(row => (Row: row, Match: closeness(row))).Where(pair => pair.Match < Match.None)
            .OrderBy(pair => pair.Row.IsMovement && pair.Match is > Match.OtherName and < Match.Word ? Match.Word : pair.Match)
            .ThenBy(pair => pair.Row.Rank)
            .ThenBy(pair => isNamed is null || isNamed(pair.Row) ? 0 : 1)
            .ThenBy(pair => pair.Row.PlaceOnLine)
            .ThenBy(pair => pair.Row.Name.Length)
            .Select(pair => pair.Row),
    ];

    /// <summary>What each way to understand a keyword finds. The next is gone only when all before found nothing.</summary>
    /// <param name="isShort">It was typed in capitals, as initials are.</param>
    /// <param name="inParts">Also by some of its words alone, and by how it sounds: 腓肠机 is meant for 腓肠肌.</param>
    private IEnumerable<List<Keyword>> Answers(string key, bool isShort, bool inParts)
    {
        var typed = new SpokenName(key);
        if (typed.Letters.Length == 0) yield break;
        if (IdleWords.WithPoints(key) is var points && points != key)
        {
            yield return Find(points, inParts: false).FindAll(row => row.HasPoints);
            // Who looks for a point against insomnia doesn't mean the brain.
            yield return NamedIn(key, key).FindAll(IsPoint);
            yield return Find(IdleWords.WithoutPoints(points), inParts: false).FindAll(IsPoint);
            yield return ViewsOfPoints(key);
        }

        // "Left lung" is the lung before it is a lobe or fissure of it.
        var bare = new SpokenName(string.Join(' ', IdleWords.LeftOut(key).Split(' ').Where(word => !IdleWords.Contains(word))));
        var saysMore = bare.Letters.Length > 0 && bare.Letters != typed.Letters;
        var english = NearName.InEnglish(key);
        var words = WordsOf(english ?? key);
        var tissue = IdleWords.TissueIn(key);
        var more = english is null ? WordsOf(key, withTissues: true) : words;
        // With "glan" rather a gland begins than the glans.
        var kinds = places.KindsBegun(key).Select(kind => new SpokenName(kind)).DefaultIfEmpty(typed).ToList();
        var named = Ranked(row => row.ClosenessTo(typed, isShort) is var match && match > Match.Initials && (IsBare(row) || row.IsSaidWith(more)) ? Match.Initials : match, row => kinds.Exists(row.IsNamedWith));
        // The man has a breastbone, but who types "breast" there doesn't mean that.
        if (IdleWords.IsEverywhere(key)) named.RemoveAll(row => row.ClosenessTo(typed) > Match.Beginning);
        yield return named.Exists(row => row.HasForName(typed) && IsOfOneSex(row)) ? named.FindAll(row => row.HasInName(typed)) : named;
        if (IdleWords.IsEverywhere(key)) yield break;
        // "SIJ" is neither a part of a word nor a slip.
        if (isShort && key.Length <= MostInitials) yield break;
        foreach (var written in new[] { TypedLetters.WithNumerals(key), WordForms.WithOrdinals(key), TypedLetters.WithoutToneNumbers(key), IdleWords.WithoutPointOfCode(key), IdleWords.Asked(key) })
            if (written != key) yield return Find(written, inParts: inParts);
        // 肚子的骨头 is no 腹骨, which sounds like 跗骨.
        var learned = WordForms.Learned(key);
        if (learned != key) yield return Find(learned, inParts: false);
        key = english ?? key;
        // "Extension of the wrist" is no movement that is shown, but has its muscles.
        if (Doing(key) is { } doing)
        {
            yield return Ranked(row => row.IsMovement && words.Count > 0 ? row.ClosenessTo(words) : Match.None);
            yield return doing;
        }

        if (more.Count > words.Count && words.Count > 0) yield return Ranked(row => row.ClosenessTo(more));
        if (tissue is not null && words.Count > 0) yield return Ranked(row => row.Tissue == tissue ? row.ClosenessTo(words) : Match.None);
        // "The biggest bone of the body" is no muscle.
        if (words.Count > 0) yield return Ranked(row => tissue is null || row.Tissue is null ? row.ClosenessTo(words) : Match.None, row => row.IsNamedWith(words));
        var isChinese = WordsHelper.HasChinese(key);
        if (isChinese && new SpokenName(IdleWords.LeftOut(key)) is { Letters.Length: >= FewestInOrder } parts) yield return Ranked(row => row.HasInOrder(parts) ? Match.Within : Match.None);
        var hasNumber = key.Any(char.IsAsciiDigit);
        if (inParts && !hasNumber && string.Concat(WordsHelper.GetPinyin(key).Where(char.IsLetter)) is { Length: > 0 } sound) yield return Ranked(row => row.SoundsLike(sound, isChinese) ? Match.Within : Match.None, row => row.IsPronounced(sound));
        // A fever has no place, and is no slip of another word.
        if (!inParts || (!isChinese && WordForms.TellingWords(key).Count == 0)) yield break;
        // Whoever writes a muscle's name and more means that muscle.
        var spoken = new SpokenName(learned);
        if (keywords.Max(row => row.MuscleWithin(spoken)) is > 0 and var longest) yield return Ranked(row => row.MuscleWithin(spoken) == longest ? Match.Within : Match.None);
        if (AskedOrgans.AreAsked(key))
        {
            // Hardly a slip is forgiven, for there may be no such organ.
            if (Respelled(key, SlightSlip) is var slight && slight != key) yield return Find(slight, inParts: false);
            // The organ that gets gallstones is not the one that he names himself.
            HashSet<string> said = [.. WordForms.PlainWords(key)];
            yield return NamedIn(key, key).FindAll(row => !row.IsNamedIn(typed, said));
            yield break;
        }

        if (IdleWords.AsksForMuscle(key))
        {
            // "Oepns" is "opens". No name that looks like a word of the question is meant.
            if (Doing(Respelled(key)) is { } meant) yield return meant;
        }
        else if (!hasNumber && key.All(char.IsAscii))
        {
            var respelled = english is null ? Respelled(key) : key;
            if (respelled != key) yield return OfTissue(Find(respelled, inParts: false));
            if (english is null && more.Count > 1)
            {
                yield return OfTissue(NamedIn(key, respelled));
                // Of a sentence without any name hardly a slip is forgiven: it may mean none.
                var near = Respelled(key, SlightSlip);
                yield return OfTissue(NamedIn(near, near));
            }

            yield return OfTissue(NearTo(new NearName(key, KnownWords)));
        }

        if (learned != key) yield return NamedIn(learned, learned);
        yield return NamedIn(key, key);
        // Of "muscle fatigue" at least one word is plain.
        if (tissue is not null && !IdleWords.AsksForMuscle(key)) yield return Called(tissue);

        // "Muscle knots" are no testes.
        List<Keyword> OfTissue(List<Keyword> found) => tissue is null ? found : found.FindAll(row => row.Tissue == tissue);

        // Points of the ear that are called as organs are would bring those.
        bool IsPoint(Keyword row) => row.IsPoint && Named(row.Name).All(IsOfPoints);

        // The foot is no muscle, but the deltoid is.
        bool IsBare(Keyword row) => saysMore && (tissue is null || row.Tissue == tissue) && row.ClosenessTo(bare) <= Match.OtherName;
    }

    private List<Keyword> ViewsOfPoints(string key) => Find(WordsHelper.HasChinese(key) ? "腧穴" : "points", inParts: false).FindAll(row => row.HasPoints);

    /// <summary>"Kidney infection" says more than any name, but it says which organ.</summary>
    /// <param name="key">What was typed.</param>
    /// <param name="respelled">The same with what was meant for words that no name has. They only help those that one has: "the fully stretched neck" is no ovary.</param>
    private List<Keyword> NamedIn(string key, string respelled)
    {
        // "Located in the body" is no body of the pancreas, and "inside the liver" no insides.
        (key, respelled) = (WholeBody().Replace(key, ""), WholeBody().Replace(respelled, ""));
        var typed = new SpokenName(key);
        HashSet<string> words = [.. WordForms.TellingWords(key)], meant = [.. WordForms.TellingWords(respelled)];
        var longest = keywords.Max(row => row.LongestWithin(typed, words, meant));
        return longest.Typed > 0 ? Ranked(row => row.LongestWithin(typed, words, meant) == longest ? Match.Within : Match.None) : [];
    }

    /// <summary>Whether only the man or only the woman has it.</summary>
    private bool IsOfOneSex(Keyword structure) => Named(structure.Name).Select(row => $"{row["moudle_name"]}").Where(body => body.Length > 0).Distinct().Count() == 1;

    private List<Keyword> NearTo(NearName typed)
    {
        var near = keywords.Select(row => (Row: row, Distance: row.NearNames.Min(typed.DistanceTo))).Where(pair => pair.Distance is not null).ToList();
        // Beside a name that is meant, those that need another slip are others.
        var furthest = near.Min(pair => pair.Distance) + OneSlip;
        return
        [
            .. near.Where(pair => pair.Distance < furthest)
                .OrderBy(pair => pair.Distance)
                .ThenBy(pair => pair.Row.Rank)
                .ThenBy(pair => pair.Row.Name.Length)
                .Select(pair => pair.Row)
                .DistinctBy(row => row.Name)
                .Take(MostNear),
        ];
    }

    /// <summary>Each word in all its forms. A sign between words, such as "&amp;", is none.</summary>
    private static List<SpokenName[]> WordsOf(string key, bool withTissues = false) =>
        [.. ScriptChange().Replace(IdleWords.LeftOut(key), " ").ToLowerInvariant()
            .Split([' ', ',', '-'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(word => word.Any(char.IsLetterOrDigit) && (!IdleWords.Contains(word) || (withTissues && IdleWords.IsTissue(word))))
            .Select(word => WordForms.Of(word).Select(form => new SpokenName(form)).ToArray())];

    private static bool IsOfPoints(JObject resource) => $"{resource["res_type"]}".StartsWith("acu", StringComparison.Ordinal);

    private static string? TissueOf(JObject? resource) => $"{resource?["res_type"]}" is "BZ" or "JG" or "XT" ? Bone : $"{resource?["classify"]}" switch
    {
        "Bones" or "骨骼系统" => Bone,
        "Muscles" or "肌肉系统" => Muscle,
        _ => null,
    };

    private List<string> RankByUse()
    {
        List<string> names = [.. keywords.Select(row => row.Name).Distinct()];
        var beginnings = names.SelectMany(name => Enumerable.Range(1, name.Length).Select(length => name[..length]))
            .CountBy(beginning => beginning, StringComparer.OrdinalIgnoreCase).ToDictionary(StringComparer.OrdinalIgnoreCase);
        return [.. names.OrderByDescending(beginnings.GetValueOrDefault)];
    }

    [GeneratedRegex(@"\b(?:in (?:the|your|my|our|a) (?:human )?body|inside)\b")]
    private static partial Regex WholeBody();

    /// <summary>Whoever wants to see a structure doesn't ask for the eye.</summary>
    [GeneratedRegex(@"\b(?:pictures?|pics?|photos?|images?|drawings?|diagrams?) of\b(?: (?:the|my|your|an?)\b)?|(?:给我|我?想)?看看|看一下|给我看|我?想看|长什么样子?|长啥样")]
    private static partial Regex ToSee();

    /// <summary>A tube, 一根管子, is no root canal, 根管.</summary>
    [GeneratedRegex("(?<=[一两三四几那这哪])根(?=管)")]
    private static partial Regex PieceOfTube();

    /// <summary>Between a name and its code, as in 合谷LI4.</summary>
    [GeneratedRegex(@"(?<=\p{IsCJKUnifiedIdeographs})(?=[a-zA-Z])|(?<=[a-zA-Z0-9])(?=\p{IsCJKUnifiedIdeographs})")]
    private static partial Regex ScriptChange();
}
