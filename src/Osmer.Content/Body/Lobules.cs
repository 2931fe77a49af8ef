using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that consists of small round lobules, as glands do: furrows go into its surface between them, and what it is made of decides only its outline.</summary>
public sealed class Lobules(Shape inner, float depth, float size) : Shape
{
    /// <summary>So many depths away from the surface nothing of the furrows is left, so that the field has no steps for shapes that reach further.</summary>
    private const float Fading = 4;

    /// <summary>How far the middle of a lobule can lie from that of its cell, and where its furrow has its full depth, both in cells.</summary>
    private const float Unrest = 0.28f, Furrow = 0.72f;

    /// <summary>Cells that lie aslant to the body form no rows on what faces one of its sides.</summary>
    private static readonly Quaternion Aslant = Quaternion.CreateFromYawPitchRoll(0.6f, 0.5f, 0.4f);

    public override Bounds Bounds => inner.Bounds;

    public override float Distance(Vector3 point)
    {
        float distance = inner.Distance(point), share = 1 - MathF.Abs(distance) / (depth * Fading);
        return share <= 0 ? distance : distance + depth * share * MathF.Min(1, FromMiddle(Vector3.Transform(point, Aslant) / size) / (Furrow * Furrow));
    }

    public override Shape Near(Vector3 centre, float radius) => new Lobules(inner.Near(centre, radius + depth), depth, size);

    public override Fibre? FibreAt(Vector3 point) => inner.FibreAt(point);

    /// <summary>The square of the way to the middle of the nearest lobule. Only the eight cells around a place can hold it.</summary>
    private static float FromMiddle(Vector3 place)
    {
        int x = (int)MathF.Round(place.X), y = (int)MathF.Round(place.Y), z = (int)MathF.Round(place.Z);
        var nearest = float.MaxValue;
        for (var i = 0; i < 8; i++)
        {
            var corner = new Vector3(x - (i & 1), y - (i >> 1 & 1), z - (i >> 2));
            var middle = corner + new Vector3(0.5f) + Unrest * new Vector3(Rough.Noise(corner), Rough.Noise(corner + new Vector3(17)), Rough.Noise(corner - new Vector3(31)));
            nearest = MathF.Min(nearest, Vector3.DistanceSquared(place, middle));
        }

        return nearest;
    }
}
