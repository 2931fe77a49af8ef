/*
 * Tests the loader of model sets against a content server run by the test, with real files,
 * downloads and database rows. Open puts a TestScene on the stack, whose view queues its sets;
 * Until then steps frames until a condition holds, so loading advances under the test's control.
 * The view writes the name of each set it is given into the scene's Shown list, and Cover keeps
 * the last state the loader reported. Scenes, models and paths are reached through shared
 * instances that the constructor sets up. A set listed before a colon is needed for the view to
 * begin, and what stands after it may follow later.
 */
using System.IO.Compression;
using System.Numerics;
using Osmer.ContentServer;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Loader;

public sealed class LoadBlueformTests : IAsyncDisposable
{
    private readonly ServerContent server = new();
    private readonly Cover cover = new();
    private readonly LoadBlueform loader;
    private readonly string models;

    /// <summary>
    /// The order counts: folder and cover are ready and the message and model components are
    /// attached before the loader is added. The three sets are written to disk and an empty scene
    /// lies at the bottom of the stack before any test begins.
    /// </summary>
    public LoadBlueformTests()
    {
        models = Directory.CreateDirectory(server.Viewer.Context.ModelFolder).FullName;
        server.Viewer.Context.Neighbours.LoadingCover = cover;
        server.Viewer.Root.AddComponent<VexaMessageManager>();
        server.Viewer.Root.AddComponent<ModelControll>();
        EventController.Instance.Enter();
        loader = server.Viewer.Root.AddComponent<LoadBlueform>();
        foreach (var name in new[] { "GG", "JR", "rendai" }) Put(name, name + "_part");
        SceneManagement.instance.AddScene(new NullOsmerScene("AAAAAA"), AddScentType.Overlay);
        Until(loader.getLoadReady);
    }

    [Fact]
    public void A_view_begins_with_what_it_needs_first_and_the_rest_follows()
    {
        var scene = Open("V1", "GG:JR,rendai");
        Until(() => scene.View.AssetLoadedFlag);
        // The view already counts as loaded with GG alone; JR and rendai come only after this
        // point.
        Assert.Equal(["GG(Clone)"], scene.Shown);
        Until(() => !loader.isBusy());
        Assert.Equal(["GG(Clone)", "JR(Clone)", "rendai(Clone)"], scene.Shown);
        Assert.False(cover.IsShown);
        // The instance hangs under the view's own handle, so it moves with that view.
        Assert.Equal(scene.View.ModelOperatorHandle!.modelParent, loader.FindBlueformInstance("GG")!.Parent);
    }

    [Fact]
    public void A_region_shows_nerves_as_far_as_it_reaches_and_bones_whole()
    {
        var cuts = Directory.CreateDirectory(Path.GetDirectoryName(CuttingConfig.PathOf("Cut/Regions.json"))!);
        File.WriteAllText(Path.Combine(cuts.FullName, "Regions.json"), """{ "V1": [1035, 1435, 1000] }""");
        // The third value decides the treatment: GG_part is entered as a nerve (神经) and JR_part as
        // a bone (骨骼). Both meshes run from 0 to 1 in height; the nerve is cut to 0.2 to 0.6 and
        // the bone stays whole.
        SampleContent.Run(server.Content.ChinesePath, "insert into veva_submodel (sm_name, sm_ch_name, right_menu_name, layer) values ('GG_part', '甲', '神经', 1), ('JR_part', '乙', '骨骼', 1)");
        // Open steps no frame, so noun and part list can still be filled in on the next line
        // before loading goes on.
        var scene = Open("V1", "GG,JR");
        (scene.View.vevaNoun.nounNo, scene.View.vevaNoun.submodelList) = ("V1", """{"GG_part":-1,"JR_part":-1}""");
        Until(() => scene.View.AssetLoadedFlag);

        Assert.Equal([(0.2f, 0.6f), (0, 1)], ((string[])["GG", "JR"]).Select(set => loader.FindBlueformInstance(set)!.Find(set + "_part")!.Get<MeshDrawing>()!.Mesh!.Bounds)
            .Select(shape => (MathF.Round(shape.Min.Y, 3), MathF.Round(shape.Max.Y, 3))));
    }

