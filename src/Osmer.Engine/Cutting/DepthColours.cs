using System.Numerics;

namespace Osmer.Engine;

/// <summary>Colours a flat face by how far each place lies from some of its borders.</summary>
internal sealed class DepthColours
{
    /// <summary>In metres: edges this short aren't divided any more, and over this breadth one colour passes into the other.</summary>
    private const float Finest = 0.0005f, Soft = 0.0006f;

    private readonly float thickness, cell;
    private readonly Dictionary<(int, int), List<(Vector2 From, Vector2 To)>> borders = [];

    /// <param name="border">The lines from which the depth counts.</param>
    /// <param name="thickness">The depth at which the colour ends.</param>
    public DepthColours(IEnumerable<(Vector2 From, Vector2 To)> border, float thickness)
    {
        (this.thickness, cell) = (thickness, 2 * thickness);
        foreach (var line in border)
        {
            var (low, high) = (CellOf(Vector2.Min(line.From, line.To)), CellOf(Vector2.Max(line.From, line.To)));
            for (var x = low.X; x <= high.X; x++)
            {
                for (var y = low.Y; y <= high.Y; y++)
                {
                    if (!borders.TryGetValue((x, y), out var here)) borders[(x, y)] = here = [];
                    here.Add(line);
                }
            }
        }
    }

    /// <summary>From 1 at the border to 0 deep inside.</summary>
    public float ShareAt(Vector2 point) => Math.Clamp((thickness - DepthAt(point)) / Soft + 0.5f, 0, 1);

    /// <summary>Whether the colour ends near a line between two points, and that is still too long for it.</summary>
    public bool IsDivided(Vector2 a, Vector2 b)
    {
        var half = Vector2.Distance(a, b) / 2;
        return half > Finest / 2 && MathF.Abs(DepthAt((a + b) / 2) - thickness) < half + Soft;
    }

    /// <summary>It is exact up to the size of a cell, and no more than that.</summary>
    private float DepthAt(Vector2 point)
    {
        var (x, y) = CellOf(point);
        var least = cell * cell;
        for (var i = 0; i < 9; i++)
        {
            if (!borders.TryGetValue((x + i % 3 - 1, y + i / 3 - 1), out var lines)) continue;
            foreach (var (from, to) in lines)
            {
                var way = to - from;
                var share = Math.Clamp(Vector2.Dot(point - from, way) / MathF.Max(way.LengthSquared(), 1e-14f), 0, 1);
                least = MathF.Min(least, Vector2.DistanceSquared(point, from + way * share));
            }
        }
        return MathF.Sqrt(least);
    }

    private (int X, int Y) CellOf(Vector2 point) => ((int)MathF.Floor(point.X / cell), (int)MathF.Floor(point.Y / cell));
}
