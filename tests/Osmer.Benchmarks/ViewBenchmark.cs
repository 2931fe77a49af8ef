using System.Diagnostics;
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>What it takes to draw a turning view of the real body, with the finest sets that have been built. Where the processor draws, this is most of a frame.</summary>
public static class ViewBenchmark
{
    private const int Frames = 24;

    /// <summary>More than it takes on any machine.</summary>
    private const int FramesToBeFine = 1000;

    /// <summary>In milliseconds: frames that take less have nothing to do, and while others are at work a hand mustn't wait for long.</summary>
    private const double Idle = 1, MostInPieces = 50;

    private const string Nerves = "nervous_1";

    private static readonly (string What, string[] Sets, float Above, float Height)[] Views =
    [
        ("the brain, filling the picture", [Nerves, "nervous_2", "endocrine_1"], 0.7f, 0.19f),
        ("the whole body", ["GG", "JR", "rendai", "arterial_1", "venous_1", Nerves, "digestive_1", "respiratory_1"], -1f, 1.9f),
        ("the body in its skin", ["GG", "JR", "rendai", "arterial_1", "venous_1", Nerves, "digestive_1", "respiratory_1", "integumentary_3"], -1f, 1.9f),
    ];

    public static void Run()
    {
        if (((string[])["full", "small"]).Select(level => Path.Combine("build", "packaged", "models", level)).FirstOrDefault(level => File.Exists(Path.Combine(level, "JR.glb"))) is not { } folder)
        {
            Console.WriteLine("The views are measured from the top folder of the project, once the content is built.");
            return;
        }

        foreach (var (what, names, above, height) in Views)
        {
            var sets = names.Select(name => PartSet.Load(Path.Combine(folder, name + ".glb")));
            var world = new World { UploadMilliseconds = float.PositiveInfinity };
            using var window = new SdlWindow(world, new WindowOptions("Benchmark", 1280, 800, Offscreen: true));
            using var renderer = new Renderer(window.Gl, world) { Refinement = Refinement.Never };
            var eye = new Entity(world, "Main Camera");
            eye.Transform.LocalEuler = new Vector3(0, 180, 0);
            eye.AddComponent<Camera>();
            var pivot = new Entity(world, "Pivot");
            foreach (var part in sets.SelectMany(set => set.Instantiate(world, pivot).Children)) part.SetActive(part.Transform.LocalPosition.Y >= above);
            // The middle of what is shown turns on its place, as far away as it takes to fill the picture.
            var middle = new Entity(world, "Middle");
            var centre = Bounds.Of(pivot).Centre;
            pivot.SetParent(middle, keepWorldPose: false);
            pivot.Transform.LocalPosition = -centre;
            middle.Transform.LocalPosition = new Vector3(0, 0, -height / 2 / MathF.Tan(Camera.UsualFieldOfView / 2 * MathF.PI / 180));
            Measure.Print($"{what} ({folder})", Frames, double.PositiveInfinity, Turn);
            Measure.Print($"  processor time of all cores for it; {renderer.PartCount} parts, {renderer.TriangleCount} triangles", double.PositiveInfinity, [.. Enumerable.Range(0, Frames).Select(_ => ProcessorTimeOf(Turn))]);
            // As a person has it: between two pieces of the finer picture the program answers him.
            (renderer.Refinement, renderer.MostFinerSeconds) = (Refinement.WhenStill, 0.03);
            Turn();
            Measure.Print("  a frame while it gets finer", MostInPieces, [.. Enumerable.Range(0, FramesToBeFine).Select(_ => TimeOf(world.Frame)).Where(time => time > Idle).DefaultIfEmpty()]);

            Measure.Print("  the turning body", Frames, double.PositiveInfinity, Turn);
            var nerves = pivot.Children.Single(set => set.Name == Nerves).GetAllInChildren<MeshDrawing>().ToArray();
            foreach (var nerve in nerves) nerve.Look = PartLook.Own.Highlighted(Colour.White);
            Measure.Print("  the same with all nerves chosen, which shine through it", Frames, double.PositiveInfinity, Turn);
            foreach (var nerve in nerves) nerve.Look = PartLook.Own;
            world.IsCoarse = true;
            Measure.Print("  the same with low quality", Frames, double.PositiveInfinity, Turn);

            void Turn()
            {
                middle.Transform.LocalEuler += new Vector3(0, 6, 0);
                do world.Frame();
                while (world.AwaitsPicture);
            }
        }
    }

    private static double TimeOf(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double ProcessorTimeOf(Action action)
    {
        var before = Environment.CpuUsage.TotalTime;
        action();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
