using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Joins the vertices of cells to triangles: two around every edge that the surface cuts, also where small cells border on usual ones.</summary>
public sealed class CellFaces
{
    private const int Cells = CellCube.Cells;

    private readonly Dictionary<(int X, int Y, int Z), CellCube> cubes;

    /// <summary>The usual cubes that gave way to small ones.</summary>
    private readonly IReadOnlySet<(int X, int Y, int Z)> halved;
    private readonly List<int> corners;

    private CellFaces(CellCube[] all, IReadOnlySet<(int X, int Y, int Z)> halved, int vertices)
    {
        (cubes, this.halved, corners) = (all.ToDictionary(cube => cube.Place), halved, new(vertices * 6 + vertices / 4));
        foreach (var cube in all)
        {
            if (!cube.IsSmall) AddUsual(cube);
            if (cube.IsSmall || BordersOnSmall(cube)) AddSmall(cube);
        }
    }

    public static int[] Of(CellCube[] all, IReadOnlySet<(int X, int Y, int Z)> halved, int vertices) => [.. new CellFaces(all, halved, vertices).corners];

    /// <summary>Each cube cares for the edges on its own near sides.</summary>
    private bool BordersOnSmall(CellCube cube)
    {
        var (x, y, z) = cube.Place;
        for (var i = 1; i < 8 && halved.Count > 0; i++)
        {
            if (halved.Contains((x - 2 * (i & 1), y - 2 * (i >> 1 & 1), z - 2 * (i >> 2)))) return true;
        }
        return false;
    }

    private void AddUsual(CellCube cube)
    {
        var place = cube.Place;
        var before = new CellCube?[8];
        before[0] = cube;
        for (var i = 1; i < 8; i++)
        {
            var other = cubes.GetValueOrDefault((place.X - 2 * (i & 1), place.Y - 2 * (i >> 1 & 1), place.Z - 2 * (i >> 2)));
            before[i] = other is { IsSmall: false } ? other : null;
        }

        (int, Vector3)? Vertex(int x, int y, int z) =>
            before[(x < 0 ? 1 : 0) + (y < 0 ? 2 : 0) + (z < 0 ? 4 : 0)]?.VertexOf(x & (Cells - 1), y & (Cells - 1), z & (Cells - 1));

        for (var z = 0; z < Cells; z++)
        {
            for (var y = 0; y < Cells; y++)
            {
                for (var x = 0; x < Cells; x++)
                {
                    if (cube.VertexOf(x, y, z) is not { } a) continue;
                    var inside = cube.IsInside(x, y, z);
                    for (var axis = 0; axis < 3; axis++)
                    {
                        var (dx, dy, dz) = axis switch { 0 => (1, 0, 0), 1 => (0, 1, 0), _ => (0, 0, 1) };
                        if (inside == cube.IsInside(x + dx, y + dy, z + dz)) continue;
                        // The two other axes, in the order that makes the face look outward.
                        var (ux, uy, uz) = (dz, dx, dy);
                        var (vx, vy, vz) = (dy, dz, dx);
                        if (Vertex(x - ux, y - uy, z - uz) is { } b && Vertex(x - ux - vx, y - uy - vy, z - uz - vz) is { } c && Vertex(x - vx, y - vy, z - vz) is { } d)
                            AddSquare(inside, a, b, c, d);
                    }
                }
            }
        }
    }

    /// <summary>The edges of small cells in a small cube, and on the sides that a usual one shares with small ones.</summary>
    private void AddSmall(CellCube cube)
    {
        var cells = cube.IsSmall ? Cells : 2 * Cells;
        for (var z = 0; z < cells; z++)
        {
            for (var y = 0; y < cells; y++)
            {
                for (var x = 0; x < cells; x++)
                {
                    if (!cube.IsSmall && x > 0 && y > 0 && z > 0) continue;
                    for (var axis = 0; axis < 3; axis++) AddAround(cube.Place.X * Cells + x, cube.Place.Y * Cells + y, cube.Place.Z * Cells + z, axis);
                }
            }
        }
    }

    /// <summary>What lies around one edge of small cells, counted through the whole mesh. On the border a usual cell lies on two sides of it or three.</summary>
    private void AddAround(int x, int y, int z, int axis)
    {
        var (dx, dy, dz) = axis switch { 0 => (1, 0, 0), 1 => (0, 1, 0), _ => (0, 0, 1) };
        Span<(int, Vector3)> around = stackalloc (int, Vector3)[4];
        bool? inside = null;
        for (var i = 0; i < 4; i++)
        {
            // The four cells in the order that makes the face look outward.
            int u = i is 1 or 2 ? 1 : 0, v = i is 2 or 3 ? 1 : 0;
            int backX = u * dz + v * dy, backY = u * dx + v * dz, backZ = u * dy + v * dx;
            int cellX = x - backX, cellY = y - backY, cellZ = z - backZ;
            var place = (X: cellX >> 2, Y: cellY >> 2, Z: cellZ >> 2);
            (int, Vector3)? vertex = null;
            if (cubes.GetValueOrDefault(place) is { IsSmall: true } small)
            {
                (cellX, cellY, cellZ) = (cellX & 3, cellY & 3, cellZ & 3);
                inside = small.IsInside(cellX + backX, cellY + backY, cellZ + backZ);
                if (inside == small.IsInside(cellX + backX + dx, cellY + backY + dy, cellZ + backZ + dz)) return;
                vertex = small.VertexOf(cellX, cellY, cellZ);
            }
            else if (cubes.GetValueOrDefault((place.X & ~1, place.Y & ~1, place.Z & ~1)) is { IsSmall: false } usual)
            {
                vertex = usual.VertexOf((cellX & 7) >> 1, (cellY & 7) >> 1, (cellZ & 7) >> 1);
            }
            if (vertex is not { } found) return;
            around[i] = found;
        }
        if (inside is { } starts) AddSquare(starts, around[0], around[1], around[2], around[3]);
    }

    /// <summary>A square as two triangles, split along its shorter diagonal; one triangle where two of its corners are the same.</summary>
    private void AddSquare(bool inside, (int Index, Vector3 Point) a, (int Index, Vector3 Point) b, (int Index, Vector3 Point) c, (int Index, Vector3 Point) d)
    {
        if (!inside) (b, d) = (d, b);
        if (Vector3.DistanceSquared(a.Point, c.Point) >= Vector3.DistanceSquared(b.Point, d.Point)) (a, b, c, d) = (b, c, d, a);
        AddTriangle(a.Index, b.Index, c.Index);
        AddTriangle(a.Index, c.Index, d.Index);
    }

    private void AddTriangle(int a, int b, int c)
    {
        if (a == b || b == c || c == a) return;
        corners.Add(a);
        corners.Add(b);
        corners.Add(c);
    }
}
