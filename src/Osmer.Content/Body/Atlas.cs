/*
 * Lays a triangle mesh out in the unit square by projecting each triangle along one of the six
 * axis directions. Unfold finds which triangles share edges, picks a side for each, gathers
 * connected triangles of one side into charts, packs these and builds a new mesh. The charts carry
 * state from step to step: Pack needs the bounds that Unfold widens, and Rebuilt needs the Place
 * that Pack sets. Bounds and final coordinates must both come from Flat, or charts would leave
 * their places.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Gives a mesh texture coordinates without overlaps, so that it can be painted on: pieces that face one way are laid out flat, side by side.</summary>
public static class Atlas
{
    private const float Margin = 0.02f;

    private sealed class Chart(int[] triangles, int side)
    {
        public readonly int[] Triangles = triangles;
        public readonly int Side = side;
        /// <summary>
        /// Min and Max start inside out, so the first point sets both. Place is a shift added to
        /// flat coordinates, still in the mesh's units.
        /// </summary>
        public Vector2 Min = new(float.MaxValue), Max = new(float.MinValue), Place;
    }

    public static Mesh Unfold(Mesh mesh)
    {
        // Without triangles there are no charts, and Max in Pack throws on an empty list.
        if (mesh.Triangles.Length == 0) return mesh;
        var beside = Neighbours(mesh);
        var sides = Sides(mesh, beside);
        var charts = Charts(sides, beside);
        foreach (var chart in charts)
        {
            foreach (var t in chart.Triangles)
            {
                for (var i = 0; i < 3; i++)
                {
                    var flat = Flat(mesh.Positions[mesh.Triangles[t * 3 + i]], chart.Side);
                    (chart.Min, chart.Max) = (Vector2.Min(chart.Min, flat), Vector2.Max(chart.Max, flat));
                }
            }
        }
        return Rebuilt(mesh, charts, Pack(charts));
    }

    /// <summary>For each edge of each triangle the triangle on its other side, or -1.</summary>
    private static int[] Neighbours(Mesh mesh)
    {
        var beside = new int[mesh.Triangles.Length];
        Array.Fill(beside, -1);
        var open = new Dictionary<(int, int), int>(mesh.Triangles.Length);
        for (var e = 0; e < mesh.Triangles.Length; e++)
        {
            var (a, b) = (mesh.Triangles[e], mesh.Triangles[e % 3 == 2 ? e - 2 : e + 1]);
            // Triangles wound alike run along a common edge in opposite directions, so the partner
            // waits under the reversed pair. Vertices match by index, not position: where they are
            // doubled, the edge stays open and becomes a seam.
            if (open.Remove((b, a), out var other))
                (beside[e], beside[other]) = (other / 3, e / 3);
            else
                open[(a, b)] = e;
        }
        return beside;
    }

    /// <summary>Which of the six sides of a box each triangle faces; a triangle among others goes along with them if it can.</summary>
    private static int[] Sides(Mesh mesh, int[] beside)
    {
        var normals = new Vector3[mesh.Triangles.Length / 3];
        for (var t = 0; t < normals.Length; t++)
        {
            var a = mesh.Positions[mesh.Triangles[t * 3]];
            normals[t] = Vector3.Cross(mesh.Positions[mesh.Triangles[t * 3 + 1]] - a, mesh.Positions[mesh.Triangles[t * 3 + 2]] - a);
            // A triangle without area keeps a zero normal instead of dividing by zero; it gets
            // side 0, and no neighbours can move it.
            normals[t] /= MathF.Max(normals[t].Length(), 1e-9f);
        }
        var sides = Array.ConvertAll(normals, normal => Enumerable.Range(0, 6).MaxBy(side => Towards(normal, side)));
        for (var round = 0; round < 6; round++)
        {
            for (var t = 0; t < sides.Length; t++)
            {
                int a = Side(beside[t * 3]), b = Side(beside[t * 3 + 1]), c = Side(beside[t * 3 + 2]);
                var common = a == b || a == c ? a : b == c ? b : -1;
                // Two agreeing neighbours win only if the triangle keeps over a quarter of its
                // area when projected their way; otherwise it could be squashed or turned over.
                // The change already counts for later triangles in the same round.
                if (common >= 0 && Towards(normals[t], common) > 0.25f) sides[t] = common;
            }
        }
        return sides;

        int Side(int t) => t < 0 ? -1 : sides[t];
    }

    private static float Towards(Vector3 normal, int side) => side < 3 ? normal[side] : -normal[side - 3];

    private static List<Chart> Charts(int[] sides, int[] beside)
    {
        var charts = new List<Chart>();
        var seen = new bool[sides.Length];
        for (var start = 0; start < sides.Length; start++)
        {
            if (seen[start]) continue;
            var members = new List<int> { start };
            seen[start] = true;
            // The list grows while it is walked, as the queue of a flood fill; marking triangles
            // when they are added keeps them from entering twice.
            for (var i = 0; i < members.Count; i++)
            {
                for (var e = 0; e < 3; e++)
                {
                    if (beside[members[i] * 3 + e] is >= 0 and var next && !seen[next] && sides[next] == sides[start])
                    {
                        seen[next] = true;
                        members.Add(next);
                    }
                }
            }
            charts.Add(new Chart([.. members], sides[start]));
        }
        return charts;
    }

    /// <summary>
    /// Opposite sides share a projection, so seen from outside one of them is mirrored.
    /// </summary>
    private static Vector2 Flat(Vector3 p, int side) => (side % 3) switch { 0 => new Vector2(p.Z, p.Y), 1 => new Vector2(p.X, p.Z), _ => new Vector2(p.X, p.Y) };

    /// <summary>Sets the charts in rows, tallest first, and returns the side of the square that holds them.</summary>
    private static float Pack(List<Chart> charts)
    {
        var area = charts.Sum(chart => (chart.Max.X - chart.Min.X) * (chart.Max.Y - chart.Min.Y));
        var gap = MathF.Sqrt(area) * Margin / 4;
        // Chart boxes of 10000 in all give a gap of 0.5 and a first side of 105, then 111.3, until
        // the rows fit. The widest chart plus two gaps is the least side, because the final check
        // looks only at height.
        for (var side = MathF.Max(MathF.Sqrt(area) * 1.05f, charts.Max(chart => chart.Max.X - chart.Min.X) + 2 * gap); ; side *= 1.06f)
        {
            float x = gap, y = gap, row = 0;
            foreach (var chart in charts.OrderByDescending(chart => chart.Max.Y - chart.Min.Y))
            {
                var size = chart.Max - chart.Min;
                if (x + size.X + gap > side) (x, y, row) = (gap, y + row + gap, 0);
                chart.Place = new Vector2(x, y) - chart.Min;
                x += size.X + gap;
                row = MathF.Max(row, size.Y);
            }
            if (y + row + gap <= side) return side;
        }
    }

    /// <summary>A vertex on a seam is needed once for each chart.</summary>
    private static Mesh Rebuilt(Mesh mesh, List<Chart> charts, float side)
    {
        var source = new List<int>();
        var textures = new List<Vector2>();
        var triangles = new int[mesh.Triangles.Length];
        foreach (var chart in charts)
        {
            var own = new Dictionary<int, int>();
            foreach (var t in chart.Triangles)
            {
                for (var e = t * 3; e < t * 3 + 3; e++)
                {
                    var vertex = mesh.Triangles[e];
                    // A hit writes the new number straight into the corner's old slot, so
                    // triangles keep their order; a miss leaves 0, replaced below. Vertices that
                    // no triangle uses are dropped.
                    if (!own.TryGetValue(vertex, out triangles[e]))
                    {
                        own[vertex] = triangles[e] = source.Count;
                        source.Add(vertex);
                        textures.Add((Flat(mesh.Positions[vertex], chart.Side) + chart.Place) / side);
                    }
                }
            }
        }
        return new Mesh
        {
            Positions = [.. source.Select(v => mesh.Positions[v])],
            Normals = [.. source.Select(v => mesh.Normals[v])],
            Colours = [.. source.Select(v => mesh.Colours[v])],
            Openness = [.. source.Select(v => mesh.Openness[v])],
            Textures = [.. textures],
            Triangles = triangles,
        };
    }
}
