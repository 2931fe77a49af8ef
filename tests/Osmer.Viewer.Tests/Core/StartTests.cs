/*
 * Checks the start of the viewer and the parts that live on its results: screen orientation,
 * configuration, exam folder, clearing of old downloads, splash and logos. Each test builds its
 * own TestViewer and disposes of it. Settings, host answers and files are put in place before
 * StartScene.Open, because that one call runs the whole chain and reads them on its way. Neighbour
 * and Video stand at the edges of the viewer and note what reaches them, so that order and
 * hand-over can be compared with plain lists and values.
 */
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Core;

public class StartTests
{
    /// <summary>
    /// The capital "TRUE" shows that letter case does not matter. An empty answer and a missing one
    /// (null) both lead to portrait, just as "false" does.
    /// </summary>
    [Theory]
    [InlineData("TRUE", ScreenOrientation.LandscapeLeft, true)]
    [InlineData("false", ScreenOrientation.Portrait, false)]
    [InlineData("", ScreenOrientation.Portrait, false)]
    [InlineData(null, ScreenOrientation.Portrait, false)]
    public void The_host_decides_how_the_screen_is_held(string? isPad, ScreenOrientation orientation, bool turns)
    {
        using var viewer = new TestViewer(new TestHost(isPad), services: false);
        StartScene.Open(viewer.World);
        Assert.Equal((orientation, turns), (DeviceScreen.Current.Orientation, DeviceScreen.Current.TurnsBetweenLandscapes));
    }

    [Fact]
    public void The_chain_runs_through_in_one_call_and_a_second_start_only_closes_panels()
    {
        using var viewer = new TestViewer(services: false);
        var neighbour = new Neighbour();
        // One object serves as both the user interface and the scenes, so the calls to either land
        // in a single list and their order across the two is checked as well.
        viewer.Context.Neighbours.Ui = neighbour;
        viewer.Context.Neighbours.Scenes = neighbour;
        StartScene.Open(viewer.World);
        Assert.Equal(["root UIRoot", "init", "ui", "idle", "extension", "scene AAAAAA", "clear"], neighbour.Calls);

        neighbour.Calls.Clear();
        // A second LoginSence in the same world must find the work done: "clear" is the only call
        // that follows, with no new root, init or scene.
        new Entity(viewer.World, "again").AddComponent<LoginSence>();
        Assert.Equal(["clear"], neighbour.Calls);
    }

    [Theory]
    [InlineData("""{"AppVersion":"5.7.0-school","business":"somatrix","serverActive":"test","LocalDbPath":"a/b.db"}""", "somatrix", "a/b.db", "/api/osmer-jiepao-test/")]
    [InlineData("""{"business":"","serverActive":"internation_prod"}""", "anatomy", "db/content.db", "/osmer-jiepao-prod/")]
    [InlineData("""{"business":"somatrix","ServerAddress":"https://school.example:8000/","DefaultUserToken":"t1"}""", "somatrix", "db/content.db", "/osmer-jiepao-prod/", "https://school.example:8000")]
    [InlineData("""{"business":"","ServerAddress":"school"}""", "anatomy", "db/content.db", "/osmer-jiepao-prod/")]
    [InlineData("{\"business\":", "anatomy", "db/content.db", "/osmer-jiepao-prod/")]
    [InlineData(null, "anatomy", "db/content.db", "/osmer-jiepao-prod/")]
    public void The_configuration_names_product_database_and_servers(string? file, string product, string database, string path, string server = "http://here")
    {
        using var viewer = new TestViewer(services: false);
        viewer.Settings.SetString("PrintLog", "true");
        // The function answers with no bytes. What counts is that it is set, because the test
        // looks for it again after a configured address has taken the place of this one.
        viewer.Context.Servers = ServerAddresses.At("http://here") with { FilesWithin = _ => Task.FromResult<byte[]?>([]) };
        if (file is not null)
        {
            Directory.CreateDirectory(InitConfigHandler.FilePath);
            File.WriteAllText(InitConfigHandler.FilePath + "AppConfig.json", file);
        }

        StartScene.Open(viewer.World);

        Assert.Equal(product, InitConfigHandler.currApp);
        Assert.Equal(570, NetInterface.AppVersion);
        Assert.Equal(server + path, Api.BaseUrlJiePou);
        // Whoever answers there may lack what only the program has.
        Assert.NotNull(viewer.Context.Servers.FilesWithin);
        Assert.Equal(server == "http://here" ? "" : "t1", PublicData.instance!.UserToken);
        Assert.Equal(viewer.Context.Files.Data + "/" + database, PublicData.instance!.dbPath);
        // The log must ask for a look at the configuration just where "anatomy" was a fallback,
        // that is for an empty, unreadable or missing business.
        Assert.Equal(product == "anatomy", viewer.Log.Exists(line => line.EndsWith(":请检查项目的配置文件")));
        // A complaint about the file is due in three cases: no file (null, so the comparison with
        // true fails), JSON cut off before its brace, and the address "school". The quotes belong
        // to the search: the version "5.7.0-school" in the first row does not contain the word
        // with a quote on both sides.
        Assert.Equal(file?.EndsWith('}') != true || file.Contains("\"school\""), viewer.Log.Exists(line => line.Contains("AppConfig.json")));
        Assert.Contains(viewer.Log, line => line.EndsWith(":System   loadBlueform "));
    }

