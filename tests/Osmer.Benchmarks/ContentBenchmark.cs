/*
 * Measures the table of parts against a local content server and a temporary database. Run sets up
 * the server, the context and the paths, WriteParts fills the tables, and TakeChanges puts changes
 * on the server and plays frames until the updater is done. The steps share one database, so the
 * order counts: the parts must be there before they are loaded or changed.
 */
using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>How long the table of all parts takes to load, and the start to take in many changes from the server.</summary>
public static class ContentBenchmark
{
    private const int PartCount = 5000;
    private const int ChangeCount = 1000;
    private const int ManyChanges = 50_000;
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
            _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore()) { Servers = ServerAddresses.Within(server.Address, server.Client) };
            Api.Init();
            new Entity(world, "Shared").AddComponent<PublicData>().DefinePath();
            WriteParts();

            Measure.Print($"loading the table of {PartCount} parts", 20, 50, () =>
            {
                SubmodelDefined.GetInstance().UpdateData();
                SubmodelDefined.GetInstance();
            });
            // The braces choose the Action overload, which times the whole call, including writing
            // the changes to the server's folder. Without braces, as in the next measurement, the
            // returned longest frame would be the figure. With a single run there is no warm-up.
            Measure.Print($"taking in {ChangeCount} changes from the server", 1, 500, () => { TakeChanges(world, server, ChangeCount); });
            Measure.Print($"the longest frame, with a query, while {ManyChanges} changes come", 1, 33, () => TakeChanges(world, server, ManyChanges));
        }

        // The server is already disposed here. The databases are closed before the folder that
        // holds them is deleted.
        DBUtils._DBInstance().CloseAllDB();
        world.Quit();
        Directory.Delete(folder, recursive: true);
    }

    private static void WriteParts()
    {
        // Needs DefinePath to have run, since the folder is taken from dbPath.
        Directory.CreateDirectory(Path.GetDirectoryName(PublicData.instance!.dbPath)!);
        var database = DBUtils._DBInstance();
        database.CreateTable(Table, Columns, [.. Columns.Select(column => column is "layer" or "rm_id" ? "integer" : "text")]);
        database.CreateTable("veva_tab_version", ["id", "tab_name", "version", "remark", "update_time"], ["integer", "text", "integer", "text", "text"]);
        database.ExecuteQuery($"create index parts_by_name on veva_submodel (sm_name)");
        // The values stand in the order of Columns. Every part starts with layer 3, while the
        // changes carry layer 2, which tells the two apart.
        database.File.RunTogether(Enumerable.Range(0, PartCount).Select(number => Sql.Statement(
            $"insert into veva_submodel values ({$"Part {number}"}, '股直肌', 'Rectus femoris', '', 'muscle', 3, '下肢', 7, '', '', '', '', '', '', 'n')")));
    }

    /// <summary>Returns how long the longest frame took.</summary>
    private static TimeSpan TakeChanges(World world, Server server, int count)
    {
        // Numbers beyond the last part start again at Part 0, so 50,000 changes touch each of the
        // 5000 parts ten times. The update times rise as text within a batch and from one batch to
        // the next: "T01000.00999" comes before "T50000.00000".
        var changes = Enumerable.Range(0, count).Select(number => new JObject
        {
            ["type"] = "update",
            ["table"] = Table,
            ["updateTime"] = $"T{count:D5}.{number:D5}",
            ["data"] = new JObject { ["sm_name"] = $"Part {number % PartCount}", ["sm_ch_name"] = $"肌 {number}", ["layer"] = 2 },
        });
        File.WriteAllText(Path.Combine(server.Folder, "changes.json"), new JArray(changes).ToString());
        var update = world.Routines.Start(server, DbUpdater.StartUpdate(() => { }));
        var longest = TimeSpan.Zero;
        while (!update.IsDone)
        {
            var start = Stopwatch.GetTimestamp();
            world.Clock.Advance(1 / 60.0);
            world.Frame();
            // The query belongs to the timed frame, so any wait for the database while changes are
            // written lengthens it.
            DBUtils._DBInstance().ExecuteQuery($"select layer from veva_submodel where sm_name = 'Part 1'");
            longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
        }

        // Part 999 is the last one that the smaller batch reaches, and the larger batch reaches it
        // too.
        if (SubmodelDefined.GetInstance().GetDefByName($"Part {ChangeCount - 1}")?.layer != 2) throw new InvalidOperationException("The changes didn't arrive.");
        return longest;
    }
}
