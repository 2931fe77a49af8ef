using System.Numerics;

namespace Osmer.Engine;

/// <summary>Fills rings in a plane with triangles: joins each hole to the ring around it, then cuts off one ear after another.</summary>
public sealed class FlatFiller
{
    /// <summary>Edges between two that cross, where a surface lies in a fold.</summary>
    private const int LongestFold = 6;

    /// <summary>How much more than its area the triangles of a ring may cover before it counts as spoilt.</summary>
    private const double MostCovered = 1.01;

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

        foreach (var (ring, holes) in outer) filler.FillRing(filler.Untangled(ring), holes.ConvertAll(filler.Untangled));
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

    private void FillRing(List<int> ring, List<List<int>> holes)
    {
        var first = triangles.Count;
        var left = new List<List<int>>();
        CutEars(Open(ring, holes, left));
        if (holes.Count > 0 && Covered(first) > (Area(ring) + holes.Except(left).Sum(Area)) * MostCovered)
        {
            triangles.RemoveRange(first, triangles.Count - first);
            left = holes.FindAll(hole => Crosses(hole, ring) || holes.Exists(other => other != hole && Crosses(hole, other)));
            CutEars(Open(ring, [.. holes.Except(left)], left));
        }

        // Where a lining pierces its wall, that hole alone is closed: by a face over it and one that looks the other way, so that all edges keep their partners.
        foreach (var hole in left)
        {
            first = triangles.Count;
            CutEars([.. Enumerable.Reverse(hole)]);
            triangles.Reverse(first, triangles.Count - first);
        }
    }

    /// <summary>Twice the area of the triangles from one on, however they run.</summary>
    private double Covered(int first)
    {
        var area = 0.0;
        for (var i = first; i < triangles.Count; i += 3) area += Math.Abs(Turn(points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]]));
        return area;
    }

    private bool Crosses(List<int> ring, List<int> other) => Enumerable.Range(0, ring.Count).Any(i => IsBlocked(points[ring[i]], points[ring[(i + 1) % ring.Count]], other));

    /// <summary>Whether the ring lies across the way between two points.</summary>
    private bool IsBlocked(Vector2 from, Vector2 to, List<int> ring)
    {
        var before = points[ring[^1]];
        foreach (var corner in ring)
        {
            if (Cross(from, to, before, points[corner])) return true;
            before = points[corner];
        }

        return false;
    }

    /// <summary>A fold of the surface is a small loop in its ring, which would spoil all around it. It gets triangles of its own, and the ring goes on without it.</summary>
    private List<int> Untangled(List<int> ring)
    {
        var plain = new List<int>(ring);
        for (var at = 0; at < plain.Count; at++)
        {
            for (var span = LongestFold; span > 1; span--)
            {
                if (plain.Count < span + 4 || !Cross(Corner(0), Corner(1), Corner(span), Corner(span + 1))) continue;
                for (var i = 1; i <= span; i++) triangles.AddRange([Number(0), Number(i), Number(i + 1)]);
                var gone = Enumerable.Range(1, span).Select(Number).ToHashSet();
                plain.RemoveAll(gone.Contains);
                at = -1;
                break;

                int Number(int step) => plain[(at + step) % plain.Count];
            }

            Vector2 Corner(int step) => points[plain[(at + step) % plain.Count]];
        }

        return plain;
    }

    /// <summary>Makes one ring of a ring and its holes, by a way there and back to each hole, the rightmost first. Those to which no way is free are left.</summary>
    private List<int> Open(List<int> ring, List<List<int>> holes, List<List<int>> left)
    {
        var opened = new List<int>(ring);
        foreach (var hole in holes.OrderByDescending(hole => hole.Max(corner => points[corner].X)))
        {
            var tip = hole.IndexOf(hole.MaxBy(corner => points[corner].X));
            var gate = FindGate(opened, points[hole[tip]]);
            if (gate < 0 || IsBlocked(points[hole[tip]], points[opened[gate]], opened))
            {
                left.Add(hole);
                continue;
            }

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

    /// <summary>
    /// Whether a point lies between the edges at a corner.
    /// Where the way to a hole begins, the ring has the same corner twice, and only one of them faces the point.
    /// </summary>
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
            // Rings that still cross can run out of ears: then any corner that points outwards will do, and after that any at all.
            if (tried > 2 * count || (Turn(points[ring[a]], points[ring[at]], points[ring[c]]) >= 0 && (tried > count || IsEar(ring, next, before, a, at, c))))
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

    private static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        Turn(a, b, c) * Turn(a, b, d) < 0 && Turn(c, d, a) * Turn(c, d, b) < 0;

    /// <summary>Whether no other corner lies in the triangle, and no edge runs into it from a corner that stands in the ring twice.</summary>
    private bool IsEar(List<int> ring, int[] next, int[] before, int a, int b, int c)
    {
        Vector2 first = points[ring[a]], tip = points[ring[b]], last = points[ring[c]];
        Vector2 min = Vector2.Min(first, Vector2.Min(tip, last)), max = Vector2.Max(first, Vector2.Max(tip, last));
        for (var i = next[c]; i != a; i = next[i])
        {
            var other = points[ring[i]];
            if (other.X < min.X || other.X > max.X || other.Y < min.Y || other.Y > max.Y) continue;
            var (corner, onward, back) = other == first ? (first, tip, last) : other == tip ? (tip, last, first) : other == last ? (last, first, tip) : default;
            var isTwin = other == first || other == tip || other == last;
            if (isTwin ? Enters(points[ring[next[i]]]) || Enters(points[ring[before[i]]]) : Covers(first, tip, last, other)) return false;

            bool Enters(Vector2 end) => Turn(corner, onward, end) > 0 && Turn(back, corner, end) > 0;
        }

        return true;
    }
}
