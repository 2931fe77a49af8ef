using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>How a branch leaves its stem: it keeps its width down to the wall. Where the stem divides, a collar around it runs out softly on both, so they look like one surface.</summary>
/// <param name="Rings">From within the stem outwards, in place of the vessel's own.</param>
/// <param name="Even">As many rings it replaces.</param>
/// <param name="Collar">A closed surface around the branch. Elsewhere there is none: the aorta would show a stump for each rib, or the vertebral artery a foot.</param>
internal sealed record Funnel(IReadOnlyList<Ring> Rings, int Even, IReadOnlyList<Ring> Collar)
{
    public static readonly Funnel None = new([], 0, []);

    /// <summary>How long the funnel is, in radii of the branch, and at most in radii of the stem.</summary>
    private const float Length = 0.55f, MostOfStem = 0.5f;

    /// <summary>A vessel has left its stem after this way, in radii of both.</summary>
    private const float Reach = 4;

    /// <summary>Rounds of corners in the bend, and between it and the first even ring.</summary>
    private const int Bend = 4, Straight = 3;

    /// <summary>How far below the stem's faces the collar ends, in millimetres, and its last corners below that and the branch's wall, in radii of the branch.</summary>
    private const float Edge = 0.02f, Sunk = 0.16f;

    /// <summary>How far a branch that leaves aslant may stand in its stem, in radii of that, for its end to be cut straight.</summary>
    private const float Deepest = 0.24f;

    /// <summary>A branch that needs a longer way than this to leave its stem, in its radii, runs along it: a collar would be a splinter.</summary>
    private const float Flattest = 4;

    /// <summary>How far below the wall of another vessel one begins within it, how far above that it comes out, and after how many radii it has its own form.</summary>
    private const float Lowered = -0.7f, Raised = 0.07f, Settling = 5;

    /// <summary>So much lower than a round wall its flat faces may lie, in tolerances.</summary>
    private const float Flat = 0.45f;

    /// <summary>Where a line of the branch's surface enters the stem: its place, and how many rings further out that is.</summary>
    private readonly record struct Entry(Vector3 Place, float Ring);

    /// <summary>What an end needs.</summary>
    public static Funnel Of(IReadOnlyList<Ring> rings, VesselCourse.Joint joint, int corners, float tolerance) =>
        joint.Stem is { } stem ? Widened(rings, stem, corners, tolerance) : joint.Sheath is { } sheath ? Laid(rings, sheath, corners, tolerance) : None;

    /// <summary>The first rings lie on the wall of the vessel around them and come out of it so flatly that no edge shows.</summary>
    private static Funnel Laid(IReadOnlyList<Ring> rings, VesselCourse.Sheath sheath, int corners, float tolerance)
    {
        var (result, gone, way) = (new List<Ring>(), 0f, Settling * rings[0].Radius);
        var (off, facing) = (new float[corners], new Vector3[corners]);
        for (var i = 0; i < rings.Count - 1 && gone < way; i++)
        {
            var ring = rings[i];
            if (i >= sheath.Rows) gone += Vector3.Distance(ring.Centre, rings[i - 1].Centre);
            var (own, share) = (new Ring.Corner[corners], MathF.Max(1 - gone / way, 0));
            share *= share * (3 - 2 * share);
            for (var corner = 0; corner < corners; corner++)
            {
                var (place, direction) = ring.At(corner, corners);
                if (i < sheath.Rows) (off[corner], facing[corner]) = (float.Lerp(Lowered, Raised + tolerance * Flat, (i + 1f) / sheath.Rows) - sheath.Wall.Distance(place), Slope(sheath.Wall, place) - direction);
                own[corner] = new(place + direction * (off[corner] * share), Vector3.Normalize(direction + facing[corner] * share));
            }
            result.Add(ring with { Uneven = own });
        }
        return new(result, result.Count, []);
    }

    private static Vector3 Slope(Shape wall, Vector3 place)
    {
        const float Step = 0.4f;
        return Vector3.Normalize(new(Along(Vector3.UnitX), Along(Vector3.UnitY), Along(Vector3.UnitZ)));

        float Along(Vector3 way) => wall.Distance(place + way * Step) - wall.Distance(place - way * Step);
    }

    /// <param name="rings">Of the whole vessel, from within the stem outwards.</param>
    /// <param name="stem">What they come out of.</param>
    /// <param name="corners">How many each of them has.</param>
    /// <returns>None if they don't leave it within their length.</returns>
    private static Funnel Widened(IReadOnlyList<Ring> rings, Stem stem, int corners, float tolerance)
    {
        var radius = rings[0].Radius;
        var reach = Reach * (radius + stem.RadiusAt(rings[0].Centre));
        rings = [.. rings.TakeWhile(ring => Vector3.Distance(ring.Centre, rings[0].Centre) < reach)];
        var length = MathF.Min(Length * radius, MostOfStem * stem.RadiusAt(rings[0].Centre));
        var entries = new Entry[corners];
        var begins = new float[corners];
        for (var corner = 0; corner < corners; corner++)
        {
            if (EntryOf(rings, stem, corner, corners) is not { } entry || Further(rings, entry, corner, corners, length) is not { } begin) return None;
            (entries[corner], begins[corner]) = (entry, begin);
        }

        var even = (int)MathF.Ceiling(begins.Max() + 0.5f);
        if (even >= rings.Count - 1) return None;
        var upper = Round(corner => OnLine(rings, begins[corner], corner, corners));
        var cut = Enumerable.Range(0, corners).Min(corner => Sunken(corner, Sunk * radius));
        var lower = Round(corner => OnLine(rings, MathF.Max(cut, Sunken(corner, MathF.Max(Deepest * stem.RadiusAt(entries[corner].Place), Sunk * radius))), corner, corners));
        var straight = Enumerable.Range(1, Straight - 1).Select(step => Round(corner => OnLine(rings, float.Lerp(begins[corner], even, (float)step / Straight), corner, corners)));
        var isFlat = Vector3.Distance(rings[(int)begins.Min()].Centre, rings[(int)begins.Max()].Centre) > Flattest * radius;
        return new([.. new[] { lower, upper }.Concat(straight).Select(Uneven)], even, stem.IsFork && !isFlat ? Around(stem, rings[0], Bends()) : []);

        List<Ring.Corner[]> Bends() =>
            [.. Enumerable.Range(0, Bend + 1).Select(step => Round(corner => Bent(stem, entries[corner], upper[corner], length, 1 - (float)step / Bend, tolerance * Flat)))];
        float Sunken(int corner, float deep) => EntryOf(rings, stem, corner, corners, deep)?.Ring ?? entries[corner].Ring;
        Ring.Corner[] Round(Func<int, Ring.Corner> at) => [.. Enumerable.Range(0, corners).Select(at)];
        Ring Uneven(Ring.Corner[] own) => rings[0] with { Uneven = own };
    }