    [Fact]
    public void Exam_files_lie_in_a_folder_that_neither_shows_the_token_nor_leads_out()
    {
        using var viewer = new TestViewer();
        var data = PublicData.instance!;
        data.RefreshExamPath();
        // Before the test sets a token, the folder is simply called 1.
        Assert.Equal(viewer.Context.Files.Data + "/Exam/1/", data.ExamPath);

        viewer.Settings.SetString("token", "../../secret");
        data.RefreshExamPath();
        // Thirty-two hexadecimal digits leave no room for dots or slashes, so a token such as
        // "../../secret" can neither be read from the path nor climb out of Exam.
        Assert.Matches("/Exam/[0-9a-f]{32}/$", data.ExamPath);
        Assert.True(Directory.Exists(data.ExamPath));
    }

    [Fact]
    public void A_start_clears_away_downloads_that_were_broken_off_and_nothing_else_where_a_link_leads()
    {
        using var viewer = new TestViewer(services: false);
        var elsewhere = Directory.CreateDirectory(Path.Combine(viewer.Context.Files.Data, "..", "letters")).FullName;
        // The temp folder is itself a link into a folder with the user's things, so whatever the
        // start deletes in temp is deleted there.
        Directory.CreateSymbolicLink(Path.Combine(viewer.Context.Files.Data, "temp"), elsewhere);
        // Downloads are told by their names: 32 hexadecimal digits, with or without .tmp. The loop
        // below makes a file of each name with an extension and a folder of the others, so both
        // kinds occur on both sides.
        string[] own = ["a letter.txt", "photos"], downloads = [$"{Guid.NewGuid():N}.tmp", $"{Guid.NewGuid():N}"];
        foreach (var name in own.Concat(downloads).Select(name => Path.Combine(elsewhere, name)))
        {
            if (Path.HasExtension(name)) File.WriteAllText(name, "");
            else Directory.CreateDirectory(name);
            // All entries look equally old. Age therefore cannot spare the user's own, and the
            // name has to decide.
            Directory.SetLastWriteTimeUtc(name, DateTime.UnixEpoch);
        }

        StartScene.Open(viewer.World);
        Assert.Equal(own, Directory.GetFileSystemEntries(elsewhere).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_phone_that_turns_away_keeps_what_the_user_saw_once_the_models_stand()
    {
        using var viewer = new TestViewer();
        viewer.Context.Neighbours.Snapshots = new Neighbour();
        var assets = viewer.Root.AddComponent<CopyAssets>();
        PublicData.instance!.vevaNoun = new veva_noun { nounNo = "VEVA0001" };

        // Two conditions must hold when the focus goes: IsMobile and IsLoadModelDone. Each is
        // first tried without the other, and nothing may be stored until both are true.
        CopyAssets.IsLoadModelDone = true;
        viewer.World.Focus(false);
        assets.IsMobile = true;
        CopyAssets.IsLoadModelDone = false;
        viewer.World.Focus(false);
        Assert.False(viewer.Settings.Has("_temptBookMkdata"));

        CopyAssets.IsLoadModelDone = true;
        viewer.World.Focus(false);
        // "{}" is what Neighbour.SaveShot returns, so the stored text is the snapshot itself.
        Assert.Equal("{}", viewer.Settings.GetString("_temptBookMkdata"));
        Assert.Equal("VEVA0001", viewer.Settings.GetString("_temptBookNounNo"));
    }

    [Fact]
    public void The_splash_gives_way_to_the_start_scene()
    {
        using var viewer = new TestViewer(services: false);
        var video = new Video();
        viewer.Context.Neighbours.SplashVideo = video;
        SplashVideoScript.Open(viewer.World);
        Assert.Null(viewer.World.FindComponent<LoginSence>());
        var screen = video.Screen!;

        // The test ends the video by hand through the callback that Play was given. Up to then no
        // LoginSence may exist, and the frames afterwards carry out the change of scene.
        video.Ended!();
        viewer.Frames();
        Assert.True(screen.IsDestroyed);
        Assert.NotNull(viewer.World.FindComponent<LoginSence>());
    }

    [Fact]
    public void Hands_move_the_object_that_carries_the_loaded_models()
    {
        using var viewer = new TestViewer(services: false);
        StartScene.Open(viewer.World);
        TouchController.instance.Init();
        Assert.Same(LoadBlueform.instance!.modelParent.Parent, TouchController.instance.mMoveObject);
    }

    [Fact]
    public void All_logos_go_at_once()
    {
        using var viewer = new TestViewer();
        // The three logos share a name but sit at different depths: without a parent, under the
        // root, and under a panel in the root. A search that stops at the first hit or at one
        // level would leave some active.
        Entity[] logos = [new(viewer.World, "Logo"), new(viewer.World, "Logo", viewer.Root), new(viewer.World, "Logo", new Entity(viewer.World, "panel", viewer.Root))];
        viewer.Root.AddComponent<MainRoot>().DestroyLogo();
        Assert.DoesNotContain(logos, logo => logo.ActiveSelf);
    }

    private sealed class Video : ISplashVideo
    {
        public Entity? Screen { get; private set; }

        public Action? Ended { get; private set; }

        public bool IsThere => true;

        /// <summary>
        /// Keeps the screen and the ending callback for the test and never calls ready, so the
        /// splash has to manage without that signal.
        /// </summary>
        public void Play(Entity screen, Action ready, Action ended) => (Screen, Ended) = (screen, ended);
    }

    private sealed class Neighbour : IUserInterface, IScenes, ISnapshots
    {
        public List<string> Calls { get; } = [];

        public void SetRoot(Entity root) => Calls.Add("root " + root.Name);

        public void Initialize() => Calls.Add("ui");

        public void InitExtension() => Calls.Add("extension");

        public void Clear() => Calls.Add("clear");

        public void EnterInit() => Calls.Add("init");

        public void EnterIdle() => Calls.Add("idle");

        public void OpenBaseScene(string noun) => Calls.Add("scene " + noun);

        public string SaveShot() => "{}";
    }
}
