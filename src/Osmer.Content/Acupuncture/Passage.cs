using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Is one shape along an edge and, so many millimetres beside it, another: its surface leads from one to the other without a step.</summary>
internal sealed class Passage(Shape there, Shape elsewhere, Shape edge, float breadth) : Shape
{
    /// <summary>Where the two lie apart, the distance would grow faster than the way.</summary>
    private const float Steepness = 1.5f;

    public override Bounds Bounds => there.Bounds.With(elsewhere.Bounds);

    public override float Distance(Vector3 point)
    {
        var way = Math.Clamp(edge.Distance(point) / breadth, 0, 1);
        var share = way * way * (3 - 2 * way);
        return (share == 0 ? there.Distance(point) : share == 1 ? elsewhere.Distance(point) : float.Lerp(there.Distance(point), elsewhere.Distance(point), share)) / Steepness;
    }

    public override Shape Near(Vector3 centre, float radius) =>
        new Passage(there.Near(centre, radius * 2), elsewhere.Near(centre, radius * 2), edge.Near(centre, radius * 2), breadth);
}
