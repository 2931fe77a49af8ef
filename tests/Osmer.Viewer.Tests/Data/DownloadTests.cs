/*
 * Checks the download classes and loaders against a real local server, with `bench` as the viewer
 * that runs them. InitializeAsync counts requests, points the viewer at the server and stores a
 * file of 400,000 bytes; the tests then start downloads and step the viewer through WaitFor until
 * the callbacks have come. The number of requests shows what was shared or kept, and faults set on
 * the server stand for broken or silent connections. DisposeAsync ends the viewer before the
 * server, and deletes the server's folder last.
 */
using Osmer.ContentServer;
using Osmer.Ui;
using Osmer.Viewer.Tests.Loader;
using Osmer.Viewer.Tests.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Data;

public sealed class DownloadTests : IAsyncLifetime
{
    /// <summary>
    /// The pattern repeats after 251 bytes, a prime, so a piece that lands a power of two away from
    /// its place doesn't match.
    /// </summary>
    private static readonly byte[] Whole = [.. Enumerable.Range(0, 400_000).Select(place => (byte)(place % 251))];

    private readonly InterfaceFixture bench = new(hasCover: true);
    private readonly Server server = new(Directory.CreateTempSubdirectory("osmer-downloads-").FullName);
    private int requests;

    private string Url => server.Address + "/big.bin";

    private string Target => Path.Combine(bench.Viewer.Context.Files.Data, "fetched", "big.bin");

    /// <summary>
    /// The pattern fits endings such as .tmp and .temp, in the data folder and below it.
    /// </summary>
    private string[] Leftovers => [.. Directory.GetFiles(bench.Viewer.Context.Files.Data, "*.t*mp", SearchOption.AllDirectories)];

    public Task InitializeAsync()
    {
        // The count is raised atomically, as requests may be handled on several threads. This
        // handler is added first and so runs before those that tests add, which can rely on the
        // new count.
        server.Asked += _ => Interlocked.Increment(ref requests);
        bench.Viewer.Context.Servers = ServerAddresses.None with { Own = server.Address, OwnClient = server.Client };
        _ = bench.Scenes;
        return File.WriteAllBytesAsync(Path.Combine(server.StoredFiles, "big.bin"), Whole);
    }

    public async Task DisposeAsync()
    {
        bench.Dispose();
        await server.DisposeAsync();
        Directory.Delete(server.Folder, recursive: true);
    }

    [Fact]
    public void A_file_that_breaks_off_twice_arrives_whole_for_all_who_wait_for_it()
    {
        server.Faults.Set("/", Fault.CutOff);
        // Requests 1 and 2 are cut off; at the third the faults are cleared before it is answered,
        // so it can finish. Two callers and three requests in all mean that both wait for the same
        // download.
        server.Asked += _ =>
        {
            if (requests == 3) server.Faults.Clear();
        };
        var seen = new List<byte[]>();
        for (var caller = 0; caller < 2; caller++) Osmer_DirFiles.DownLoadFile(Url, Target, () => seen.Add(File.ReadAllBytes(Target)));

        WaitFor(() => seen.Count == 2);
        Assert.All(seen, bytes => Assert.Equal(Whole, bytes));
        Assert.Equal(3, requests);
        Assert.Empty(Leftovers);
    }

    [Theory]
    [InlineData(1000, false)]
    [InlineData(400_000, false)]
    [InlineData(500_000, true)]
    public void What_a_cache_holds_of_a_file_is_not_fetched_again_unless_it_is_too_long(int held, bool isFetchedAnew)
    {
        var earlier = Path.Combine(bench.Viewer.Context.Files.Data, "earlier");
        // The held bytes are zeros, unlike those of the server, so the result shows where a byte
        // came from. With 1000 held, the file is 1000 zeros followed by the server's bytes from
        // 1000 on.
        File.WriteAllBytes(earlier, new byte[held]);
        var downloader = new FileDownloader(new OneFile(earlier));
        DownloadFileCompletedArgs? end = null;
        downloader.DownloadFileCompleted += args => end = args;
        downloader.DownloadFileAsyncPreserveServerFileName(Url, Path.GetDirectoryName(Target)!);

        WaitFor(() => end is not null);
        // A held file of the full length is used where it lies and nothing is written to Target.
        // In the other two cases the result is at Target.
        var place = held == Whole.Length ? earlier : Target;
        Assert.Equal((place, 100), (end!.FileName, end.DownloadProgress));
        // The slice is only taken when the held part fits: for 500,000 it would reach past the end
        // of Whole.
        Assert.Equal(isFetchedAnew ? Whole : [.. new byte[held], .. Whole[held..]], File.ReadAllBytes(place));
        // This also deletes the file that was found in the cache.
        downloader.DeleteDownloadedFile();
        Assert.False(File.Exists(place));
    }

    [Fact]
    public void Without_a_server_the_older_file_stays_and_user_and_host_are_told()
    {
        SafeFile.Write(Target, "older");
        new HttpDownLoad().DownLoad(ServerAddresses.None.Resources + "/big.bin", Target, () => Assert.Fail("It can't have come."));

        WaitFor(() => bench.Host.Names.Contains("DownloadCanceled"));
        // The old file may only be replaced once a new one is complete, so a failed attempt leaves
        // it as it was.
        Assert.Equal("older", File.ReadAllText(Target));
        Assert.True(ProductLoadingManager.Instance.ShowsTrouble);
        Assert.Contains(MultiLanguageSystem.Instance.GetTxtContent(82), bench.Texts);
        Assert.Empty(Leftovers);
    }