    [Fact]
    public void A_missing_set_is_told_the_others_load_and_the_next_view_opens()
    {
        // The missing set stands in the middle to show that the one after it is still loaded.
        var scene = Open("V1", "GG,missing,JR");
        Until(() => scene.View.AssetLoadedFlag);
        Assert.Equal(["GG(Clone)", "JR(Clone)"], scene.Shown);
        // The view has opened, yet the cover stays up to tell of the trouble until the next view
        // replaces it.
        Assert.Equal((true, LOAD_STATE.LOADERROR), (cover.IsShown, cover.State));

        var next = Open("V2", "rendai");
        Until(() => next.View.AssetLoadedFlag);
        Assert.False(cover.IsShown);
    }

    [Fact]
    public void A_set_that_is_missed_behind_a_running_view_gets_a_toast_and_no_cover()
    {
        var toasts = new Toasts();
        server.Viewer.Context.Neighbours.Ui = toasts;
        // Missing stands after the colon, so the view is already running when it fails. One toast
        // tells of it and the cover stays away.
        var scene = Open("V1", "GG:missing,JR");
        Until(() => scene.Shown.Count == 2 && !loader.isBusy());
        Assert.Equal([ToastKind.Trouble], toasts);
        Assert.False(cover.IsShown);
    }

    [Fact]
    public void A_set_on_the_server_is_fetched_once()
    {
        DescribeFile("far", server.Put("far.glb", SampleModel.Glb("Far_L")));
        var first = Open("V1", "far");
        Until(() => first.View.AssetLoadedFlag);
        Assert.Equal(["far(Clone)"], first.Shown);
        var second = Open("V2", "far");
        Until(() => second.View.AssetLoadedFlag);
        // The second view must take the file from disk: the server is asked for it once in all.
        Assert.Single(server.Asked, path => path.Contains("far.glb"));
    }

    [Fact]
    public void A_file_that_is_not_there_is_told_the_rest_loads_and_the_next_view_opens()
    {
        // The database names the file but the server has none, so the download fails, not the
        // reading of a local set.
        DescribeFile("gone", server.Server.Address + "/gone.glb");
        var before = Open("V0", "JR");
        Until(() => before.View.AssetLoadedFlag);
        var scene = Open("V1", "gone,GG");
        Until(() => scene.View.AssetLoadedFlag);
        Assert.Equal(["GG(Clone)"], scene.Shown);
        // Percent must be back at 0 and not stand at the progress of the failed download.
        Assert.Equal((true, LOAD_STATE.DOWNLOADERROR1, 0), (cover.IsShown, cover.State, cover.Percent));
        var next = Open("V2", "GG");
        Until(() => next.View.AssetLoadedFlag);
        Assert.False(cover.IsShown);
    }

    [Fact]
    public void An_archive_is_unpacked_and_found_again()
    {
        using var archive = new MemoryStream();
        // Both the entry and the archive are closed before ToArray, since a zip writes its
        // directory only on closing; leaveOpen keeps the memory stream usable.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true)) zip.CreateEntry("piece.txt").Open().Dispose();
        DescribeFile("pieces", server.Put("pieces.zip", archive.ToArray()), "zip");
        var first = Open("V1", "pieces");
        // Both flags are awaited because the archive holds no model and nothing appears in Shown
        // to wait for.
        Until(() => first.AllAssetLoadedFlag && first.View.AssetLoadedFlag);
        var second = Open("V2", "pieces,GG");
        Until(() => second.View.AssetLoadedFlag);
        Assert.Equal(["GG(Clone)"], second.Shown);

        Assert.Single(server.Asked, path => path.Contains("pieces.zip"));
        // Found once below the content folder, so the second view neither fetched nor unpacked it
        // again.
        Assert.Single(Directory.EnumerateFiles(PublicData.instance!.filePath, "piece.txt", SearchOption.AllDirectories));
    }

