using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Lights the floor of a furrow as one. Where two walls meet, each triangle would else go with one of them, and the furrow would show teeth.</summary>
public static class Creases
{
    private const int Rounds = 6;

    /// <summary>How open the places are between which the normals go over into those of their neighbours.</summary>
    private const float Floor = 0.45f, Wall = 0.8f;

    public static void Calm(Mesh mesh)
    {
        var sums = new Vector3[mesh.Normals.Length];
        for (var round = 0; round < Rounds; round++)
        {
            Array.Clear(sums);
            for (var i = 0; i < mesh.Triangles.Length; i += 3)
            {
                var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
                var all = mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c];
                sums[a] += all;
                sums[b] += all;
                sums[c] += all;
            }

            for (var v = 0; v < sums.Length; v++)
            {
                var share = Math.Clamp((Wall - mesh.Openness[v]) / (Wall - Floor), 0, 1);
                if (share == 0 || sums[v].Length() < 1e-3f) continue;
                mesh.Normals[v] = Vector3.Normalize(Vector3.Lerp(mesh.Normals[v], Vector3.Normalize(sums[v]), share));
            }
        }
    }
}
