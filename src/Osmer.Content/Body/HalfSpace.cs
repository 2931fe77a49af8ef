/*
 * Gives the signed distance to a plane, a dot product with its unit normal: negative behind it,
 * positive where outward points.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Everything behind a plane; for straight cuts.</summary>
public sealed class HalfSpace(Vector3 point, Vector3 outward) : Shape
{
    private readonly Vector3 normal = Vector3.Normalize(outward);

    public override Bounds Bounds => new(new Vector3(-1e4f), new Vector3(1e4f));

    public override float Distance(Vector3 p) => Vector3.Dot(p - point, normal);
}