    [Fact]
    public void Cuts_that_two_people_saved_in_the_same_second_are_not_taken_for_each_other()
    {
        // Anna comes twice, with Ben between, so a store that tells cuts apart by time alone would
        // hand out the wrong person's piece. Time stamp and entry name are the same in all three;
        // only the address and the name of the last part differ.
        var shown = new[] { "Anna", "Ben", "Anna" }.Select(name =>
        {
            using var archive = new MemoryStream();
            // The entry is closed before the archive, because using declarations and blocks end in
            // reverse order; the zip is complete when its bytes are read below.
            using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            using (var piece = zip.CreateEntry("Arm_C.fbx").Open()) piece.Write(SampleModel.Glb("Arm", name));
            var cuts = new MarkerCutEntity { timeStamp = "1767254409", zipUrl = server.Put(name + ".zip", archive.ToArray()), cutList = "Arm_C,0," };
            var scene = new TestScene("V1", "GG", cuts);
            SceneManagement.instance.AddScene(scene, AddScentType.ReplaceCurrent);
            Until(() => scene.View.AssetLoadedFlag);
            // Reads the person's name back from the last part of the set that was really loaded.
            return scene.View.GetEmergencyAsset().Single(item => item.type == "fbx").loadHandle!.Set!.Parts.Last().Name;
        });
        Assert.Equal(["Anna", "Ben", "Anna"], shown);
    }

    [Fact]
    public void A_view_that_is_left_while_it_downloads_is_gone_with_its_half_file()
    {
        DescribeFile("slow", server.Put("slow.glb", SampleModel.Glb("Slow_L")));
        // Slows the answer so that the scene can be removed while the download is still running.
        server.Server.Faults.Set("/slow.glb", Fault.Slow);
        var scene = Open("V1", "slow");
        Until(() => loader.IsDownloadingOrLoading(scene));
        SceneManagement.instance.RemoveScene();
        Until(() => scene.State == OsmerSceneState.Exit && !loader.isBusy());
        Assert.False(cover.IsShown);
        // Neither a finished nor a half file may stay, or a later view could take the rest for the
        // whole.
        Assert.Empty(Directory.EnumerateFiles(PublicData.instance!.filePath, "*slow*", SearchOption.AllDirectories));
        Assert.Empty(Directory.EnumerateFiles(PublicData.instance.tempPath));
    }

    [Fact]
    public void Two_views_have_their_own_instances_and_the_file_is_forgotten_with_the_last()
    {
        var first = Open("V1", "GG");
        Until(() => first.View.AssetLoadedFlag);
        // Overlay keeps the first view open, so two views use GG at the same time and the count is
        // 2.
        var second = Open("V2", "GG", AddScentType.Overlay);
        Until(() => second.View.AssetLoadedFlag);
        Assert.Equal(2, loader.AlreadyLoadedList["GG"].refCount);
        SceneManagement.instance.RemoveScene();
        Until(() => second.State == OsmerSceneState.Exit);
        server.Viewer.Frames();
        // Closing the upper view may take only its own instance; the one of the view below still
        // stands, with one user left.
        Assert.False(loader.FindBlueformInstance("GG").IsGone());
        Assert.Single(loader.AlreadyLoadedList["GG"].workLoadList);
    }

    [Fact]
    public void Names_that_are_there_are_not_loaded_again_and_the_request_ends_at_once()
    {
        var ended = 0;
        loader.LoadModelforView("Q1", ["GG"], ["JR"], () => ended++, true, -1);
        Until(() => !loader.isBusy());
        // The callback comes once for the whole request, not once for each of the two lists.
        Assert.Equal((1, 2), (ended, loader.AlreadyLoadedList.Count));
        var bone = loader.FindBlueformInstance("GG");
        loader.LoadModelforView("Q1", ["GG"], [], () => ended++, false, -1);
        // No frame is stepped before this check: with everything there, the callback runs inside
        // the call itself.
        Assert.Equal(2, ended);
        Assert.Same(bone, loader.FindBlueformInstance("GG"));
        Assert.Equal(["GG_part", "JR_part"], ModelControll.instance!.allModelData.Keys.Order());
    }

    [Fact]
    public void Requests_that_wait_run_one_after_another_also_behind_one_with_nothing_to_load()
    {
        var ended = new List<string>();
        // The empty name stands for a request with nothing to load. It must keep its turn between
        // the others and still end, or JR would wait for ever.
        foreach (var asset in new[] { "GG", "", "JR" }) loader.LoadModelforView("Q1", [asset], [], () => ended.Add(asset), false, -1);
        Until(() => ended.Count == 3);
        Assert.Equal(["GG", "", "JR"], ended);
        Until(() => !loader.isBusy());
    }

