using System.Numerics;

namespace Osmer.Content.Ultrasound;

/// <summary>Bright and dark strands that run as the fibres of a muscle do: long lines where the plane follows them, dots where it cuts them across.</summary>
/// <param name="wayAt">The way of the fibres at a pixel, as long as one: right and down in the picture, and out of it. Nothing where the part ends.</param>
internal sealed class Strands(int width, int height, int thick, Func<int, int, string, Vector3?> wayAt)
{
    private const float Longest = 90, Step = 2;

    private readonly float[] seeds = Seeds(width, height, thick);

    /// <summary>Differs from nought by about one.</summary>
    public float At(string part, int column, int row)
    {
        var (sum, count) = (seeds[row * width + column], 1);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var place = new Vector2(column, row);
            for (var gone = 0f; gone < Longest; gone += Step)
            {
                if (wayAt((int)place.X, (int)place.Y, part) is not { } way || gone > thick / MathF.Max(0.01f, MathF.Abs(way.Z))) break;
                place += Vector2.Normalize(new(way.X, way.Y)) * side * Step;
                if (place.X < 0 || place.Y < 0 || place.X >= width || place.Y >= height) break;
                sum += seeds[(int)place.Y * width + (int)place.X];
                count++;
            }
        }
        // The mean of many places lies nearer to nought.
        return sum / count * MathF.Sqrt(1 + count * Step / (3 * thick));
    }

    /// <summary>Smooth specks of the given size.</summary>
    private static float[] Seeds(int width, int height, int size)
    {
        var seeds = new float[width * height];
        for (var at = 0; at < seeds.Length; at++) seeds[at] = 1.9f * Body.Rough.Noise(new(at % width / (float)size, at / width / (float)size, size));
        return seeds;
    }
}
