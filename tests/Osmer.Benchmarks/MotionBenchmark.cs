/*
 * Plays two recorded movements on the rig, an arm and a whole squat, and times each frame. Run
 * loads the rig and both clips from the first level that has the rig, and opens a small offscreen
 * window. The local Print then builds a figure per clip, binds the player to it, steps it through
 * time and removes the figure.
 */
using System.Diagnostics;
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>What a frame of a movement costs without the graphics driver, with the rig of the finest level that has been built.</summary>
public static class MotionBenchmark
{
    private static readonly string[] ArmMuscles = ["GongJi_R", "GongErTouJi", "GongSanTouJi", "GongRaoJi_R", "XuanQianYuanJi_R", "ZhouJi_R"];

    public static async Task Run()
    {
        if (((string[])["full", "small"]).Select(level => Path.Combine("build", "packaged", "models", level)).FirstOrDefault(level => File.Exists(Path.Combine(level, "RIG.glb"))) is not { } folder)
        {
            Console.WriteLine("The movements are measured from the top folder of the project, once the content is built.");
            return;
        }

        var sets = await Task.WhenAll(((string[])["RIG", "AM001", "DZFX001"]).Select(name => PartSet.LoadAsync(Path.Combine(folder, name + ".glb"))));
        var world = new World { UploadMilliseconds = float.PositiveInfinity };
        using var window = new SdlWindow(world, new WindowOptions("Benchmark", 320, 180, Offscreen: true));
        using var renderer = new Renderer(window.Gl, world) { Refinement = Refinement.Never };
        // It looks away, so that the driver has nothing to do.
        new Entity(world, "Main Camera").AddComponent<Camera>().Transform.LocalPosition = Vector3.UnitZ * 5;
        // Parts without the prefix stay visible. Of those with it, only the right arm's do:
        // "jirou_rig_GongErTouJi_R" is shown, while the same name ending in "_L" is hidden.
        Print($"a frame while an arm moves ({folder})", 2, sets[1], name => !name.StartsWith("jirou_rig_") || (name.EndsWith("_R") && ArmMuscles.Any(name.Contains)));
        Print("a frame while the whole figure squats", 5, sets[2], _ => true);

        void Print(string what, double limit, PartSet clip, Func<string, bool> isShown)
        {
            var figure = sets[0].Instantiate(world);
            // Done before the clip is placed under the figure, so the filter sees only the
            // figure's own children.
            foreach (var part in figure.Children) part.SetActive(isShown(part.Name));
            var player = clip.Instantiate(world, figure).Get<TimelinePlayer>()!;
            player.Bind(0, figure);
            Measure.Print(what, 100, limit, () =>
            {
                var start = Stopwatch.GetTimestamp();
                // The remainder starts the clip again at its end: with a duration of 1, 0.99 is
                // followed by 0.01.
                player.Time = (player.Time + 0.02f) % player.Duration;
                player.Evaluate();
                var posing = Stopwatch.GetElapsedTime(start);
                world.Frame();
                // Adds the posing to the renderer's own time, so the rest of world.Frame isn't
                // counted.
                return posing + renderer.OwnTime;
            });
            figure.DestroyNow();
        }
    }
}
