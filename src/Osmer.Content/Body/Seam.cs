using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// Lets the cut edge of a piece of the skin go on a little and dive below the piece beside it:
/// both were simplified by themselves, and where one edge lies higher than the other it would show as a scratch.
/// </summary>
public static class Seam
{
    /// <summary>How far the edge goes on, and how deep at least, in millimetres.</summary>
    private const float Reach = 0.7f, Depth = 0.15f;

    public static void Tuck(Mesh mesh, float tolerance)
    {
        var edges = mesh.Rim();
        if (edges.Count == 0) return;

        var outward = new Dictionary<int, Vector3>();
        foreach (var (a, b) in edges)
        {
            foreach (var v in (ReadOnlySpan<int>)[a, b])
                outward[v] = outward.GetValueOrDefault(v) + Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Normals[v]);
        }
        int[] rim = [.. outward.Keys];
        var below = rim.Index().ToDictionary(row => row.Item, row => mesh.Positions.Length + row.Index);
        var depth = Depth + 0.75f * tolerance;
        mesh.Positions = [.. mesh.Positions, .. rim.Select(v => mesh.Positions[v] + Reach * Unit(outward[v]) - depth * mesh.Normals[v])];
        mesh.Normals = [.. mesh.Normals, .. rim.Select(v => mesh.Normals[v])];
        mesh.Colours = [.. mesh.Colours, .. rim.Select(v => mesh.Colours[v])];
        mesh.Openness = [.. mesh.Openness, .. rim.Select(v => mesh.Openness[v])];
        mesh.Triangles = [.. mesh.Triangles, .. edges.SelectMany(edge => (int[])[edge.To, edge.From, below[edge.From], edge.To, below[edge.From], below[edge.To]])];
    }

    private static Vector3 Unit(Vector3 v) => v.LengthSquared() > 0 ? Vector3.Normalize(v) : v;
}
