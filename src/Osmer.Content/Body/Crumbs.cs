namespace Osmer.Content.Body;

/// <summary>Finds the specks that are left of a soft part where bones and neighbours have taken nearly all of it.</summary>
public static class Crumbs
{
    private const float Share = 0.04f;

    /// <summary>The triangles of the mesh without those of pieces that are tiny beside the largest one.</summary>
    public static int[] Swept(Mesh mesh)
    {
        int[] piece = [.. Enumerable.Range(0, mesh.Positions.Length)];
        var triangles = mesh.Triangles;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            piece[Root(triangles[i + 1])] = Root(triangles[i]);
            piece[Root(triangles[i + 2])] = Root(triangles[i]);
        }
        var sizes = new int[piece.Length];
        for (var i = 0; i < triangles.Length; i += 3) sizes[Root(triangles[i])]++;
        var least = sizes.DefaultIfEmpty().Max() * Share;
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
