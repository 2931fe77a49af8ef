using System.Collections.Concurrent;
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Turns a shape into even triangles: surface nets in the blocks that the surface passes, then drawn onto the exact surface.</summary>
public static class Mesher
{
    private const int Cells = 4;
    private const int Corners = Cells + 1;

    /// <summary>The bits of a cell's eight corners among those of a cube, counted from its first.</summary>
    private const ulong CornersOfCell = 0b11UL * (1 + (1 << Corners)) * (1 + (1 << (Corners * Corners)));

    private const float SharpEdge = 0.85f;

    /// <summary>Share of a cell within which one step down the slope is enough.</summary>
    private const float Close = 0.06f;

    /// <summary>A cube of cells with the surface in it, and the shape as far as it matters there. A part has many thousands, so they are kept small.</summary>
    private sealed class Cube((int X, int Y, int Z) at, Shape shape, UInt128 inside, ulong crossed, Vector3[] vertices)
    {
        public readonly (int X, int Y, int Z) Place = at;
        public readonly Shape Shape = shape;
        public readonly Vector3[] Vertices = vertices;
        public int First;

        public bool IsInside(int x, int y, int z) => ((ulong)(inside >> At(x, y, z)) & 1) != 0;

        /// <summary>The number of a cell's vertex in the cube, or -1.</summary>
        public int VertexOf(int x, int y, int z) => CellBit(x, y, z) is var bit && (crossed & bit) != 0 ? BitOperations.PopCount(crossed & (bit - 1)) : -1;
    }

    /// <summary>The mesh, and for each vertex the shape as far as it matters there.</summary>
    public static (Mesh Mesh, Shape[] Shapes) Build(Shape shape, float cell, int smoothing = 2)
    {
        var box = shape.Bounds.Grown(cell * 1.5f);
        if (box.Min.X > box.Max.X || box.Min.Y > box.Max.Y || box.Min.Z > box.Max.Z) return (new Mesh(), []);
        var side = cell * Cells;
        var cubes = 1;
        while (cubes * side < MathF.Max(box.Size.X, MathF.Max(box.Size.Y, box.Size.Z))) cubes *= 2;

        var bag = new ConcurrentQueue<Cube>();
        Search(shape, box, side, (0, 0, 0), cubes, bag);
        Cube[] all = [.. bag];
        Array.Sort(all, (a, b) => a.Place.CompareTo(b.Place));

        var count = 0;
        foreach (var cube in all)
        {
            cube.First = count;
            count += cube.Vertices.Length;
        }
        var (positions, shapes) = (new Vector3[count], new Shape[count]);
        foreach (var cube in all)
        {
            cube.Vertices.CopyTo(positions, cube.First);
            Array.Fill(shapes, cube.Shape, cube.First, cube.Vertices.Length);
        }
        var found = all.ToDictionary(cube => cube.Place);
        var faces = new List<int>(count * 6 + count / 4);
        foreach (var cube in all) AddFaces(found, cube, faces);
        var triangles = Holes.Closed([.. faces], count);

        for (var i = 0; i < smoothing; i++) Relax(positions, triangles);
        var normals = new Vector3[positions.Length];
        Parallel.For(0, positions.Length, v => (positions[v], normals[v]) = OntoSurface(shapes[v], positions[v], cell));
        return (new Mesh { Positions = positions, Normals = normals, Triangles = triangles }, shapes);
    }

    private static void Search(Shape shape, Bounds box, float side, (int X, int Y, int Z) at, int cubes, ConcurrentQueue<Cube> found)
    {
        var origin = box.Min + new Vector3(at.X, at.Y, at.Z) * side;
        var radius = side * cubes * 0.8661f;
        var centre = origin + new Vector3(side * cubes / 2);
        if (origin.X > box.Max.X || origin.Y > box.Max.Y || origin.Z > box.Max.Z || MathF.Abs(shape.Distance(centre)) > radius * 1.45f)
            return;
        var near = shape.Near(centre, radius);
        if (cubes == 1)
        {
            if (Sample(near, at, origin, side / Cells) is { } cube) found.Enqueue(cube);
            return;
        }
        var half = cubes / 2;
        void Child(int i) => Search(near, box, side, (at.X + (i & 1) * half, at.Y + (i >> 1 & 1) * half, at.Z + (i >> 2) * half), half, found);
        if (cubes > 2)
        {
            Parallel.For(0, 8, Child);
        }
        else
        {
            for (var i = 0; i < 8; i++) Child(i);
        }
    }

    private static int At(int x, int y, int z) => (z * Corners + y) * Corners + x;

    private static ulong CellBit(int x, int y, int z) => 1UL << ((z * Cells + y) * Cells + x);

    /// <summary>Nothing where the surface only comes near.</summary>
    private static Cube? Sample(Shape shape, (int, int, int) at, Vector3 origin, float cell)
    {
        Span<float> field = stackalloc float[Corners * Corners * Corners];
        UInt128 inside = 0;
        for (var i = 0; i < field.Length; i++)
        {
            field[i] = shape.Distance(origin + new Vector3(i % Corners, i / Corners % Corners, i / (Corners * Corners)) * cell);
            if (field[i] < 0) inside |= UInt128.One << i;
        }

        Span<Vector3> vertices = stackalloc Vector3[Cells * Cells * Cells];
        var (crossed, count) = (0UL, 0);
        for (var i = 0; i < vertices.Length; i++)
        {
            int x = i % Cells, y = i / Cells % Cells, z = i / (Cells * Cells);
            if (((ulong)(inside >> At(x, y, z)) & CornersOfCell) is 0 or CornersOfCell || Crossing(field, x, y, z) is not { } place) continue;
            crossed |= CellBit(x, y, z);
            vertices[count++] = origin + (new Vector3(x, y, z) + place) * cell;
        }
        return count == 0 ? null : new Cube(at, shape, inside, crossed, [.. vertices[..count]]);
    }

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

