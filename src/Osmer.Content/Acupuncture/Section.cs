using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>A cut through the body in which each cell knows its structure.</summary>
internal sealed class Section
{
    public const string SkinName = "skin", FatName = "fat";

    /// <summary>A large picture is first looked at in blocks of this many cells; only those on a border are then filled cell by cell.</summary>
    private const int Block = 3;
    public const float SkinThickness = 1.6f;

    /// <summary>A cut in the midline runs between what both sides have. So far beside it lie the left muscles and teeth, and the left half of the brain.</summary>
    private const float BesideSlit = 1.8f, BesideFissure = 4;

    /// <summary>They stand in a hollow of the skin's shape.</summary>
    public const string Eye = "eye";

    private readonly record struct Found(float Depth, Solids.Filling? Filling);

    private readonly Solids eyes;

    public Section(CutPlane plane, Shape skin, Solids solids, int size, CancellationToken cancel = default)
    {
        eyes = solids.Of(Eye);
        (Plane, Size, Cells, IsTendon) = (plane, size, new string?[size * size], new bool[size * size]);
        Fill(skin, solids, cancel);
    }

    public CutPlane Plane { get; }

    public float CellsPerMillimetre => Size / Plane.Width;

    /// <summary>Cells along an edge; they must share out evenly into tiles of whole blocks.</summary>
    public int Size { get; }

    /// <summary>The name of what fills each cell, row by row from the top; none outside the body.</summary>
    public string?[] Cells { get; }

    /// <summary>The cells that show a muscle's tendon, not its flesh.</summary>
    public bool[] IsTendon { get; }

    /// <summary>The cut shows the body from the side.</summary>
    private bool IsMedian => MathF.Abs(Vector3.Cross(Plane.Right, Plane.Up).X) > 0.99f;

    private int Tiles => Size > 200 ? 28 : 12;

    /// <summary>Where a place of the body is seen, in cells.</summary>
    public Vector2 Project(Vector3 point) => Plane.Project(point) * Size;

    /// <summary>The place of the body that a cell shows.</summary>
    public Vector3 At(float column, float row) => Plane.At(new Vector2(column, row) / Size);

    private void Fill(Shape skin, Solids solids, CancellationToken cancel)
    {
        var (depths, found) = (new float[Cells.Length], new Solids.Filling?[Cells.Length]);
        Parallel.For(0, Tiles * Tiles, tile =>
        {
            if (!cancel.IsCancellationRequested) FillTile(tile, skin, solids, depths, found);
        });
        cancel.ThrowIfCancellationRequested();
        var isOuter = OuterCells(depths);
        // Deep inside, the skin's shape has small hollows.
        Parallel.For(0, found.Length, at =>
        {
            if (!isOuter[at] && depths[at] <= SkinThickness) found[at] ??= solids.SeenAt(At(at % Size + 0.5f, at / Size + 0.5f));
        });
        // Lengthwise it shows both.
        if (Plane.IsLevel)
        {
            foreach (var muscle in Enumerable.Range(0, found.Length)
                .Where(at => found[at] is { Part.Tissue: "muscle", IsTail: false })
                .ToLookup(at => found[at]!.Value.Part.Name))
            {
                Settle([.. muscle], found);
            }
        }

        for (var at = 0; at < found.Length; at++) (Cells[at], IsTendon[at]) = (found[at]?.Part.Name, found[at]?.IsTendon ?? false);
        for (var at = 0; at < depths.Length; at++) Cells[at] ??= !isOuter[at] ? FatName : depths[at] > 0 ? SkinName : null;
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
        var reach = Plane.Width / Tiles * 0.8f;
        var skinHere = skin.Near(middle, reach);
        var near = new Lazy<Solids>(() => solids.Near(middle, IsMedian ? reach + BesideFissure : reach));
        var eyesHere = eyes.Near(middle, reach);
        var corners = new Dictionary<(int, int), Found>();
        for (var at = 0; at < edge * edge; at++)
        {
            int column = left + at % edge, row = top + at / edge;
            (depths[row * Size + column], found[row * Size + column]) = (edge > 4 * Block ? EvenBlock(column - column % Block, row - row % Block) : null) ?? Look(column, row);
        }

        Found? EvenBlock(int column, int row)
        {
            var first = Corner(column, row);
            if (!IsAlike(first, Corner(column + Block, row)) || !IsAlike(first, Corner(column, row + Block)) || !IsAlike(first, Corner(column + Block, row + Block))) return null;
            // A skin nerve would slip through.
            return first.Depth <= SkinThickness
                || near.Value.IsAlone(first.Filling?.Part, At(column + Block / 2f, row + Block / 2f), Block * 0.8f / CellsPerMillimetre)
                ? first
                : null;
        }

        Found Corner(int column, int row) => corners.TryGetValue((column, row), out var known) ? known : corners[(column, row)] = Look(column, row);

        Found Look(int column, int row)
        {
            var point = At(column + 0.5f, row + 0.5f);
            var depth = -skinHere.Distance(point);
            if (depth <= SkinThickness) return new Found(depth, eyesHere.At(point));
            return new Found(depth, IsMedian && MathF.Abs(point.X) < 1 ? SeenBesideMidline(point, near.Value) : near.Value.SeenAt(point));
        }
    }

