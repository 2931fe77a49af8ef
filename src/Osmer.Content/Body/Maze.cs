using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Thin walls that wind through all of space at an even distance from each other, as the furrows between the folds of a brain do.</summary>
public sealed class Maze(Vector3 origin, float width, float halfThickness) : Shape
{
    /// <summary>With fewer waves the pattern repeats itself; more make no difference to the eye.</summary>
    private const int Count = 20;

    /// <summary>Evenly spread directions, each with a phase of its own; walls stand where the sum of the waves is zero.</summary>
    private static readonly (Vector3 Direction, float Phase)[] Waves = [.. Enumerable.Range(0, Count).Select(i =>
    {
        float height = (i + 0.5f) / Count, angle = i * MathF.PI * (3 - MathF.Sqrt(5)), radius = MathF.Sqrt(1 - height * height);
        return (new Vector3(radius * MathF.Cos(angle), height, radius * MathF.Sin(angle)), i * i * 2.39996f);
    })];

    /// <summary>Waves for each millimetre: half a wave lies between two walls.</summary>
    private readonly float pace = MathF.PI / width;

    public override Bounds Bounds => new(new Vector3(-1e4f), new Vector3(1e4f));

    public override float Distance(Vector3 point)
    {
        var place = (point - origin) * pace;
        float sum = 0;
        var slope = Vector3.Zero;
        foreach (var (direction, phase) in Waves)
        {
            var (sin, cos) = MathF.SinCos(Vector3.Dot(direction, place) + phase);
            sum += cos;
            slope -= direction * sin;
        }
        // For a single wave this is the exact way to its next zero.
        return MathF.Atan2(MathF.Abs(sum), slope.Length()) / pace - halfThickness;
    }
}
