using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>The texts about groups of parts. No group is without one, or the panel would go on showing the text of a single part.</summary>
public sealed class GroupTexts(Table? written)
{
    /// <summary>The file among the texts that holds them.</summary>
    public const string Table = "groups";

    public (string Chinese, string English) Of(string group, IReadOnlyList<PartEntry> members)
    {
        var bothSides = group.EndsWith("_L") || group.EndsWith("_R") ? group[..^1] + "*" : group;
        return written?.Rows.FirstOrDefault(row => row["group"] == bothSides) is { } text
            ? (text["text"], text["text@en"])
            : ($"包括{string.Join('、', members.Select(part => part.Chinese).Distinct())}。", $"Its parts: {string.Join("; ", members.Select(part => part.English).Distinct())}.");
    }
}
