using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Lets ridges and furrows grow on a surface until they fill it, as on a brain: ridges of even breadth, which wind, fork and end,
/// and lie along the furrows that were drawn. Tells for each place how deep in a furrow it lies.</summary>
public sealed class FoldGrowth : Shape
{
    /// <summary>The pattern grows in the cells that the surface passes, up to this many cells to either side.</summary>
    private const float Skin = 1.1f;

    private const int Rounds = 40;

    /// <summary>Ridges are a little broader than furrows. Much more, and the furrows would break up into dimples.</summary>
    private const float Favour = 0.06f;

    /// <summary>Slopes as small as this tell nothing: where furrows meet, the pattern would else jump between furrow and ridge.</summary>
    private const float Faint = 0.03f;

    /// <summary>How fast it spreads in one sweep, in squares of the cell.</summary>
    private const float Spread = 1 / 7f;

    private readonly Shape ground;
    private readonly float cell, pace;
    private readonly Vector3 origin;
    private readonly int width, height, depth;
    private readonly int[] nodeAt;
    private readonly Vector3[] places;
    private readonly float[] fold;

    /// <param name="ground">The smooth surface.</param>
    /// <param name="drawn">Furrows that are there from the start.</param>
    /// <param name="breadth">From furrow to furrow, in millimetres.</param>
    /// <param name="cell">The fineness of the grid on which they grow; some eighth of the breadth.</param>
    /// <param name="unrest">How much of the pattern chance begins, against what is drawn.</param>
    public FoldGrowth(Shape ground, Shape drawn, float breadth, float cell, float unrest)
    {
        this.ground = ground;
        this.cell = cell;
        pace = 2 * MathF.PI / breadth;
        Bounds = ground.Bounds;
        var box = Bounds.Grown(cell * 4);
        origin = box.Min;
        (width, height, depth) = ((int)(box.Size.X / cell) + 1, (int)(box.Size.Y / cell) + 1, (int)(box.Size.Z / cell) + 1);
        nodeAt = new int[width * height * depth];
        places = Settle();
        var lines = new float[places.Length];
        Parallel.For(0, places.Length, i => lines[i] = Line(MathF.Max(drawn.Distance(places[i]), 0)));
        fold = Grow(lines, unrest);
    }

    public override Bounds Bounds { get; }

    /// <summary>From 1 in the middle of a furrow to -1 on top of a ridge, as a cosine.</summary>
    public override float Distance(Vector3 point)
    {
        var place = Ground.Settled(point, ground, steps: 2);
        var at = (place - origin) / cell;
        int x = (int)MathF.Round(at.X), y = (int)MathF.Round(at.Y), z = (int)MathF.Round(at.Z);
        float weights = 0, sum = 0;
        Vector3 moment = default, turned = default;
        for (var k = Math.Max(0, z - 2); k <= Math.Min(depth - 1, z + 2); k++)
        {
            for (var j = Math.Max(0, y - 2); j <= Math.Min(height - 1, y + 2); j++)
            {
                for (var i = Math.Max(0, x - 2); i <= Math.Min(width - 1, x + 2); i++)
                {
                    if (nodeAt[(k * height + j) * width + i] is var node && node < 0) continue;
                    var away = places[node] - place;
                    var weight = MathF.Exp(-away.LengthSquared() / (1.6f * cell * cell));
                    weights += weight;
                    sum += weight * fold[node];
                    moment += weight * away;
                    turned += weight * fold[node] * away;
                }
            }
        }
        if (weights < 1e-6f) return -1;
        var mean = sum / weights;
        var slope = (turned - mean * moment) / (weights * 0.8f * cell * cell);
        return -mean * pace / MathF.Sqrt(slope.LengthSquared() + mean * mean * pace * pace + Faint * Faint);
    }

    /// <summary>How strongly a drawn furrow holds the pattern at a distance from it: 1 on the line.</summary>
    private float Line(float away) => away * pace > MathF.PI ? 0 : (1 + MathF.Cos(away * pace)) / 2;

    /// <summary>Finds the cells along the surface, and for each the nearest place on it.</summary>
    private Vector3[] Settle()
    {
        Array.Fill(nodeAt, -1);
        Parallel.For(0, depth, k =>
        {
            for (var at = k * width * height; at < (k + 1) * width * height; at++)
            {
                if (MathF.Abs(ground.Distance(PlaceOf(at))) < Skin * cell) nodeAt[at] = 0;
            }
        });
        var cells = new List<int>();
        for (var at = 0; at < nodeAt.Length; at++)
        {
            if (nodeAt[at] < 0) continue;
            nodeAt[at] = cells.Count;
            cells.Add(at);
        }
        var settled = new Vector3[cells.Count];
        Parallel.For(0, settled.Length, i => settled[i] = Ground.Settled(PlaceOf(cells[i]), ground));
        return settled;
    }

    private Vector3 PlaceOf(int at) => origin + new Vector3(at % width, at / width % height, at / (width * height)) * cell;

    /// <summary>Each place follows its near surroundings and shuns the wider ones, until every one has decided for ridge or furrow.</summary>
    private float[] Grow(float[] lines, float unrest)
    {
        var neighbours = Neighbours();
        // The difference of two blurs of these widths answers most to waves of the wanted length.
        var near = (int)MathF.Round(1.15f / (pace * pace * cell * cell * 2 * Spread));
        var wide = near;
        var values = new float[places.Length];
        for (var i = 0; i < values.Length; i++) values[i] = unrest * Rough.Noise(places[i] * (pace * 0.42f)) - lines[i];
        float[] close = [], far = [];
        for (var round = 0; round < Rounds; round++)
        {
            close = Blurred(values, near, neighbours);
            far = Blurred(close, wide, neighbours);
            for (var i = 0; i < values.Length; i++) values[i] = MathF.Tanh(9 * (close[i] - far[i]) + Favour - 3 * lines[i] * lines[i]);
        }
        for (var i = 0; i < values.Length; i++)
        {
            var hold = lines[i] * lines[i];
            values[i] = (close[i] - far[i]) * (1 - hold) - 0.3f * (2 * lines[i] - 1) * hold;
        }
        return values;
    }

    private static float[] Blurred(float[] values, int sweeps, int[] neighbours)
    {
        float[] from = [.. values], to = new float[values.Length];
        for (var sweep = 0; sweep < sweeps; sweep++)
        {
            for (int i = 0, n = 0; i < from.Length; i++, n += 6)
            {
                var around = from[neighbours[n]] + from[neighbours[n + 1]] + from[neighbours[n + 2]] + from[neighbours[n + 3]] + from[neighbours[n + 4]] + from[neighbours[n + 5]];
                to[i] = from[i] + Spread * (around - 6 * from[i]);
            }
            (from, to) = (to, from);
        }
        return from;
    }

    /// <summary>Six for each cell; the cell itself where there is none, so that nothing flows out of the surface.</summary>
    private int[] Neighbours()
    {
        var neighbours = new int[places.Length * 6];
        int[] steps = [1, -1, width, -width, width * height, -width * height];
        for (var at = 0; at < nodeAt.Length; at++)
        {
            if (nodeAt[at] is var node && node < 0) continue;
            for (var i = 0; i < steps.Length; i++)
                neighbours[node * 6 + i] = nodeAt[at + steps[i]] is var next && next >= 0 ? next : node;
        }
        return neighbours;
    }
}
