using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// Gives the edge of a piece of skin corners that the piece beside it has too, though each is made by itself: where their border crosses a lattice
/// that all share. Between two of them the edge is straight, so nothing is left open.
/// </summary>
public sealed class Stitches
{
    /// <summary>How far the planes of the lattice lie apart, in millimetres, and where the first one lies: borders are described in whole numbers, and none may run along a plane.</summary>
    private const float Spacing = 3, Start = 0.386f;

    /// <summary>Of two crossings nearer than this, in millimetres, that of the earlier axis counts.</summary>
    private const float Apart = 0.7f;

    /// <summary>A corner that lies so near to a vertex, in millimetres, takes that.</summary>
    private const float Near = 0.3f;

    /// <summary>No place is exact where the edge passes a plane at less than 15 degrees.</summary>
    private const float Slant = 0.26f;

    /// <summary>How much longer than the straight way the edge between two corners may be.</summary>
    private const float Straight = 1.1f;

    private const int Steps = 8;

    private readonly Part part;
    private readonly float feeler;
    private readonly HashSet<int> corners;
    private readonly List<Vector3> positions, normals;
    private readonly List<Shape> near;
    private readonly List<int> triangles;
    private readonly Dictionary<(int From, int To), int> rim = [];

    private Stitches(Mesh mesh, Shape[] shapes, Part part, HashSet<int> corners)
    {
        (this.part, this.corners, feeler) = (part, corners, Seam.FeelerOf(part));
        (positions, normals, near, triangles) = ([.. mesh.Positions], [.. mesh.Normals], [.. shapes], [.. mesh.Triangles]);
        var edges = mesh.Rim();
        for (var i = 0; i < triangles.Count; i++)
        {
            var edge = (triangles[i], triangles[After(i)]);
            if (edges.Contains(edge)) rim[edge] = i;
        }
    }

    /// <summary>Changes the edge, and tells which vertices are its corners; it has some already where the border turns.</summary>
    public static (Mesh Mesh, Shape[] Shapes, HashSet<int> Corners) Set(Mesh mesh, Shape[] shapes, Part part, HashSet<int> corners)
    {
        var stitches = new Stitches(mesh, shapes, part, corners);
        stitches.Divide();
        stitches.Straighten();
        return (new Mesh { Positions = [.. stitches.positions], Normals = [.. stitches.normals], Triangles = [.. stitches.triangles] }, [.. stitches.near], corners);
    }

    private static int After(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    private void Divide()
    {
        var found = SideBySide.Select(rim.Keys, edge => Crossings(edge.From, edge.To).ToList()).SelectMany(crossings => crossings).ToList();
        var kept = found.Where(one => !found.Exists(other => other.Axis < one.Axis && Vector3.DistanceSquared(other.Place, one.Place) < Apart * Apart)
            && !corners.Any(corner => Vector3.DistanceSquared(positions[corner], one.Place) < Apart * Apart)).ToList();
        foreach (var edge in kept.GroupBy(one => one.Edge))
        {
            var (from, to) = edge.Key;
            foreach (var (_, _, place, normal) in edge.OrderBy(one => Vector3.DistanceSquared(one.Place, positions[edge.Key.From])))
            {
                var beside = Vector3.Distance(positions[from], place) < Near ? from : Vector3.Distance(positions[to], place) < Near ? to : -1;
                if (beside >= 0 && positions[beside].X != 0 && corners.Add(beside)) (positions[beside], normals[beside]) = (place, normal);
                else from = Split(from, to, place, normal);
            }
        }
    }

    /// <summary>The planes that an edge of the mesh passes, and the exact places where the border does. Where a piece meets its mirror image both are alike anyway.</summary>
    private IEnumerable<((int From, int To) Edge, int Axis, Vector3 Place, Vector3 Normal)> Crossings(int from, int to)
    {
        if (positions[from].X == 0 && positions[to].X == 0) yield break;
        for (var axis = 0; axis < 3; axis++)
        {
            float a = (positions[from][axis] - Start) / Spacing, b = (positions[to][axis] - Start) / Spacing;
            for (var plane = MathF.Floor(MathF.Min(a, b)) + 1; plane <= MathF.Max(a, b); plane++)
            {
                var start = Vector3.Lerp(positions[from], positions[to], (plane - a) / (b - a));
                if (Meeting(near[from], start, axis, (plane * Spacing) + Start) is var (place, normal)) yield return ((from, to), axis, place, normal);
            }
        }
    }

    /// <summary>Where surface, border and plane meet.</summary>
    private (Vector3 Place, Vector3 Normal)? Meeting(Shape shape, Vector3 start, int axis, float plane)
    {
        var (place, upright) = (start, Vector3.Zero);
        upright[axis] = 1;
        for (var step = 0; step < Steps; step++)
        {
            Vector3 up = Mesher.Slope(shape, place, feeler).Slope, across = Mesher.Slope(part.Region!, place, 0.1f).Slope;
            var along = Vector3.Cross(up, across);
            var slant = Vector3.Dot(along, upright);
            if (MathF.Abs(slant) < Slant * along.Length() || along.LengthSquared() < 0.05f) return null;
            var move = ((shape.Distance(place) * Vector3.Cross(across, upright)) + (part.Region!.Distance(place) * Vector3.Cross(upright, up)) + ((place[axis] - plane) * along)) / slant;
            place -= move;
            if (move.LengthSquared() < 1e-9f) break;
        }
        return Vector3.Distance(place, start) < 1 ? (place, Seam.OntoSurface(shape, place, feeler).Normal) : null;
    }

    private int Split(int from, int to, Vector3 place, Vector3 normal)
    {
        rim.Remove((from, to), out var corner);
        var (middle, opposite, second) = (positions.Count, triangles[After(After(corner))], triangles.Count);
        positions.Add(place);
        normals.Add(normal);
        near.Add(near[from]);
        corners.Add(middle);
        triangles[After(corner)] = middle;
        triangles.AddRange([middle, to, opposite]);
        (rim[(from, middle)], rim[(middle, to)]) = (corner, second);
        if (rim.ContainsKey((to, opposite))) rim[(to, opposite)] = second + 1;
        return middle;
    }

    /// <summary>Lays all other vertices of the edge straight between its corners. Where the border runs along the skin it has none for a long way, and keeps its course.</summary>
    private void Straighten()
    {
        var next = new Dictionary<int, int>();
        foreach (var (from, to) in rim.Keys) next.TryAdd(from, to);
        foreach (var corner in corners)
        {
            List<int> way = [corner];
            // Each edge is passed once: where two rounds of the edge touch in one vertex, one could go around for ever.
            while (next.Remove(way[^1], out var to))
            {
                way.Add(to);
                if (corners.Contains(to) || positions[to].X == 0) break;
            }
            if (way.Count < 3 || !corners.Contains(way[^1])) continue;
            var passed = new float[way.Count];
            for (var i = 1; i < way.Count; i++) passed[i] = passed[i - 1] + Vector3.Distance(positions[way[i - 1]], positions[way[i]]);
            Vector3 start = positions[corner], end = positions[way[^1]];
            if (passed[^1] > Straight * Vector3.Distance(start, end)) continue;
            for (var i = 1; i < way.Count - 1; i++)
            {
                var share = passed[i] / passed[^1];
                (positions[way[i]], normals[way[i]]) = (Vector3.Lerp(start, end, share), Vector3.Normalize(Vector3.Lerp(normals[corner], normals[way[^1]], share)));
            }
        }
    }
}
