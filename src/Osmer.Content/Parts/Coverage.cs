using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>How many of the structures that a teaching atlas shows of a system the body has, told by their English names.</summary>
public sealed record Coverage(string System, int Expected, IReadOnlyList<string> Missing)
{
    private const string Source = "body/expected.csv";

    public int Present => Expected - Missing.Count;

    /// <summary>One for each system of the list; without the list there are none.</summary>
    public static List<Coverage> Of(string content, IEnumerable<string> names)
    {
        var path = Path.Combine(content, Source);
        if (!File.Exists(path)) return [];
        var known = names.ToHashSet(StringComparer.OrdinalIgnoreCase);
        return [.. from row in Table.Open("content/" + Source, path).Rows
                   group row["structure"] by row["system"] into system
                   select new Coverage(system.Key, system.Count(), [.. system.Where(name => !known.Contains(name))])];
    }

    public override string ToString() =>
        $"{System,-12} {Present,3} of {Expected,3} {100 * Present / Expected,3} %{(Missing.Count > 0 ? "  missing: " : "")}{string.Join(", ", Missing)}";
}
