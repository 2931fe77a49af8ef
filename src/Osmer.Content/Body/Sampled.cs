using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A costly, gently curved shape by way of a grid of its distances: each is worked out once, when it is first needed, and smoothly blended between.
/// What is finer than the grid gets lost; with <c>even</c>, also what is a little coarser, as fat evens out the furrows between muscles.</summary>
public sealed class Sampled : Shape
{
    private const int Block = 6;

    /// <summary>Beyond the grid the distance from its box will do, but not where a soft joint would show the step.</summary>
    private const float SoftestJoint = 23;

    private readonly Shape inner;
    private readonly float cell;
    private readonly Vector3 origin;
    private readonly int width, height, depth;
    private readonly float[] field;
    private readonly bool even;

    /// <summary>One lock for each block of the grid; a block is filled as a whole. Null once it is.</summary>
    private readonly object?[] open;

    public Sampled(Shape inner, float cell, bool even = false)
    {
        (this.inner, this.cell, this.even) = (inner, cell, even);
        Bounds = inner.Bounds;
        var box = Bounds.Grown(cell * 3);
        origin = box.Min;
        (width, height, depth) = (Blocks(box.Size.X), Blocks(box.Size.Y), Blocks(box.Size.Z));
        field = new float[width * height * depth * Block * Block * Block];
        open = new object?[width * height * depth];
        for (var i = 0; i < open.Length; i++) open[i] = new object();
    }

    public override Bounds Bounds { get; }

    public override float Distance(Vector3 point)
    {
        var place = (point - origin) / cell;
        if (place.X < 1 || place.Y < 1 || place.Z < 1 || place.X >= width * Block - 2 || place.Y >= height * Block - 2 || place.Z >= depth * Block - 2)
            return Bounds.Away(point) + cell is var away && away > SoftestJoint ? away : inner.Distance(point);
        int x = (int)place.X, y = (int)place.Y, z = (int)place.Z;
        Fill(x, y, z);
        Vector4 alongX = Weights(place.X - x), alongY = Weights(place.Y - y), alongZ = Weights(place.Z - z);
        float sum = 0;
        for (var k = 0; k < 4; k++)
        {
            for (var j = 0; j < 4; j++)
            {
                var at = ((z + k - 1) * height * Block + y + j - 1) * width * Block + x - 1;
                sum += alongZ[k] * alongY[j] * Vector4.Dot(alongX, new Vector4(field[at], field[at + 1], field[at + 2], field[at + 3]));
            }
        }
        return sum;
    }

    private int Blocks(float length) => (int)(length / cell / Block) + 1;

    /// <summary>Shares of four neighbours in a smooth curve through the middle two.</summary>
    private Vector4 Weights(float t) => even
        ? Evened(t)
        : new Vector4(-t + 2 * t * t - t * t * t, 2 - 5 * t * t + 3 * t * t * t, t + 4 * t * t - 3 * t * t * t, -t * t + t * t * t) / 2;

    /// <summary>Shares in a curve that passes between the neighbours rather than through them.</summary>
    private static Vector4 Evened(float t) => new Vector4((1 - t) * (1 - t) * (1 - t), 4 - 6 * t * t + 3 * t * t * t, 1 + 3 * t + 3 * t * t - 3 * t * t * t, t * t * t) / 6;

    private void Fill(int x, int y, int z)
    {
        for (var k = (z - 1) / Block; k <= (z + 2) / Block; k++)
        {
            for (var j = (y - 1) / Block; j <= (y + 2) / Block; j++)
            {
                for (var i = (x - 1) / Block; i <= (x + 2) / Block; i++)
                {
                    if (Volatile.Read(ref open[(k * height + j) * width + i]) is { } gate) FillBlock(i, j, k, gate);
                }
            }
        }
    }

    private void FillBlock(int i, int j, int k, object gate)
    {
        lock (gate)
        {
            ref var state = ref open[(k * height + j) * width + i];
            if (state == null) return;
            var corner = origin + new Vector3(i, j, k) * (Block * cell);
            var side = (Block - 1) * cell;
            var near = inner.Near(corner + new Vector3(side / 2), side * 0.8661f);
            for (var z = 0; z < Block; z++)
            {
                for (var y = 0; y < Block; y++)
                {
                    for (var x = 0; x < Block; x++)
                        field[((k * Block + z) * height * Block + j * Block + y) * width * Block + i * Block + x] = near.Distance(corner + new Vector3(x, y, z) * cell);
                }
            }
            Volatile.Write(ref state, null);
        }
    }
}
