using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>
/// A square cut through an acupoint, in which each cell knows its structure. A level cut is seen from below, as scans are, with the front up;
/// points on top of the foot or head, and on the sole, get an upright cut that is seen from the front. A hand that is pricked from its back has that up.
/// </summary>
internal sealed class Section
{
    public const string SkinName = "skin", FatName = "fat";

    /// <summary>A large picture is first looked at in blocks of this many cells; only those on a border are then filled cell by cell.</summary>
    private const int Block = 3;
    private const float SkinThickness = 1.6f, Widest = 330, Upright = 160;

    /// <summary>Where the hands hang: so far from the body's middle, and between these heights.</summary>
    private const float HandsFrom = 160, HandsAbove = 690, HandsBelow = 880;

    private readonly record struct Found(float Depth, Solids.Filling? Filling);

    private readonly Vector3 centre, up, right = Vector3.UnitX;
    private readonly float width;

    public Section(Spot spot, Shape skin, Solids solids, int size)
    {
        var isLevel = MathF.Abs(spot.Outward.Y) < 0.6f;
        up = isLevel ? Vector3.UnitZ : Vector3.UnitY;
        IsHand = isLevel && MathF.Abs(spot.Point.X) > HandsFrom && spot.Point.Y is > HandsAbove and < HandsBelow;
        if (IsHand && spot.Outward.Z < 0) (up, right) = (-up, -right);
        (centre, width) = isLevel ? Frame(spot, skin) : (spot.Point - Vector3.UnitY * MathF.Sign(spot.Outward.Y) * Upright / 8, Upright);
        Size = size;
        (Cells, IsTendon) = (new string?[size * size], new bool[size * size]);
        Fill(skin, solids);
    }

    /// <summary>A cut in any plane, so many millimetres wide.</summary>
    public Section(Vector3 centre, Vector3 right, Vector3 up, float width, Shape skin, Solids solids, int size)
    {
        (this.centre, this.right, this.up, this.width, Size, Cells, IsTendon) = (centre, right, up, width, size, new string?[size * size], new bool[size * size]);
        Fill(skin, solids);
    }

    public bool IsHand { get; }

    /// <summary>What lies at the upper, right, lower and left edge, as a direction from the body's middle or, of a limb, from its own.</summary>
    public Vector3[] Edges => [up, right, -up, -right];

    /// <summary>The cut is of an arm or a leg, whose sides are an inner and an outer one.</summary>
    public bool IsLimb => MathF.Abs(centre.X) > width / 4;

    /// <summary>The body's left is at positive places.</summary>
    public bool IsOnLeft => centre.X > 0;

    public float CellsPerMillimetre => Size / width;

    /// <summary>Cells along an edge; they must share out evenly into tiles of whole blocks.</summary>
    public int Size { get; }

    /// <summary>The name of what fills each cell, row by row from the top; none outside the body.</summary>
    public string?[] Cells { get; }

    /// <summary>The cells that show a muscle's tendon, not its flesh.</summary>
    public bool[] IsTendon { get; }

    private bool IsLevel => MathF.Abs(Vector3.Cross(right, up).Y) > 0.7f;

    private int Tiles => Size > 200 ? 28 : 12;

    /// <summary>Where a place of the body is seen, in cells.</summary>
    public Vector2 Project(Vector3 point) => new Vector2(Vector3.Dot(point - centre, right), -Vector3.Dot(point - centre, up)) * Size / width + new Vector2(Size / 2f);

    /// <summary>The place of the body that a cell shows.</summary>
    public Vector3 At(float column, float row) => centre + (right * (column - Size / 2f) - up * (row - Size / 2f)) * width / Size;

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

    private void Fill(Shape skin, Solids solids)
    {
        var (depths, found) = (new float[Cells.Length], new Solids.Filling?[Cells.Length]);
        Parallel.For(0, Tiles * Tiles, tile => FillTile(tile, skin, solids, depths, found));
        // Lengthwise it shows both.
        if (IsLevel)
        {
            foreach (var muscle in Enumerable.Range(0, found.Length).Where(at => found[at] is { Part.Tissue: "muscle", IsTail: false }).ToLookup(at => found[at]!.Value.Part.Name)) Settle([.. muscle], found);
        }

        for (var at = 0; at < found.Length; at++) (Cells[at], IsTendon[at]) = (found[at]?.Part.Name, found[at]?.IsTendon ?? false);
        AddSkinAndFat(depths);
    }

    /// <summary>A level cut meets a round belly either in its flesh or in its tendon. Where its long tendons go on, the belly's own end is gone.</summary>
    private static void Settle(int[] cells, Solids.Filling?[] found)
    {
        var muscle = found[cells[0]]!.Value.Part;
        if (muscle.Shape.Strips is null) return;
        var isTendon = cells.Count(at => found[at]!.Value.IsTendon) > cells.Length / 2;
        var isOver = isTendon && muscle.Tails is not null && Array.Exists(found, filling => filling is { IsTail: true } tail && ReferenceEquals(tail.Part, muscle));
        foreach (var at in cells) found[at] = isOver ? null : new(muscle, false, isTendon);
    }

    private void FillTile(int tile, Shape skin, Solids solids, float[] depths, Solids.Filling?[] found)
    {
        var edge = Size / Tiles;
        int left = tile % Tiles * edge, top = tile / Tiles * edge;
        var middle = At(left + edge / 2f, top + edge / 2f);
        var reach = width / Tiles * 0.8f;
        var skinHere = skin.Near(middle, reach);
        var near = new Lazy<Solids>(() => solids.Near(middle, reach));
        var corners = new Dictionary<(int, int), Found>();
        for (var at = 0; at < edge * edge; at++)
        {
            int column = left + at % edge, row = top + at / edge;
            (depths[row * Size + column], found[row * Size + column]) = (edge > 4 * Block ? EvenBlock(column - column % Block, row - row % Block) : null) ?? Look(column, row);
        }

        Found? EvenBlock(int column, int row)
        {
            var first = Corner(column, row);
            return IsAlike(first, Corner(column + Block, row)) && IsAlike(first, Corner(column, row + Block)) && IsAlike(first, Corner(column + Block, row + Block)) ? first : null;
        }

        Found Corner(int column, int row) => corners.TryGetValue((column, row), out var known) ? known : corners[(column, row)] = Look(column, row);

        Found Look(int column, int row)
        {
            var point = At(column + 0.5f, row + 0.5f);
            var depth = -skinHere.Distance(point);
            if (depth <= SkinThickness) return new Found(depth, null);
            var filling = near.Value.At(point);
            if (filling is null or { Part.Tissue: "ligament" } && near.Value.JointAt(point) is { } bone) filling = new(bone, false, false);
            return new Found(depth, filling);
        }
    }

    private static bool IsAlike(Found first, Found second) =>
        ReferenceEquals(first.Filling?.Part, second.Filling?.Part) && first.Filling?.IsTail == second.Filling?.IsTail && first.Filling?.IsTendon == second.Filling?.IsTendon && first.Depth > 0 == second.Depth > 0 && first.Depth > SkinThickness == second.Depth > SkinThickness;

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
            foreach (var next in (ReadOnlySpan<(int, int)>)[(column - 1, row), (column + 1, row), (column, row - 1), (column, row + 1)]) waiting.Push(next);
        }
        for (var at = 0; at < depths.Length; at++) Cells[at] ??= !isOuter[at] ? FatName : depths[at] > 0 ? SkinName : null;
    }
}