    /// <summary>Two triangles around every cell edge that the surface cuts.</summary>
    private static void AddFaces(Dictionary<(int X, int Y, int Z), Cube> found, Cube cube, List<int> faces)
    {
        var at = cube.Place;
        var before = new Cube?[8];
        for (var i = 0; i < 8; i++)
            before[i] = i == 0 ? cube : found.GetValueOrDefault((at.X - (i & 1), at.Y - (i >> 1 & 1), at.Z - (i >> 2)));
        (int Index, Vector3 Point)? Vertex(int x, int y, int z)
        {
            var owner = before[(x < 0 ? 1 : 0) + (y < 0 ? 2 : 0) + (z < 0 ? 4 : 0)];
            var local = owner?.VertexOf(x & (Cells - 1), y & (Cells - 1), z & (Cells - 1)) ?? -1;
            return local < 0 ? null : (owner!.First + local, owner.Vertices[local]);
        }

        // A square as two triangles, split along its first corner.
        void Add(int a, int b, int c, int d)
        {
            faces.Add(a);
            faces.Add(b);
            faces.Add(c);
            faces.Add(a);
            faces.Add(c);
            faces.Add(d);
        }

        for (var z = 0; z < Cells; z++)
        {
            for (var y = 0; y < Cells; y++)
            {
                for (var x = 0; x < Cells; x++)
                {
                    if (cube.VertexOf(x, y, z) < 0) continue;
                    var inside = cube.IsInside(x, y, z);
                    for (var axis = 0; axis < 3; axis++)
                    {
                        var (dx, dy, dz) = axis switch { 0 => (1, 0, 0), 1 => (0, 1, 0), _ => (0, 0, 1) };
                        if (inside == cube.IsInside(x + dx, y + dy, z + dz)) continue;
                        // The two other axes, in the order that makes the face look outward.
                        var (ux, uy, uz) = (dz, dx, dy);
                        var (vx, vy, vz) = (dy, dz, dx);
                        if (Vertex(x, y, z) is not { } a || Vertex(x - ux, y - uy, z - uz) is not { } b
                            || Vertex(x - ux - vx, y - uy - vy, z - uz - vz) is not { } c || Vertex(x - vx, y - vy, z - vz) is not { } d)
                        {
                            continue;
                        }
                        if (!inside) (b, d) = (d, b);
                        if (Vector3.DistanceSquared(a.Point, c.Point) < Vector3.DistanceSquared(b.Point, d.Point))
                            Add(a.Index, b.Index, c.Index, d.Index);
                        else
                            Add(b.Index, c.Index, d.Index, a.Index);
                    }
                }
            }
        }
    }

    /// <summary>Moves each vertex halfway to the middle of its neighbours, which evens out the triangles.</summary>
    private static void Relax(Vector3[] positions, int[] triangles)
    {
        var sum = new Vector3[positions.Length];
        var count = new int[positions.Length];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            sum[a] += positions[b] + positions[c];
            sum[b] += positions[c] + positions[a];
            sum[c] += positions[a] + positions[b];
            count[a] += 2;
            count[b] += 2;
            count[c] += 2;
        }
        for (var v = 0; v < positions.Length; v++)
        {
            if (count[v] > 0) positions[v] = (positions[v] + sum[v] / count[v]) / 2;
        }
    }

    /// <summary>Steps down the slope bring a point to the surface; the last slope is its normal.</summary>
    private static (Vector3 Point, Vector3 Normal) OntoSurface(Shape shape, Vector3 start, float cell)
    {
        Vector3 point = start, slope = default;
        for (var i = 0; i < 2; i++)
        {
            (slope, var mean) = Slope(shape, point, cell * 0.6f);
            var steepness = slope.LengthSquared();
            // Around a sharp edge the slopes cancel out in part. There the mean of the samples rounds the edge off; else it would fray.
            var distance = steepness < SharpEdge ? mean : shape.Distance(point);
            if (steepness > 0.04f) point -= slope * (distance / steepness);
            if (MathF.Abs(distance) < Close * cell) break;
        }
        var normal = slope.LengthSquared() > 1e-9f ? Vector3.Normalize(slope) : Vector3.UnitY;
        return (Vector3.Distance(point, start) < cell ? point : start, normal);
    }

    /// <summary>Four corners of a tetrahedron around a point give the slope there and the mean distance.</summary>
    internal static (Vector3 Slope, float Mean) Slope(Shape shape, Vector3 p, float step)
    {
        var a = new Vector3(1, -1, -1);
        var b = new Vector3(-1, -1, 1);
        var c = new Vector3(-1, 1, -1);
        var d = new Vector3(1, 1, 1);
        float atA = shape.Distance(p + a * step), atB = shape.Distance(p + b * step), atC = shape.Distance(p + c * step), atD = shape.Distance(p + d * step);
        return ((a * atA + b * atB + c * atC + d * atD) / (4 * step), (atA + atB + atC + atD) / 4);
    }
}