    [Fact]
    public void Assets_that_are_asked_for_first_load_before_the_others()
    {
        var scene = Open("V1", "GG:JR,rendai");
        Until(() => scene.View.AssetLoadedFlag);
        var told = false;
        // Asks for a set that is already waiting behind JR. The count of 3 at the end shows that
        // it was moved forward and not loaded a second time.
        loader.PriorityLoadAssets(scene.View, ["rendai"], () => told = true);
        Until(() => told);
        Until(() => !loader.isBusy());
        Assert.Equal("GG", scene.Shown[0][..2]);
        Assert.Equal(3, scene.Shown.Count);
    }

    [Fact]
    public void What_waits_for_the_loader_goes_on_when_the_view_before_it_does_not_open()
    {
        Open("V1", "GG,JR");
        // Makes sure that the loader is taken up by the view before the two requests are queued
        // behind it.
        Until(loader.IsNeedWaitToloadAPP);
        loader.LoadModelforView("", [], [], null, false, -1);
        loader.LoadModelforView("Q1", ["rendai"], [], null, false, -1);
        // Switches to a view that doesn't exist, so no opening view will ever release the queue;
        // rendai has to load all the same.
        ViewSwitch.Current.changeSubmodel("nowhere");
        Until(() => loader.FindBlueformInstance("rendai") is not null);
    }

    [Fact]
    public void A_machine_with_little_memory_keeps_what_a_view_shows()
    {
        // Ties the set to its part in the database, so that the loader can tell whether anything
        // of GG is in use.
        SampleContent.Run(server.Content.ChinesePath, "insert into veva_blueform (blueform_name, model_name) values ('GG', 'GG_part')");
        loader.LoadModelforView("Q1", ["GG"], [], null, false, -1);
        Until(() => !loader.isBusy());
        ModelControll.instance!.HideAllModel();
        // Six checks are enough to drop a set whose parts are all hidden. The same number below
        // must leave GG alone, because a view shows it.
        for (var i = 0; i < 6; i++) loader.checkLoadedBlueformandUnload();
        Assert.False(loader.FindAssetLoaded("GG"));

        var scene = Open("V1", "GG");
        Until(() => scene.View.AssetLoadedFlag && !loader.isBusy());
        for (var i = 0; i < 6; i++) loader.checkLoadedBlueformandUnload();
        Assert.True(loader.FindAssetLoaded("GG"));
    }

    [Fact]
    public void Views_that_come_and_go_in_any_order_end_up_whole_and_leave_nothing_behind()
    {
        DescribeFile("far", server.Put("far.glb", SampleModel.Glb("Far_L")));
        DescribeFile("gone", server.Server.Address + "/gone.glb");
        // Covers each way a set can end: three on disk, one missing, one on the server and one
        // whose download fails.
        string[] sets = ["GG", "JR", "rendai", "missing", "far", "gone"];
        for (var seed = 0; seed < 60; seed++)
        {
            // A fixed seed makes the steps repeatable. The loader and its files live on from seed
            // to seed, so a failing seed may behave otherwise when run alone, and adding or moving
            // a draw changes all the steps after it.
            var random = new Random(seed);
            for (var step = 0; step < 12; step++)
            {
                var (first, second) = (sets[random.Next(sets.Length)], sets[random.Next(sets.Length)]);
                var action = random.Next(6);
                // Action 0 lays a view on top, 1 and 2 replace the current one, 3 removes a scene,
                // 4 asks for sets without a view and 5 stops all loading.
                if (action < 3) Open($"V{seed}.{step}", $"{first}:{second}", action == 0 ? AddScentType.Overlay : AddScentType.ReplaceCurrent);
                else if (action == 3) SceneManagement.instance.RemoveScene();
                else if (action == 4) loader.LoadModelforView("Q1", [first], [second], null, random.Next(2) == 0, -1);
                else loader.StopAll(null, null);
                // Between none and five frames, so that steps often fall into the middle of a
                // load.
                server.Viewer.Frames(random.Next(6));
            }

            Until(() => !loader.isBusy() && Scenes().All(scene => scene.AllAssetLoadedFlag && scene.View.AssetLoadedFlag));
            // The cover may stay up only to tell of trouble, or when no test view is left.
            Assert.True(!cover.IsShown || cover.ShowsTrouble || !Scenes().Any(), $"Seed {seed} leaves the cover up.");
            // Counted once beforehand, since the stack shrinks as the loop goes.
            for (var left = Scenes().Count(); left > 0; left--)
            {
                SceneManagement.instance.RemoveScene();
                server.Viewer.Frames(60);
            }

            Assert.Empty(Scenes());

            // Entries without a view may remain, as those of the direct requests do; one that
            // names a view would keep its set loaded after the view has gone.
            Assert.DoesNotContain(loader.AlreadyLoadedList.Values.SelectMany(asset => asset.workLoadList), user => user.modelView is not null);
        }

        // Leaves out the empty scene from the constructor, which stays at the bottom.
        static IEnumerable<TestScene> Scenes() => SceneManagement.instance.SystemSceneQueue.OfType<TestScene>();
    }

