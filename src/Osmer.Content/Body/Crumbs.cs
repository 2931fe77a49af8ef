using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Finds the specks that are left of a surface where others have taken nearly all of it.</summary>
public static class Crumbs
{
    private const float Share = 0.04f;

    /// <summary>The triangles of the mesh without those of pieces that are tiny beside the largest one.</summary>
    public static int[] Swept(Mesh mesh) => Swept(mesh, Area(mesh), most => most * Share);

    /// <summary>The triangles without those of pieces that have fewer square millimetres.</summary>
    public static int[] Swept(Mesh mesh, float area) => Swept(mesh, Area(mesh), _ => area);

    private static Func<int, float> Area(Mesh mesh) => first =>
    {
        var (a, b, c) = (mesh.Positions[mesh.Triangles[first]], mesh.Positions[mesh.Triangles[first + 1]], mesh.Positions[mesh.Triangles[first + 2]]);
        return Vector3.Cross(b - a, c - a).Length() / 2;
    };

    private static int[] Swept(Mesh mesh, Func<int, float> sizeOf, Func<float, float> leastOf)
    {
        int[] piece = [.. Enumerable.Range(0, mesh.Positions.Length)];
        var triangles = mesh.Triangles;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            piece[Root(triangles[i + 1])] = Root(triangles[i]);
            piece[Root(triangles[i + 2])] = Root(triangles[i]);
        }
        var sizes = new float[piece.Length];
        for (var i = 0; i < triangles.Length; i += 3) sizes[Root(triangles[i])] += sizeOf(i);
        var least = leastOf(sizes.DefaultIfEmpty().Max());
        var kept = new List<int>(triangles.Length);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            if (sizes[Root(triangles[i])] >= least) kept.AddRange(triangles.AsSpan(i, 3));
        }
        return [.. kept];

        int Root(int vertex)
        {
            while (piece[vertex] != vertex) vertex = piece[vertex] = piece[piece[vertex]];
            return vertex;
        }
    }
}
