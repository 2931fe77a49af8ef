using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that is pulled at some places as if it were clay: the female pelvis is the male one with other measures.</summary>
public sealed class Pulled : Shape
{
    private readonly record struct Pull(Vector3 Place, float Reach, Vector3 Move);

    /// <summary>The steepest slope of the curve by which a pull fades over its reach.</summary>
    private const float Steepest = 1.54f;

    private readonly Shape inner;
    private readonly Pull[] pulls;

    /// <summary>Each row is a place, how far around it the pull is felt, and the way by which the place moves.</summary>
    public Pulled(Shape inner, IEnumerable<float[]> rows, bool both)
        : this(inner, [.. from row in rows
                          from side in both ? (float[])[1, -1] : [1]
                          let move = new Vector3(side * row[4], row[5], row[6])
                          select new Pull(new Vector3(side * row[0], row[1], row[2]) + move, row[3], move)])
    {
    }

    private Pulled(Shape inner, Pull[] pulls) => (this.inner, this.pulls) = (inner, pulls);

    public override Bounds Bounds => inner.Bounds.Grown(pulls.Sum(pull => pull.Move.Length()));

    public override float Distance(Vector3 point) => inner.Distance(Source(point));

    public override Shape Near(Vector3 centre, float radius)
    {
        var near = Array.FindAll(pulls, pull => Vector3.Distance(centre, pull.Place) < pull.Reach + radius);
        var stretch = 1 + near.Sum(pull => Steepest * pull.Move.Length() / pull.Reach);
        return new Pulled(inner.Near(Source(centre), radius * stretch), near);
    }

    private Vector3 Source(Vector3 point)
    {
        var source = point;
        foreach (var pull in pulls)
        {
            var share = MathF.Max(0, 1 - Vector3.DistanceSquared(point, pull.Place) / (pull.Reach * pull.Reach));
            source -= pull.Move * (share * share);
        }
        return source;
    }
}
