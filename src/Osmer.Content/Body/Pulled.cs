/*
 * Answers distance and fibre queries by carrying the point back to where it lay before the pull
 * and asking the inner shape there. Bounds, ends and rows go the opposite way, through the forward
 * move. Narrowing to a ball cuts down both the inner shape and the pulls.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that is pulled at some places as if it were clay: the female pelvis is the male one with other measures.</summary>
public sealed class Pulled : Shape
{
    private readonly Shape inner;
    private readonly Displacement pulls;

    /// <summary>
    /// Worked out on first use; Near hands it on, so pulled copies keep the whole shape's box.
    /// </summary>
    private readonly Lazy<Bounds> bounds;

    public Pulled(Shape inner, Displacement pulls) : this(inner, pulls, new(() => pulls.Moved(inner.Bounds)))
    {
    }

    private Pulled(Shape inner, Displacement pulls, Lazy<Bounds> bounds) => (this.inner, this.pulls, this.bounds) = (inner, pulls, bounds);

    public override Bounds Bounds => bounds.Value;

    public override IEnumerable<Vector3> Ends => inner.Ends.Select(pulls.Moved);

    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses => inner.Courses?.Select(course => course.Select(Moved).ToList()).ToList();

    public override IReadOnlyList<IReadOnlyList<float[]>>? Strips => inner.Strips?.Select(strip => strip.Select(Moved).ToList()).ToList();

    public override Shape? Core(float thickness) => inner.Core(thickness) is { } core ? new Pulled(core, pulls) : null;

    public override float Distance(Vector3 point) => inner.Distance(pulls.Source(point));

    public override Shape Near(Vector3 centre, float radius)
    {
        var near = pulls.Near(centre, radius);
        // The source ball may be larger: in Pulls, one move of 10 with reach 40 stretches the
        // radius by 1 + 1.54 * 10 / 40 = 1.385.
        var shape = inner.Near(pulls.Source(centre), radius * near.Stretch);
        return near.IsEmpty ? shape : new Pulled(shape, near, bounds);
    }

    public override Fibre? FibreAt(Vector3 point) => inner.FibreAt(pulls.Source(point));

    private float[] Moved(float[] row)
    {
        var place = pulls.Moved(Curve.Point(row));
        // Only the place moves; radius, widths and direction are carried over unchanged.
        return [place.X, place.Y, place.Z, .. row[3..]];
    }
}
