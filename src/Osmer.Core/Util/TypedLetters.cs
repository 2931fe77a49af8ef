using System.Globalization;
using System.Text.RegularExpressions;

namespace Osmer.Core.Util;

/// <summary>Writes what somebody typed in the letters of the names: simplified ones for traditional, narrow ones for those as wide as Chinese, and pinyin without its tones.</summary>
static partial class TypedLetters
{
    private const string Toned = "āáǎàēéěèêīíǐìōóǒòūúǔùǖǘǚǜ", Plain = "aaaaeeeeeiiiioooouuuuvvvv";

    private static readonly Lazy<Dictionary<char, char>> Simplified = new(Read);

    public static string Of(string text) =>
        Umlaut().Replace(string.Concat(text.Select(letter => char.ToLowerInvariant(Narrow(letter))).Select(letter => Simplified.Value.GetValueOrDefault(letter, letter))
            .Where(letter => char.GetUnicodeCategory(letter) != UnicodeCategory.NonSpacingMark)), "v").Replace('ü', 'u');

    /// <summary>The same with its digits as Chinese names write them: 足三里 for 足3里, 第十二胸椎 for 第12胸椎.</summary>
    public static string WithNumerals(string text) => Number().Replace(text, number => NumeralOf(int.Parse(number.Value, CultureInfo.InvariantCulture)));

    /// <summary>Pinyin without the numbers that stand for its tones: "zu san li" for "zu2 san1 li3". Ask only for what nothing else answers, for "li4" is a point.</summary>
    public static string WithoutToneNumbers(string text) => WithToneNumbers().IsMatch(text) ? string.Concat(text.Where(letter => !char.IsAsciiDigit(letter))) : text;

    private static char Narrow(char letter)
    {
        const char WideBlank = '\u3000', FirstWide = '！', LastWide = '～';
        return letter switch
        {
            WideBlank => ' ',
            >= FirstWide and <= LastWide => (char)(letter - FirstWide + '!'),
            _ => letter,
        };
    }

    private static string NumeralOf(int number)
    {
        const string Digits = "零一二三四五六七八九";
        var (tens, ones) = (number / 10, number % 10);
        if (tens == 0) return $"{Digits[ones]}";
        return $"{(tens > 1 ? Digits[tens] : "")}十{(ones > 0 ? Digits[ones] : "")}";
    }

    /// <summary>Pinyin writes it so where a "u" would be another sound; old books did elsewhere, too, as in "Hsüeh Hai".</summary>
    [GeneratedRegex("(?<=[ln])ü")]
    private static partial Regex Umlaut();

    [GeneratedRegex("^(?:[bcdfghjklmnpqrstwxyz]{0,2}[aeiouv]+(?:ng?|r)?[1-5] *)+$")]
    private static partial Regex WithToneNumbers();

    /// <summary>Beside a Chinese letter: T12 stays as it is.</summary>
    [GeneratedRegex(@"(?<![0-9a-z])[0-9]{1,2}(?=\p{IsCJKUnifiedIdeographs})|(?<=\p{IsCJKUnifiedIdeographs})[0-9]{1,2}(?![0-9a-z])")]
    private static partial Regex Number();

    /// <summary>Each line has a simplified letter, then the traditional ones that it stands for.</summary>
    private static Dictionary<char, char> Read()
    {
        using var lines = new StreamReader(typeof(TypedLetters).Assembly.GetManifestResourceStream("TraditionalLetters.txt")!);
        var letters = Toned.Zip(Plain).ToDictionary(pair => pair.First, pair => pair.Second);
        while (lines.ReadLine() is { Length: > 0 } line)
            foreach (var traditional in line.AsSpan(1)) letters[traditional] = line[0];
        return letters;
    }
}
