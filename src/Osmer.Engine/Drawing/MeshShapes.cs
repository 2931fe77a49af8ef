using System.Numerics;

namespace Osmer.Engine;

/// <summary>Makes meshes of simple solids, and what a mesh lacks.</summary>
public static class MeshShapes
{
    /// <summary>A ball around the origin.</summary>
    public static Mesh Ball(float radius = 0.5f, int rings = 16)
    {
        var sides = rings * 2;
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var coordinates = new List<Vector2>();
        for (var ring = 0; ring <= rings; ring++)
        {
            for (var side = 0; side <= sides; side++)
            {
                var (sinRing, cosRing) = MathF.SinCos(MathF.PI * ring / rings);
                var (sinSide, cosSide) = MathF.SinCos(MathF.Tau * side / sides);
                var normal = new Vector3(sinRing * cosSide, cosRing, sinRing * sinSide);
                positions.Add(normal * radius);
                normals.Add(normal);
                coordinates.Add(new Vector2((float)side / sides, 1f - (float)ring / rings));
            }
        }

        return new Mesh([.. positions], Grid(rings, sides), [.. normals], [.. coordinates], name: "Ball");
    }

    /// <summary>A box around the origin.</summary>
    public static Mesh Box(Vector3 size)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var coordinates = new List<Vector2>();
        var indices = new List<int>();
        Vector3[] axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        for (var axis = 0; axis < 3; axis++)
        {
            foreach (var sign in (float[])[-1f, 1f])
            {
                var normal = axes[axis] * sign;
                var along = axes[(axis + 1) % 3];
                var across = Vector3.Cross(normal, along);
                var first = positions.Count;
                foreach (var (u, v) in ((float, float)[])[(-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f)])
                {
                    positions.Add((normal + along * u + across * v) * size * 0.5f);
                    normals.Add(normal);
                    coordinates.Add(new Vector2(u + 1f, v + 1f) * 0.5f);
                }

                indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
        }

        return new Mesh([.. positions], [.. indices], [.. normals], [.. coordinates], name: "Box");
    }

    /// <summary>An upright rectangle around the origin that faces −z, towards a camera that looks along +z; its texture stands upright there.</summary>
    public static Mesh Plate(float width = 1f, float height = 1f)
    {
        Vector3[] positions = [new(-width / 2, -height / 2, 0), new(width / 2, -height / 2, 0), new(width / 2, height / 2, 0), new(-width / 2, height / 2, 0)];
        return new Mesh(positions, [0, 2, 1, 0, 3, 2], [.. Enumerable.Repeat(-Vector3.UnitZ, 4)], [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], name: "Plate");
    }

    internal static Vector3[] SmoothNormals(Vector3[] positions, IndexList indices)
    {
        var normals = new Vector3[positions.Length];
        for (var i = 0; i < indices.Length; i += 3)
        {
            int a = indices[i], b = indices[i + 1], c = indices[i + 2];
            var normal = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }

        for (var i = 0; i < normals.Length; i++)
            normals[i] = normals[i].LengthSquared() > 0f ? Vector3.Normalize(normals[i]) : Vector3.UnitY;
        return normals;
    }

    /// <summary>How thick the cord is at each vertex: the radius of the tightest bend outwards.</summary>
    internal static float[] CordRadii(Mesh mesh)
    {
        var bends = new float[mesh.Positions.Length];
        Vector3[] normals = [.. mesh.Normals];
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            int a = mesh.Indices[i], b = mesh.Indices[i + 1], c = mesh.Indices[i + 2];
            Bend(a, b);
            Bend(b, c);
            Bend(c, a);
        }

        for (var i = 0; i < bends.Length; i++) bends[i] = 1f / bends[i];
        return bends;

        // On a circle the normals of two points differ by as much of their distance as that is of the radius.
        void Bend(int from, int to)
        {
            var way = mesh.Positions[to] - mesh.Positions[from];
            var bend = Vector3.Dot(normals[to] - normals[from], way) / MathF.Max(way.LengthSquared(), 1e-12f);
            bends[from] = MathF.Max(bends[from], bend);
            bends[to] = MathF.Max(bends[to], bend);
        }
    }

    /// <summary>Triangles between rings of vertices that run from the top down, each ring with its first vertex again at its end.</summary>
    private static int[] Grid(int rings, int sides)
    {
        var indices = new int[rings * sides * 6];
        var next = 0;
        for (var ring = 0; ring < rings; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                var upper = ring * (sides + 1) + side;
                var lower = upper + sides + 1;
                foreach (var index in (ReadOnlySpan<int>)[upper, upper + 1, lower + 1, upper, lower + 1, lower]) indices[next++] = index;
            }
        }

        return indices;
    }
}
