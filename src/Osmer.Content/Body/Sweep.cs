using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Makes vessels, nerves and long tendons ring by ring along their course: closed however thin they grow, and much quicker than by cells.</summary>
public static class Sweep
{
    private const int FewestCorners = 4, MostCorners = 20;

    /// <summary>A funnel is no cone with four sides, and a vessel from this radius on no hose with eight.</summary>
    private const int FewestAtStem = 8, FewestOfWide = 10;

    private const float Wide = 2.6f;

    /// <summary>A cord that is off by more shows its corners as kinks, however few sides it has.</summary>
    private const float MostOffCourse = 0.35f;

    /// <summary>Rings stand no further apart than this, so that light and paint have vertices to go by.</summary>
    private const float LongestStep = 24;

    /// <summary>The same for tendons, which bend with the joints that they pass; and how much farther than others they may be off, for nobody sees that on a cord.</summary>
    private const float LongestTendonStep = 12, TendonTolerance = 2;

    /// <summary>How far the open ends of two pipes overlap, in radii: where they bend, no light shows between them.</summary>
    private const float Overlap = 0.12f;

    /// <summary>By which share of the wall both of its faces draw together on the way, so that each end lies within the other's wall: two surfaces in one place would show as a toothed border.</summary>
    private const float Sharpened = 0.42f;

    /// <summary>Where a ring has its first corner, as far as its course lets it. Few courses run this way.</summary>
    private static readonly Vector3 FirstCorner = Vector3.Normalize(new(0.71f, 0.13f, 0.59f));

    /// <summary>How much light reaches the inside of a pipe.</summary>
    private const float InnerLight = 0.5f;

    /// <summary>Each course is a list of rows x y z radius; <paramref name="tolerance"/> is how far the mesh may be off, in millimetres.
    /// With a wall it is a pipe, open at each wide end, and closed where it tapers.</summary>
    public static Mesh Build(IEnumerable<IReadOnlyList<float[]>> courses, float tolerance, float wall = 0) =>
        Build(courses.Select(course => new VesselCourse(course)), tolerance, wall);

    /// <summary>The same for vessels that leave their stems.</summary>
    public static Mesh Build(IEnumerable<VesselCourse> courses, float tolerance, float wall = 0)
    {
        var mesh = new List<Mesh>();
        foreach (var course in courses)
        {
            var turned = Turned(course, wall);
            var corners = CornersFor(turned, tolerance);
            // Of all rows, or an end would look along the straight way to the next one that is kept.
            var own = Aligned(Rings(turned.Rows), corners);
            var (first, last) = Funnels(own, turned, corners, tolerance);
            var kept = Thinned([.. turned.Rows.Take(first.Even..^last.Even)], MathF.Min(MathF.Min(tolerance, MostOffCourse), turned.Widest / 4)).ToHashSet();
            List<Ring> rings = [.. first.Rings, .. own.Where((_, i) => kept.Contains(turned.Rows[i])), .. last.Rings.Reverse()];
            var thickness = MathF.Max(wall, 2 * tolerance);
            var bore = wall > 0 ? rings.TakeWhile(ring => ring.Radius > 2 * thickness).Count() : 0;
            mesh.Add(Surface(bore > 1 ? Pipe(rings, bore, thickness, turned.Last.IsClosed) : [.. Dome(rings[0], -1), .. rings, .. Dome(rings[^1], 1)], corners));
            if (first.Collar.Count > 0) mesh.Add(Surface(first.Collar, corners));
            if (last.Collar.Count > 0) mesh.Add(Surface([.. last.Collar.Reverse()], corners));
        }
        return Mesh.Joined(mesh);
    }

    /// <summary>A pipe begins at its open end, or else at the wide one.</summary>
    private static VesselCourse Turned(VesselCourse course, float wall) =>
        wall > 0 && (course.First.IsClosed || (!course.Last.IsClosed && course.Rows[0][3] < course.Rows[^1][3])) ? course.Reversed : course;

