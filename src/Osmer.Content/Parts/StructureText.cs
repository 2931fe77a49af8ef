using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>What a row of the texts says about a part under one heading.</summary>
/// <param name="Tab">The row of the heading.</param>
/// <param name="Row">The row with the text.</param>
/// <param name="Closeness">How closely the row names the part.</param>
internal sealed record StructureText(TableRow Tab, TableRow Row, (bool ByItsName, int Letters) Closeness)
{
    /// <summary>The tab whose text stands with the part itself.</summary>
    private const string Introduction = "190";

    public bool IsIntroduction => Tab["res_fy_id"] == Introduction;

    /// <summary>Of all that is written about a part, what holds for it.</summary>
    public static List<StructureText> Closest(string part, IEnumerable<StructureText> written)
    {
        List<StructureText> closest = [.. written.GroupBy(text => text.Tab).Select(tab => ClosestOfTab(part, [.. tab]))];
        // What is true of a whole muscle or vessel needn't be true of a piece with an introduction of its own.
        return closest.Find(text => text.IsIntroduction) is { } own ? closest.FindAll(text => text.Closeness.CompareTo(own.Closeness) >= 0) : closest;
    }

    private static StructureText ClosestOfTab(string part, List<StructureText> texts)
    {
        var closest = texts.MaxBy(text => text.Closeness)!;
        return texts.FindAll(text => text.Closeness == closest.Closeness) is [_, _, ..] equals
            ? throw new ContentException([.. equals.Select(text => text.Row.Fault(
                "part", $"expected one text under \"{closest.Tab["res_fy_name"]}\" for {part}, found {equals.Count} rows that name it equally closely"))])
            : closest;
    }
}
