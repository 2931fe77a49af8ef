using System.Collections.Concurrent;
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Turns a shape into even triangles: surface nets in the cubes that the surface passes, with smaller cells where it is thin, then drawn onto the exact surface.</summary>
public static class Mesher
{
    private const int Cells = CellCube.Cells, Corners = CellCube.Corners;

    /// <summary>Cubes are made eight at a time. Corners along an edge of the eight, which share those on their sides.</summary>
    private const int Shared = 2 * Cells + 1;

    /// <summary>The ball around a cube, for its edge.</summary>
    private const float Around = 0.8661f;

    /// <summary>A surface is sought also where the distance tells that it lies a little outside, for distances are not exact.</summary>
    private const float Slack = 1.45f;

    /// <summary>
    /// Below a surface it is felt so deep, in cells, for the other face of a plate.
    /// Where that is nearer than <see cref="Thin"/> to the place, one cell could hold both faces, and a hole would come.
    /// </summary>
    private const float Feeler = 1.2f, Thin = 0.55f;

    /// <summary>So far around a place, in cells, its slope is felt.</summary>
    internal const float Felt = 0.6f;

    /// <summary>Rounds that even out the triangles.</summary>
    private const int Smoothing = 2;

    private const float SharpEdge = 0.85f;

    /// <summary>Share of a usual cell within which one step down the slope is enough.</summary>
    private const float Close = 0.15f;

    /// <summary>The mesh, and for each vertex the shape as far as it matters there.</summary>
    /// <param name="halves">Whether the cells are halved where the shape is too thin for them.</param>
    public static (Mesh Mesh, Shape[] Shapes) Build(Shape shape, float cell, bool halves = false)
    {
        var box = shape.Bounds.Grown(cell * 1.5f);
        if (box.Min.X > box.Max.X || box.Min.Y > box.Max.Y || box.Min.Z > box.Max.Z) return (new Mesh(), []);
        var side = cell * Cells;
        var cubes = 2;
        while (cubes * side < MathF.Max(box.Size.X, MathF.Max(box.Size.Y, box.Size.Z))) cubes *= 2;

        var found = new ConcurrentQueue<CellCube>();
        Search(shape, box, side, (0, 0, 0), cubes, halves, found);
        var thin = found.Where(cube => cube.ThinField != null).ToDictionary(cube => cube.Place);
        Parallel.ForEach(thin.Values, cube => Halve(cube, thin, box.Min, cell / 2, found));
        CellCube[] all = [.. found.Where(cube => cube.ThinField == null)];
        Array.Sort(all, (a, b) => a.Place.CompareTo(b.Place));

        var count = 0;
        foreach (var cube in all)
        {
            cube.First = count;
            count += cube.Vertices.Length;
        }
        var (positions, shapes, cells) = (new Vector3[count], new Shape[count], new float[count]);
        foreach (var cube in all)
        {
            cube.Vertices.CopyTo(positions, cube.First);
            Array.Fill(shapes, cube.Shape, cube.First, cube.Vertices.Length);
            Array.Fill(cells, cube.IsSmall ? cell / 2 : cell, cube.First, cube.Vertices.Length);
        }
        var triangles = Holes.Closed(CellFaces.Of(all, thin.Keys.ToHashSet(), count), count);

        for (var i = 0; i < Smoothing; i++) Relax(positions, triangles);
        var normals = new Vector3[positions.Length];
        Parallel.For(0, positions.Length, v => (positions[v], normals[v]) = OntoSurface(shapes[v], positions[v], cells[v], Close * cell));
        return (new Mesh { Positions = positions, Normals = normals, Triangles = triangles }, shapes);
    }

    private static void Search(Shape shape, Bounds box, float side, (int X, int Y, int Z) at, int cubes, bool halves, ConcurrentQueue<CellCube> found)
    {
        var origin = box.Min + new Vector3(at.X, at.Y, at.Z) * side;
        var radius = side * cubes * Around;
        var centre = origin + new Vector3(side * cubes / 2);
        if (origin.X > box.Max.X || origin.Y > box.Max.Y || origin.Z > box.Max.Z || MathF.Abs(shape.Distance(centre)) > radius * Slack)
            return;
        var near = shape.Near(centre, radius);
        if (cubes == 2)
        {
            Span<float> distances = stackalloc float[Shared * Shared * Shared];
            distances.Fill(float.NaN);
            Sample(near, origin, side / Cells, (2 * at.X, 2 * at.Y, 2 * at.Z), 2, distances, halves, found);
            return;
        }
        var half = cubes / 2;
        void Child(int i) => Search(near, box, side, (at.X + (i & 1) * half, at.Y + (i >> 1 & 1) * half, at.Z + (i >> 2) * half), half, halves, found);
        if (cubes > 4)
        {
            Parallel.For(0, 8, Child);
        }
        else
        {
            for (var i = 0; i < 8; i++) Child(i);
        }
    }

    /// <summary>Eight cubes, as far as the surface passes them. Distances that aren't known yet are measured.</summary>
    /// <param name="step">From one cube to the next: 1 for small ones, 2 for the usual.</param>
    private static void Sample(Shape shape, Vector3 start, float cell, (int X, int Y, int Z) place, int step, Span<float> distances, bool halves, ConcurrentQueue<CellCube> found)
    {
        Span<float> field = stackalloc float[Corners * Corners * Corners];
        for (var child = 0; child < 8; child++)
        {
            int x = child & 1, y = child >> 1 & 1, z = child >> 2;
            var origin = start + new Vector3(x, y, z) * (Cells * cell);
            var (centre, radius) = (origin + new Vector3(Cells * cell / 2), Cells * cell * Around);
            if (MathF.Abs(shape.Distance(centre)) > radius * Slack) continue;
            var near = shape.Near(centre, radius);
            // Every other corner tells whether the surface passes at all; around half of the cubes it only comes near.
            if (Measure(near, origin, cell, x, y, z, 2, distances, field) > cell) continue;
            Measure(near, origin, cell, x, y, z, 1, distances, field);
            if (CellCube.From(field, (place.X + step * x, place.Y + step * y, place.Z + step * z), step == 1, near, origin, cell) is not { } cube) continue;
            if (halves && IsThin(cube, field, origin, cell)) cube.ThinField = field.ToArray();
            found.Enqueue(cube);
        }
    }

