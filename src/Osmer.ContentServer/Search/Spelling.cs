using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>How words are written by ear and in haste, and how far two of them lie apart.</summary>
internal static partial class Spelling
{
    /// <summary>A letter that is missing or too many, or stands for quite another.</summary>
    public const double Whole = 1;

    /// <summary>Whoever writes by ear is wrong about the vowels, and about what sounds alike.</summary>
    private const double Slight = 0.6;

    /// <summary>Of quick fingers one comes too early.</summary>
    private const double Swapped = 0.7;

    private const string Vowels = "aeiouy";

    private static readonly string[] Alike = [Vowels, "ckqgxs", "sczx", "fvw", "gj", "dt", "bp", "mn"];

    /// <summary>What each pair of small letters costs: whoever types asks for thousands at once.</summary>
    private static readonly double[] Costs = [.. from one in Letters() from other in Letters() select one == other ? 0 : Array.Exists(Alike, letters => letters.Contains(one, StringComparison.Ordinal) && letters.Contains(other, StringComparison.Ordinal)) ? Slight : Whole];

    /// <summary>As one would write down what one hears.</summary>
    public static string SoundOf(string text)
    {
        text = OpenEnd().Replace(SilentStart().Replace(text, ""), "a");
        text = text.Replace("ph", "f").Replace("ch", "k").Replace("ck", "k").Replace("th", "t").Replace("rh", "r").Replace("qu", "k").Replace("x", "ks")
            .Replace("ae", "e").Replace("oe", "e").Replace("ou", "u").Replace("ea", "e").Replace("gue", "g").Replace("scl", "sl").Replace('y', 'i').Replace('z', 's');
        var sound = new System.Text.StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i] != 'c' ? text[i] : i + 1 < text.Length && text[i + 1] is 'e' or 'i' ? 's' : 'k';
            if (sound.Length == 0 || sound[^1] != letter) sound.Append(letter);
        }

        return sound.ToString();
    }

    /// <summary>How many letters are wrong, missing, too many or out of their place, be it by two.</summary>
    public static double Slips(ReadOnlySpan<char> typed, ReadOnlySpan<char> meant)
    {
        var width = meant.Length + 1;
        var size = (typed.Length + 1) * width;
        var costs = size <= 512 ? stackalloc double[size] : new double[size];
        for (var i = 0; i <= typed.Length; i++)
        {
            for (var j = 0; j <= meant.Length; j++)
            {
                var at = (i * width) + j;
                var least = at == 0 ? 0 : double.MaxValue;
                if (i > 0) least = costs[at - width] + CostOf(typed[i - 1]);
                if (j > 0) least = Math.Min(least, costs[at - 1] + CostOf(meant[j - 1]));
                if (i > 0 && j > 0) least = Math.Min(least, costs[at - width - 1] + Between(typed[i - 1], meant[j - 1]));
                if (i > 1 && j > 1 && typed[i - 1] == meant[j - 2] && typed[i - 2] == meant[j - 1]) least = Math.Min(least, costs[at - (2 * width) - 2] + Swapped);
                if (i > 2 && j > 2 && IsMoved(typed.Slice(i - 3, 3), meant.Slice(j - 3, 3))) least = Math.Min(least, costs[at - (3 * width) - 3] + Whole);
                costs[at] = least;
            }
        }

        return costs[^1];
    }

    /// <summary>0 for the same letter, less for one that sounds alike than for any other.</summary>
    public static double Between(char typed, char meant) =>
        typed == meant ? 0 : char.IsAsciiLetterLower(typed) && char.IsAsciiLetterLower(meant) ? Costs[((typed - 'a') * 26) + meant - 'a'] : Whole;

    private static double CostOf(char letter) => letter is 'a' or 'e' or 'i' or 'o' or 'u' or 'y' ? Slight : Whole;

    /// <summary>One letter stands before the two others, or behind them: "tounge".</summary>
    private static bool IsMoved(ReadOnlySpan<char> typed, ReadOnlySpan<char> meant) =>
        (typed[0] == meant[2] && typed[1] == meant[0] && typed[2] == meant[1]) || (typed[2] == meant[0] && typed[0] == meant[1] && typed[1] == meant[2]);

    private static IEnumerable<char> Letters() => Enumerable.Range('a', 26).Select(letter => (char)letter);

    /// <summary>"Aorter" for the aorta, "liva" for the liver.</summary>
    [GeneratedRegex("(?<=..)(?:[aeiou]r|re)(?=s?$)")]
    private static partial Regex OpenEnd();

    /// <summary>As in "knee" and "wrist".</summary>
    [GeneratedRegex("^(?:k(?=n)|g(?=n)|w(?=r)|p(?=[nst]))")]
    private static partial Regex SilentStart();
}
