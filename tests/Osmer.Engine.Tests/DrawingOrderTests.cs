/*
 * Checks that DrawingOrder.Of only rearranges the triangles of a ball, and that neighbours in the
 * new order also lie near each other in space.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class DrawingOrderTests
{
    [Fact]
    public void Triangles_that_follow_each_other_lie_close_together()
    {
        var ball = MeshShapes.Ball(1, 48);
        int[] rings = [.. Enumerable.Range(0, ball.Indices.Length).Select(i => ball.Indices[i])];
        var ordered = DrawingOrder.Of(ball.Positions, rings);
        // Sorted triples are compared, so each triangle must also keep its corners in their order.
        Assert.Equal(Triangles(rings).Order(), Triangles(ordered).Order());
        // A row of so many goes around most of the ball where they lie ring by ring.
        Assert.True(Width(rings) > 1.5f && Width(ordered) < 1, $"{Width(rings)} became {Width(ordered)}");

        // The farthest that any corner lies from the first one in its run of 64 triangles, or 192
        // corners.
        float Width(int[] corners) => corners.Chunk(3 * 64).Max(piece => piece.Max(corner => Vector3.Distance(ball.Positions[corner], ball.Positions[piece[0]])));
        static IEnumerable<(int A, int B, int C)> Triangles(int[] corners) => corners.Chunk(3).Select(t => (t[0], t[1], t[2]));
    }
}
