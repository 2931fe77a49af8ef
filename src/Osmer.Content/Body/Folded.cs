using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape whose surface is furrowed all over in winding lines, as the brain's is.</summary>
public sealed class Folded(Shape inner, float depth, float size) : Shape
{
    public override Bounds Bounds => inner.Bounds;

    public override float Distance(Vector3 point)
    {
        var distance = inner.Distance(point);
        if (distance > depth || distance < -3 * depth) return distance;
        // Furrows run where smooth noise passes zero; two sizes of noise keep them from being all alike.
        var noise = Rough.Noise(point / size) + 0.5f * Rough.Noise(point / size * 1.9f + new Vector3(9));
        float side = MathF.Min(MathF.Abs(noise) / 0.32f, 1), share = 1 - MathF.Abs(distance) / (3 * depth);
        return distance + depth * (1 - side) * (1 - side) * share;
    }

    public override Shape Near(Vector3 centre, float radius) => new Folded(inner.Near(centre, radius + depth), depth, size);
}
