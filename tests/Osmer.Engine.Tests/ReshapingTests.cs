/*
 * Checks that Slimmer moves a whole mesh to the same places as single points, and that the normals
 * it returns still fit the moved triangles.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class ReshapingTests
{
    internal static readonly Reshaping Slimmer = new(
        [new(new Vector3(0, 1, 0), new Vector3(0.3f), default, new Vector3(0.8f, 1, 0.9f)), new(new Vector3(0.5f, 1, 0), new Vector3(0.2f), new Vector3(-0.1f, 0, 0), Vector3.One)],
        [new(new Vector3(0, 1.2f, 0.1f), 0.15f, new Vector3(0, 0.02f, 0.03f))]);

    [Fact]
    public void Surfaces_keep_smooth_normals_wherever_their_points_count_from()
    {
        // The ball's positions count from one origin and the result's from another, so the point
        // version needs the first added before and the second after.
        Vector3 from = new(0, 1, 0), to = new(0.05f, 0.3f, 0);
        var ball = MeshShapes.Ball(0.25f, 48);
        var moved = Slimmer.Moved(ball, from, to);
        for (var i = 0; i < ball.Positions.Length; i += 97) Assert.True(Vector3.Distance(Slimmer.Moved(ball.Positions[i] + from), moved.Positions[i] + to) < 1e-4f);

        // A fine mesh tells by its triangles how it is turned.
        for (var i = 0; i < moved.Indices.Length; i += 3)
        {
            Vector3 a = moved.Positions[moved.Indices[i]], b = moved.Positions[moved.Indices[i + 1]], c = moved.Positions[moved.Indices[i + 2]], normal = moved.Normals[moved.Indices[i]];
            var across = Vector3.Cross(b - a, c - a);
            // A dot product of 0.97 allows about 14 degrees. Slivers are left out, as rounding
            // decides which way they look.
            if (across.Length() > 1e-6f) Assert.True(Vector3.Dot(Vector3.Normalize(across), normal) > 0.97f, $"{normal} on a surface that looks to {Vector3.Normalize(across)}");
        }
    }
}
