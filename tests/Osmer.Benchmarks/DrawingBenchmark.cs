using System.Diagnostics;
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>What a frame costs the program itself; the time that the graphics driver takes depends on the machine and is told apart.</summary>
public sealed class DrawingBenchmark(BodyOfBalls body)
{
    private const int Frames = 30;

    public void Run()
    {
        var world = new World { UploadMilliseconds = float.PositiveInfinity };
        using var window = new SdlWindow(world, new WindowOptions("Benchmark", 1280, 720, Offscreen: true));
        using var renderer = new Renderer(window.Gl, world) { Refinement = Refinement.Never };
        var eye = new Entity(world, "Main Camera");
        eye.Transform.LocalEuler = new Vector3(0, 180, 0);
        var camera = eye.AddComponent<Camera>();
        var pivot = body.Place(world);
        var drawings = pivot.GetAllInChildren<MeshDrawing>().ToArray();
        world.Frame();

        // Where the processor draws, finding out what is covered takes longer, but spares it half of the frame.
        var own = renderer.IsSoftware ? 3 : 0.5;
        Measure.Print("a frame of the turning body, without the driver", Frames, own, () => Turn(world, pivot, renderer));
        PrintCalls(renderer);
        Measure.Print("the whole frame with the driver", Frames, double.PositiveInfinity, () => { Turn(world, pivot, renderer); });

        var step = 0;
        Measure.Print("changing the look of all parts", 10 * Frames, 1, () =>
        {
            var look = PartLook.Own.Dyed(Colour.White, ++step / 1000f);
            foreach (var drawing in drawings) drawing.Look = look;
        });
        Measure.Print("the frame after that", 5, own, () =>
        {
            foreach (var drawing in drawings) drawing.Look = PartLook.Own.Dyed(Colour.White, ++step / 1e6f);
            return Turn(world, pivot, renderer);
        });

        // Seen by nobody, so that the driver doesn't take most of the time.
        camera.LayerMask = 0;
        Measure.Print("a frame in which every part moves on its own", 10 * Frames, 2, () =>
        {
            var start = Stopwatch.GetTimestamp();
            foreach (var drawing in drawings) drawing.Transform.LocalPosition *= 1.0001f;
            var moving = Stopwatch.GetElapsedTime(start);
            return moving + Turn(world, pivot, renderer);
        });
        camera.LayerMask = RayCaster.AllLayers;

        for (var i = 0; i < drawings.Length; i += 3) drawings[i].Look = PartLook.Own.Faded();
        Measure.Print("a frame with a third of the parts faded", Frames, own, () => Turn(world, pivot, renderer));
        PrintCalls(renderer);

        PrintShining(world, pivot, renderer, camera, drawings);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) Turn(world, pivot, renderer);
        Console.WriteLine($"          {(GC.GetAllocatedBytesForCurrentThread() - before) / 10,9} bytes allocated in a frame (limit 0)");

        pivot.DestroyNow();
        PrintArrival(world, renderer);
    }

    /// <summary>What a chosen part adds to a frame by being seen through others; the rest of the body isn't drawn, or its time would hide the difference.</summary>
    private static void PrintShining(World world, Entity pivot, Renderer renderer, Camera camera, MeshDrawing[] drawings)
    {
        const int Layer = 9, Parts = 8;
        foreach (var drawing in drawings.Take(Parts)) (drawing.Entity.Layer, drawing.Look) = (Layer, PartLook.Own);
        camera.LayerMask = 1 << Layer;
        var lit = PartLook.Own.Highlighted(Colour.White);
        Measure.Print("a chosen part that shines through others", 1, Added());
        renderer.CountsStayOnCard = false;
        Measure.Print("the same where the card can't keep its counts", double.PositiveInfinity, Added());
        camera.LayerMask = RayCaster.AllLayers;

        double[] Added() => [.. Enumerable.Range(0, Frames).Select(_ => FrameWith(lit) - FrameWith(lit with { ShinesThrough = false }))];

        double FrameWith(PartLook look)
        {
            drawings[0].Look = look;
            pivot.Transform.LocalEuler += new Vector3(0, 1.5f, 0);
            var start = Stopwatch.GetTimestamp();
            world.Frame();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    /// <summary>How long the window is deaf while a new body comes to sight, and how soon that stands; on a single core ("taskset -c 0") it matters most.</summary>
    private void PrintArrival(World world, Renderer renderer)
    {
        const int Runs = 5;
        const double Halt = 300, WindowPiece = 0.03;
        double[] longest = new double[Runs], whole = new double[Runs];
        renderer.MostFinerSeconds = WindowPiece;
        for (var run = 0; run < Runs; run++)
        {
            var arriving = body.Place(world);
            do
            {
                var start = Stopwatch.GetTimestamp();
                world.Frame();
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                (longest[run], whole[run]) = (Math.Max(longest[run], time), whole[run] + time);
            }
            while (world.AwaitsPicture);
            arriving.DestroyNow();
            world.Frame();
        }

        Measure.Print("the longest frame while a new body comes to sight", Halt, longest);
        Measure.Print("until it stands", double.PositiveInfinity, whole);
    }

    private static TimeSpan Turn(World world, Entity pivot, Renderer renderer)
    {
        pivot.Transform.LocalEuler += new Vector3(0, 1.5f, 0);
        world.Frame();
        return renderer.OwnTime;
    }

    private static void PrintCalls(Renderer renderer) =>
        Console.WriteLine($"                     {renderer.DrawCallCount} draw calls (limit 10) for {renderer.PartCount} parts, {renderer.TriangleCount} triangles");
}
