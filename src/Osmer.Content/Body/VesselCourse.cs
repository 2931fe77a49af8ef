using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>The way of a vessel, with what becomes of its two ends.</summary>
/// <param name="Rows">x y z radius.</param>
/// <param name="First">How it begins.</param>
/// <param name="Last">How it ends.</param>
public sealed record VesselCourse(IReadOnlyList<float[]> Rows, VesselCourse.Joint First, VesselCourse.Joint Last)
{
    /// <summary>An end that leaves the wall of a stem, begins within the open end of another vessel, is closed because it divides, or nothing of that.</summary>
    public sealed record Joint(Stem? Stem = null, Sheath? Sheath = null, bool IsClosed = false)
    {
        public bool IsFree => this is { Stem: null, Sheath: null };
    }

    /// <summary>Another vessel around the first rows.</summary>
    public sealed record Sheath(Shape Wall, int Rows);

    public VesselCourse(IReadOnlyList<float[]> rows) : this(rows, new(), new())
    {
    }

    public float Widest => Rows.Max(row => row[3]);

    public VesselCourse Reversed => new([.. Rows.Reverse()], Last, First);

    /// <summary>With a first row that has moved and narrowed, and looks elsewhere; the next ones follow ever less.</summary>
    public VesselCourse Led(Vector3 by, float narrower, Vector3 turned, float length)
    {
        var (rows, gone) = (Rows.ToArray(), 0f);
        for (var i = 0; i < rows.Length && gone < length; i++)
        {
            var share = gone / length;
            var (fading, bending) = ((1 - share) * (1 - share) * (1 + 2 * share), gone * (1 - share) * (1 - share));
            var place = Curve.Point(rows[i]) + by * fading + turned * bending;
            if (i + 1 < rows.Length) gone += Vector3.Distance(Curve.Point(Rows[i]), Curve.Point(Rows[i + 1]));
            rows[i] = [place.X, place.Y, place.Z, rows[i][3] + narrower * fading];
        }
        return this with { Rows = rows };
    }
}
