using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>How the vessels of a body hang together: which of them goes on from which, and which leaves another's wall.</summary>
public sealed class VesselTree
{
    /// <summary>One course of a part. What isn't swept keeps its ends, and others come to meet them.</summary>
    private sealed record Vessel(Part Part, IReadOnlyList<float[]> Rows, bool IsMirrored = false)
    {
        public bool IsSwept { get; } = MeshBuilder.IsSwept(Part);

        public Shape Wall => IsMirrored ? Placed.Mirror(Part.Shape) : Part.Shape;

        public Bounds Box { get; } = Rows.Aggregate(Bounds.Empty, (box, row) => box.With(Curve.Point(row)));

        public float Widest { get; } = Rows.Max(row => row[3]);

        public IEnumerable<End> Ends => [new(this, Rows[0], Rows[Math.Min(2, Rows.Count - 1)]), new(this, Rows[^1], Rows[^Math.Min(3, Rows.Count)])];
    }

    /// <summary>One end of a course, and the row by which it is reached.</summary>
    private sealed record End(Vessel Vessel, float[] Row, float[] Before)
    {
        public Vector3 Place => Curve.Point(Row);

        public Vector3 Outward => Vector3.Normalize(Place - Curve.Point(Before));

        public float Radius => Row[3];
    }

    /// <summary>Ends are one place that lie no further apart than this, in radii.</summary>
    private const float Apart = 0.45f;

    /// <summary>Two vessels go on in each other that turn and narrow no more than this; else one is a branch.</summary>
    private const float LeastStraight = 0.2f, LeastAlike = 0.62f;

    /// <summary>What is finer for the vessel that it leaves doesn't divide it.</summary>
    private const float LeastShare = 0.5f;

    /// <summary>Finer ones end in a wall without a funnel that anybody could see.</summary>
    private const float Finest = 0.6f;

    /// <summary>How far from its end a vessel bends to go on straight in the next one, in radii.</summary>
    private const float Led = 5;

    /// <summary>A branch that begins so near to the end of its stem, in its radii beside the stem's, divides it.</summary>
    private const float Fork = 3;

    /// <summary>How far it begins within one that isn't swept.</summary>
    private const float Lap = 9;

    private readonly Vessel[] all;

    public VesselTree(IEnumerable<Part> parts) : this([.. parts.Where(IsPart).SelectMany(Vessels)])
    {
    }

    /// <summary>A vessel that is apart shows a piece of another one again, as in the opened heart.</summary>
    private static bool IsPart(Part part) => part is { Tissue: "artery" or "vein", Apart: false, Shape.Courses: not null };

    private VesselTree(Vessel[] all) => this.all = all;

    /// <summary>The same on the other side of the body.</summary>
    public VesselTree Mirrored => field ??= new(Array.ConvertAll(all, vessel => new Vessel(vessel.Part, Mirror(vessel.Rows), !vessel.IsMirrored)));

    /// <summary>The parts on which the ends of this one depend.</summary>
    public IEnumerable<Part> Around(Part part)
    {
        if (!IsPart(part)) return [];
        var own = Vessels(part).ToList();
        return all.Where(other => other.Part != part && own.Exists(vessel => Touch(vessel, other))).Select(vessel => vessel.Part).Distinct();
    }

    private static bool Touch(Vessel vessel, Vessel other) => vessel.Ends.Any(end => Reaches(other, end)) || other.Ends.Any(end => Reaches(vessel, end));

    /// <summary>Whether the two sides of a part leave different stems, as the carotids do.</summary>
    public bool IsUneven(Part part) => Around(part).Any(other => !other.Sides);

    /// <summary>One of the part's courses, drawn so that it leaves its stem or goes on from another vessel without an edge.</summary>
    public VesselCourse Joined(Part part, IReadOnlyList<float[]> rows)
    {
        if (!IsPart(part)) return new(rows);
        var (first, last) = new Vessel(part, rows).Ends is var ends ? (ends.First(), ends.Last()) : default;
        return Joined(Joined(new(rows), first).Reversed, last).Reversed;
    }

