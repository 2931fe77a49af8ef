using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>What is drawn on the surface of a ground, carried straight down into it: a line becomes a cleft of even depth.</summary>
public sealed class Etched(Shape drawn, Shape ground, float depth) : Shape
{
    public override Bounds Bounds => drawn.Bounds.Grown(depth);

    public override float Distance(Vector3 point)
    {
        var below = MathF.Abs(ground.Distance(point)) - depth;
        return below > depth ? below : MathF.Max(drawn.Distance(Above(point)), below);
    }

    public override Shape Near(Vector3 centre, float radius) =>
        MathF.Abs(ground.Distance(centre)) > depth * 2 + radius ? this : new Etched(drawn.Near(Above(centre), radius * 2), ground, depth);

    /// <summary>The place on the surface.</summary>
    private Vector3 Above(Vector3 point)
    {
        var (slope, distance) = Mesher.Slope(ground, point, 0.5f);
        return point - slope * (distance / MathF.Max(slope.LengthSquared(), 0.2f));
    }
}