    /// <summary>From below the stem's wall up to the branch, and closed within that.</summary>
    private static Ring[] Around(Stem stem, Ring like, IReadOnlyList<Ring.Corner[]> bent)
    {
        Ring.Corner[] rim = Sunken(bent[0]), edge = Sunken(bent[^1]);
        var (below, above) = (Middle(rim), Middle(edge));
        var up = stem.Normal(above);
        return [Tip(new(below, -up)), Uneven(rim), .. bent.Select(Uneven), Uneven(Array.ConvertAll(edge, corner => corner with { Direction = up })), Tip(new(above, up))];

        Ring.Corner[] Sunken(Ring.Corner[] own) => Array.ConvertAll(own, corner => corner with { Place = corner.Place - corner.Direction * (Sunk * like.Radius) });
        Ring Uneven(Ring.Corner[] own) => like with { Uneven = own };
        Ring Tip(Ring.Corner own) => like with { Uneven = [own], Lean = MathF.PI / 2 };
    }

    private static Vector3 Middle(Ring.Corner[] corners) => corners.Aggregate(Vector3.Zero, (sum, corner) => sum + corner.Place) / corners.Length;

    /// <summary>The last place at which a line along the branch is within the stem, or so deep in it. One that passes beside it enters where it is nearest.</summary>
    private static Entry? EntryOf(IReadOnlyList<Ring> rings, Stem stem, int corner, int corners, float deep = 0)
    {
        var (nearest, least) = (0, float.MaxValue);
        for (var i = rings.Count - 1; i >= 0; i--)
        {
            var place = rings[i].At(corner, corners).Place;
            var away = stem.Distance(place) + deep;
            if (away < least) (nearest, least) = (i, away);
            if (away >= 0) continue;
            if (i == rings.Count - 1) return null;
            var next = rings[i + 1].At(corner, corners).Place;
            var share = away / (away - stem.Distance(next) - deep);
            return new(Vector3.Lerp(place, next, share), i + share);
        }
        return new(stem.OnWall(rings[nearest].At(corner, corners).Place), nearest);
    }

    /// <summary>So far on along the line, counted in rings.</summary>
    private static float? Further(IReadOnlyList<Ring> rings, Entry entry, int corner, int corners, float length)
    {
        var place = entry.Place;
        for (var i = (int)entry.Ring + 1; i < rings.Count; i++)
        {
            var next = rings[i].At(corner, corners).Place;
            var step = Vector3.Distance(place, next);
            if (step >= length) return MathF.Max(entry.Ring, i - 1) + length / step * (i - MathF.Max(entry.Ring, i - 1));
            (place, length) = (next, length - step);
        }
        return null;
    }

    private static Ring.Corner OnLine(IReadOnlyList<Ring> rings, float at, int corner, int corners)
    {
        var i = Math.Min((int)at, rings.Count - 2);
        Ring.Corner from = rings[i].At(corner, corners), to = rings[i + 1].At(corner, corners);
        return new(Vector3.Lerp(from.Place, to.Place, at - i), Vector3.Normalize(Vector3.Lerp(from.Direction, to.Direction, at - i)));
    }

    /// <summary>A place on the parabola that touches the branch at its one end and the stem at the other.</summary>
    private static Ring.Corner Bent(Stem stem, Entry entry, Ring.Corner begin, float length, float share, float flat)
    {
        var (wall, branch) = (stem.Normal(entry.Place), begin.Direction);
        var facing = Vector3.Dot(branch, wall);
        // Away from the branch; where its side goes on in that of the stem, back along it.
        var inward = Vector3.Normalize(entry.Place - begin.Place);
        var away = branch - wall * facing + (inward - wall * Vector3.Dot(inward, wall)) * Math.Clamp(2 * facing - 1, 0, 1);
        var end = stem.OnWall(entry.Place + Vector3.Normalize(away) * length);
        Vector3 first = entry.Place - begin.Place, second = end - entry.Place;
        var place = begin.Place + 2 * share * first + share * share * (second - first);
        var direction = (1 - share) * first.Length() * branch + share * second.Length() * stem.Normal(end);
        direction = Vector3.Normalize(direction);
        // It ends within the stem's faces, so flatly that the border can't be seen.
        return new(place - direction * (share * share * (flat + Edge)), direction);
    }
}
