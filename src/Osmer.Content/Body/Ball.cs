using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>An ellipsoid; a power above 2 makes it boxier, below 2 more pointed.</summary>
public sealed class Ball(Vector3 centre, Vector3 radii, float power) : Shape
{
    private readonly float smallest = MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));

    public override Bounds Bounds => new(centre - radii, centre + radii);

    public override float Distance(Vector3 point)
    {
        var p = Vector3.Abs(point - centre);
        if (radii.X == radii.Y && radii.Y == radii.Z && power == 2) return p.Length() - radii.X;

        // First-order distance of the implicit surface: its value over the length of its gradient.
        var q = p / radii;
        float value, slope;
        if (power == 2)
        {
            value = q.Length();
            slope = (q / radii).Length() / MathF.Max(value, 1e-6f);
        }
        else
        {
            var steep = new Vector3(MathF.Pow(q.X, power - 1), MathF.Pow(q.Y, power - 1), MathF.Pow(q.Z, power - 1));
            value = MathF.Pow(Vector3.Dot(steep, q), 1 / power);
            slope = (steep / radii).Length() * MathF.Pow(MathF.Max(value, 1e-6f), 1 - power);
        }
        return MathF.Max((value - 1) / MathF.Max(slope, 1e-6f), -smallest);
    }
}
