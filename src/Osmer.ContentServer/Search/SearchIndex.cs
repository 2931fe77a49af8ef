using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using ToolGood.Words.Pinyin;

namespace Osmer.ContentServer;

/// <summary>The search tables of one language, and the order in which their names answer a keyword.</summary>
internal sealed partial class SearchIndex
{
    /// <summary>What people add to a name though it isn't part of it.</summary>
    private static readonly HashSet<string> Fillers = ["a", "the", "of", "in", "left", "right", "muscle", "muscles", "bone", "bones"];

    /// <summary>The same in a language that writes no blanks.</summary>
    private static readonly string[] JoinedFillers = ["穴位", "穴", "左侧", "右侧", "左", "右"];

    /// <summary>Of names that only resemble what was typed nobody reads more.</summary>
    private const int MostNear = 12;

    /// <summary>Two letters shorten too many names; those that people use are among the other names.</summary>
    private const int FewestInitials = 3;

    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    private readonly List<Keyword> keywords;
    private readonly ILookup<string, JObject> byName;
    private List<string>? basicNames;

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

    /// <summary>Names that answer a keyword, the closest first; those of the body come before acupoints.</summary>
    public List<string> Suggest(string key)
    {
        var isShort = key.Length >= FewestInitials && key.All(char.IsAsciiLetterUpper);
        key = TypedLetters.Of(key);
        var written = TypedLetters.WithNumerals(key);
        if (byName.Contains(written)) key = written;
        var typed = new SpokenName(key);
        if (typed.Letters.Length == 0) return [];
        var hasNumber = key.Any(char.IsAsciiDigit);
        // "Left lung" is the lung before it is a lobe or fissure of it.
        var bare = new SpokenName(string.Join(' ', key.Split(' ').Where(word => !Fillers.Contains(word))));
        var saysMore = bare.Letters.Length > 0 && bare.Letters != typed.Letters;
        var found = Ranked(row => row.ClosenessTo(typed, isShort) is var match && match > Match.OtherName && saysMore && row.ClosenessTo(bare) <= Match.OtherName ? Match.OtherName : match);
        if (found.Count == 0 && written != key) return Suggest(written);
        key = NearName.InEnglish(key) ?? key;
        if (found.Count == 0 && WordsOf(key) is { Count: > 0 } words) found = Ranked(row => words.Max(forms => forms.Min(form => row.ClosenessTo(form))));
        if (found.Count == 0 && !hasNumber && string.Concat(WordsHelper.GetPinyin(key).Where(char.IsLetter)) is { Length: > 0 } sound)
            found = Ranked(row => row.Pinyin.Contains(sound, AnyCase) ? Match.Within : Match.None);
        return found.Count == 0 && !hasNumber && key.All(char.IsAscii) ? NearTo(new NearName(key)) : found;
    }

    public IEnumerable<JObject> Search(string key) => Suggest(key).SelectMany(Named);

    public IEnumerable<JObject> Named(string name) => byName[name];

    private List<string> Ranked(Func<Keyword, Match> closeness) =>
    [
        .. keywords.Select(row => (Row: row, Match: closeness(row))).Where(pair => pair.Match < Match.None)
            .OrderBy(pair => pair.Row.IsMovement && pair.Match is > Match.OtherName and < Match.Word ? Match.Word : pair.Match)
            .ThenBy(pair => pair.Row.Rank)
            .ThenBy(pair => pair.Row.PlaceOnLine)
            .ThenBy(pair => pair.Row.Name.Length)
            .Select(pair => pair.Row.Name)
            .Distinct(),
    ];

    private List<string> NearTo(NearName typed) =>
    [
        .. keywords.Select(row => (Row: row, Distance: row.NearNames.Min(typed.DistanceTo))).Where(pair => pair.Distance is not null)
            .OrderBy(pair => pair.Distance)
            .ThenBy(pair => pair.Row.Rank)
            .ThenBy(pair => pair.Row.Name.Length)
            .Select(pair => pair.Row.Name)
            .Distinct()
            .Take(MostNear),
    ];

    /// <summary>Each word as it is, and what ends in "s" also without: "trapezius" is no plural.</summary>
    private static List<SpokenName[]> WordsOf(string key) =>
        [.. ScriptChange().Replace(JoinedFillers.Aggregate(key, (text, filler) => text.Replace(filler, " ")), " ").ToLowerInvariant()
            .Split([' ', ',', '-'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(word => !Fillers.Contains(word))
            .Select(word => word.Length > 3 && word[^1] == 's' ? new[] { new SpokenName(word), new SpokenName(word.TrimEnd('s')) } : [new SpokenName(word)])];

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

        /// <param name="typed">A name, or its beginning.</param>
        /// <param name="isShort">It was typed in capitals, as initials are.</param>
        public Match ClosenessTo(SpokenName typed, bool isShort = false) =>
            names[0].Letters == typed.Letters ? Match.OwnName
            : names.Exists(name => name.Letters == typed.Letters) || sound.Equals(typed.Letters, AnyCase) ? Match.OtherName
            : (isChinese && initials.Equals(typed.Letters, AnyCase)) || (isShort && IsShortened(typed)) ? Match.Initials
            : names.Exists(name => name.BeginsWithWords(typed)) ? Match.FirstWords
            : names.Exists(name => name.Has(typed, 0)) || Pinyin.StartsWith(typed.Letters, AnyCase) ? Match.Beginning
            : names.Exists(name => name.Breaks.Any(place => name.Has(typed, place))) || initials.StartsWith(typed.Letters, AnyCase) ? Match.Word
            : IsShortened(typed) ? Match.LooseInitials
            : names.Exists(name => name.Has(typed)) ? Match.Within
            : Match.None;

        private bool IsShortened(SpokenName typed) =>
            typed.Letters.Length >= FewestInitials && names.Exists(name => name.Breaks.Count == typed.Letters.Length - 1 && name.Initials == typed.Letters);
    }
}
