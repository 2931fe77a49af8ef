using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// Draws the fibres of a muscle smoothly over its surface.
/// They are counted on the pieces of its shape, whose corners would else show as stitches and wood grain.
/// </summary>
public static class Fibres
{
    private const int Rounds = 24;

    /// <summary>How far a vertex goes in each round towards the mean of its neighbours.</summary>
    private const float Step = 0.7f;

    /// <summary>Neighbours further apart than this many millimetres lie on two bellies, which keep their own run of fibres.</summary>
    private const float Jump = 12;

    /// <summary>How many millimetres of the fibres' picture pass on one of the muscle: a little wider than in life reads best.</summary>
    private const float Density = 0.8f;

    /// <summary>Below this nobody has counted any fibres.</summary>
    private const float LeastGrowth = 0.02f;

    /// <summary>Broad muscles count only their few pieces, and would look like rubber without this much.</summary>
    private const float MostWidening = 6;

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

    /// <summary>Gives all muscles fibres of the same width, however wide the pieces of their shapes are counted.</summary>
    public static void Space(Mesh mesh)
    {
        var growths = new List<(float Growth, float Area)>(mesh.Triangles.Length / 3);
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            Vector3 toB = mesh.Positions[b] - mesh.Positions[a], toC = mesh.Positions[c] - mesh.Positions[a];
            var area = Vector3.Cross(toB, toC).Length();
            if (area < 1e-6f) continue;
            float atB = mesh.Textures[b].X - mesh.Textures[a].X, atC = mesh.Textures[c].X - mesh.Textures[a].X;
            growths.Add(((atB * toC - atC * toB).Length() / area, area));
        }

        if (Middle(growths) is var middle and > LeastGrowth)
        {
            var wider = Math.Clamp(Density / middle, 0.5f, MostWidening);
            mesh.Textures = Array.ConvertAll(mesh.Textures, fibre => fibre with { X = fibre.X * wider });
        }
    }

    /// <summary>Half of the surface grows by less.</summary>
    private static float Middle(List<(float Growth, float Area)> growths)
    {
        growths.Sort();
        var left = growths.Sum(one => one.Area) / 2;
        return growths.Find(one => (left -= one.Area) <= 0).Growth;
    }
}
