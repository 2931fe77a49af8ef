using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>The texts about groups of parts. No group is without one, or the panel would go on showing the text of a single part.</summary>
/// <param name="written">A sentence on each.</param>
/// <param name="structures">The other texts, which may say more about a whole under headings.</param>
public sealed class GroupTexts(Table? written, StructureTexts structures)
{
    /// <summary>The file among the texts that holds them.</summary>
    public const string Table = "groups";

    public (string Chinese, string English) Of(string group, IReadOnlyList<PartEntry> members)
    {
        var bothSides = group.EndsWith("_L", StringComparison.Ordinal) || group.EndsWith("_R", StringComparison.Ordinal) ? group[..^1] + "*" : group;
        var (chinese, english) = written?.Rows.FirstOrDefault(row => row["group"] == bothSides) is { } text
            ? (text["text"], text["text@en"])
            : ($"包括{string.Join('、', members.Select(part => part.Chinese).Distinct())}。", $"Its parts: {string.Join("; ", members.Select(part => part.English).Distinct())}.");
        var more = structures.HeadingsOf(bothSides);
        return (With(chinese, more.Chinese), With(english, more.English));
    }

    private static string With(string text, string more) => more.Length > 0 ? $"{text}\n{more}" : text;
}
