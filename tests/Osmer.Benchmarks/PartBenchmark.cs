/*
 * Measures the common changes to a whole body of generated parts. Run first writes a small
 * database that groups some parts into muscles, then measures the registry, a view, the opening of
 * a view and an explosion, all in one world. MakeSet and Equip turn plain meshes into parts that
 * can be tapped. The private Print separates the untimed preparation from the timed change, so
 * that every run starts from the same state.
 */
using System.Diagnostics;
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.BodyTools;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Benchmarks;

/// <summary>
/// How long it takes to show, hide and isolate the parts of a whole body, in the registry and in a view with its selection.
/// Every third part is one of the three heads of a muscle.
/// </summary>
public sealed class PartBenchmark(BodyOfBalls body)
{
    /// <summary>
    /// Also sets the pattern of heads: the first three of every nine parts.
    /// </summary>
    private const int HeadCount = 3;
    private const int Runs = 100;
    private const double Limit = 5;
    /// <summary>
    /// Not a head, as 5 % 9 is 5, so it has no row in the database and belongs to no muscle.
    /// </summary>
    private const string Chosen = "Part 5";
    private const int LevelPartCount = 750;
    private const int SmallPartCount = 1000;
    private const int ExplodedPartCount = 200;

    public void Run()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-benchmark-").FullName;
        var world = new World();
        _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore());
        _ = new UiSystem(world, UiFolder.Find());
        BodyStage.Build(world);
        // Comes before any registry or view is made, so that they find the tables filled.
        WriteContent(world);

        MeasureRegistry(new Entity(world, "Registry").AddComponent<ModelControll>(), MakeSet(world));
        MeasureView(new BodyScene(), MakeSet(world));
        MeasureOpening(world);
        MeasureExplosion(world);

        DBUtils._DBInstance().CloseAllDB();
        world.Quit();
        Directory.Delete(folder, recursive: true);
    }

    private static void MeasureRegistry(ModelControll registry, Entity set)
    {
        registry.incrementInitModel(set, InitCurrentDic: true, Display: true);
        // Builds a JSON object with every part at -1, such as {"Part 0":-1,"Part 1":-1}.
        registry.GetCurrentModelData("{" + string.Join(',', registry.allModelData.Keys.Select(name => $"\"{name}\":-1")) + "}");
        void Reset() => registry.ResetAllModels(true);

        Print("resetting all parts of the registry", registry.HideAllModel, Reset);
        Print("hiding them", Reset, registry.HideAllModel);
        Print("isolating one", () =>
        {
            // ISO works as a switch, so the isolation left by the last run is undone before the
            // parts are reset and one is selected anew.
            if (registry.isISO) registry.ISO();
            Reset();
            registry.selection_scene_model_name.Add(registry.allModelData[Chosen]);
        }, registry.ISO);

        var clicks = registry.Entity.AddComponent<ModelClickController>();
        var point = Camera.Main(set.World)!.WorldToScreen(registry.allModelData[Chosen].Transform.Position);
        // The last isolation has left the other parts hidden; the tap needs the whole body back.
        Reset();
        Print("tapping one", registry.CancleSelect, () => clicks.modelSelect(point));
        // Checks that the last tap chose some part, not that it was the one aimed at, since
        // another may lie in front.
        if (registry.getLastChoose() is null) throw new InvalidOperationException("The tap has missed the body, so its time tells nothing.");
    }

    private static void MeasureView(BodyScene scene, Entity set)
    {
        var view = scene.View;
        view.ShowModelbyAsset(set);
        // Sends as the view itself, by giving the view's own id as the sender.
        void Send(SceneMessageCMD command, object parameter) => view.ReceiveMessage(view.Id, command, parameter);

        Print("resetting all parts of a view", view.HideAllModels, view.Reset);
        Print("hiding them", view.Reset, view.HideAllModels);
        Print("isolating the selected one", () =>
        {
            view.Reset();
            Send(SceneMessageCMD.ModelClick, Chosen);
        }, () => Send(SceneMessageCMD.SelectionModelOperator, OsmerSelectType.HideOthers));
        Print("fading all others", () =>
        {
            view.Reset();
            Send(SceneMessageCMD.ModelClick, Chosen);
        }, () => Send(SceneMessageCMD.SelectionModelOperator, OsmerSelectType.TransparentOthers));
        // The first 750 names that the view holds. The same list serves the layer tree below.
        var level = new ModelsSelectBackEvent("", Chosen, [.. view.CurrentModelData.Keys.Take(LevelPartCount)]);
        Print($"lighting a level of {LevelPartCount} parts", view.Reset, () => view.ReceiveMessage(FunctionID.TopParentMenu, SceneMessageCMD.ParentMenuSelect, level));

        var layers = new LayerFunction(view, FunctionID.Layer, false);
        // Groups of 15 names make 50 groups for 750 parts. The names of the anonymous members
        // become the JSON keys that LayerInfo receives, so they can't be renamed freely.
        var groups = level.ModelNameList.Chunk(15).Select(names => new { name = "Group", children = names.Select(name => new { name }) });
        var root = new LayerInfo(JToken.FromObject(new { name = "Body", children = groups }), layers);
        Print($"showing {LevelPartCount} parts from the layer tree", () =>
        {
            view.HideAllModels();
            // Brings the tree in line with the hidden parts, so that the timed switch starts from
            // the same state each time.
            root.FollowView();
        }, () =>
        {
            layers.Commands.OnChangeNextState(root);
            root.FollowView();
        });
    }

    /// <summary>From the set in memory to a view that stands in the scene, as the loader does it.</summary>
    private void MeasureOpening(World world)
    {
        var set = new PartSet("Small", [.. body.Set.Roots.Take(SmallPartCount)]);
        // Covers placing the set, equipping it, building the scene and playing one frame. Removing
        // the parts comes after the clock is read.
        Measure.Print($"opening a view of {SmallPartCount} parts whose set is in memory", 10, 150, () =>
        {
            var start = Stopwatch.GetTimestamp();
            var parts = Equip(set.Instantiate(world));
            new BodyScene(SmallPartCount).View.ShowModelbyAsset(parts);
            world.Frame();
            var time = Stopwatch.GetElapsedTime(start);
            parts.DestroyNow();
            return time;
        });
    }

    private void MeasureExplosion(World world)
    {
        var names = string.Join(',', Enumerable.Range(0, ExplodedPartCount).Select(number => $"Part {number}"));
        // The scene's own view names a single part; the view under test is made separately, for
        // "Part 0" to "Part 199".
        var view = new SubAnatomyModelView(new BodyScene(1), Vector3.Zero, null, names, "ISOLATE", singleModel: false);
        view.ShowModelbyAsset(Equip(body.Set.Instantiate(world, view.ModelOperatorHandle!.modelParent)));
        view.SaveDataForBooM();
        Measure.Print($"the longest frame while {ExplodedPartCount} parts explode or gather", 10, 10, () =>
        {
            var longest = TimeSpan.Zero;
            var start = Stopwatch.GetTimestamp();
            // The clock already runs, so the cost of starting the movement counts towards its
            // first frame.
            view.BoomAll(view.isBoomFlag);
            for (; !view.IsAtRest; start = Stopwatch.GetTimestamp())
            {
                // A fixed step, so the movement doesn't depend on how fast the machine is.
                world.Clock.Advance(1.0 / 60);
                world.Frame();
                // What drawing would ask for: the new places of all parts.
                view.GetBounds();
                longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
            }
            return longest;
        });
    }

    private static void Print(string what, Action prepare, Action change) => Measure.Print(what, Runs, Limit, () =>
    {
        prepare();
        var start = Stopwatch.GetTimestamp();
        change();
        return Stopwatch.GetElapsedTime(start);
    });

    /// <summary>
    /// True for 0, 1, 2, then 9, 10, 11 and so on, which is a third of all numbers.
    /// </summary>
    private static bool IsHead(int number) => number % (HeadCount * HeadCount) < HeadCount;

    /// <summary>
    /// Whole division gives the three heads of one nine the same muscle: 9, 10 and 11 all give
    /// "Muscle 1".
    /// </summary>
    private static string MuscleOf(int number) => $"Muscle {number / (HeadCount * HeadCount)}";

    private static void WriteContent(World world)
    {
        Api.Init();
        var paths = new Entity(world, "Shared").AddComponent<PublicData>();
        // Sets dbPath, which the next line needs to create the folder before the database is used.
        paths.DefinePath();
        Directory.CreateDirectory(Path.GetDirectoryName(paths.dbPath)!);
        var database = DBUtils._DBInstance();
        database.CreateTable("veva_submodel", ["sm_name", "parent"], ["text", "text"]);
        database.CreateTable("veva_submode_parent", ["parent", "parent_ch_name", "model_list"], ["text", "text", "text"]);
        var heads = Enumerable.Range(0, BodyOfBalls.PartCount).Where(IsHead).ToList();
        // One row for each head with its muscle, then one for each muscle with its heads: "Muscle
        // 1" lists "Part 9,Part 10,Part 11". Other parts get no row.
        database.File.RunTogether(
        [
            .. heads.Select(number => Sql.Statement($"insert into veva_submodel values ({$"Part {number}"}, {MuscleOf(number)})")),
            .. heads.GroupBy(MuscleOf).Select(muscle => Sql.Statement(
                $"insert into veva_submode_parent values ({muscle.Key}, '', {string.Join(',', muscle.Select(number => $"Part {number}"))})")),
        ]);
    }

    private Entity MakeSet(World world) => Equip(body.Place(world));

    private static Entity Equip(Entity set)
    {
        foreach (var drawing in set.GetAllInChildren<MeshDrawing>())
        {
            // The collider takes the drawn mesh, so a tap meets the same shape that is seen.
            drawing.Entity.GetOrAdd<MeshCollider>().Mesh = drawing.Mesh;
            drawing.Entity.AddComponent<Model>();
        }

        set.AddComponent<ADDModelANDcollider>();
        return set;
    }

    /// <summary>A scene with one view, of all parts.</summary>
    private sealed class BodyScene : BaseOsmerScene
    {
        /// <summary>
        /// Each name carries the suffix ":-1", as in "Part 0:-1,Part 1:-1". The count should not
        /// exceed the parts of the set that the view is given later.
        /// </summary>
        public BodyScene(int partCount = BodyOfBalls.PartCount) : base("BODY", "MODELS") => View = new AnatomyModelView(
            this, Vector3.Zero, null, string.Join(',', Enumerable.Range(0, partCount).Select(number => $"Part {number}:-1")), "MODELS",
            FunctionID.ModelView_Anatomy, 0, 0, 0, 0);

        public AnatomyModelView View { get; }
    }
}