    /// <summary>Fills the field with the distances at each corner, or at every other one, and tells the least; none if they lie on both sides of the surface.</summary>
    private static float Measure(Shape shape, Vector3 origin, float cell, int x, int y, int z, int step, Span<float> distances, Span<float> field)
    {
        float nearest = float.MaxValue, first = 0;
        for (var atZ = 0; atZ < Corners; atZ += step)
        {
            for (var atY = 0; atY < Corners; atY += step)
            {
                for (var atX = 0; atX < Corners; atX += step)
                {
                    ref var distance = ref distances[((z * Cells + atZ) * Shared + y * Cells + atY) * Shared + x * Cells + atX];
                    if (float.IsNaN(distance)) distance = shape.Distance(origin + new Vector3(atX, atY, atZ) * cell);
                    field[CellCube.At(atX, atY, atZ)] = distance;
                    if (first == 0) first = distance;
                    nearest = MathF.Min(nearest, distance * first < 0 ? 0 : MathF.Abs(distance));
                }
            }
        }
        return nearest;
    }

    /// <summary>Feels below every other vertex; they are close enough for that.</summary>
    private static bool IsThin(CellCube cube, ReadOnlySpan<float> field, Vector3 origin, float cell)
    {
        for (var v = 0; v < cube.Vertices.Length; v += 2)
        {
            var place = (cube.Vertices[v] - origin) / cell;
            int x = Math.Clamp((int)place.X, 0, Cells - 1), y = Math.Clamp((int)place.Y, 0, Cells - 1), z = Math.Clamp((int)place.Z, 0, Cells - 1);
            Vector3 slope = default;
            for (var i = 0; i < 8; i++)
            {
                int dx = i & 1, dy = i >> 1 & 1, dz = i >> 2;
                slope += field[CellCube.At(x + dx, y + dy, z + dz)] * new Vector3(2 * dx - 1, 2 * dy - 1, 2 * dz - 1);
            }
            if (cube.Shape.Distance(cube.Vertices[v] - Vector3.Normalize(slope) * (Feeler * cell)) > -Thin * cell) return true;
        }
        return false;
    }

    /// <summary>Puts small cubes in the place of a thin one. Where they border on a usual cube they see what it sees, or the surface would gape there.</summary>
    private static void Halve(CellCube cube, Dictionary<(int, int, int), CellCube> thin, Vector3 start, float cell, ConcurrentQueue<CellCube> found)
    {
        var (x, y, z) = cube.Place;
        // Of the 27 cubes around, by their side on each axis: those that stay as they are.
        Span<bool> stays = stackalloc bool[27];
        for (var i = 0; i < stays.Length; i++) stays[i] = !thin.ContainsKey((x + 2 * (i % 3 - 1), y + 2 * (i / 3 % 3 - 1), z + 2 * (i / 9 - 1)));
        Span<float> distances = stackalloc float[Shared * Shared * Shared];
        for (var i = 0; i < distances.Length; i++)
        {
            int atX = i % Shared, atY = i / Shared % Shared, atZ = i / (Shared * Shared);
            distances[i] = (atX | atY | atZ) % 2 == 0 || BordersOn(stays, atX, atY, atZ) ? Between(cube.ThinField, atX, atY, atZ) : float.NaN;
        }
        Sample(cube.Shape, start + new Vector3(x, y, z) * (Cells * cell), cell, cube.Place, 1, distances, false, found);
    }

    /// <summary>Whether a corner of small cells lies on the border to a cube that stays.</summary>
    private static bool BordersOn(ReadOnlySpan<bool> stays, int x, int y, int z)
    {
        int sideX = Side(x), sideY = Side(y), sideZ = Side(z);
        for (var i = 1; i < 8; i++)
        {
            if (stays[1 + (i & 1) * sideX + 3 * (1 + (i >> 1 & 1) * sideY) + 9 * (1 + (i >> 2) * sideZ)]) return true;
        }
        return false;

        static int Side(int at) => at == 0 ? -1 : at == 2 * Cells ? 1 : 0;
    }

    /// <summary>What a usual cube tells of a corner of small cells: the mean of its own corners around that.</summary>
    private static float Between(ReadOnlySpan<float> field, int x, int y, int z)
    {
        var sum = 0f;
        for (var i = 0; i < 8; i++) sum += field[CellCube.At((x + (i & 1)) / 2, (y + (i >> 1 & 1)) / 2, (z + (i >> 2)) / 2)];
        return sum / 8;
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
    internal static (Vector3 Point, Vector3 Normal) OntoSurface(Shape shape, Vector3 start, float cell, float close)
    {
        Vector3 point = start, slope = default;
        for (var i = 0; i < 2; i++)
        {
            (slope, var mean) = Slope(shape, point, cell * Felt);
            var steepness = slope.LengthSquared();
            // Around a sharp edge the slopes cancel out in part. There the mean of the samples rounds the edge off; else it would fray.
            var distance = steepness < SharpEdge ? mean : shape.Distance(point);
            if (steepness > 0.04f) point -= slope * (distance / steepness);
            if (MathF.Abs(distance) < close) break;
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
