/*
 * Reads a formula by recursive descent: Value starts Sum, which asks Product for its terms, which
 * asks Single for its factors, and Single goes back to Sum for a bracket. They share one position,
 * passed by reference, which each moves past what it has read.
 */
using System.Globalization;

namespace Osmer.Content.Body;

/// <summary>Works out a number written without spaces: 12, -w/2, (a+b)*3.</summary>
public static class Formula
{
    /// <summary>
    /// Throws FormatException if anything is left over, so "2)" or "1 + 2" fails instead of giving
    /// its first part.
    /// </summary>
    public static float Value(string text, IReadOnlyDictionary<string, float> names)
    {
        var at = 0;
        var value = Sum(text, ref at, names);
        return at == text.Length ? value : throw new FormatException($"'{text}' is no number or formula");
    }

    /// <summary>
    /// Works from left to right: 9-3-2 is 4.
    /// </summary>
    private static float Sum(string text, ref int at, IReadOnlyDictionary<string, float> names)
    {
        var value = Product(text, ref at, names);
        while (at < text.Length && text[at] is '+' or '-')
            value += text[at++] == '+' ? Product(text, ref at, names) : -Product(text, ref at, names);
        return value;
    }

    /// <summary>
    /// Division by zero throws nothing; it gives infinity or NaN, as floats do.
    /// </summary>
    private static float Product(string text, ref int at, IReadOnlyDictionary<string, float> names)
    {
        var value = Single(text, ref at, names);
        while (at < text.Length && text[at] is '*' or '/')
            value = text[at++] == '*' ? value * Single(text, ref at, names) : value / Single(text, ref at, names);
        return value;
    }

    /// <summary>
    /// A sign binds tighter than * and /, and signs may follow each other: 2*-3 is -6.
    /// </summary>
    private static float Single(string text, ref int at, IReadOnlyDictionary<string, float> names)
    {
        if (at < text.Length && text[at] is '-' or '+')
            return text[at++] == '-' ? -Single(text, ref at, names) : Single(text, ref at, names);
        if (at < text.Length && text[at] == '(')
        {
            at++;
            var inner = Sum(text, ref at, names);
            if (at == text.Length || text[at++] != ')')
                throw new FormatException($"'{text}' lacks a closing bracket");
            return inner;
        }
        var start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '.' or '_')) at++;
        var word = text[start..at];
        // Numbers are tried before names, so a name that reads as a number, such as 1e3, is never
        // looked up.
        if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) return number;
        return names.TryGetValue(word, out var known) ? known : throw new FormatException($"'{word}' in '{text}' is neither a number nor a known name");
    }
}