    private static Solids.Filling? SeenBesideMidline(Vector3 point, Solids solids) => solids.SeenAt(point) switch
    {
        // Behind the spine, ligaments part the muscles.
        null when point.Z > 0 && solids.At(point with { X = BesideSlit }) is { Part.Tissue: "muscle" } muscle => muscle,
        { Part.Name: Room.Air } when solids.At(point with { X = BesideSlit }) is { Part.Tissue: "tooth" } tooth => tooth,
        { Part.Name: Room.BrainFluid } when solids.At(point with { X = BesideFissure }) is { } lobe && lobe.Part.Groups.Contains(Solids.Lobes) => lobe,
        var seen => seen,
    };

    private static bool IsAlike(Found first, Found second) =>
        ReferenceEquals(first.Filling?.Part, second.Filling?.Part)
        && first.Filling?.IsTail == second.Filling?.IsTail && first.Filling?.IsTendon == second.Filling?.IsTendon
        && first.Depth > 0 == second.Depth > 0 && first.Depth > SkinThickness == second.Depth > SkinThickness;

    /// <summary>The air that is reached from the edge of the picture, and the skin below it: where two of the skin's pieces meet, its shape has seams that go deeper.</summary>
    private bool[] OuterCells(float[] depths)
    {
        const float Slack = 1.5f;
        var isOuter = new bool[depths.Length];
        List<int> border = [.. Enumerable.Range(0, Size).SelectMany(i => new[] { i, (Size - 1) * Size + i, i * Size, i * Size + Size - 1 })];
        for (var fresh = Take(border, 0); fresh.Count > 0;) fresh = Take(fresh.SelectMany(Beside), 0);
        var skin = Enumerable.Range(0, depths.Length).Where(at => isOuter[at]).ToList();
        for (var step = 0; step < SkinThickness * Slack * CellsPerMillimetre; step++) skin = Take(skin.SelectMany(Beside), SkinThickness);
        return isOuter;

        List<int> Take(IEnumerable<int> cells, float deepest)
        {
            var taken = new List<int>();
            foreach (var at in cells)
            {
                if (isOuter[at] || depths[at] > deepest) continue;
                isOuter[at] = true;
                taken.Add(at);
            }
            return taken;
        }

        IEnumerable<int> Beside(int at)
        {
            if (at % Size > 0) yield return at - 1;
            if (at % Size < Size - 1) yield return at + 1;
            if (at >= Size) yield return at - Size;
            if (at < depths.Length - Size) yield return at + Size;
        }
    }
}
