using System.Text.RegularExpressions;

namespace Osmer.Content.Acupuncture;

/// <summary>
/// The names of points as books wrote them before pinyin: Ho Ku for Hegu, Tsu San Li for Zusanli. They are as Wade and Giles taught,
/// but without the marks, which hardly any of those books has.
/// </summary>
internal static partial class OldSpelling
{
    private static readonly Dictionary<string, string> Whole = new()
    {
        ["zhi"] = "chih", ["chi"] = "chih", ["shi"] = "shih", ["ri"] = "jih", ["zi"] = "tzu", ["ci"] = "tzu", ["si"] = "ssu",
        ["yi"] = "i", ["ye"] = "yeh", ["yan"] = "yen", ["you"] = "yu", ["er"] = "erh", ["e"] = "o",
        ["ge"] = "ko", ["ke"] = "ko", ["he"] = "ho", ["gui"] = "kuei", ["kui"] = "kuei", ["guo"] = "kuo", ["kuo"] = "kuo", ["huo"] = "huo", ["shuo"] = "shuo",
    };

    private static readonly Dictionary<string, string> Beginnings = new()
    {
        ["zh"] = "ch", ["ch"] = "ch", ["sh"] = "sh", ["b"] = "p", ["d"] = "t", ["g"] = "k", ["j"] = "ch", ["q"] = "ch", ["x"] = "hs", ["r"] = "j", ["z"] = "ts", ["c"] = "ts",
    };

    private static readonly Dictionary<string, string> Endings = new()
    {
        ["ian"] = "ien", ["ie"] = "ieh", ["ue"] = "ueh", ["ve"] = "ueh", ["uo"] = "o", ["ong"] = "ung", ["iong"] = "iung", ["v"] = "u",
    };

    /// <summary>What hardly anybody minded, so that Chih Tse also stands as Chi Tse.</summary>
    private static readonly Dictionary<string, string> Careless = new() { ["chih"] = "chi", ["shih"] = "shi", ["ssu"] = "szu", ["i"] = "yi", ["tzu"] = "tsu", ["yeh"] = "ye", ["erh"] = "er" };

    /// <summary>In one word, so that no syllable of it is taken for a word.</summary>
    public static IEnumerable<string> Of(IReadOnlyCollection<string> syllables)
    {
        var old = syllables.Select(Of).ToList();
        return new[] { string.Concat(old), string.Concat(old.Select(syllable => Careless.GetValueOrDefault(syllable, syllable))) }.Distinct().Except([string.Concat(syllables)]);
    }

    private static string Of(string syllable)
    {
        if (Whole.TryGetValue(syllable, out var whole)) return whole;
        var parts = Parts().Match(syllable);
        var (beginning, ending) = (parts.Groups[1].Value, parts.Groups[2].Value);
        return Beginnings.GetValueOrDefault(beginning, beginning) + Endings.GetValueOrDefault(ending, ending);
    }

    [GeneratedRegex("^([zcs]h|[^aeiouv]?)(.+)$")]
    private static partial Regex Parts();
}
