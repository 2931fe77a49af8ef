using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>How far each place of a room goes, worked out on a grid and smooth between its nodes. Only the left half is kept, for the right one is its mirror image.</summary>
internal sealed class Drift
{
    /// <summary>The first column mirrors the one beyond the middle plane, so that ways stay smooth across it.</summary>
    private const int Mirrored = 1;

    private readonly Vector3 origin;
    private readonly float cell;
    private readonly int width, height, depth;
    private readonly Vector4[] ways;

    public Drift(Bounds room, float cell)
    {
        this.cell = cell;
        origin = room.Min with { X = -Mirrored * cell };
        (width, height, depth) = (Nodes(room.Max.X - origin.X), Nodes(room.Size.Y), Nodes(room.Size.Z));
        ways = new Vector4[width * height * depth];

        int Nodes(float length) => (int)(length / cell) + 1;
    }

    private Drift(Drift other)
    {
        (origin, cell, width, height, depth) = (other.origin, other.cell, other.width, other.height, other.depth);
        ways = [.. other.ways];
    }

    public int Count => ways.Length;

    public Drift Copy() => new(this);

    /// <summary>Where a node lies.</summary>
    public Vector3 PlaceOf(int node) => origin + new Vector3(node % width, node / width % height, node / width / height) * cell;

    public Vector3 this[int node]
    {
        get => ways[node].AsVector3();
        set => ways[node] = value.AsVector4();
    }

    /// <summary>The nodes of the left half within a box, in cubes with their middle and half their diagonal.</summary>
    public IEnumerable<(Vector3 Centre, float Radius, List<int> Nodes)> Blocks(Bounds box)
    {
        const int Side = 4;
        var (from, to) = ((box.Min - origin) / cell, (box.Max - origin) / cell);
        int firstX = Math.Max(Mirrored, (int)from.X), firstY = Math.Max(0, (int)from.Y), firstZ = Math.Max(0, (int)from.Z);
        for (var z = firstZ; z < depth && z <= to.Z; z += Side)
        {
            for (var y = firstY; y < height && y <= to.Y; y += Side)
            {
                for (var x = firstX; x < width && x <= to.X; x += Side)
                {
                    var nodes = new List<int>();
                    for (var i = 0; i < Side * Side * Side; i++)
                    {
                        var (column, row, layer) = (x + i % Side, y + i / Side % Side, z + i / Side / Side);
                        if (column < width && row < height && layer < depth) nodes.Add((layer * height + row) * width + column);
                    }
                    yield return (origin + (new Vector3(x, y, z) + new Vector3((Side - 1) / 2f)) * cell, (Side - 1) / 2f * 1.7321f * cell, nodes);
                }
            }
        }
    }

    /// <summary>The way of any place; none outside of the room.</summary>
    public Vector3 At(Vector3 point)
    {
        var place = (point with { X = MathF.Abs(point.X) } - origin) / cell;
        if (place.X > width - 2 || place.Y < 1 || place.Y > height - 2 || place.Z < 1 || place.Z > depth - 2) return default;
        int x = (int)MathF.Round(place.X), y = (int)MathF.Round(place.Y), z = (int)MathF.Round(place.Z);
        Vector3 alongX = Shares(place.X - x), alongY = Shares(place.Y - y), alongZ = Shares(place.Z - z);
        Vector4 way = default;
        for (var k = 0; k < 3; k++)
        {
            for (var j = 0; j < 3; j++)
            {
                var row = ways.AsSpan(((z + k - 1) * height + y + j - 1) * width + x - 1, 3);
                way += (row[0] * alongX.X + row[1] * alongX.Y + row[2] * alongX.Z) * (alongZ[k] * alongY[j]);
            }
        }
        return point.X < 0 ? way.AsVector3() with { X = -way.X } : way.AsVector3();
    }

    /// <summary>Lets the ways of some nodes spread to all others, as heat does, so that each goes about as those around it.</summary>
    /// <param name="isKept">The nodes whose ways are known.</param>
    /// <param name="rounds">How often all are evened out.</param>
    /// <param name="eager">Above 1 each goes a little too far, by which all get there much sooner.</param>
    public void Spread(bool[] isKept, int rounds, float eager)
    {
        var layer = width * height;
        for (var round = 0; round < rounds; round++)
        {
            for (var z = 1; z < depth - 1; z++)
            {
                for (var y = 1; y < height - 1; y++)
                {
                    for (int x = Mirrored, at = (z * height + y) * width + x; x < width - 1; x++, at++)
                    {
                        if (isKept[at]) continue;
                        var before = x == Mirrored ? ways[at + 1] with { X = -ways[at + 1].X } : ways[at - 1];
                        var mean = (before + ways[at + 1] + ways[at - width] + ways[at + width] + ways[at - layer] + ways[at + layer]) / 6;
                        ways[at] += (mean - ways[at]) * eager;
                    }
                }
            }
            Open();
        }
        for (var row = 0; row < ways.Length; row += width) ways[row] = ways[row + 2 * Mirrored] with { X = -ways[row + 2 * Mirrored].X };
    }

    /// <summary>Evens all out a little, but for some nodes through whose ways the smooth curve passes afterwards: without this it only passes near them.</summary>
    public void Meet(bool[] isMet, int rounds)
    {
        Vector4[] wanted = [.. ways];
        for (var round = 0; round < rounds; round++)
        {
            var missing = new Vector3[ways.Length];
            Parallel.For(0, ways.Length, i => missing[i] = isMet[i] ? wanted[i].AsVector3() - At(PlaceOf(i)) : default);
            for (var i = 0; i < ways.Length; i++) ways[i] += missing[i].AsVector4();
            Spread(isMet, 1, 1);
        }
    }

    /// <summary>Takes the ways of another where this share of it is 1 at a height, and between both where it is less.</summary>
    public void Take(Drift other, Func<float, float> share)
    {
        for (var i = 0; i < ways.Length; i++) ways[i] = Vector4.Lerp(ways[i], other.ways[i], share(PlaceOf(i).Y));
    }

    /// <summary>The ways back, by which a place finds where it was.</summary>
    public Drift Back()
    {
        const int Rounds = 16;
        const float Near = 0.02f;
        var back = new Drift(this);
        Parallel.For(0, ways.Length, i =>
        {
            Vector3 place = PlaceOf(i), way = default;
            for (var round = 0; round < Rounds; round++)
            {
                var missing = -At(place + way) - way;
                if (missing.LengthSquared() < Near * Near) break;
                way += missing * 0.8f;
            }
            back.ways[i] = way.AsVector4();
        });
        return back;
    }

    /// <summary>In front of the body, behind it and beside it the air goes along; above and below it rests.</summary>
    private void Open()
    {
        var layer = width * height;
        for (var at = width - 1; at < ways.Length; at += width) ways[at] = ways[at - 1];
        Array.Copy(ways, layer, ways, 0, layer);
        Array.Copy(ways, ways.Length - 2 * layer, ways, ways.Length - layer, layer);
    }

    /// <summary>Shares of the nearest node and its neighbours, in a smooth curve that passes between them.</summary>
    private static Vector3 Shares(float t) => new((0.5f - t) * (0.5f - t) / 2, 0.75f - t * t, (0.5f + t) * (0.5f + t) / 2);
}
