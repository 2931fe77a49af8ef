/*
 * Runs the viewer's download, upload, picture cache, archive and table update code against a local
 * server. Each test sets up settings, stored files or faults through `ServerContent`, runs a
 * routine or task to its end with `server.Run`, and then checks what came back, what lies on the
 * disk and, where it matters, which paths the server was asked for. Faults are set between calls,
 * so within a test the order of calls counts: a good reply has to come first before a later
 * failure can fall back on it. Tests that overlap requests or use the queue pump `Viewer.Frames()`
 * themselves through `Waiting.Until`.
 */
using System.IO.Compression;
using System.Text;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

public sealed class NetworkTests : IAsyncLifetime
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no settings, faults or asked
    /// paths pass from one case to the next.
    /// </summary>
    private readonly ServerContent server = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Theory]
    [InlineData("http://h/a", "http://h/a?token=a%26b")]
    [InlineData("http://h/a?x=1", "http://h/a?x=1&token=a%26b")]
    [InlineData("http://h/tokens/a", "http://h/tokens/a")]
    public void The_token_is_added_once_and_never_logged(string url, string sent)
    {
        // The setting holds the token with JSON quotes around it, yet the address must carry the
        // bare text: `"a&b"` becomes `a%26b`, because a plain `&` would begin another parameter.
        // In the third case the word "token" in the path is enough to leave the address as it is.
        server.Viewer.Settings.SetString("token", "\"a&b\"");
        // Log printing has to be on before the requests, or the check of the log below would prove
        // nothing.
        server.Viewer.Settings.SetString("PrintLog", "true");
        Assert.Equal(sent, HttpHelper.AddToken(url));
        server.Run(HttpHelper.HTTPJsonGet(server.Server.Address + "/nowhere"));
        // Here the token is both in the address, escaped, and in the body, plain, which is why
        // both spellings are looked for in the log.
        server.Run(HttpHelper.HTTPJsonPost(server.Server.Address + "/nowhere?token=a%26b", "{\"token\":\"a&b\"}"));
        Assert.DoesNotContain(server.Viewer.Log, line => line.Contains("a&b") || line.Contains("a%26b"));
    }

    [Fact]
    public async Task A_reading_always_gives_a_text_and_a_writing_its_failure()
    {
        var address = server.Server.Address;
        Assert.Contains("\"code\":1", server.Run(HttpHelper.HTTPJsonGet(address + "/osmer-jiepao-prod//v5/app/search/ocr?key=x")));
        Assert.Equal("", server.Run(HttpHelper.HTTPJsonGetNotToken(address + "/nowhere")));
        // From here on nothing listens at the address. The fixture disposes the server once more
        // at the end, so its disposal has to bear a second call.
        await server.Server.DisposeAsync();
        Assert.NotEqual("", server.Run(HttpHelper.HTTPJsonGet(address + "/x")));
        // Without a token, a missing path gave an empty text above, while a server that can't be
        // reached gives null; callers can tell the two apart.
        Assert.Null(server.Run(HttpHelper.HTTPJsonGetNotToken(address + "/x")));
        // `Run` takes the result by way of the awaiter, so the exception arrives as it is and not
        // wrapped in an `AggregateException`.
        Assert.Throws<HttpRequestException>(() => server.Run(HttpHelper.HTTPJsonPut(address + "/x", "{}")));
    }

    [Fact]
    public void Lists_fall_back_on_the_last_good_reply_of_the_same_user()
    {
        var url = server.Put("list.json", Encoding.UTF8.GetBytes("""{"code":0,"List":["a","b"]}"""));
        server.Viewer.Context.Servers = ServerAddresses.At(server.Server.Address);
        // This good reply is the one that later calls fall back on. It belongs to the whole
        // address with its token, as the request with `token=2` shows below.
        Assert.Equal(["a", "b"], Fetch(url + "?token=1"));

        // Also an error may come as JSON, and never takes the copy's place.
        server.Put("list.json", Encoding.UTF8.GetBytes("""{"code":404,"msg":"not found"}"""));
        Assert.Equal(["a", "b"], Fetch(url + "?token=1"));
        server.Server.Faults.Set("/list.json", Fault.WrongType);
        Assert.Equal(["a", "b"], Fetch(url + "?token=1"));
        // There is no copy for this token, so the callback gets an empty list. `Fetch` would
        // return null had the callback not run at all.
        Assert.Equal([], Fetch(url + "?token=2"));

        List<string>? Fetch(string address)
        {
            List<string>? result = null;
            server.Run(HttpHelper.IELoadJsonByHttp<string>(address, list => result = list));
            return result;
        }
    }

    [Fact]
    public void A_file_is_replaced_only_by_a_whole_one()
    {
        var content = new byte[300_000];
        // The fixed seed gives the same bytes in each run.
        new Random(1).NextBytes(content);
        var url = server.Put("set.glb", content);
        var target = Path.Combine(server.Viewer.Context.Files.Data, "sets", "set.glb");

        Assert.True(server.Run(new FileTransfer(url, target).Done).IsSuccess);
        server.Server.Faults.Set("/set.glb", Fault.CutOff);
        // The transfer is kept in a variable because its progress is read after it has failed: a
        // broken one must not count as complete.
        var cut = new FileTransfer(url, target);
        Assert.False(server.Run(cut.Done).IsSuccess);
        Assert.True(cut.Progress < 1);
        server.Server.Faults.Set("/set.glb", Fault.Missing);
        Assert.Equal(404, server.Run(new FileTransfer(url, target).Done).Status);

        // Two failed transfers to the same target have left the first content whole, and no
        // partial file stays behind in the temporary folder.
        Assert.Equal(content, File.ReadAllBytes(target));
        Assert.Empty(Directory.GetFiles(PublicData.instance!.tempPath));
    }

    [Fact]
    public void A_reply_that_would_fill_the_memory_is_refused()
    {
        var url = server.Put("endless.json", []);
        // The file is stored empty and then stretched to 300 << 20 = 314,572,800 bytes, so the
        // test needn't hold that content itself. The `using` closes it before the server is asked
        // for it.
        using (var file = File.OpenWrite(Path.Combine(server.Server.StoredFiles, "endless.json"))) file.SetLength(300 << 20);
        var reply = server.Run(WebLink.Current.Get(url));
        Assert.Equal((false, 0), (reply.IsSuccess, reply.Body.Length));
    }

    [Fact]
    public void Uploads_can_be_fetched_again()
    {
        var file = Path.Combine(server.Viewer.Context.Files.Data, "cut.zip");
        // One byte short of two kilobytes: the size is told as "1", so the part of a kilobyte that
        // is left over is dropped.
        File.WriteAllBytes(file, new byte[2047]);
        string address = "", size = "";
        server.Run(HttpHelper.UploadFile(file, "../../cut.zip", url => address = url, text => size = text));
        Assert.Equal("1", size);
        // Between `/uploads/` and `.zip` only word characters may stand, so nothing of the
        // `../../` in the given name can survive in the address.
        Assert.Matches(@"^/uploads/\w+\.zip$", address);
        Assert.Equal(2047, server.Run(WebLink.Current.Get(address)).Body.Length);
    }

    [Fact]
    public void A_picture_is_asked_for_once_and_then_comes_from_the_cache()
    {
        var url = server.Put("a.png", new Picture(3, 2).ToPng());
        var widths = new List<int>();
        // This one is started but not waited for, so that the next call asks for the same picture
        // while the first may still be under way. Both callbacks must run, though the server is
        // asked once.
        Tick.StartTasklingInvoke(Osmer_DirFiles.DownloadImage(url, texture => widths.Add(texture.Width), true, false));
        server.Run(Osmer_DirFiles.DownloadImage(url, texture => widths.Add(texture.Width), true, false));
        server.Run(Osmer_DirFiles.DownloadImage(url, texture => widths.Add(texture.Width), true, false));
        Assert.Equal([3, 3, 3], widths);
        Assert.Single(server.Asked, "/a.png");

        // A spoilt cache file is fetched anew; a refresh that fails still shows the old picture.
        File.WriteAllText(ImageCache.PathOf(url), "spoilt");
        server.Run(Osmer_DirFiles.DownloadImage(url, texture => widths.Add(texture.Width), true, false));
        server.Server.Faults.Set("/a.png", Fault.WrongType);
        server.Run(Osmer_DirFiles.DownloadImage(url, texture => widths.Add(texture.Width), true, true));
        // The server still answers wrongly and this address has no cached picture, so a substitute
        // of width 1 is shown. It must not be written to the cache, or it would hide the real
        // picture later.
        server.Run(Osmer_DirFiles.DownloadImage(url + "?QRCode", texture => widths.Add(texture.Width), true, false));
        Assert.Equal([3, 3, 3, 3, 3, 1], widths);
        Assert.False(File.Exists(ImageCache.PathOf(url + "?QRCode")));
        Assert.EndsWith("/data//image/1099313834230", ImageCache.PathOf("abc"));
        // The program's own server has another address at each start.
        var files = new[] { "http://127.0.0.1:5001/secret", "http://127.0.0.1:5002/other" }.Select(own =>
        {
            // `Select` is lazy, so the servers are set and the path is computed for one address at
            // a time while `Distinct` runs. Port and first folder differ, yet both icons must
            // share one cache file.
            ViewerContext.Current.Servers = ServerAddresses.None with { Own = own };
            return ImageCache.PathOf(own + "/icon.png");
        });
        Assert.Single(files.Distinct());
    }

    [Fact]
    public void A_picture_that_does_not_come_tells_why()
    {
        var told = new List<string>();
        // A good picture, three bytes that are no picture, and a file that was never stored: one
        // case for each text expected below.
        foreach (var url in new[] { server.Put("a.png", new Picture(3, 2).ToPng()), server.Put("b.png", [1, 2, 3]), server.Server.Address + "/c.png" })
        {
            var before = told.Count;
            HttpHelper.GetTexture(url, told.Add, texture => told.Add($"{texture.Width}"));
            // Each answer is awaited before the next request, which keeps the order of `told`
            // fixed.
            Waiting.Until(() =>
            {
                server.Viewer.Frames();
                return told.Count > before;
            });
        }
        Assert.Equal(["3", "download resource is null", "404 Not Found"], told);
    }

    [Fact]
    public void The_picture_queue_serves_in_order_and_bears_bad_callbacks()
    {
        var served = new List<string>();
        foreach (var name in new[] { "a", "b", "c", "d", "e" }) server.Put(name + ".png", new Picture(1, 1).ToPng());
        void Ask(string name, Action? also = null) => Osmer_DirFiles.DownLoadImagebyHttp($"{server.Server.Address}/{name}.png", _ =>
        {
            // The name is noted before the extra action runs, so "c" counts as served although its
            // callback throws.
            served.Add(name);
            also?.Invoke();
        });

        Ask("a");
        Ask("b");
        // "a" is already being served and still arrives, while "b" is only waiting and is dropped
        // without ever being asked for.
        Osmer_DirFiles.ClearQueue();
        Ask("c", () => throw new InvalidOperationException("gone"));
        Ask("d");
        Ask("e");
        Waiting.Until(() =>
        {
            // Four answers are "a", "c", "d" and "e". The place of "a" is left open below; the
            // others must keep their order.
            server.Viewer.Frames();
            return served.Count == 4;
        });
        Assert.Equal(["c", "d", "e"], served.Where(name => name != "a"));
        Assert.DoesNotContain("/b.png", server.Asked);
    }

    [Fact]
    public void Archives_unpack_into_their_folder_or_not_at_all()
    {
        var folder = server.Viewer.Context.Files.Data;
        Directory.CreateDirectory($"{folder}/in/sub");
        File.WriteAllText($"{folder}/in/sub/a.txt", "a");
        var results = new List<bool>();
        server.Run(Osmer_DirFiles.ZipFileAsync($"{folder}/in", $"{folder}/good.zip", results.Add));
        server.Run(Osmer_DirFiles.unZipDir($"{folder}/good.zip", $"{folder}/out", results.Add));
        // The path has no `in`: entries are stored relative to the zipped folder.
        Assert.Equal("a", File.ReadAllText($"{folder}/out/sub/a.txt"));

        // Disposing the archive writes its directory, so the block must end before it is unpacked.
        // The harmless entry comes first, so unpacking entry by entry would leave `out2` behind.
        using (var bad = ZipFile.Open($"{folder}/bad.zip", ZipArchiveMode.Create))
        {
            bad.CreateEntry("fine.txt");
            bad.CreateEntry("../escaped.txt");
        }
        File.WriteAllText($"{folder}/broken.zip", "no archive");
        server.Run(Osmer_DirFiles.unZipDir($"{folder}/bad.zip", $"{folder}/out2", results.Add));
        server.Run(Osmer_DirFiles.unZipDir($"{folder}/broken.zip", $"{folder}/out2", results.Add));
        Assert.Equal([true, true, false, false], results);
        Assert.False(File.Exists($"{folder}/escaped.txt") || Directory.Exists($"{folder}/out2"));
    }

    [Fact]
    public void Table_files_are_applied_when_their_version_has_changed()
    {
        // The database starts with version 1 of the table and one row. The server offers version
        // 2, in which key 1 has a new name and key 2 is new.
        SampleContent.Run(server.Content.ChinesePath, """
            create table acu_fault_rgb (id integer, rgb_key text, no text, name text, fy_name text, r text, g text, b text, description text);
            insert into acu_fault_rgb (rgb_key, name) values ('1', 'old');
            insert into veva_tab_version values (9, 'acu_fault_rgb', 1, '', '');
            """);
        // `Put` doesn't create folders, so this one must exist first.
        Directory.CreateDirectory(Path.Combine(server.Server.StoredFiles, "somatrix/sqlite/v121"));
        server.Put("somatrix/sqlite/v121/Version.json", """{"code":0,"list":[{"name":"acu_fault_rgb","version":"2"}]}"""u8.ToArray());
        server.Put("somatrix/sqlite/v121/acu_fault_rgb.json", """{"code":0,"list":[{"rgb_key":"1","name":"new"},{"rgb_key":"2","name":"it's"}]}"""u8.ToArray());

        server.Run(new DbUpdateDaoImpl().updateDB());
        // The first run must have stored the new version, for the second finds nothing to do and
        // the table file is asked for just once.
        server.Run(new DbUpdateDaoImpl().updateDB());
        // The apostrophe shows that values are not simply pasted into the SQL text.
        Assert.Equal(["new", "it's"], DBUtils._DBInstance().ExecuteQuery($"select name from acu_fault_rgb").Select(row => row["name"]));
        Assert.Single(server.Asked, path => path.EndsWith("acu_fault_rgb.json"));
    }
}
