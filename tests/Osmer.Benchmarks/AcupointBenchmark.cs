/*
 * Measures the plates of acupoints on a body that turns, then rests, then comes to rest with
 * crowded names. Run loads skin and points, builds a world without a window, and lets Show make
 * the plates for a chosen set of points. The local Follow plays one step of 1/60 second and has
 * the current plates follow. The built content must exist, or Run only prints a hint.
 */
using System.Numerics;
using Osmer.Acupuncture;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Benchmarks;

/// <summary>What the plates cost in a frame while acupoints of the built content are shown on the skin.</summary>
public static class AcupointBenchmark
{
    /// <summary>
    /// Milliseconds, compared with the median of the runs.
    /// </summary>
    private const double Limit = 0.5, LimitOfRest = 16;
    private const int Runs = 2000, Rests = 40;

    /// <summary>Below it are the points of the legs.</summary>
    private const float Hips = 0.9f;

    /// <summary>Meridians that have about as many points there as there are places for names.</summary>
    private static readonly string[] Outer = ["Qiu_ST", "Qiu_GB", "Qiu_BL"];

    public static async Task Run()
    {
        var models = Path.Combine(UiFolder.Find(), "..", "..", "build", "packaged", "models", "small");
        if (!Directory.Exists(models))
        {
            Console.WriteLine("acupoints: build the small level of the content first");
            return;
        }
        var (skin, points) = (await PartSet.LoadAsync(Path.Combine(models, "integumentary_3.glb")), await PartSet.LoadAsync(Path.Combine(models, "KWTM_ZhengJiu.glb")));
        var world = new World();
        _ = new ViewerContext(world, new EngineFiles(models, Path.GetTempPath()), new MemorySettingsStore());
        world.Screen.Resize(1920, 1080);
        _ = new UiSystem(world, UiFolder.Find());
        BodyStage.Build(world);
        var body = new Entity(world, "Body");
        body.Transform.LocalPosition = new Vector3(0, 0, -4.5f);
        skin.Instantiate(world, body);
        var set = points.Instantiate(world, body);
        var plates = Show(set, _ => true);

        Measure.Print("the plates of all acupoints while the body turns", Runs, Limit, () =>
        {
            body.Transform.RotateAround(body.Transform.Position, Vector3.UnitY, 1);
            Follow();
        });
        Measure.Print($"the same while it rests, with {plates.Shown.Count()} plates", Runs, Limit, Follow);
        set.Destroy();
        // Follow captures the variable, not its value, so from here on it moves the new plates. A
        // point is kept when its own height is below Hips and its name begins with one of the
        // prefixes: "Qiu_ST" at 0.5 stays, at 1.2 it goes.
        plates = Show(points.Instantiate(world, body), sphere => sphere.Transform.LocalPosition.Y < Hips && Array.Exists(Outer, sphere.Name.StartsWith));
        body.Transform.LocalScale *= 2;
        body.Transform.LocalPosition += Vector3.UnitY;
        Measure.Print("names making way for each other beside the legs as the body comes to rest", Rests, LimitOfRest, () =>
        {
            body.Transform.RotateAround(body.Transform.Position, Vector3.UnitY, 9);
            // Each run turns the body further and refreshes again, so the names have to be placed
            // anew every time.
            plates.Refresh();
            Follow();
        });
        world.Quit();

        void Follow()
        {
            world.Clock.Advance(1 / 60.0);
            plates.Follow();
        }
    }

    private static AcuPlates Show(Entity set, Func<Entity, bool> isWanted)
    {
        // The first sphere of each name is kept. The list must be made here: a lazy query would
        // create new point objects for AcuPlates, other than those shown in the next line.
        var points = ACUData.Of(set)!.qiu.Where(isWanted).DistinctBy(sphere => sphere.Name).Select(sphere => new ACUPointInfo(sphere, ACUStatus.Hide, _ => { })).ToList();
        foreach (var point in points) point.Show(AcuLineOutlineState.None);
        return set.AddComponent(new AcuPlates(points, sphere => new OsmerAcuSubmodelDefinition { acu_name = "足三里", code = sphere }));
    }
}