    public async ValueTask DisposeAsync() => await server.DisposeAsync();

    private static TestScene Open(string noun, string secondLoad, AddScentType mode = AddScentType.ReplaceCurrent)
    {
        var scene = new TestScene(noun, secondLoad);
        SceneManagement.instance.AddScene(scene, mode);
        return scene;
    }

    private void Put(string set, params string[] parts) => File.WriteAllBytes(Path.Combine(models, set + ".glb"), SampleModel.Glb(parts));

    /// <summary>
    /// Enters a download for the running platform. The file name is taken from the end of the
    /// address, so the two always agree.
    /// </summary>
    private void DescribeFile(string asset, string url, string type = "ab") => SampleContent.Run(server.Content.ChinesePath, $"""
        insert into veva_file_download (ref_name, file_name, file_type, down_url, platform, file_size, version_no)
        values ('{asset}', '{Path.GetFileName(url)}', '{type}', '{url}', '{Api.GetPlatform()}', '400', '1');
        """);

    /// <summary>
    /// Steps a frame before each check, so even a condition that holds already costs one frame.
    /// </summary>
    private void Until(Func<bool> condition) => Waiting.Until(() =>
    {
        server.Viewer.Frames();
        return condition();
    });

    /// <summary>
    /// The list is its own record: comparing it with [ToastKind.Trouble] checks kind and number at
    /// once.
    /// </summary>
    private sealed class Toasts : List<ToastKind>, IUserInterface
    {
        public void CreatToast(string text, float fadeTime, ToastKind kind) => Add(kind);
    }

    private sealed class TestScene : BaseOsmerScene
    {
        /// <summary>
        /// Shown is filled by its initialiser before this body runs, so scene and view share one
        /// list.
        /// </summary>
        public TestScene(string noun, string secondLoad, MarkerCutEntity? cuts = null) : base(noun, "TEST") => View = new TestView(this, secondLoad, Shown, cuts);

        public TestView View { get; }

        public List<string> Shown { get; } = [];
    }

    private sealed class TestView : BaseModelView
    {
        private readonly List<string> shown;

        public TestView(BaseOsmerScene scene, string secondLoad, List<string> shown, MarkerCutEntity? cuts)
            : base(scene, new MarkerEntity { markerCuts = cuts }, FunctionID.ModelView_Anatomy, 0, 0, 0, 0)
        {
            this.shown = shown;
            // Set before the queue is created, because the queue is made from it.
            vevaNoun.secondLoad = secondLoad;
            CreateLoadQueue();
            CreateCutModelDownloadandLoadList();
        }

        public override void Init() => ModelOperatorHandle = new ModelOperatorHandle(Scene, Vector3.Zero);

        /// <summary>
        /// Only notes the name, in the order in which sets arrive; no part is touched.
        /// </summary>
        public override void ShowModelbyAsset(Entity asset) => shown.Add(asset.Name);
    }

    private sealed class Cover : ILoadingCover
    {
        public bool IsShown { get; private set; }

        public LOAD_STATE State { get; private set; }

        /// <summary>
        /// State outlives the cover, so a past error counts only while the cover is still shown.
        /// </summary>
        public bool ShowsTrouble => IsShown && State is (LOAD_STATE.LOADERROR or LOAD_STATE.DOWNLOADERROR1 or LOAD_STATE.DOWNLOADERROR2);

        public float Percent { get; private set; }

        public void SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst) =>
            (IsShown, State, Percent) = (isShow, loadState, percent);
    }
}
