/*
 * Gives the signed distance to a rounded box: negative inside, zero on the surface.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A box with rounded edges.</summary>
public sealed class Block(Vector3 centre, Vector3 half, float round) : Shape
{
    public override Bounds Bounds => new(centre - half, centre + half);

    public override float Distance(Vector3 point)
    {
        // The box is first shrunk by the radius, so the rounding stays within half.
        var q = Vector3.Abs(point - centre) - half + new Vector3(round);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
    }
}
