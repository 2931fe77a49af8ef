using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Engine;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;

namespace Osmer.Benchmarks;

/// <summary>How long the table of all parts takes to load, and the start to take in many changes from the server.</summary>
public static class ContentBenchmark
{
    private const int PartCount = 5000;
    private const int ChangeCount = 1000;
    private const string Table = "veva_submodel";

    private static readonly string[] Columns =
    [
        "sm_name", "sm_ch_name", "sm_en_name", "sm_description", "right_menu_name", "layer", "partion_name", "rm_id",
        "position", "parent", "layer_parent_name", "support_solo", "label", "update_time", "is_delete",
    ];

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-benchmark-").FullName;
        var world = new World();
        await using (var server = new Server(Path.Combine(folder, "server")))
        {
            _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore()) { Servers = ServerAddresses.At(server.Address) };
            Api.Init();
            new Entity(world, "Shared").AddComponent<PublicData>().DefinePath();
            WriteParts();

            Measure.Print($"loading the table of {PartCount} parts", 20, 50, () =>
            {
                SubmodelDefined.GetInstance().UpdateData();
                SubmodelDefined.GetInstance();
            });
            Measure.Print($"taking in {ChangeCount} changes from the server", 1, 2000, () => TakeChanges(world, server));
        }

        DBUtils._DBInstance().CloseAllDB();
        world.Quit();
        Directory.Delete(folder, recursive: true);
    }

    private static void WriteParts()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PublicData.instance!.dbPath)!);
        var database = DBUtils._DBInstance();
        database.CreateTable(Table, Columns, [.. Columns.Select(column => column is "layer" or "rm_id" ? "integer" : "text")]);
        database.CreateTable("veva_tab_version", ["tab_name", "update_time"], ["text", "text"]);
        database.File.RunTogether(Enumerable.Range(0, PartCount).Select(number => Sql.Statement(
            $"insert into veva_submodel values ({$"Part {number}"}, '股直肌', 'Rectus femoris', '', 'muscle', 3, '下肢', 7, '', '', '', '', '', '', 'n')")));
    }

    private static void TakeChanges(World world, Server server)
    {
        var changes = Enumerable.Range(0, ChangeCount).Select(number => new JObject
        {
            ["type"] = "update",
            ["table"] = Table,
            ["updateTime"] = $"T{number:D5}",
            ["data"] = new JObject { ["sm_name"] = $"Part {number}", ["sm_ch_name"] = $"肌 {number}", ["layer"] = 2 },
        });
        File.WriteAllText(Path.Combine(server.Folder, "changes.json"), new JArray(changes).ToString());
        var update = world.Routines.Start(server, DbUpdater.StartUpdate(() => { }));
        while (!update.IsDone)
        {
            world.Clock.Advance(1 / 60.0);
            world.Frame();
        }

        if (SubmodelDefined.GetInstance().GetDefByName($"Part {ChangeCount - 1}")?.layer != 2) throw new InvalidOperationException("The changes didn't arrive.");
    }
}