    private static int CornersFor(VesselCourse course, float tolerance)
    {
        var corners = Math.Clamp((int)MathF.Ceiling(MathF.PI * MathF.Sqrt(course.Widest / tolerance / 1.2f)), FewestCorners, MostCorners);
        return Math.Max(corners, course.Widest >= Wide ? FewestOfWide : course.First.IsFree && course.Last.IsFree ? FewestCorners : FewestAtStem);
    }

    private static (Funnel First, Funnel Last) Funnels(List<Ring> rings, VesselCourse course, int corners, float roundness)
    {
        var (first, last) = (Funnel.Of(rings, course.First, corners, roundness), Funnel.Of([.. rings.AsEnumerable().Reverse()], course.Last, corners, roundness));
        return (first, first.Even + last.Even < rings.Count ? last : Funnel.None);
    }

    /// <summary>Flat cords, given by the strips of their shapes; the texture runs across and along them.</summary>
    public static Mesh Tendons(IEnumerable<IReadOnlyList<float[]>> strips, float most)
    {
        var mesh = Mesh.Joined(strips.Select(strip =>
        {
            var tolerance = MathF.Min(most * TendonTolerance, strip.Max(row => row[4]) / 3);
            var corners = Math.Clamp((int)MathF.Ceiling(MathF.PI * MathF.Sqrt(strip.Max(row => row[3]) / tolerance / 1.2f)), FewestCorners, MostCorners);
            var rings = Rings(Thinned(strip, tolerance, LongestTendonStep));
            return Surface([.. Dome(rings[0], -1), .. rings, .. Dome(rings[^1], 1)], corners);
        }));
        mesh.Fibrous = true;
        mesh.Colours = [.. Enumerable.Repeat(Tissue.Tendon, mesh.Positions.Length)];
        return mesh;
    }

    /// <summary>The course without the rows that lie on the straight way between their neighbours.</summary>
    private static List<float[]> Thinned(IReadOnlyList<float[]> course, float tolerance, float longest = LongestStep)
    {
        List<float[]> kept = [course[0]];
        for (int from = 0, to = 2; to < course.Count; to++)
        {
            if (IsStraight(course, from, to, tolerance, longest)) continue;
            from = to - 1;
            kept.Add(course[from]);
        }
        kept.Add(course[^1]);
        return kept;
    }

    private static bool IsStraight(IReadOnlyList<float[]> course, int from, int to, float tolerance, float longest)
    {
        Vector3 start = Curve.Point(course[from]), run = Curve.Point(course[to]) - start;
        for (var i = from + 1; i < to; i++)
        {
            var offset = Curve.Point(course[i]) - start;
            var share = Vector3.Dot(offset, run) / run.LengthSquared();
            if ((offset - run * share).Length() + MathF.Abs(course[i][3] - float.Lerp(course[from][3], course[to][3], share)) > tolerance) return false;
        }
        // A closed course must not shrink to its start.
        return run.Length() is > 0 && run.Length() < longest;
    }

    private static List<Ring> Rings(IReadOnlyList<float[]> rows)
    {
        var rings = new List<Ring>();
        var side = FirstCorner;
        var shares = Curve.Shares(rows);
        for (var i = 0; i < rows.Count; i++)
        {
            var ahead = Vector3.Normalize(Direction(i - 1, i) + Direction(i, i + 1));
            var thickness = 1f;
            if (rows[i] is [_, _, _, var width, var thick, var x, var y, var z]) (side, thickness) = (new Vector3(x, y, z), thick / width);
            side = Vector3.Normalize(side - ahead * Vector3.Dot(side, ahead));
            rings.Add(new Ring(Curve.Point(rows[i]), ahead, side, rows[i][3]) { Thickness = thickness, Along = shares[i] });
        }
        return rings;

        Vector3 Direction(int from, int to) => from < 0 || to == rows.Count ? default : Vector3.Normalize(Curve.Point(rows[to]) - Curve.Point(rows[from]));
    }

