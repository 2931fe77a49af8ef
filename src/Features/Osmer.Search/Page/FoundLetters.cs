/*
 * Marks in a bool array the letters of a name that some piece of the keyword covers, then turns
 * each run of marks into one range, which Show hands to the text together with the name.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Finds what of a name matches a keyword: each Chinese character wherever it stands, other letters only as whole typed words.</summary>
public static class FoundLetters
{
    public static Range[] In(string name, string keyword)
    {
        var isFound = new bool[name.Length];
        var pieces = keyword.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(word => SideNames.HasChinese(word) ? word.Select(letter => $"{letter}") : [word]);
        foreach (var piece in pieces)
        {
            // Pieces are never empty, so the step forward ends the loop; "ab" in "abcab" marks
            // 0..2 and 3..5.
            for (var at = 0; (at = name.IndexOf(piece, at, StringComparison.OrdinalIgnoreCase)) >= 0; at += piece.Length) isFound.AsSpan(at, piece.Length).Fill(true);
        }

        List<Range> ranges = [];
        // Touching marks merge: "ab cd" on "abcd" gives the one range 0..4.
        for (var end = 0; Array.IndexOf(isFound, true, end) is var start and >= 0;)
        {
            end = Array.IndexOf(isFound, false, start) is var next and >= 0 ? next : name.Length;
            ranges.Add(start..end);
        }

        return [.. ranges];
    }

    public static void Show(UiText text, string name, string keyword) => (text.Text, text.Found) = (name, In(name, keyword));
}
