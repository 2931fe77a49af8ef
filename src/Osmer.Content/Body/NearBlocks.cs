using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Measures how far many points lie from a shape: block by block, with only as much of the shape as matters there.</summary>
public static class NearBlocks
{
    /// <summary>The edge of a block in millimetres, and half its diagonal.</summary>
    private const float Size = 9, Reach = Size * 0.8661f;

    /// <summary>Positive outside, negative inside.</summary>
    public static float[] Distances(Shape shape, Vector3[] points)
    {
        var distances = new float[points.Length];
        var blocks = Enumerable.Range(0, points.Length).GroupBy(i => (MathF.Floor(points[i].X / Size), MathF.Floor(points[i].Y / Size), MathF.Floor(points[i].Z / Size)));
        Parallel.ForEach(blocks, block =>
        {
            var (x, y, z) = block.Key;
            var near = shape.Near(new Vector3(x + 0.5f, y + 0.5f, z + 0.5f) * Size, Reach);
            foreach (var i in block) distances[i] = near.Distance(points[i]);
        });
        return distances;
    }
}
