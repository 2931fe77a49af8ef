using System.Numerics;
using Osmer.Acupuncture;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Benchmarks;

/// <summary>What the plates cost in a frame while all acupoints of the built content are shown on the skin.</summary>
public static class AcupointBenchmark
{
    private const double Limit = 0.5;
    private const int Runs = 2000;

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
        var plates = ShowAll(points.Instantiate(world, body));

        Measure.Print("the plates of all acupoints while the body turns", Runs, Limit, () =>
        {
            body.Transform.RotateAround(body.Transform.Position, Vector3.UnitY, 1);
            Follow();
        });
        Measure.Print($"the same while it rests, with {plates.Shown.Count()} plates", Runs, Limit, Follow);
        world.Quit();

        void Follow()
        {
            world.Clock.Advance(1 / 60.0);
            plates.Follow();
        }
    }

    private static AcuPlates ShowAll(Entity set)
    {
        var points = ACUData.Of(set)!.qiu.DistinctBy(sphere => sphere.Name).Select(sphere => new ACUPointInfo(sphere, ACUStatus.Hide, _ => { })).ToList();
        foreach (var point in points) point.Show(AcuLineOutlineState.None);
        return set.AddComponent(new AcuPlates(points, sphere => new OsmerAcuSubmodelDefinition { acu_name = "足三里", code = sphere }));
    }
}
