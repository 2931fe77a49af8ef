/*
 * Cuts every bone and muscle mesh with one plane through the middle of the body, first lengthwise,
 * then across. Run takes the first level, "full" before "small", that holds JR.glb, and the parts
 * are cut in parallel.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>What a cut through bones and muscles costs with its ray trees, at the finest level that has been built.</summary>
public static class CutBenchmark
{
    public static async Task Run()
    {
        if (((string[])["full", "small"]).Select(level => Path.Combine("build", "packaged", "models", level)).FirstOrDefault(level => File.Exists(Path.Combine(level, "JR.glb"))) is not { } folder)
        {
            Console.WriteLine("Cuts are measured from the top folder of the project, once the content is built.");
            return;
        }

        var sets = await Task.WhenAll(((string[])["GG", "JR"]).Select(name => PartSet.LoadAsync(Path.Combine(folder, name + ".glb"))));
        var parts = sets.SelectMany(set => set.Parts).Where(part => part.Mesh is not null).ToList();
        // The plain average of the parts' centres; large parts weigh no more than small ones.
        var middle = parts.Aggregate(Vector3.Zero, (sum, part) => sum + part.Position + part.Mesh!.Bounds.Centre) / parts.Count;
        Print($"a cut from head to foot ({folder})", Vector3.UnitZ);
        Print("a cut across the body", Vector3.UnitY);

        void Print(string what, Vector3 normal) => Measure.Print(what, 10, 500, () =>
            Parallel.ForEach(parts, part => new Solid(part.Mesh!).Cut(new Plane(normal, Vector3.Dot(normal, part.Position - middle)), default)?.PrepareRays()));
    }
}
