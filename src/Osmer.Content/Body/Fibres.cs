using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Draws the fibres of a muscle smoothly over its surface. They are counted on the pieces of its shape, whose corners would else show as stitches and wood grain.</summary>
public static class Fibres
{
    private const int Rounds = 24;

    /// <summary>How far a vertex goes in each round towards the mean of its neighbours.</summary>
    private const float Step = 0.7f;

    /// <summary>Neighbours further apart than this many millimetres lie on two bellies, which keep their own run of fibres.</summary>
    private const float Jump = 12;

    public static void Even(Mesh mesh)
    {
        var edges = new List<(int A, int B)>();
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            for (var j = 0; j < 3; j++)
            {
                // The triangle on the other side has it the other way round.
                var (a, b) = (mesh.Triangles[i + j], mesh.Triangles[i + (j + 1) % 3]);
                if (a < b && MathF.Abs(mesh.Textures[a].X - mesh.Textures[b].X) < Jump) edges.Add((a, b));
            }
        }
        var (places, sums) = (mesh.Textures, new Vector3[mesh.Textures.Length]);
        for (var round = 0; round < Rounds; round++)
        {
            Array.Clear(sums);
            foreach (var (a, b) in edges)
            {
                sums[a] += new Vector3(places[b], 1);
                sums[b] += new Vector3(places[a], 1);
            }
            for (var v = 0; v < places.Length; v++)
            {
                if (sums[v].Z > 0) places[v] = Vector2.Lerp(places[v], new Vector2(sums[v].X, sums[v].Y) / sums[v].Z, Step);
            }
        }
    }
}