    [Fact]
    public void Text_and_bytes_of_one_address_come_with_one_request()
    {
        var lengths = new List<int>();
        File.WriteAllText(Path.Combine(server.StoredFiles, "big.bin"), "骨");
        URLLoader.Instance.DownloadBytes(Url["http://".Length..], bytes => lengths.Add(bytes.Length), null);
        URLLoader.Instance.DownloadText(Url, text => lengths.Add(text.Length), null);

        WaitFor(() => lengths.Count == 2);
        // The character is one char but three bytes in UTF-8. The text is handed out first,
        // although the bytes were asked for first.
        Assert.Equal([1, 3], lengths);
        Assert.Equal(1, requests);
    }

    [Fact]
    public void Reads_share_a_request_and_its_kept_reply_but_each_post_is_sent()
    {
        var (loader, answers) = (bench.Viewer.Root.AddComponent(new HttpLoader { maxCache = 1 }), 0);
        for (var caller = 0; caller < 2; caller++) loader.Get(Url, (_, _) => answers++);
        foreach (var value in new[] { "a", "b" }) loader.Post(Url, new Dictionary<string, string> { ["key"] = value }, null, _ => answers++);

        WaitFor(() => answers == 4);
        // There is no waiting after this call, so the kept reply has to be handed over at once.
        // The three requests are one for both reads and one for each of the two posts.
        loader.Get(Url, (_, _) => answers++);
        Assert.Equal((5, 3), (answers, requests));
    }

    [Fact]
    public void A_pinned_texture_outlasts_those_that_are_loaded_after_it()
    {
        string[] names = [.. new[] { "a", "b" }.Select(name => $"{server.Address}/{name}.png")];
        foreach (var name in names) File.WriteAllBytes(Path.Combine(server.StoredFiles, Path.GetFileName(name)), new Picture(2, 2).ToPng());
        var loader = bench.Viewer.Root.AddComponent<AssetLoader<Texture>>();
        Texture? loaded = null;
        loader.Init(AssetLoadType.Texture, maxCache: 1);
        loader.PreLoad([new PreLoadInfo(names[0])], () => loader.Load(names[1], texture => loaded = texture));

        WaitFor(() => loaded is not null);
        // There is room for one texture and the pinned one takes it. The second is still delivered
        // to its caller, but not kept.
        Assert.Equal([true, false], names.Select(loader.Contains));
    }

    [Fact]
    public void Sets_and_sounds_are_read_from_a_server_and_from_the_device()
    {
        var (root, set) = (bench.Viewer.Root, Path.Combine(server.StoredFiles, "set.glb"));
        File.WriteAllBytes(set, SampleModel.Glb("Bone_L"));
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Teaching", "tone.ogg"), Path.Combine(server.StoredFiles, "tone.ogg"));
        var (sets, sounds) = (root.AddComponent<AssetLoader<PartSet>>(), root.AddComponent<AssetLoader<SoundClip>>());
        (PartSet? fetched, SoundClip? tone, Entity? placed) = (null, null, null);
        // With no room in the cache the clip must still reach its callback.
        sounds.Init(AssetLoadType.AudioClip, maxCache: 0);
        sounds.Load(server.Address + "/tone.ogg", clip => tone = clip);
        sets.Load(server.Address + "/set.glb", parts => fetched = parts);
        root.AddComponent<LoadCutModel>().LoadModelFromURL(server.Address + "/set.glb", ".glb", root, model => placed = model);

        WaitFor(() => fetched is not null && tone is not null && placed is not null);
        Assert.Equal(1, tone!.Seconds, 0.05);
        Assert.NotNull(placed!.FindDeep("Bone_L"));

        var local = root.AddComponent<BundleLoader<PartSet>>();
        local.Init(maxCache: 1);
        // The second load has to give the same object, not another reading of the file.
        Assert.Same(Assert.IsType<PartSet>(local.Load(set)), local.Load(set));
    }

    [Theory]
    [InlineData(null, "390.63KB/390.63KB")]
    [InlineData(Fault.Silent, "视频正在制作中")]
    public void The_bar_of_a_download_shows_its_sizes_or_that_it_stands_still(Fault? fault, string told)
    {
        if (fault is not null) server.Faults.Set("/", fault.Value);
        // A silent server never answers, so waiting for answers is turned off for that case.
        bench.Viewer.WaitsForAnswers = fault is null;
        var (download, sizes) = (new PC_HttpDownLoad(), new UiText());
        var bar = bench.Viewer.Root.AddComponent(new ShowProgress(new UiText(), sizes, new UiText(), new UiSlider()));
        download.DownLoad(Url, Target, null, null);
        // The bar starts only after the download is done, so it shows the final sizes: 400,000 /
        // 1024 = 390.625, rounded to 390.63.
        if (fault is null) WaitFor(() => download.isDone);
        bar.InitProgress(download);

        WaitFor(() => !bar.StartLoad);
        Assert.Equal(told, sizes.Text);
        bar.Close();
    }

    /// <summary>The clock runs fast, for the pauses between attempts.</summary>
    private void WaitFor(Func<bool> condition) => bench.Scenes.WaitFor(() =>
    {
        bench.Viewer.Frames(1, 0.5);
        return condition();
    });

    /// <summary>
    /// Holds one path for whatever address is asked, so a test decides what the downloader finds.
    /// Null means that nothing is known.
    /// </summary>
    private sealed class OneFile(string? known) : IDownloadCache
    {
        public void Add(string uri, string path) => known = path;

        public string? Get(string uri) => known;

        public void Invalidate(string uri) => known = null;
    }
}