    private VesselCourse Joined(VesselCourse course, End end)
    {
        if (Next(end) is { } next)
        {
            if (!next.Vessel.IsSwept) return Sheathed(course.Led(default, next.Radius - end.Radius, next.Outward + end.Outward, Led * end.Radius), next);
            var (ahead, way) = (Vector3.Normalize(next.Outward - end.Outward), next.Place - end.Place);
            return course.Led(way / 2, (next.Radius - end.Radius) / 2, ahead + end.Outward, Led * end.Radius);
        }
        if (StemOf(end) is not { } stem) return course with { First = new(IsClosed: Divides(end)) };
        var (middle, inward) = (stem.MiddleAt(end.Place), end.Outward);
        if (stem.Distance(end.Place) < -end.Radius || Vector3.Distance(middle, end.Place) < end.Radius / 2) return course with { First = new(stem) };
        // What begins in the wall goes on to the middle, so that it enters on all sides.
        var deep = Vector3.Normalize(inward + Vector3.Normalize(middle - end.Place)) * MathF.Max(Vector3.Distance(middle, end.Place), end.Radius);
        return course with { Rows = [Row(end.Place + deep), Row(end.Place + deep / 2), .. course.Rows], First = new(stem) };

        float[] Row(Vector3 place) => [place.X, place.Y, place.Z, end.Radius];
    }

    /// <summary>Begins within the open end of a vessel that isn't swept.</summary>
    private static VesselCourse Sheathed(VesselCourse course, End next)
    {
        var back = next.Vessel.Rows[0] == next.Row ? next.Vessel.Rows : [.. next.Vessel.Rows.Reverse()];
        var inner = back.SkipWhile(row => Vector3.Dot(Curve.Point(row) - Curve.Point(course.Rows[0]), next.Outward) > -0.5f)
            .TakeWhile(row => Vector3.Distance(Curve.Point(row), Curve.Point(course.Rows[0])) < Lap).Reverse().ToList();
        return course with { Rows = [.. inner, .. course.Rows], First = new(Sheath: new(next.Vessel.Wall, inner.Count)) };
    }

    /// <summary>The end of another vessel in which this one goes on.</summary>
    private End? Next(End end) => Following(end) is { } next && Following(next) is { } back && back.Vessel.Part == end.Vessel.Part && Vector3.Distance(back.Place, end.Place) < 0.01f ? next : null;

    /// <summary>The wall out of which an end comes, if it lies within one.</summary>
    private Stem? StemOf(End end)
    {
        if (end.Radius < Finest) return null;
        var around = all.Where(other => IsOther(end, other) && Reaches(other, end)).ToList();
        if (around.Count == 0) return null;
        var nearest = around.MinBy(other => new Stem([other.Rows], end.Place, end.Radius).Distance(end.Place))!;
        var isFork = nearest.Ends.Any(other => Vector3.Distance(other.Place, end.Place) < other.Radius + Fork * end.Radius);
        Stem stem = new([.. around.Select(other => other.Rows)], end.Place, end.Radius) { IsFork = isFork };
        return stem.Holds(end.Place, end.Radius) ? stem : null;
    }

    /// <summary>Whether branches begin at an end that goes on in none of them.</summary>
    private bool Divides(End end) => all.Any(other => IsOther(end, other) && Reaches(other, end)
        && other.Ends.Any(branch => branch.Radius > LeastShare * end.Radius && Vector3.Distance(branch.Place, end.Place) < end.Radius));

    private static bool Reaches(Vessel other, End end) => other.Part.Tissue == end.Vessel.Part.Tissue && other.Box.Away(end.Place) < other.Widest + end.Radius;

    private static bool IsOther(End end, Vessel other) => other.Part != end.Vessel.Part || !other.Rows[0].SequenceEqual(end.Vessel.Rows[0]) || !other.Rows[^1].SequenceEqual(end.Vessel.Rows[^1]);

    /// <summary>The widest one that goes on about straight.</summary>
    private End? Following(End end) => all.Where(other => IsOther(end, other) && Reaches(other, end)).SelectMany(other => other.Ends)
        .Where(next => Vector3.Distance(next.Place, end.Place) < Apart * MathF.Max(next.Radius, end.Radius) && Vector3.Dot(next.Outward, -end.Outward) > LeastStraight
            && MathF.Min(next.Radius, end.Radius) > LeastAlike * MathF.Max(next.Radius, end.Radius))
        .MaxBy(next => next.Radius * (1 + Vector3.Dot(next.Outward, -end.Outward)));

    private static IEnumerable<Vessel> Vessels(Part part)
    {
        foreach (var rows in part.Shape.Courses!)
        {
            yield return new(part, rows);
            if (part.Sides) yield return new(part, Mirror(rows), true);
        }
    }

    private static List<float[]> Mirror(IReadOnlyList<float[]> rows) => [.. rows.Select(row => (float[])[-row[0], .. row[1..]])];
}
