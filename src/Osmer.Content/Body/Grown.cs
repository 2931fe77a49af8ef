using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape with a layer of even thickness around it.</summary>
public sealed class Grown(Shape inner, float by) : Shape
{
    public override Bounds Bounds => inner.Bounds.Grown(by);

    public override float Distance(Vector3 point) => inner.Distance(point) - by;

    public override Shape Near(Vector3 centre, float radius) => new Grown(inner.Near(centre, radius), by);
}
