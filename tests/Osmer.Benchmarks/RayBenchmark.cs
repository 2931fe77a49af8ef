using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>How fast ray casts get ready, and answer.</summary>
public sealed class RayBenchmark(BodyOfBalls body)
{
    public void Run()
    {
        Measure.Print("building the trees of all meshes", 1, 500, () => body.Set.PrepareRaysAsync().GetAwaiter().GetResult());
        var world = new World();
        var pivot = body.Place(world);
        var random = new Random(2);
        var hits = 0;
        Measure.Print("picking while the body turns", 5000, 0.1, () =>
        {
            pivot.Transform.LocalEuler = new Vector3(0, random.NextSingle() * 360f, 0);
            var target = new Vector3((random.NextSingle() - 0.5f) * 0.5f, (random.NextSingle() - 0.5f) * 1.7f, -4.5f);
            if (world.Rays.Cast(new Ray(Vector3.Zero, target), out _)) hits++;
        });
        Console.WriteLine($"                     {hits} of 5000 picks hit a part");
        world.Quit();
    }
}
