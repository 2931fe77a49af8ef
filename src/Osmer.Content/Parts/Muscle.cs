using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>A large muscle on one side of the body, with the bones at its ends, its nerve and its artery.</summary>
public sealed record Muscle(string Side, IReadOnlyList<PartEntry> Heads, IReadOnlyList<PartEntry> Origin, IReadOnlyList<PartEntry> Insertion, Supply Nerve, Supply Artery)
{
    private const string Source = "relations/muscles.csv";

    public static string FileIn(string content) => Path.Combine(content, Source);

    /// <summary>The muscles of the list, each once for each side; without the list there are none.</summary>
    public static List<Muscle> ReadAll(string content, PartList parts)
    {
        if (!File.Exists(FileIn(content))) return [];
        var rows = Table.Open("content/" + Source, FileIn(content)).Rows;
        return [.. from row in rows from side in (string[])["L", "R"] select Read(row, side, parts)];
    }

    private static Muscle Read(TableRow row, string side, PartList parts)
    {
        List<PartEntry> Pick(string column) =>
            [.. row.Read(column, parts.PickStates).Select(picked => picked.Part).Where(part => PartList.SideOf(part) is var own && (own == side || own == PartList.Middle))];
        Supply SupplyIn(string column) =>
            new(Pick(column), row[column + "_branch"] is { Length: > 0 } branch ? new Naming(branch, row[column + "_branch@en"]) : null);
        return new(side, Pick("muscle"), Pick("origin"), Pick("insertion"), SupplyIn("nerve"), SupplyIn("artery"));
    }
}
