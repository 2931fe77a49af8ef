/*
 * Gives the distance to an upright oval cylinder by folding the point into one octant, estimating
 * the way to the narrowed side from an ellipse's level and slope, and joining side and top with a
 * rounded rim.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>An upright oval cylinder with a waist and rounded rims: vertebral bodies, discs.</summary>
public sealed class Drum(Vector3 centre, Vector3 half, float waist, float round) : Shape
{
    public override Bounds Bounds => new(centre - half, centre + half);

    public override float Distance(Vector3 point)
    {
        var p = Vector3.Abs(point - centre);
        var height = MathF.Min(p.Y / half.Y, 1);
        // Full at the rims, narrowest at mid-height: with waist 0.2 and height 0.5 it is 1 - 0.2 *
        // 0.75 = 0.85.
        var girth = 1 - waist * (1 - height * height);
        float width = half.X * girth - round, depth = half.Z * girth - round;
        var value = MathF.Sqrt(p.X * p.X / (width * width) + p.Z * p.Z / (depth * depth));
        var slope = MathF.Sqrt(p.X * p.X / MathF.Pow(width, 4) + p.Z * p.Z / MathF.Pow(depth, 4)) / MathF.Max(value, 1e-6f);
        // On the axis value and slope are both 0; the lower bound then gives minus the smaller
        // half-width.
        var side = MathF.Max((value - 1) / MathF.Max(slope, 1e-6f), -MathF.Min(width, depth));
        var top = p.Y - half.Y + round;
        return MathF.Min(MathF.Max(side, top), 0) + new Vector2(MathF.Max(side, 0), MathF.Max(top, 0)).Length() - round;
    }
}
