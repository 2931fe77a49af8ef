/*
 * Times single pen moves once a stroke already has 20 or 2000 points, to show whether the cost
 * grows with the length. Run sets up a camera, a ball with a collider and two pens, one that draws
 * on an InkSheet and one that is given the ball. Both pass their move to Draw, which plays the
 * stroke along a circle and returns the mean time of its last moves.
 */
using System.Diagnostics;
using System.Numerics;
using Osmer.Engine;
using Osmer.Viewer.Pens;

namespace Osmer.Benchmarks;

/// <summary>A move of a pen costs the same at the end of a long stroke as at the end of a short one.</summary>
public static class PenBenchmark
{
    private const int TimedMoves = 16;

    public static void Run()
    {
        var world = new World();
        new Entity(world) { Tag = Camera.MainTag }.AddComponent<Camera>();
        var body = new Entity(world);
        body.Transform.Position = new Vector3(0, 0, 4.5f);
        body.AddComponent(new MeshCollider { Mesh = MeshShapes.Ball(0.9f, 32) });
        var sheet = new Entity(world).AddComponent<InkSheet>();
        var ribbons = new DrawMesh_Plane(() => body);
        foreach (var length in new[] { 20, 2000 })
        {
            Measure.Print($"line pen, a move after {length} points", 21, 0.5, () =>
            {
                var stroke = sheet.Begin(Colour.White, 0.01f);
                var time = Draw(world, length, stroke.Add);
                stroke.Remove();
                return time;
            });
            Measure.Print($"3D pen, a move after {length} points", 21, 0.5, () =>
            {
                ribbons.ClearAll();
                return Draw(world, length, point => ribbons.ThreeDimensionPenInDrawing(new Vector3(point, 0), default));
            });
        }
    }

    private static TimeSpan Draw(World world, int length, Action<Vector2> move)
    {
        var start = 0L;
        for (var i = 0; i < length + TimedMoves; i++)
        {
            // The first length moves only build the stroke; the clock starts after them, so 2000
            // gives 2016 moves of which 16 count.
            if (i == length) start = Stopwatch.GetTimestamp();
            move(world.Screen.Size / 2 + new Vector2(MathF.Cos(i * 0.05f), MathF.Sin(i * 0.05f)) * 150);
            world.Frame();
        }
        return Stopwatch.GetElapsedTime(start) / TimedMoves;
    }
}
