using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>A name, or what somebody typed, as its letters: hyphens don't count, nor whether he writes "oesophagus" or "esophagus".</summary>
internal sealed partial class SpokenName
{
    /// <summary>One letter begins too many.</summary>
    private const int FewestOfCode = 2;

    private const int MostOfCode = 3;

    private const int FewestWithin = 3;
    private const int FewestOfWhole = 4;
    private const int FewestChinese = 2;
    private const int MostBetween = 3;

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
        IsCode = Code().IsMatch(text);
    }

    /// <summary>Letters with a number, such as "C7", "LI4" or "Spleen6", which is found from its beginning alone: "P6" isn't "SP6".</summary>
    public bool IsCode { get; }

    public string Letters { get; } = "";

    /// <summary>Where the second word begins, the third, and so on.</summary>
    public IReadOnlyList<int> Breaks { get; }

    public IEnumerable<string> Words => Breaks.Prepend(0).Zip(Breaks.Append(Letters.Length), (from, to) => Letters[from..to]);

    /// <summary>As clinicians shorten it: "SMA" for a superior mesenteric artery, "ADM" for an abductor digiti minimi, be it of the hand or the foot.</summary>
    public string Initials => string.Concat(Words.TakeWhile(word => word != "of").Select(word => word[0]));

    public bool BeginsWithWords(SpokenName typed) => Breaks.Contains(typed.Letters.Length) && Has(typed, 0);

    /// <summary>Whether what was typed is one of its words, or several.</summary>
    public bool HasWord(SpokenName typed) => Breaks.Prepend(0).Any(place => IsBreak(place + typed.Letters.Length) && Has(typed, place));

    /// <summary>Whether it holds what was typed anywhere. Two letters within a word mean nothing.</summary>
    public bool Has(SpokenName typed)
    {
        if (typed.Letters.Length < FewestWithin && char.IsAscii(typed.Letters[0])) return false;
        for (var place = Letters.IndexOf(typed.Letters, StringComparison.Ordinal); place >= 0; place = Letters.IndexOf(typed.Letters, place + 1, StringComparison.Ordinal))
            if (Has(typed, place)) return true;
        return false;
    }

    /// <summary>Whether it begins and ends as was typed, and has all letters between in their order, and hardly more.</summary>
    public bool HasInOrder(SpokenName typed)
    {
        if (Letters.Length == 0 || Letters[0] != typed.Letters[0] || Letters[^1] != typed.Letters[^1]) return false;
        var found = 0;
        foreach (var letter in Letters)
            if (found < typed.Letters.Length && letter == typed.Letters[found]) found++;
        return found == typed.Letters.Length && Letters.Length <= found + MostBetween;
    }

    /// <summary>Whether it stands in a longer text as whole words, which Chinese doesn't part.</summary>
    public bool IsWithin(SpokenName text)
    {
        if (IsCode || Letters.Length < (char.IsAscii(Letters[0]) ? FewestOfWhole : FewestChinese)) return false;
        var place = text.Letters.IndexOf(Letters, StringComparison.Ordinal);
        return place >= 0 && (!char.IsAscii(Letters[0]) || (text.IsBreak(place) && text.IsBreak(place + Letters.Length)));
    }

    /// <summary>
    /// Whether it goes on from a place as was typed. A blank may be missing between whole words ("kneecap", "knee cap"), but no word is found
    /// in pieces of two: "the elbow" is no heel.
    /// </summary>
    public bool Has(SpokenName typed, int place)
    {
        if (IsCode && (place > 0 || typed.Letters.Length < FewestLetters)) return false;
        // Of "AC joint" the first word is no piece of "sacro-iliac".
        if (typed.Breaks.Count > 0 && !IsBreak(place)) return false;
        var end = place + typed.Letters.Length;
        if (string.CompareOrdinal(Letters, place, typed.Letters, 0, typed.Letters.Length) != 0) return false;
        return (IsBreak(place) && IsBreak(end)) || !Breaks.Any(within => within > place && within < end && !typed.Breaks.Contains(within - place));
    }

    private static string Fold(string word) => Diphthong().Replace(string.Concat(word.Where(char.IsLetterOrDigit)).ToLowerInvariant(), "e");

    /// <summary>A toe is no "te".</summary>
    [GeneratedRegex("ae|(?<!t)oe")]
    private static partial Regex Diphthong();

    [GeneratedRegex(@"^[A-Z][A-Za-z-]*\d+$")]
    private static partial Regex Code();

    /// <summary>Of a code so many must be typed: the letters, and of a whole word its number, too, for who looks for the spleen wants no point.</summary>
    private int FewestLetters => Letters.AsSpan().IndexOfAnyInRange('0', '9') is var number && number > MostOfCode ? number + 1 : Math.Max(FewestOfCode, number);

    private bool IsBreak(int place) => place == 0 || place == Letters.Length || Breaks.Contains(place);
}
