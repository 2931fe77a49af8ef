using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A cube of the mesher's cells with the surface in it, and the shape as far as it matters there. A part has many thousands, so they are kept small.</summary>
/// <param name="place">Counted in small cubes: where a shape is too thin for the usual one, eight of half its size stand in its place.</param>
public sealed class CellCube((int X, int Y, int Z) place, bool small, Shape shape, UInt128 inside, ulong crossed, Vector3[] vertices)
{
    /// <summary>Cells and corners along an edge.</summary>
    public const int Cells = 4, Corners = Cells + 1;

    /// <summary>The bits of a cell's eight corners among those of a cube, counted from its first.</summary>
    private const ulong CornersOfCell = 0b11UL * (1 + (1 << Corners)) * (1 + (1 << (Corners * Corners)));

    public (int X, int Y, int Z) Place { get; } = place;

    public bool IsSmall { get; } = small;

    public Shape Shape { get; } = shape;

    public Vector3[] Vertices { get; } = vertices;

    /// <summary>The number of its first vertex in the mesh.</summary>
    public int First { get; set; }

    /// <summary>The distances at its corners, if the shape is too thin here for its cells.</summary>
    public float[]? ThinField { get; set; }

    /// <summary>Nothing where the surface only comes near. The field holds the distance at each corner.</summary>
    public static CellCube? From(ReadOnlySpan<float> field, (int, int, int) place, bool small, Shape shape, Vector3 origin, float cell)
    {
        UInt128 inside = 0;
        for (var i = 0; i < field.Length; i++)
        {
            if (field[i] < 0) inside |= UInt128.One << i;
        }
        if (inside == 0) return null;

        Span<Vector3> vertices = stackalloc Vector3[Cells * Cells * Cells];
        var (crossed, count) = (0UL, 0);
        for (var i = 0; i < vertices.Length; i++)
        {
            int x = i % Cells, y = i / Cells % Cells, z = i / (Cells * Cells);
            if (((ulong)(inside >> At(x, y, z)) & CornersOfCell) is 0 or CornersOfCell || Crossing(field, x, y, z) is not { } middle) continue;
            crossed |= CellBit(x, y, z);
            vertices[count++] = origin + (new Vector3(x, y, z) + middle) * cell;
        }
        return count == 0 ? null : new CellCube(place, small, shape, inside, crossed, [.. vertices[..count]]);
    }

    /// <summary>The number of a corner.</summary>
    public static int At(int x, int y, int z) => (z * Corners + y) * Corners + x;

    public bool IsInside(int x, int y, int z) => ((ulong)(inside >> At(x, y, z)) & 1) != 0;

    /// <summary>The vertex of a cell with its number in the mesh, if the surface passes it.</summary>
    public (int Index, Vector3 Point)? VertexOf(int x, int y, int z)
    {
        var bit = CellBit(x, y, z);
        if ((crossed & bit) == 0) return null;
        var local = BitOperations.PopCount(crossed & (bit - 1));
        return (First + local, Vertices[local]);
    }

    private static ulong CellBit(int x, int y, int z) => 1UL << ((z * Cells + y) * Cells + x);

    /// <summary>The mean of the points where the surface cuts the edges of a cell, if it does.</summary>
    private static Vector3? Crossing(ReadOnlySpan<float> field, int x, int y, int z)
    {
        Vector3 sum = default;
        var count = 0;
        for (var axis = 0; axis < 3; axis++)
        {
            for (var i = 0; i < 4; i++)
            {
                int a = i & 1, b = i >> 1;
                var (dx, dy, dz) = axis switch { 0 => (0, a, b), 1 => (a, 0, b), _ => (a, b, 0) };
                var from = field[At(x + dx, y + dy, z + dz)];
                var to = field[At(x + dx + (axis == 0 ? 1 : 0), y + dy + (axis == 1 ? 1 : 0), z + dz + (axis == 2 ? 1 : 0))];
                if (from < 0 == to < 0) continue;
                var point = new Vector3(dx, dy, dz);
                point[axis] += from / (from - to);
                sum += point;
                count++;
            }
        }
        return count == 0 ? null : sum / count;
    }
}
