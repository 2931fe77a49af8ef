using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using ToolGood.Words.Pinyin;

namespace Osmer.ContentServer;

/// <summary>The search tables of one language, and the order in which their names answer a keyword.</summary>
internal sealed partial class SearchIndex
{
    /// <summary>What people add to a name though it isn't part of it.</summary>
    private static readonly HashSet<string> Fillers =
    [
        "a", "the", "of", "in", "left", "right", "sinister", "sinistra", "sinistrum", "dexter", "dextra", "dextrum", "muscle", "muscles", "bone", "bones",
        "pain", "ache", "injury", "tear", "torn", "strain", "sprain", "fracture", "fractured", "broken", "syndrome",
    ];

    /// <summary>The same in a language that writes no blanks.</summary>
    private static readonly string[] JoinedFillers = ["穴位", "穴", "左侧", "右侧", "左", "右"];

    /// <summary>Of names that only resemble what was typed nobody reads more.</summary>
    private const int MostNear = 12;

    private const double OneSlip = 1;

    /// <summary>Two letters shorten too many names; those that people use are among the other names.</summary>
    private const int FewestInitials = 3;

    /// <summary>Two Chinese letters, one here and one there, stand in too many names.</summary>
    private const int FewestInOrder = 3;

    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    private readonly List<Keyword> keywords;
    private readonly ILookup<string, JObject> byName;
    private List<string>? basicNames;
    private HashSet<string>? knownWords;

