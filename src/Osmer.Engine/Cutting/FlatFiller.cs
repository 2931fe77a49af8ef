using System.Numerics;

namespace Osmer.Engine;

/// <summary>Fills rings in a plane with triangles: joins each hole to the ring around it, then cuts off one ear after another.</summary>
public sealed class FlatFiller
{
    private readonly Vector2[] points;
    private readonly List<int> triangles = [];

    private FlatFiller(Vector2[] points) => this.points = points;

    /// <param name="points">All corners.</param>
    /// <param name="rings">Numbers of corners; outer rings run counterclockwise, holes clockwise.</param>
    public static int[] Fill(Vector2[] points, IReadOnlyList<List<int>> rings)
    {
        var filler = new FlatFiller(points);
        var measured = rings.Select(ring => (Ring: ring, Area: filler.Area(ring))).ToList();
        // The smallest ring around a hole is the one that it belongs to.
        var outer = measured.Where(ring => ring.Area > 0).OrderBy(ring => ring.Area).Select(ring => (ring.Ring, Holes: new List<List<int>>())).ToList();
        foreach (var (hole, area) in measured)
        {
            // A hole may touch the ring with its first corner.
            var inside = points[hole[hole.Count / 2]];
            if (area < 0) outer.Find(ring => filler.Holds(ring.Ring, inside)).Holes?.Add(hole);
        }

        foreach (var (ring, holes) in outer) filler.CutEars(filler.Open(ring, holes));
        return [.. filler.triangles];
    }

    /// <summary>Twice the area of the triangle; negative when it runs clockwise.</summary>
    private static double Turn(Vector2 a, Vector2 b, Vector2 c) =>
        ((double)b.X - a.X) * ((double)c.Y - a.Y) - ((double)b.Y - a.Y) * ((double)c.X - a.X);

    private static bool Covers(Vector2 a, Vector2 b, Vector2 c, Vector2 point) =>
        Turn(a, b, point) >= 0 && Turn(b, c, point) >= 0 && Turn(c, a, point) >= 0;

    private double Area(List<int> ring)
    {
        var area = 0.0;
        for (var i = 2; i < ring.Count; i++) area += Turn(points[ring[0]], points[ring[i - 1]], points[ring[i]]);
        return area;
    }

    private bool Holds(List<int> ring, Vector2 point)
    {
        var isInside = false;
        for (int i = 0, before = ring.Count - 1; i < ring.Count; before = i++)
        {
            Vector2 a = points[ring[before]], b = points[ring[i]];
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) isInside = !isInside;
        }

        return isInside;
    }

    /// <summary>Makes one ring of a ring and its holes, by a way there and back to each hole, the rightmost first.</summary>
    private List<int> Open(List<int> ring, List<List<int>> holes)
    {
        var opened = new List<int>(ring);
        foreach (var hole in holes.OrderByDescending(hole => hole.Max(corner => points[corner].X)))
        {
            var tip = hole.IndexOf(hole.MaxBy(corner => points[corner].X));
            var gate = FindGate(opened, points[hole[tip]]);
            if (gate < 0) continue;
            opened.InsertRange(gate, [opened[gate], .. hole[tip..], .. hole[..tip], hole[tip]]);
        }

        return opened;
    }

    /// <summary>Finds a corner of the ring that can be seen from a point inside: the end of the edge to its right, or a corner in front of that.</summary>
    private int FindGate(List<int> ring, Vector2 from)
    {
        var (gate, wall) = (-1, new Vector2(float.MaxValue, from.Y));
        for (var i = 0; i < ring.Count; i++)
        {
            var after = (i + 1) % ring.Count;
            Vector2 a = points[ring[i]], b = points[ring[after]];
            if (a.Y > from.Y || b.Y < from.Y || a.Y == b.Y) continue;
            var x = a.X + (b.X - a.X) * (from.Y - a.Y) / (b.Y - a.Y);
            if (x < from.X || x >= wall.X) continue;
            wall.X = x;
            gate = a.X > b.X ? i : after;
        }

        if (gate < 0) return gate;
        var seen = points[ring[gate]];
        var (low, high) = seen.Y < from.Y ? (seen, wall) : (wall, seen);
        var best = float.MaxValue;
        for (var i = 0; i < ring.Count; i++)
        {
            var corner = points[ring[i]];
            if (corner.X <= from.X || !Covers(from, low, high, corner) || !Faces(ring, i, from)) continue;
            var steepness = MathF.Abs(corner.Y - from.Y) / (corner.X - from.X);
            if (steepness >= best) continue;
            (best, gate) = (steepness, i);
        }

        return gate;
    }

    /// <summary>Whether a point lies between the edges at a corner. Where the way to a hole begins, the ring has the same corner twice, and only one of them faces the point.</summary>
    private bool Faces(List<int> ring, int at, Vector2 point)
    {
        Vector2 before = points[ring[(at + ring.Count - 1) % ring.Count]], corner = points[ring[at]], after = points[ring[(at + 1) % ring.Count]];
        bool leftOfFirst = Turn(before, corner, point) >= 0, leftOfSecond = Turn(corner, after, point) >= 0;
        return Turn(before, corner, after) >= 0 ? leftOfFirst && leftOfSecond : leftOfFirst || leftOfSecond;
    }

    private void CutEars(List<int> ring)
    {
        var count = ring.Count;
        int[] next = new int[count], before = new int[count];
        for (var i = 0; i < count; i++) (next[i], before[i]) = ((i + 1) % count, (i + count - 1) % count);
        for (int at = 0, tried = 0; count > 2;)
        {
            int a = before[at], c = next[at];
            // Rings that cross themselves can run out of ears: then any corner that points outwards will do, and after that any at all.
            if (tried > 2 * count || (Turn(points[ring[a]], points[ring[at]], points[ring[c]]) >= 0 && (tried > count || IsEar(ring, next, a, at, c))))
            {
                triangles.AddRange([ring[a], ring[at], ring[c]]);
                (next[a], before[c]) = (c, a);
                count--;
                tried = 0;
                // Skipping one keeps the triangles from becoming a fan of needles.
                at = next[c];
            }
            else
            {
                at = c;
                tried++;
            }
        }
    }

    /// <summary>Whether no other corner lies in the triangle.</summary>
    private bool IsEar(List<int> ring, int[] next, int a, int b, int c)
    {
        Vector2 first = points[ring[a]], tip = points[ring[b]], last = points[ring[c]];
        Vector2 min = Vector2.Min(first, Vector2.Min(tip, last)), max = Vector2.Max(first, Vector2.Max(tip, last));
        for (var i = next[c]; i != a; i = next[i])
        {
            var other = points[ring[i]];
            if (other.X < min.X || other.X > max.X || other.Y < min.Y || other.Y > max.Y) continue;
            if (other != first && other != tip && other != last && Covers(first, tip, last, other)) return false;
        }

        return true;
    }
}
