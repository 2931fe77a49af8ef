using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>
/// A square cut through an acupoint, in which each cell knows its structure. A level cut is seen from below, as scans are, with the front up;
/// points on top of the foot or head, and on the sole, get an upright cut that is seen from the front.
/// </summary>
internal sealed class Section
{
    public const string SkinName = "skin", FatName = "fat";

    private const int Tiles = 12;
    private const float SkinThickness = 1.6f, Widest = 330, Upright = 130;

    private readonly Vector3 centre, up;
    private readonly float width;

    public Section(Spot spot, Shape skin, Solids solids, int size)
    {
        var isLevel = MathF.Abs(spot.Outward.Y) < 0.6f;
        up = isLevel ? Vector3.UnitZ : Vector3.UnitY;
        (centre, width) = isLevel ? Frame(spot, skin) : (spot.Point - Vector3.UnitY * MathF.Sign(spot.Outward.Y) * Upright / 8, Upright);
        Size = size;
        Cells = new string?[size * size];
        var depths = new float[size * size];
        Parallel.For(0, Tiles * Tiles, tile => FillTile(tile, skin, solids, depths));
        AddSkinAndFat(depths);
    }

    /// <summary>Cells along an edge; a multiple of twelve.</summary>
    public int Size { get; }

    /// <summary>The name of what fills each cell, row by row from the top; none outside the body.</summary>
    public string?[] Cells { get; }

    /// <summary>Where a place of the body is seen, in cells.</summary>
    public Vector2 Project(Vector3 point) => new Vector2(point.X - centre.X, -Vector3.Dot(point - centre, up)) * Size / width + new Vector2(Size / 2f);

    private Vector3 At(float column, float row) => centre + (Vector3.UnitX * (column - Size / 2f) - up * (row - Size / 2f)) * width / Size;

    /// <summary>Around all of the cut, or where that is too wide around the side of the point.</summary>
    private static (Vector3 Centre, float Width) Frame(Spot spot, Shape skin)
    {
        const float Step = 12, Margin = 22;
        var box = Bounds.Empty.With(spot.Point);
        var all = skin.Bounds;
        for (var x = all.Min.X; x < all.Max.X; x += Step)
        {
            for (var z = all.Min.Z; z < all.Max.Z;)
            {
                var point = spot.Point with { X = x, Z = z };
                var distance = skin.Distance(point);
                if (distance < 0) box = box.With(point);
                z += Math.Clamp(distance, Step, 4 * Step);
            }
        }
        box = box.Grown(Margin);
        var width = MathF.Min(Widest, MathF.Max(box.Size.X, box.Size.Z));
        var slack = MathF.Max(0, box.Size.X - width) / 2;
        return (box.Centre with { X = Math.Clamp(spot.Point.X, box.Centre.X - slack, box.Centre.X + slack) }, width);
    }

    private void FillTile(int tile, Shape skin, Solids solids, float[] depths)
    {
        var edge = Size / Tiles;
        int left = tile % Tiles * edge, top = tile / Tiles * edge;
        var middle = At(left + edge / 2f, top + edge / 2f);
        var reach = width / Tiles * 0.75f;
        var skinHere = skin.Near(middle, reach);
        Solids? near = null;
        for (var at = 0; at < edge * edge; at++)
        {
            int column = left + at % edge, row = top + at / edge;
            var point = At(column + 0.5f, row + 0.5f);
            var depth = depths[row * Size + column] = -skinHere.Distance(point);
            if (depth > SkinThickness) Cells[row * Size + column] = (near ??= solids.Near(middle, reach)).At(point)?.Name;
        }
    }

    /// <summary>Only what is reached from the edge of the picture is air; the skin's shape has small hollows inside.</summary>
    private void AddSkinAndFat(float[] depths)
    {
        var isOuter = new bool[depths.Length];
        var waiting = new Stack<(int Column, int Row)>(Enumerable.Range(0, Size).SelectMany(i => new[] { (i, 0), (i, Size - 1), (0, i), (Size - 1, i) }));
        while (waiting.TryPop(out var cell))
        {
            var (column, row) = cell;
            var at = row * Size + column;
            if (column < 0 || row < 0 || column >= Size || row >= Size || isOuter[at] || depths[at] > SkinThickness) continue;
            isOuter[at] = true;
            foreach (var next in new[] { (column - 1, row), (column + 1, row), (column, row - 1), (column, row + 1) }) waiting.Push(next);
        }
        for (var at = 0; at < depths.Length; at++) Cells[at] ??= !isOuter[at] ? FatName : depths[at] > 0 ? SkinName : null;
    }
}