    /// <summary>Turned on the way by up to half a corner, so that the last ring has its corners where another vessel begins with its own.</summary>
    private static List<Ring> Aligned(List<Ring> rings, int corners)
    {
        var (last, wanted) = (rings[^1], Side(rings[^1].Ahead));
        var (step, turn) = (MathF.Tau / corners, MathF.Atan2(Vector3.Dot(wanted, Vector3.Cross(last.Ahead, last.Side)), Vector3.Dot(wanted, last.Side)));
        turn -= step * MathF.Round(turn / step);
        return rings.ConvertAll(ring => ring with { Side = Vector3.Transform(ring.Side, Quaternion.CreateFromAxisAngle(ring.Ahead, turn * ring.Along)) });
    }

    /// <summary>The side on which a course that goes there has its first corner.</summary>
    private static Vector3 Side(Vector3 ahead) => Vector3.Normalize(FirstCorner - ahead * Vector3.Dot(FirstCorner, ahead));

    /// <summary>One more ring and the tip, which round off an end: the first one or the last.</summary>
    private static Ring[] Dome(Ring end, int way)
    {
        // In the stem there is nothing to round off.
        if (end.Uneven is { } edge) return [end with { Centre = edge.Aggregate(Vector3.Zero, (sum, corner) => sum + corner.Place) / edge.Length, Radius = 0, Lean = way * MathF.PI / 2, Uneven = null }];
        Ring ring = end with { Lean = way * MathF.PI / 4 }, tip = end with { Lean = way * MathF.PI / 2 };
        return way > 0 ? [ring, tip] : [tip, ring];
    }

    /// <summary>The lining from its far end back to the mouth, then the outside. When both ends are open, the last ring meets the first.</summary>
    private static Ring[] Pipe(List<Ring> rings, int bore, float wall, bool isClosed)
    {
        var isOpen = bore == rings.Count && !isClosed;
        Ring first = Edge(rings[0], -1), last = Edge(rings[^1], 1);
        Ring[] lining = [.. rings.Take(bore).Reverse().Select(ring => ring.Inside(wall))];
        return isOpen
            ? [last.Inside(wall * (1 - 2 * Sharpened)), .. lining, first.Inside(wall * (1 - 2 * Sharpened)), first, .. rings, last]
            : [.. Dome(lining[0], 1).Reverse(), .. lining, first.Inside(wall * (1 - 2 * Sharpened)), first, .. rings, .. Dome(rings[^1], 1)];

        Ring Edge(Ring end, int way) => end.Uneven is null ? end with { Centre = end.Centre + end.Ahead * (way * Overlap * end.Radius), Radius = end.Radius - Sharpened * wall } : end;
    }

    /// <summary>Joins each ring to the next, and the last to the first unless they are tips.</summary>
    private static Mesh Surface(IReadOnlyList<Ring> rings, int corners)
    {
        List<Vector3> positions = [], normals = [];
        List<Vector2> textures = [];
        List<float> openness = [];
        List<int> triangles = [], first = [];
        foreach (var ring in rings)
        {
            first.Add(positions.Count);
            for (var corner = 0; corner < (ring.IsTip ? 1 : corners); corner++)
            {
                var (place, direction) = ring.At(corner, corners);
                positions.Add(place);
                textures.Add(new Vector2(ring.Radius * MathF.Cos(corner * MathF.Tau / corners), ring.Along));
                normals.Add(ring.Inward ? -direction : direction);
                openness.Add(ring.Inward ? InnerLight : 1);
            }
        }

        for (var ring = rings[0].IsTip ? 1 : 0; ring < rings.Count; ring++)
        {
            var before = ring == 0 ? rings.Count - 1 : ring - 1;
            for (var corner = 0; corner < corners; corner++)
            {
                if (!rings[before].IsTip) triangles.AddRange([At(before, corner), At(before, corner + 1), At(ring, corner)]);
                if (!rings[ring].IsTip) triangles.AddRange([At(before, corner + 1), At(ring, corner + 1), At(ring, corner)]);
            }
        }
        return new Mesh { Positions = [.. positions], Normals = [.. normals], Openness = [.. openness], Textures = [.. textures], Triangles = [.. triangles] };

        int At(int ring, int corner) => first[ring] + (rings[ring].IsTip ? 0 : corner % corners);
    }
}
