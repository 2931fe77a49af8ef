using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape whose surface rises and falls a little, so that it looks grown rather than turned.</summary>
public sealed class Rough(Shape inner, float height, float size) : Shape
{
    public override Bounds Bounds => inner.Bounds.Grown(height);

    public override float Distance(Vector3 point)
    {
        // Fades out away from the surface, so that the field has no steps for shapes that reach further.
        float distance = inner.Distance(point), share = 1 - MathF.Abs(distance) / (height * 8);
        return share <= 0 ? distance : distance + height * share * Noise(point / size);
    }

    public override Shape Near(Vector3 centre, float radius) => new Rough(inner.Near(centre, radius + height * 2), height, size);

    public override Fibre? FibreAt(Vector3 point) => inner.FibreAt(point);

    /// <summary>Smooth noise from -1 to 1: random values at whole numbers, blended between them.</summary>
    public static float Noise(Vector3 p)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y), z = (int)MathF.Floor(p.Z);
        var f = p - new Vector3(x, y, z);
        f = f * f * (new Vector3(3) - 2 * f);
        var low = Mix(Mix(Value(x, y, z), Value(x + 1, y, z), f.X), Mix(Value(x, y + 1, z), Value(x + 1, y + 1, z), f.X), f.Y);
        var high = Mix(Mix(Value(x, y, z + 1), Value(x + 1, y, z + 1), f.X), Mix(Value(x, y + 1, z + 1), Value(x + 1, y + 1, z + 1), f.X), f.Y);
        return Mix(low, high, f.Z);
    }

    private static float Mix(float a, float b, float t) => a + (b - a) * t;

    private static float Value(int x, int y, int z)
    {
        var h = (uint)(x * 374761393 + y * 668265263 + z * 1274126177);
        h = (h ^ (h >> 13)) * 1103515245;
        return ((h ^ (h >> 16)) & 0xffff) / 32767.5f - 1;
    }
}
