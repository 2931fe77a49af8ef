/*
 * Checks how DbUpdater brings changes from a content server into the viewer's database. The tests
 * queue change rows with Change, let the update routine run to its end, and read the result
 * through the definition classes, the stored time or the log. xUnit makes a new instance for each
 * test, so the server and its queued changes are not shared between them.
 */
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

public sealed class UpdateTests : IAsyncLifetime
{
    private readonly ServerContent server = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Fact]
    public void Changes_arrive_once_and_the_time_moves_on()
    {
        // The row of T3 names a column that does not exist. It has to end in the log without
        // stopping the run, so that T4 is still stored and its time becomes the current one.
        server.Change(
            View("T1", "update", "V1", "from the server"),
            View("T2", "insert", "NEW", "added"),
            new JObject { ["type"] = "insert", ["table"] = "veva_noun", ["updateTime"] = "T3", ["data"] = new JObject { ["no such column"] = 1 } },
            View("T4", "insert", "LAST", "after the bad one"));
        var progress = new Progress();
        server.Viewer.Context.Neighbours.LoadingCover = progress;

        // Both are on their way together; the second must ask with the time of the first.
        var ended = 0;
        Tick.StartTasklingInvoke(Updater().DbUpdate(["veva_noun"], () => ended++));
        server.Run(Updater().DbUpdate(["veva_noun"], () => ended++));

        Assert.Equal(2, ended);
        Assert.Equal("from the server", Name("V1"));
        Assert.Equal("after the bad one", Name("LAST"));
        // An update applied twice looks the same as one applied once, but a repeated insert would
        // leave two rows. That is why the inserted noun shows whether a change came in twice.
        Assert.Single(DBUtils._DBInstance().ExecuteQuery($"select * from veva_noun where nounNo = 'NEW'"));
        Assert.Equal("T4", Updater().GetCurrentDBTimeStamp());
        Assert.Contains(server.Viewer.Log, line => line.Contains("no such column"));
        // The models, which come after it, fill the rest of the bar.
        Assert.Equal([0.1f, 0.1f], progress.Percents);
    }

    [Fact]
    public void Each_language_has_its_own_changes_and_time()
    {
        // The change carries its own lang, so the first run leaves V1 at "new". The same call made
        // after the switch to "en" takes it.
        var english = View("T1", "update", "V1", "English");
        english["lang"] = "en_us";
        server.Change(english);

        server.Run(Updater().DbUpdate(["veva_noun"], () => { }));
        Assert.Equal("new", Name("V1"));
        MultiLanguageSystem.Instance.SetLanguage("en");
        server.Run(Updater().DbUpdate(["veva_noun"], () => { }));
        Assert.Equal("English", Name("V1"));
    }

    [Fact]
    public void The_start_updates_parts_and_stores_its_time_without_a_row_for_it()
    {
        server.Change(new JObject
        {
            ["type"] = "update",
            ["table"] = "veva_submodel",
            ["updateTime"] = "T9",
            ["data"] = new JObject { ["sm_name"] = "GuGu_L", ["sm_ch_name"] = "大腿骨", ["layer"] = 3 },
        });
        // The part is read through GetInstance before and after the update, so an old row that is
        // still held from the first read would fail the test.
        Assert.Equal("股骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")!.sm_ch_name);
        server.Run(DbUpdater.StartUpdate(() => { }));
        Assert.Equal("大腿骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")!.sm_ch_name);
        Assert.Equal("T9", VevaTabVersionDefined.GetInstance().GetLatestUpdateTime("data_update"));
    }

    [Theory]
    [InlineData(Fault.Missing)]
    [InlineData(Fault.WrongType)]
    [InlineData(Fault.CutOff)]
    [InlineData(null)]
    public async Task A_failing_server_changes_nothing_and_keeps_nobody(Fault? fault)
    {
        server.Change(View("T1", "update", "V1", "never"));
        // With a fault the server stays up and misbehaves under /v5/; with null it is shut down
        // altogether.
        if (fault is { } set) server.Server.Faults.Set("/v5/", set);
        else await server.Server.DisposeAsync();

        var wentOn = false;
        server.Run(Updater().DbUpdate(["veva_noun"], () => wentOn = true));
        Assert.True(wentOn);
        // The time has to stay at T0 together with the data. Had it moved to T1, the next update
        // would ask from there and miss the change.
        Assert.Equal(("new", "T0"), (Name("V1"), Updater().GetCurrentDBTimeStamp()));
    }

    private static DbUpdater Updater() => new() { updateKey = "veva_noun_update" };

    private static string? Name(string number) => VevaNounDefined.GetInstance().GetNounDBData(number)?.nounName;

    private static JObject View(string time, string type, string number, string name) => new()
    {
        ["type"] = type,
        ["table"] = "veva_noun",
        ["updateTime"] = time,
        ["data"] = new JObject { ["nounNo"] = number, ["nounName"] = name, ["is_delete"] = "n" },
    };

    private sealed class Progress : ILoadingCover
    {
        public List<float> Percents { get; } = [];

        public void SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst) => Percents.Add(percent);
    }
}
