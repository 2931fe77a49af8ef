/*
 * Measures the making of the ray trees and then picks against a turning body. Run prepares the
 * trees of body.Set first, and only then places the body in a world, gives it a random turn before
 * each cast and counts how many casts hit.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>How fast ray casts get ready, and answer.</summary>
public sealed class RayBenchmark(BodyOfBalls body)
{
    public void Run()
    {
        // The processor time, shared out over the cores: other programs on the machine don't count.
        Measure.Print("building the trees of all meshes, processor time for each core", 1, 500, () =>
        {
            var start = Environment.CpuUsage.TotalTime;
#pragma warning disable RS0030 // There are no frames here.
            body.Set.PrepareRaysAsync().GetAwaiter().GetResult();
#pragma warning restore RS0030
            return (Environment.CpuUsage.TotalTime - start) / Environment.ProcessorCount;
        });
        var world = new World();
        var pivot = body.Place(world);
        // The fixed seed repeats the same turns and targets on each start.
        var random = new Random(2);
        int picks = 0, hits = 0;
        Measure.Print("picking while the body turns", 5000, 0.1, () =>
        {
            picks++;
            pivot.Transform.LocalEuler = new Vector3(0, random.NextSingle() * 360f, 0);
            // Targets lie up to 0.25 to either side and 0.85 up or down, at depth -4.5.
            var target = new Vector3((random.NextSingle() - 0.5f) * 0.5f, (random.NextSingle() - 0.5f) * 1.7f, -4.5f);
            if (world.Rays.Cast(new Ray(Vector3.Zero, target), out _)) hits++;
        });
        Console.WriteLine($"                     {100.0 * hits / picks:F0} % of the picks hit a part");
        world.Quit();
    }
}
