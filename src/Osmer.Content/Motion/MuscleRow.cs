using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>
/// Muscles that lie side by side and form one sheet.
/// Each moves between lines along its edges and its middle; neighbours share the one between them, so no gap opens there.
/// </summary>
/// <param name="parts">In the order in which their fibres follow each other.</param>
/// <param name="shapes">The muscles as they are described.</param>
public sealed class MuscleRow(IReadOnlyList<Part> parts, MeshStore shapes)
{
    /// <summary>So much of a muscle's width counts as its edge.</summary>
    private const float EdgeShare = 0.1f;

    /// <summary>The ends of neighbouring edges lie no farther apart than this, in millimetres.</summary>
    private const float Gap = 25;

    public int Find(Part part) => parts.Index().First(one => one.Item == part).Index;

    /// <summary>The muscles on both sides of a line, counted from the first edge of the row; one at either end.</summary>
    public IEnumerable<Part> Around(int line) => parts.Skip(line - 1).Take(line == 0 ? 1 : 2);

    /// <summary>The places along an edge, with how fleshy they are and how far along.</summary>
    public List<(Vector3 Place, Vector2 Fibre)> Edge(int line)
    {
        List<(Vector3 Place, Vector2 Fibre)> before = line > 0 ? EdgeOf(parts[line - 1], true) : [], behind = line < parts.Count ? EdgeOf(parts[line], false) : [];
        if (before.Count > 0 && behind.Count > 0 && Vector3.Distance(Middle(before), Middle(behind)) > Gap)
            throw new FormatException($"the last fibres of '{parts[line - 1].Name}' don't lie beside the first ones of '{parts[line].Name}'");
        return [.. before, .. behind];

        static Vector3 Middle(List<(Vector3 Place, Vector2 Fibre)> edge) => edge.Aggregate(Vector3.Zero, (sum, one) => sum + one.Place) / edge.Count;
    }

    /// <summary>The same along its middle: one that is wrapped around a joint lies far outside of the plane between its edges.</summary>
    public List<(Vector3 Place, Vector2 Fibre)> Middle(Part part) => Along(part, 0.5f);

    private List<(Vector3 Place, Vector2 Fibre)> EdgeOf(Part part, bool isLast) => Along(part, isLast ? 1 : 0);

    private List<(Vector3 Place, Vector2 Fibre)> Along(Part part, float across)
    {
        var places = new MuscleShape(part, shapes).Places.Select(one => (one.Place, one.Fibre, Across: part.Shape.FibreAt(one.Place)?.Across ?? 0)).ToList();
        var width = places.Max(one => one.Across);
        return [.. places.Where(one => MathF.Abs(one.Across - (width * across)) < width * EdgeShare).Select(one => (one.Place, one.Fibre))];
    }
}
