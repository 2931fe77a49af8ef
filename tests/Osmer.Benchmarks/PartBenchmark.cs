using Osmer.Engine;
using Osmer.Viewer.Core;
using Osmer.Viewer.Data;
using Osmer.Viewer.Data.Network;
using Osmer.Viewer.Models;
using Osmer.Viewer.Util;

namespace Osmer.Benchmarks;

/// <summary>How long it takes to show, hide and isolate the parts of a whole body; every third one is a head of a muscle with three.</summary>
public sealed class PartBenchmark(BodyOfBalls body)
{
    private const int HeadCount = 3;
    private const double Limit = 5;

    public void Run()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-benchmark-").FullName;
        var world = new World();
        _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore());
        BodyStage.Build(world);
        var registry = Register(world);
        Measure.Print("resetting all parts that were hidden", 100, Limit, () => Changed(registry.HideAllModel, () => registry.ResetAllModels(true)));
        Measure.Print("hiding all parts", 100, Limit, () => Changed(() => registry.ResetAllModels(true), registry.HideAllModel));
        Measure.Print("isolating a part", 100, Limit, () => Changed(() => Select(registry), registry.ISO));
        DBUtils._DBInstance().CloseAllDB();
        world.Quit();
        Directory.Delete(folder, recursive: true);
    }

    private static TimeSpan Changed(Action prepare, Action change)
    {
        prepare();
        var start = System.Diagnostics.Stopwatch.GetTimestamp();
        change();
        return System.Diagnostics.Stopwatch.GetElapsedTime(start);
    }

    /// <summary>Ends the last isolation, shows the whole body and selects one part.</summary>
    private static void Select(ModelControll registry)
    {
        if (registry.isISO) registry.ISO();
        registry.ResetAllModels(true);
        registry.selection_scene_model_name.Add(registry.allModelData["Part 1"]);
    }

    private ModelControll Register(World world)
    {
        var shared = new Entity(world, "Shared");
        Api.Init();
        var paths = shared.AddComponent<PublicData>();
        paths.DefinePath();
        Directory.CreateDirectory(Path.GetDirectoryName(paths.dbPath)!);
        var registry = shared.AddComponent<ModelControll>();
        var database = DBUtils._DBInstance();
        database.CreateTable("veva_submode_parent", ["parent", "parent_ch_name", "model_list"], ["text", "text", "text"]);

        var parts = body.Place(world).GetAllInChildren<MeshDrawing>().Select(drawing => drawing.Entity).ToArray();
        for (var i = 0; i < parts.Length; i++)
        {
            var part = parts[i].AddComponent<Model>();
            parts[i].GetOrAdd<MeshCollider>().Mesh = parts[i].Get<MeshDrawing>()!.Mesh;
            part.state_index = -1;
            registry.allModelData[parts[i].Name] = registry.currentModelData[parts[i].Name] = part;
            if (i % (HeadCount * HeadCount) >= HeadCount) continue;
            part.isIndependent = false;
            part.parentModelName = $"Muscle {i / (HeadCount * HeadCount)}";
        }

        foreach (var muscle in registry.allModelData.Values.Where(part => !part.isIndependent).GroupBy(part => part.parentModelName!))
            database.InsertValues("veva_submode_parent", [muscle.Key, "", string.Join(',', muscle.Select(part => part.Entity.Name))]);
        return registry;
    }
}
