/*
 * Sends host commands to a viewer that runs the real loader, while its server stalls, cuts off or
 * sends wrong data, or its database cannot grow. A command goes through VexaMessageManager to the
 * scene stack, the loader fetches the missing set, and a small view notes the name of the part it
 * was given. Nothing moves by itself: Until runs one frame per check, so the tests decide how far
 * loading and the clock get. Start must come before the first view is opened, because it lays down
 * the base scene and waits for the loader.
 */
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Loader;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>Views are opened as the host does it, with the real loader, while server and disk fail.</summary>
public sealed class BadDayTests : IAsyncLifetime, ILoadingCover
{
    private readonly TestHost host = new();
    private readonly ServerContent server;
    private readonly LoadBlueform loader;
    /// <summary>
    /// Holds the last value the viewer passed to the loading cover, so it tells whether the cover
    /// is up now.
    /// </summary>
    private bool isCovered;

    public BadDayTests()
    {
        server = new ServerContent(host);
        var context = server.Viewer.Context;
        // GG lies on the disk from the start, so views A to E need no download. FAR uses the set
        // 'far', which has to come from the server.
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(context.ModelFolder).FullName, "GG.glb"), SampleModel.Glb("Bone_L"));
        foreach (var number in new[] { "A", "B", "C", "D", "E", "FAR" })
            Write($"insert into veva_noun (nounNo, sceneType, secondLoad, is_delete) values ('{number}', 'MODELS', '{(number == "FAR" ? "far" : "GG")}', 'n')");
        Write($"insert into veva_file_download (ref_name, file_name, file_type, down_url, platform, version_no) values ('far', 'far.glb', 'ab', '/far.glb', '{Api.GetPlatform()}', '1')");
        server.Put("far.glb", SampleModel.Glb("Old_L"));
        context.Neighbours.LoadingCover = this;
        server.Viewer.Root.AddComponent<VexaMessageManager>();
        server.Viewer.Root.AddComponent<ModelControll>();
        EventController.Instance.Enter();
        loader = server.Viewer.Root.AddComponent<LoadBlueform>();
        SceneFeatures.Current.AddView((scene, _) => new AnatomyModelView(scene));
    }

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>
    /// Leaves out the base scene that Start adds and lists the rest from the bottom up: "B A" means
    /// that A lies over B.
    /// </summary>
    private static string Stack => string.Join(' ', Scenes.SystemSceneQueue.Skip(1).Select(scene => scene.SceneNoun));

    private static string[] Downloads => [.. Directory.GetFiles(PublicData.instance!.filePath, "V*__*").Select(path => Path.GetFileName(path))];

    private Faults Faults => server.Server.Faults;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Fact]
    public void After_one_time_out_no_view_waits_for_a_silent_server_and_what_it_brings_later_opens()
    {
        Faults.Set("/v5/", Fault.Silent);
        WebLink.Current.Patience = 0.02;
        // The time limit has to apply while Start runs, so that the one time-out happens there and
        // the server is marked as silent.
        BeElsewhere();
        Start();
        // Now no request ends by itself: a view that waited for one would never open.
        server.Viewer.Context.Servers = ServerAddresses.Within(server.Server.Address, server.Server.Client);
        // The server counts as silent for some minutes of the clock, which would run ahead of a busy machine.
        foreach (var number in new[] { "A", "B", "C", "D", "E" }) Open(number, seconds: 0);

        Faults.Clear();
        Deliver();
        Assert.Equal("Fresh_L", Open("NEW"));
        Assert.False(ServerWatch.Current.IsSilent);
    }

    [Fact]
    public void A_view_that_was_delivered_loads_also_in_the_other_language()
    {
        Deliver();
        Start();
        Open("NEW");
        Open("A");
        Send("SetLanguage", "en");
        // The test writes just the row of the view into the English database, not one for its set.
        // EN opens only if 'fresh' is still found after the change of language.
        SampleContent.Run(server.Content.EnglishPath, "insert into veva_noun (nounNo, sceneType, secondLoad, is_delete) values ('EN', 'MODELS', 'fresh', 'n')");
        Assert.Equal("Fresh_L", Open("EN"));
    }

    [Theory]
    [InlineData(Fault.WrongType)]
    [InlineData(Fault.CutOff)]
    [InlineData(Fault.Missing)]
    public void A_set_that_came_wrong_is_fetched_again_and_a_newer_one_replaces_it_only_when_it_is_whole(Fault fault)
    {
        Start();
        Faults.Set("/", fault);
        Assert.Null(Open("FAR"));
        Assert.Empty(Downloads);
        Faults.Clear();
        Assert.Equal("Old_L", Reopen());

        // The newer version is announced while its download fails, so the view must go on with V1.
        // That file may go only once V2 has arrived whole.
        Write("update veva_file_download set version_no = '2'");
        server.Put("far.glb", SampleModel.Glb("New_L"));
        Faults.Set("/", fault);
        Assert.Equal("Old_L", Reopen());
        Assert.False(isCovered);
        Assert.Equal(["V1__far.glb"], Downloads);
        Faults.Clear();
        Assert.Equal("New_L", Reopen());
        Assert.Equal(["V2__far.glb"], Downloads);

        string? Reopen()
        {
            // Opening A takes FAR off the stack, so the next request builds its scene anew instead
            // of meeting one that is already open.
            Open("A");
            return Open("FAR");
        }
    }

    [Fact]
    public void A_set_that_breaks_off_twice_opens_its_view_all_the_same()
    {
        Start();
        var requests = 0;
        Faults.Set("/far", Fault.CutOff);
        // Two requests are cut off and the third finds the faults cleared. The path is tested
        // first, so requests for other paths do not raise the count.
        server.Server.Asked += path =>
        {
            if (path.StartsWith("/far", StringComparison.Ordinal) && ++requests == 3) Faults.Clear();
        };
        // The tuple is evaluated from left to right: Open has to stand first, or the count and the
        // cover would be read before anything was loaded.
        Assert.Equal(("Old_L", 3, false), (Open("FAR"), requests, isCovered));
        Assert.Empty(Directory.GetFiles(PublicData.instance!.tempPath));
    }

    [Fact]
    public void An_update_that_flows_for_longer_than_its_time_limit_arrives()
    {
        Start();
        Deliver();
        Faults.Set("/v5/", Fault.Trickle);
        // Brings the time limit into force; without it the slow answer would meet no limit and the
        // test would prove nothing.
        BeElsewhere();
        Assert.Equal("Fresh_L", Open("NEW"));
    }

    [Theory]
    [InlineData(60)]
    [InlineData(3000)]
    public void A_full_disk_loses_no_change(int count)
    {
        Start();
        server.Change([.. Enumerable.Range(1, count).Select(number =>
            Change("veva_noun", $"T{number:D5}", new JObject { ["nounNo"] = $"N{number}", ["nounName"] = new string('x', 500), ["is_delete"] = "n" }))]);
        var database = DBUtils._DBInstance();
        // SQLite refuses to let the file grow past this number of pages, which acts like a full
        // disk. The names of 500 characters make the rows large enough to reach it.
        database.ExecuteQuery($"pragma max_page_count = 12");
        Open("A");
        // Neither a row nor the update time may remain from the failed batch. Had the time moved
        // on without the rows, the next update would skip them.
        Assert.Equal((0, "T0"), State());

        database.ExecuteQuery($"pragma max_page_count = 100000");
        Open("B");
        // The padded number keeps the times in order as text: for 60 changes the last is T00060.
        Assert.Equal((count, $"T{count:D5}"), State());
        Assert.NotNull(Scenes.GetNounDBData($"N{count}"));
        Assert.Equal("delete", database.ExecuteQuery($"pragma journal_mode")[0]["journal_mode"]);

        (int, string?) State() => (database.ExecuteQuery($"select 1 from veva_noun where nounNo like 'N%'").Count,
            VevaTabVersionDefined.GetInstance().GetLatestUpdateTime("veva_noun_update"));
    }

    [Theory]
    [InlineData("/v5/", "back")]
    [InlineData("/v5/", "HomeBack")]
    [InlineData("/v5/", "changeSubmodel")]
    [InlineData("/far", "back")]
    [InlineData("/far", "HomeBack")]
    [InlineData("/far", "changeSubmodel")]
    public void A_view_on_its_way_is_given_up(string silentPath, string command)
    {
        Start();
        Faults.Set(silentPath, Fault.Silent);
        // Start may have asked for this path already, so the test waits for one request more than
        // before. Then FAR is surely on its way, held up at the update or at its set.
        var before = Asked();
        Scenes.SendParaToNextScene("searchModel", "femur");
        Send("changeSubmodel", "FAR");
        Until(() => Asked() > before);
        Faults.Clear();

        Send(command, "A");
        var left = command == "changeSubmodel" ? "A" : "";
        Until(() => Stack == left && !loader.isBusy() && !isCovered);
        // Gives a late answer time to do harm: it must neither put FAR on the stack nor bring the
        // cover back.
        server.Viewer.Frames(60);
        Assert.Equal((left, false), (Stack, isCovered));
        // The parameter was meant for the view that was given up, so the scene now on top must not
        // receive it.
        Dictionary<string, object?> handedOver = [];
        Scenes.GetParaToCurrentScene(handedOver);
        Assert.Empty(handedOver);
        Open("FAR");

        int Asked()
        {
            // Requests are noted while the frames run, and a list that grows during the count
            // would break the enumeration.
            lock (server.Asked) return server.Asked.Count(path => path.StartsWith(silentPath, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void No_cover_stays_where_nothing_is_waited_for()
    {
        Start();
        ViewSwitch.Current.changeSubmodel("B", AddScentType.BackGround);
        Until(() => Stack == "B");
        Assert.False(isCovered);

        // As after a hit of the text recognition.
        isCovered = true;
        // Takes away just the cover: B is still on the stack, as "B A" shows further down.
        Send("back");
        Assert.False(isCovered);

        Send("changeSubmodel", "A");
        Until(() => Stack == "B A");
        Send("CloseCurrentScene");
        Until(() => !isCovered);
    }

    [Fact]
    public void A_repeated_request_counts_when_it_can_be_no_slip_and_wakes_the_viewer()
    {
        Start();
        QualityManager.SetAppBusy();
        // 150 frames of 0.1 seconds make 15 seconds without use, after which the viewer counts as
        // idle.
        server.Viewer.Frames(150, 0.1);
        Assert.True(QualityManager.IsAppIdel());
        Open("A", seconds: 0);
        Assert.False(QualityManager.IsAppIdel());

        var first = Scenes.getCurrentScene();
        // The clock has not moved since A was opened, so this counts as a slip and raises no
        // cover.
        Send("changeSubmodel", "A");
        Assert.False(isCovered);
        Scenes.ChangeLayerMenuType("1");
        Until(() => first!.State == OsmerSceneState.Exit, seconds: 0);
        Scenes.RemoveAllScene();
        // Still no time has passed, but A is gone from the stack, so the same request must now go
        // through.
        Open("A", seconds: 0);

        Send("CloseSearchSceneOnModel");
        Assert.Equal(("A", "closeVexaSearch"), (Stack, host.Names.Last()));
    }

    void ILoadingCover.SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst) => isCovered = isShow;

    private static JObject Change(string table, string time, JObject row) => new() { ["type"] = "insert", ["table"] = table, ["updateTime"] = time, ["data"] = row };

    private static void Send(string command, string data = "") => VexaMessageManager.Instance!.onRNMessage(TestHost.Frame(command, data));

    private void Write(string sql) => SampleContent.Run(server.Content.ChinesePath, sql);

    /// <summary>The server gets a new view, with a set of its own.</summary>
    private void Deliver() => server.Change(
        Change("veva_noun", "T1", new JObject { ["nounNo"] = "NEW", ["sceneType"] = "MODELS", ["secondLoad"] = "fresh", ["is_delete"] = "n" }),
        Change("veva_file_download", "T2", new JObject
        {
            ["id"] = 9,
            ["ref_name"] = "fresh",
            ["file_name"] = "fresh.glb",
            ["file_type"] = "ab",
            ["down_url"] = server.Put("fresh.glb", SampleModel.Glb("Fresh_L")),
            ["platform"] = Api.GetPlatform(),
            ["version_no"] = "1",
        }));

    private void Start()
    {
        Scenes.AddScene(new NullOsmerScene("AAAAAA"), AddScentType.Overlay);
        Until(loader.getLoadReady);
    }

    /// <summary>Opens a view and tells the name of the part that it shows.</summary>
    private string? Open(string number, double seconds = 1.0 / 60)
    {
        Send("changeSubmodel", number);
        // Being on the stack is not enough: the scene must have arrived and the loader be idle, or
        // Part could be read before the set came. A load that failed ends the wait too, and Part
        // is then null.
        Until(() => Stack == number && !Scenes.getCurrentScene()!.IsComing && !loader.isBusy(), seconds);
        return ((AnatomyModelView)Scenes.getCurrentScene()!.modelViewList[0]).Part;
    }

    /// <summary>Only a server of somebody else is given up after a time.</summary>
    private void BeElsewhere() => server.Viewer.Context.Servers = ServerAddresses.At(server.Server.Address);

    private void Until(Func<bool> condition, double seconds = 1.0 / 60) => Waiting.Until(() =>
    {
        server.Viewer.Frames(1, seconds);
        return condition();
    }, () => $"The stack is '{Stack}'.");

    /// <summary>
    /// Within this class the nested type takes precedence over the imported one of the same name,
    /// so the factory and the cast in Open both mean this one.
    /// </summary>
    private sealed class AnatomyModelView(BaseOsmerScene scene) : BaseModelView(scene, FunctionID.ModelView_Anatomy, 0, 0, 0, 0)
    {
        public string? Part { get; private set; }

        public override void Init() => ModelOperatorHandle = new ModelOperatorHandle(Scene, default);

        /// <summary>
        /// Inactive entities are searched as well, and a set without any mesh makes First throw.
        /// </summary>
        public override void ShowModelbyAsset(Entity asset) => Part = asset.GetAllInChildren<MeshDrawing>(includeInactive: true).First().Entity.Name;
    }
}
