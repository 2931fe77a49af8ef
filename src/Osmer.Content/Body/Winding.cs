using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that is pushed to and fro by smooth noise, so that drawn lines meander as the furrows of the brain do.</summary>
public sealed class Winding(Shape inner, float reach, float size) : Shape
{
    public override Bounds Bounds => inner.Bounds.Grown(reach);

    public override float Distance(Vector3 point) => inner.Distance(Pushed(point));

    public override Shape Near(Vector3 centre, float radius) => new Winding(inner.Near(Pushed(centre), radius + MathF.Min(radius, 2 * reach)), reach, size);

    private Vector3 Pushed(Vector3 point)
    {
        var place = point / size;
        return point + reach * new Vector3(Rough.Noise(place), Rough.Noise(place + new Vector3(17.3f)), Rough.Noise(place - new Vector3(31.7f)));
    }
}
