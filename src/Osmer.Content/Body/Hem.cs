using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// Divides the triangles along a border until a cut follows it closely:
/// where three pieces of the skin meet, each would else lose its corner, and one would look into the body.
/// </summary>
public sealed class Hem
{
    /// <summary>Each round halves the edges that are still too long.</summary>
    private const int Rounds = 4;

    /// <summary>How far the cut may miss the border, and the cut edge the surface, in millimetres.</summary>
    private const float MostBend = 0.25f, MostSag = 0.15f;

    private readonly Shape region;
    private readonly float feeler;
    private readonly List<Vector3> positions, normals;
    private readonly List<Shape> near;
    private readonly List<float> sides;
    private readonly Dictionary<(int, int), int> middles = [];

    private Hem(Mesh mesh, Shape[] shapes, Part part)
    {
        (region, feeler) = (part.Region!, Seam.FeelerOf(part));
        (positions, normals, near) = ([.. mesh.Positions], [.. mesh.Normals], [.. shapes]);
        sides = [.. SideBySide.Each(positions.Count, v => region.Distance(mesh.Positions[v]))];
    }

    public static (Mesh Mesh, Shape[] Shapes) Fine(Mesh mesh, Shape[] shapes, Part part)
    {
        var hem = new Hem(mesh, shapes, part);
        var triangles = mesh.Triangles;
        for (var round = 0; round < Rounds; round++) triangles = hem.Divided(triangles);
        return (new Mesh { Positions = [.. hem.positions], Normals = [.. hem.normals], Triangles = triangles }, [.. hem.near]);
    }

    private int[] Divided(int[] triangles)
    {
        middles.Clear();
        for (var i = 0; i < triangles.Length; i++)
        {
            // The triangle on the other side has it the other way round.
            var (a, b) = (triangles[i], triangles[i % 3 == 2 ? i - 2 : i + 1]);
            if (a < b && IsTooLong(a, b)) middles[(a, b)] = Add(a, b);
        }
        if (middles.Count == 0) return triangles;

        var all = new List<int>(triangles.Length + 6 * middles.Count);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            // Turned so that the first edge is divided, and the last one only if all are.
            for (var turn = 0; turn < 2 && (Middle(a, b) < 0 || (Middle(c, a) >= 0 && Middle(b, c) < 0)); turn++) (a, b, c) = (b, c, a);
            int ab = Middle(a, b), bc = Middle(b, c), ca = Middle(c, a);
            if (ab < 0) all.AddRange([a, b, c]);
            else if (bc < 0) all.AddRange([a, ab, c, ab, b, c]);
            else if (ca < 0) all.AddRange([ab, b, bc, a, ab, bc, a, bc, c]);
            else all.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
        }
        return [.. all];
    }

    private int Middle(int a, int b) => middles.GetValueOrDefault((Math.Min(a, b), Math.Max(a, b)), -1);

    private bool IsTooLong(int a, int b)
    {
        float length = Vector3.Distance(positions[a], positions[b]), atA = sides[a], atB = sides[b];
        var crosses = atA <= 0 != atB <= 0;
        if (!crosses && MathF.Min(MathF.Abs(atA), MathF.Abs(atB)) > length) return false;
        var middle = (positions[a] + positions[b]) / 2;
        var side = region.Distance(middle);
        // Beside the border only that counts which may reach into the triangle.
        return (MathF.Abs(side - (atA + atB) / 2) > MostBend && (crosses || MathF.Abs(side) < length / 2))
            || (crosses && MathF.Abs(near[a].Distance(middle)) > MostSag);
    }

    private int Add(int a, int b)
    {
        var (place, normal) = Seam.OntoSurface(near[a], (positions[a] + positions[b]) / 2, feeler);
        positions.Add(place);
        normals.Add(normal);
        near.Add(near[a]);
        sides.Add(region.Distance(place));
        return positions.Count - 1;
    }
}
