using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Cuts a surface along the border of a region and keeps what lies inside, open at its edge: the pieces of the skin.</summary>
public static class Trimmer
{
    /// <summary>So close to the border, in millimetres, a vertex lies on it: cut edges end there, and no sliver comes beside it.</summary>
    private const float OnBorder = 0.002f;

    public static (Mesh Mesh, Shape[] Shapes) Trim(Mesh mesh, Shape[] shapes, Shape region)
    {
        var side = new float[mesh.Positions.Length];
        Parallel.For(0, side.Length, v =>
        {
            side[v] = region.Distance(mesh.Positions[v]);
            if (MathF.Abs(side[v]) < OnBorder) side[v] = 0;
        });
        List<Vector3> positions = [.. mesh.Positions], normals = [.. mesh.Normals];
        List<Shape> near = [.. shapes];
        var between = new Dictionary<(int, int), int>();
        var triangles = new List<int>();
        Span<int> corners = stackalloc int[4];
        for (var t = 0; t < mesh.Triangles.Length; t += 3)
        {
            int a = mesh.Triangles[t], b = mesh.Triangles[t + 1], c = mesh.Triangles[t + 2];
            // One whose corners all lie on the border belongs to the side of its middle.
            if (side[a] == 0 && side[b] == 0 && side[c] == 0 && region.Distance((positions[a] + positions[b] + positions[c]) / 3) > 0) continue;
            var count = 0;
            for (var i = 0; i < 3; i++)
            {
                int from = mesh.Triangles[t + i], to = mesh.Triangles[t + (i + 1) % 3];
                if (side[from] <= 0) corners[count++] = from;
                if (side[from] * side[to] < 0) corners[count++] = Border(from, to);
            }
            for (var i = 2; i < count; i++) triangles.AddRange([corners[0], corners[i - 1], corners[i]]);
        }

        // The triangles are the same without the vertices that none of them needs.
        var place = new Dictionary<int, int>();
        int[] kept = [.. triangles.Select(v => place.TryGetValue(v, out var at) ? at : place[v] = place.Count)];
        return (
            new Mesh { Positions = [.. place.Keys.Select(v => positions[v])], Normals = [.. place.Keys.Select(v => normals[v])], Triangles = kept },
            [.. place.Keys.Select(v => near[v])]);

        int Border(int a, int b)
        {
            (a, b) = (Math.Min(a, b), Math.Max(a, b));
            if (between.TryGetValue((a, b), out var known)) return known;
            var share = side[a] / (side[a] - side[b]);
            positions.Add(Vector3.Lerp(positions[a], positions[b], share));
            normals.Add(Vector3.Normalize(Vector3.Lerp(normals[a], normals[b], share)));
            near.Add(near[a]);
            return between[(a, b)] = positions.Count - 1;
        }
    }
}
