using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>A name, or what somebody typed, as its letters: hyphens don't count, nor whether he writes "oesophagus" or "esophagus".</summary>
internal sealed partial class SpokenName
{
    public SpokenName(string text)
    {
        var breaks = new List<int>();
        foreach (var word in text.Split(' '))
        {
            var letters = Fold(word);
            if (letters.Length == 0) continue;
            if (Letters.Length > 0) breaks.Add(Letters.Length);
            Letters += letters;
        }

        Breaks = breaks;
    }

    public string Letters { get; } = "";

    /// <summary>Where the second word begins, the third, and so on.</summary>
    public IReadOnlyList<int> Breaks { get; }

    public bool BeginsWithWords(SpokenName typed) => Breaks.Contains(typed.Letters.Length) && Has(typed, 0);

    /// <summary>Whether it holds what was typed anywhere.</summary>
    public bool Has(SpokenName typed)
    {
        for (var place = Letters.IndexOf(typed.Letters, StringComparison.Ordinal); place >= 0; place = Letters.IndexOf(typed.Letters, place + 1, StringComparison.Ordinal))
            if (Has(typed, place)) return true;
        return false;
    }

    /// <summary>
    /// Whether it goes on from a place as was typed. A blank may be missing between whole words ("kneecap", "knee cap"), but no word is found
    /// in pieces of two: "the elbow" is no heel.
    /// </summary>
    public bool Has(SpokenName typed, int place)
    {
        var end = place + typed.Letters.Length;
        if (string.CompareOrdinal(Letters, place, typed.Letters, 0, typed.Letters.Length) != 0) return false;
        return (IsBreak(place) && IsBreak(end)) || !Breaks.Any(within => within > place && within < end && !typed.Breaks.Contains(within - place));
    }

    private static string Fold(string word) => Diphthong().Replace(string.Concat(word.Where(char.IsLetterOrDigit)).ToLowerInvariant(), "e");

    /// <summary>A toe is no "te".</summary>
    [GeneratedRegex("ae|(?<!t)oe")]
    private static partial Regex Diphthong();

    private bool IsBreak(int place) => place == 0 || place == Letters.Length || Breaks.Contains(place);
}