    public SearchIndex(string database)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        connection.Open();
        keywords = Read(connection, "srch_keyword").ConvertAll(row => new Keyword(row));
        Resources = Read(connection, "srch_res");
        byName = Resources.ToLookup(row => $"{row["res_name"]}");
    }

    public IReadOnlyList<JObject> Resources { get; }

    /// <summary>Names first that many others are built on, such as those of the large bones and organs.</summary>
    public IReadOnlyList<string> BasicNames => basicNames ??= RankByUse();

    private HashSet<string> KnownWords => knownWords ??= [.. keywords.SelectMany(row => row.NearNames).SelectMany(name => name.Words)];

    /// <summary>Names that answer a keyword, the closest first; those of the body come before acupoints.</summary>
    public List<string> Suggest(string key)
    {
        var isShort = key.Length >= FewestInitials && key.All(char.IsAsciiLetterUpper);
        key = TypedLetters.Of(key);
        var written = TypedLetters.WithNumerals(key);
        if (byName.Contains(written)) key = written;
        return Answers(key, isShort).FirstOrDefault(found => found.Count > 0) ?? [];
    }

    public IEnumerable<JObject> Search(string key) => Suggest(key).SelectMany(Named);

    public IEnumerable<JObject> Named(string name) => byName[name];

    /// <param name="closeness">How a row answers.</param>
    /// <param name="typed">Names that have it themselves come before those that are only also called something with it: 韧带 means ligaments before the liver.</param>
    private List<string> Ranked(Func<Keyword, Match> closeness, SpokenName? typed = null) =>
    [
        .. keywords.Select(row => (Row: row, Match: closeness(row))).Where(pair => pair.Match < Match.None)
            .OrderBy(pair => pair.Row.IsMovement && pair.Match is > Match.OtherName and < Match.Word ? Match.Word : pair.Match)
            .ThenBy(pair => pair.Row.Rank)
            .ThenBy(pair => typed is null || pair.Row.IsNamedWith(typed) ? 0 : 1)
            .ThenBy(pair => pair.Row.PlaceOnLine)
            .ThenBy(pair => pair.Row.Name.Length)
            .Select(pair => pair.Row.Name)
            .Distinct(),
    ];

    /// <summary>What each way to understand a keyword finds. The next is gone only when all before found nothing.</summary>
    private IEnumerable<List<string>> Answers(string key, bool isShort)
    {
        var typed = new SpokenName(key);
        if (typed.Letters.Length == 0) yield break;
        // "Left lung" is the lung before it is a lobe or fissure of it.
        var bare = new SpokenName(string.Join(' ', key.Split(' ').Where(word => !Fillers.Contains(word))));
        var saysMore = bare.Letters.Length > 0 && bare.Letters != typed.Letters;
        yield return Ranked(row => row.ClosenessTo(typed, isShort) is var match && match > Match.Initials && saysMore && row.ClosenessTo(bare) <= Match.OtherName ? Match.Initials : match, typed);
        foreach (var said in new[] { TypedLetters.WithNumerals(key), WordForms.Learned(key) })
            if (said != key) yield return Suggest(said);
        key = NearName.InEnglish(key) ?? key;
        if (WordsOf(key) is { Count: > 0 } words) yield return Ranked(row => row.ClosenessTo(words));
        if (WordsHelper.HasChinese(key))
        {
            if (new SpokenName(Bare(key)) is { Letters.Length: >= FewestInOrder } parts) yield return Ranked(row => row.HasInOrder(parts) ? Match.Within : Match.None);
        }

        if (key.Any(char.IsAsciiDigit)) yield break;
        if (string.Concat(WordsHelper.GetPinyin(key).Where(char.IsLetter)) is { Length: > 0 } sound) yield return Ranked(row => row.SoundsLike(sound, WordsHelper.HasChinese(key)) ? Match.Within : Match.None);
        if (key.All(char.IsAscii)) yield return NearTo(new NearName(key, KnownWords));
    }

    private List<string> NearTo(NearName typed)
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
                .Select(pair => pair.Row.Name)
                .Distinct()
                .Take(MostNear),
        ];
    }

    private static string Bare(string key) => JoinedFillers.Aggregate(Complaint().Replace(key, ""), (text, filler) => text.Replace(filler, " "));

    /// <summary>Each word in all its forms.</summary>
    private static List<SpokenName[]> WordsOf(string key) =>
        [.. ScriptChange().Replace(Bare(key), " ").ToLowerInvariant()
            .Split([' ', ',', '-'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(word => !Fillers.Contains(word))
            .Select(word => WordForms.Of(word).Select(form => new SpokenName(form)).ToArray())];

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

    /// <summary>How a name answers what was typed, the closest first.</summary>
    private enum Match
    {
        OwnName,
        OtherName,
        Initials,
        FirstWords,
        Beginning,
        Word,
        LooseInitials,
        Within,
        None,
    }

    [GeneratedRegex(@"(?:^|;)(?:LU|LI|ST|SP|HT|SI|BL|KI|PC|TE|GB|LR|GV|CV)(\d+)(?:;|$)")]
    private static partial Regex PointCode();

    /// <summary>What ails a structure says nothing about which it is.</summary>
    [GeneratedRegex("(?:综合征|疼痛|酸痛|疼|痛|骨折|断裂|撕裂|损伤|拉伤|扭伤|劳损|脱位|脱臼|发炎|炎|增生|囊肿|肌瘤|肿瘤|癌|溃疡|出血|梗塞|积水)+$")]
    private static partial Regex Complaint();

    /// <summary>Between a name and its code, as in 合谷LI4.</summary>
    [GeneratedRegex(@"(?<=\p{IsCJKUnifiedIdeographs})(?=[a-zA-Z])|(?<=[a-zA-Z0-9])(?=\p{IsCJKUnifiedIdeographs})")]
    private static partial Regex ScriptChange();

    private sealed class Keyword(JObject row)
    {
        private readonly List<SpokenName> names = [.. $"{row["res_name"]};{row["keyword_list"]}".Split(';').Select(name => new SpokenName(name))];
        private readonly string sound = $"{row["keyword_pinyin"]}", initials = $"{row["keyword_cqlszx"]}";

        /// <summary>Whoever searches English names means a word by two or three letters, and no initials.</summary>
        private readonly bool isChinese = WordsHelper.HasChinese($"{row["res_name"]}");

        public string Name { get; } = $"{row["res_name"]}";

        /// <summary>How the name sounds, then its other names: people say 心脏 for 心.</summary>
        public string Pinyin { get; } =
            $"{row["keyword_pinyin"]};{WordsHelper.GetPinyin(string.Join(';', $"{row["keyword_list"]}".Split(';').Where(name => !new SpokenName(name).IsCode)))}";

        /// <summary>Exercises are called after muscles, which are meant by "bicep" rather than "Biceps curl".</summary>
        public bool IsMovement { get; } = $"{row["res_type"]}" == "animation";

        /// <summary>The body comes first, then what it does, then its acupoints.</summary>
        public int Rank => IsMovement ? 1 : $"{row["res_type"]}".StartsWith("acu", StringComparison.Ordinal) ? 2 : 0;

        /// <summary>Those in Latin letters; only they are misspelt.</summary>
        public IReadOnlyList<NearName> NearNames => field ??= [.. $"{row["res_name"]};{row["keyword_list"]}".Split(';').Where(name => !WordsHelper.HasChinese(name)).Select(name => new NearName(name))];

        /// <summary>An acupoint's number on its meridian, and those that lie on none behind them; 0 for all else.</summary>
        public int PlaceOnLine { get; } = PointCode().Match($"{row["keyword_list"]}") is { Success: true } code
            ? int.Parse(code.Groups[1].Value, System.Globalization.CultureInfo.InvariantCulture)
            : $"{row["res_type"]}" == "acu_single" ? int.MaxValue : 0;

        public bool IsNamedWith(SpokenName typed) => names[0].Has(typed);

        /// <param name="typed">A name, or its beginning.</param>
        /// <param name="isShort">It was typed in capitals, as initials are.</param>
        public Match ClosenessTo(SpokenName typed, bool isShort = false)
        {
            if (names[0].Letters == typed.Letters) return Match.OwnName;
            var closest = names.Min(name => ClosenessOf(name, typed));
            return closest == Match.OtherName || sound.Equals(typed.Letters, AnyCase) ? Match.OtherName
                : (isChinese && initials.Equals(typed.Letters, AnyCase)) || (isShort && IsShortened(typed)) ? Match.Initials
                : closest <= Match.Beginning ? closest
                : Pinyin.StartsWith(typed.Letters, AnyCase) ? Match.Beginning
                : closest == Match.Word || initials.StartsWith(typed.Letters, AnyCase) ? Match.Word
                : IsShortened(typed) ? Match.LooseInitials
                : closest;
        }

        /// <param name="words">Each in its forms. A name must have them all, or it and the own name together: "behind the ear" is no rear end that is also called a behind.</param>
        public Match ClosenessTo(IReadOnlyCollection<SpokenName[]> words)
        {
            // A code may stand beside any name.
            if (words.Any(forms => forms[0].Letters.Any(char.IsAsciiDigit))) return words.Max(forms => forms.Min(form => ClosenessTo(form)));
            var closest = names.Min(name => words.Max(forms => ClosenessOf(name, forms)));
            return closest == Match.None && names.Exists(name => words.All(forms => ClosenessOf(name, forms) < Match.None || ClosenessOf(names[0], forms) < Match.None)) ? Match.Within : closest;
        }

        /// <param name="sound">Pinyin.</param>
        /// <param name="isWritten">Other letters than those of the name were typed, which only sound alike; else the pinyin itself, of whichever part.</param>
        public bool SoundsLike(string sound, bool isWritten) =>
            isWritten ? Pinyin.Split(';').Any(name => name.StartsWith(sound, AnyCase)) : Pinyin.Contains(sound, AnyCase);

        /// <summary>Chinese names are also typed without a part of them: 股骨髁 for 股骨内侧髁.</summary>
        public bool HasInOrder(SpokenName typed) => names.Exists(name => name.HasInOrder(typed));

        private static Match ClosenessOf(SpokenName name, SpokenName[] forms) => forms.Min(form => ClosenessOf(name, form));

        private static Match ClosenessOf(SpokenName name, SpokenName typed) =>
            name.Letters == typed.Letters ? Match.OtherName
            : name.BeginsWithWords(typed) ? Match.FirstWords
            : name.Has(typed, 0) ? Match.Beginning
            : name.Breaks.Any(place => name.Has(typed, place)) ? Match.Word
            : name.Has(typed) ? Match.Within
            : Match.None;

        private bool IsShortened(SpokenName typed) =>
            typed.Letters.Length >= FewestInitials && names.Exists(name => name.Breaks.Count == typed.Letters.Length - 1 && name.Initials == typed.Letters);
    }
}
