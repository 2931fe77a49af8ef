/*
 * Runs the local content server against real requests and checks whom it answers, what it keeps in
 * marks.json, and how it copes with odd files, handed-on folders and a second server on its
 * folder. xUnit makes a new instance for each test, so each has its own server and temporary
 * folder, with one stored file and one made on demand. Ask sends a request with a plain client and
 * returns the status; tests that need a fresh start open another Server on the same folder. The
 * last tests look from the viewer's side, at its log and the addresses it reads from a saved view.
 */
using System.Diagnostics;
using System.Net;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

public sealed class ContentServerTests : IAsyncLifetime
{
    /// <summary>
    /// Port 0 lets the system pick a free port, so tests can run side by side.
    /// </summary>
    private readonly Server server = new(Directory.CreateTempSubdirectory("osmer-gate-").FullName, port: 0);
    private readonly List<string> troubles = [];
    private readonly System.Net.Http.HttpClient client = new();

    /// <summary>What another account finds by trying all ports.</summary>
    private string Port => new Uri(server.Address).GetLeftPart(UriPartial.Authority);

    public Task InitializeAsync()
    {
        // Requests may be handled on several threads at once, and List is not made for that, hence
        // the lock.
        server.Troubled += message => { lock (troubles) troubles.Add(message); };
        server.MakeFile = path => Task.FromResult<byte[]?>(path == "/made.png" ? [1] : null);
        return File.WriteAllTextAsync(Path.Combine(server.StoredFiles, "part.glb"), "part");
    }

    /// <summary>
    /// The server stops before its folder is deleted, as it may still be using the files.
    /// </summary>
    public async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
        Directory.Delete(server.Folder, recursive: true);
    }

    [Fact]
    public async Task Nothing_answers_whoever_does_not_know_the_address_of_this_start()
    {
        // Saves a mark with the right address first, so that marks.json exists and a foreign save
        // would show as a difference.
        await Ask(HttpMethod.Post, server.Address + "/somatrix/app/marker/new/save", "{\"title\":\"mine\"}");
        var kept = File.ReadAllText(Path.Combine(server.Folder, "marks.json"));
        (string Method, string Route)[] all = [.. server.Services, ("GET", "/part.glb"), ("GET", "/made.png"), ("GET", "/"), ("GET", "")];
        // Guards the loop below, which would pass without testing anything if the list of services
        // were empty.
        Assert.True(all.Length > 30);

        // Tries each route without a beginning and with two wrong ones. The route stands in the
        // compared pair so that a failure names it.
        foreach (var ((method, route), beginning) in all.SelectMany(each => new[] { "", "/" + new string('0', 64), "/osmer-jiepao-prod/" }, (each, beginning) => (each, beginning)))
            Assert.Equal((route, HttpStatusCode.Forbidden), (route, await Ask(HttpMethod.Parse(method), Port + beginning + route, method == "GET" ? null : "{\"title\":\"foreign\"}")));

        Assert.Equal(kept, File.ReadAllText(Path.Combine(server.Folder, "marks.json")));
        // However many requests were refused, the trouble is told once.
        Assert.Single(troubles);
        Assert.Equal(HttpStatusCode.OK, await Ask(HttpMethod.Get, server.Address + "/part.glb"));
        Assert.Equal(HttpStatusCode.OK, await Ask(HttpMethod.Get, server.Address + "/made.png"));
    }

    /// <summary>
    /// A browser sets these headers itself: Host names the site it believes it is asking, Origin
    /// the page that asks, and "null" stands for a page without a usable origin, such as a local
    /// file. Here the address is right, so the header alone causes the refusal.
    /// </summary>
    [Theory]
    [InlineData("Host", "school.example")]
    [InlineData("Host", "127.0.0.1.school.example:8000")]
    [InlineData("Origin", "http://school.example")]
    [InlineData("Origin", "null")]
    public async Task No_web_page_is_answered_even_if_it_knew_the_address(string header, string value)
    {
        for (var time = 0; time < 3; time++)
            Assert.Equal(HttpStatusCode.Forbidden, await Ask(HttpMethod.Post, server.Address + "/somatrix/app/marker/new/save", "{}", (header, value)));
        Assert.False(File.Exists(Path.Combine(server.Folder, "marks.json")));
        Assert.Single(troubles);
    }

    [Fact]
    public async Task A_record_that_could_not_be_read_again_is_refused_and_one_from_earlier_costs_no_other()
    {
        string marks = server.Address + "/somatrix/app/marker/", file = Path.Combine(server.Folder, "marks.json");
        await Ask(HttpMethod.Post, marks + "new/save", $"{{\"title\":\"sound\",\"views\":{Nested(30)}}}");
        // Depth 30 is kept and 40 refused, so the limit lies between them. In the file a record
        // sits two levels deeper, inside an object and an array, so 63 becomes 65 there.
        foreach (var depth in new[] { 40, 62, 63 }) await Ask(HttpMethod.Post, marks + "new/save", $"{{\"title\":\"deep\",\"views\":{Nested(depth)}}}");
        Assert.Equal(["sound"], Titles());

        // JRaw writes its text unparsed, which gets a record into the file that the server itself
        // would refuse.
        File.WriteAllText(file, new JArray(Json.Parse(File.ReadAllText(file))[0]!, new JObject { ["title"] = "deep", ["views"] = new JRaw(Nested(63)) }).ToString());
        for (var time = 0; time < 3; time++) Assert.Equal(HttpStatusCode.OK, await Ask(HttpMethod.Get, marks + "mine"));
        Assert.Equal(["sound"], Titles());
        // Three requests leave one file beside marks.json, not one more for each.
        Assert.Equal(2, Directory.GetFiles(server.Folder).Length);

        static string Nested(int depth) => new string('[', depth) + new string(']', depth);
        IEnumerable<string?> Titles() => Json.Parse(File.ReadAllText(file)).Select(mark => (string?)mark["title"]);
    }

    /// <summary>
    /// A link followed on writing would create "missing" or overwrite "own", and opening a pipe to
    /// read blocks until somebody writes to it. The last row puts a plain file where the folder of
    /// stored files belongs.
    /// </summary>
    [Theory]
    [InlineData("ln -s missing marks.json")]
    [InlineData("mkfifo marks.json")]
    [InlineData("truncate -s 2G marks.json")]
    [InlineData("ln -s own marks.json.new")]
    [InlineData("rm -r files && touch files")]
    public async Task Whatever_lies_in_the_place_of_its_files_views_are_saved_and_nothing_else_is_written_to(string planted)
    {
        File.WriteAllText(Path.Combine(server.Folder, "own"), "own");
#pragma warning disable RS0030 // .NET can't make a pipe.
        using (var planting = Process.Start(new ProcessStartInfo("sh", ["-c", planted]) { WorkingDirectory = server.Folder })!) await planting.WaitForExitAsync();
#pragma warning restore RS0030
        // Starts after the planting has ended, so this server meets the odd file from its first
        // moment.
        await using var next = new Server(server.Folder);
        using var saved = await next.Client.PostAsync(next.Address + "/somatrix/app/marker/new/save", new StringContent("{\"title\":\"mine\"}"));
        Assert.Equal(HttpStatusCode.OK, saved.StatusCode);
        Assert.Equal("mine", (string?)Assert.Single(Json.Parse(File.ReadAllText(Path.Combine(server.Folder, "marks.json"))))["title"]);
        Assert.Equal("own", File.ReadAllText(Path.Combine(server.Folder, "own")));
        Assert.False(File.Exists(Path.Combine(server.Folder, "missing")));
    }

    [Fact]
    public async Task What_a_colleague_hands_on_comes_beside_ones_own_once()
    {
        // Lets the first server finish its own taking in, so that the folder made next is left for
        // the servers started below.
        await server.TakenIn;
        var theirs = Directory.CreateDirectory(Path.Combine(server.Folder, "received", "Anna", "files", "uploads")).FullName;
        File.WriteAllText(Path.Combine(theirs, "icon.png"), "icon");
        // Number 2 is in both lists and must stay single; number 1 is new and must be added.
        File.WriteAllText(Path.Combine(server.Folder, "received", "Anna", "marks.json"), """[{"mkNo":"1","title":"hers"},{"mkNo":"2","title":"both"}]""");
        File.WriteAllText(Path.Combine(server.Folder, "marks.json"), """[{"mkNo":"2","title":"both"}]""");
        // The second start shows that nothing is taken in twice and that the icon is still served.
        for (var start = 0; start < 2; start++)
        {
            await using var next = new Server(server.Folder);
            Assert.Equal(default, await next.TakenIn);
            Assert.Equal("icon", await next.Client.GetStringAsync(next.Address + "/uploads/icon.png"));
        }

        Assert.Equal(["both", "hers"], Json.Parse(File.ReadAllText(Path.Combine(server.Folder, "marks.json"))).Select(mark => (string?)mark["title"]));
        // The sender is known by the name of the folder under "received".
        Assert.Equal("Anna", (string?)Json.Parse(File.ReadAllText(Path.Combine(server.Folder, "marks.json")))[1]!["receivedFrom"]);
        Assert.Empty(Directory.GetDirectories(Path.Combine(server.Folder, "received")));
    }

    [Fact]
    public async Task Two_servers_on_one_folder_keep_all_that_was_confirmed_and_nothing_that_was_deleted()
    {
        const string Marks = "/somatrix/app/marker/";
        await using var other = new Server(server.Folder);
        // Even numbers go to one server and odd ones to the other, at the same time. Of every
        // four, the first two are deleted again: 0 and 1 go, 2 and 3 stay, which leaves twenty
        // marks, ten from each server.
        var numbers = await Task.WhenAll(Enumerable.Range(0, 40).Select(async number =>
        {
            var one = number % 2 == 0 ? server : other;
            using var saved = await one.Client.PostAsync($"{one.Address}{Marks}new/save", new StringContent($"{{\"title\":\"{number}\"}}"));
            var stored = (string)JObject.Parse(await saved.Content.ReadAsStringAsync())["mkNo"]!;
            if (number % 4 < 2) await one.Client.GetStringAsync($"{one.Address}{Marks}delete?mkNo={stored}");
            return number % 4 < 2 ? null : stored;
        }));

        // Both sides are sorted because the order in which the saves finish is open.
        Assert.Equal(numbers.OfType<string>().Order(), Json.Parse(File.ReadAllText(Path.Combine(server.Folder, "marks.json"))).Select(mark => (string)mark["mkNo"]!).Order());
        // No helper file may be left beside marks.json.
        Assert.Single(Directory.GetFiles(server.Folder));
    }

    [Fact]
    public async Task The_address_reaches_no_proxy_and_no_log()
    {
        using var viewer = new TestViewer();
        viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);
        viewer.Settings.SetString("PrintLog", "true");
        // The default proxy holds for the whole process, so it is put back in the finally block
        // even when the test fails.
        var usual = System.Net.Http.HttpClient.DefaultProxy;
        System.Net.Http.HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        try
        {
            var asked = HttpHelper.HTTPJsonGet(server.Address + "/part.glb");
            // The viewer's frames must go on while the request runs; awaiting it straight away
            // would run none.
            Waiting.Until(() =>
            {
                viewer.Frames();
                return asked.IsCompleted;
            });
            Assert.Equal("part", await asked);
        }
        finally
        {
            System.Net.Http.HttpClient.DefaultProxy = usual;
        }

        // Shows that the request was logged; without this, an empty log would satisfy the next
        // check.
        Assert.Contains(viewer.Log, line => line.Contains("/part.glb"));
        Assert.DoesNotContain(viewer.Log, line => line.Contains(server.Address));
    }

    [Fact]
    public void A_saved_view_makes_the_program_ask_no_stranger()
    {
        using var viewer = new TestViewer();
        const string Stranger = "https://files.example/a.zip", Kept = "/uploads/a.zip";
        // Before the servers are set, a foreign address is read unchanged.
        Assert.Equal((Stranger, Stranger, Stranger), Read(Stranger));
        viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);
        Assert.Equal((Kept, Kept, Kept), Read(Kept));
        // Tries capitals, a leading space, another local port, a host hidden behind an @ and
        // another scheme. The last one is on the server itself, but asking for it would delete a
        // mark, so it is emptied too.
        foreach (var address in new[] { Stranger, "HTTP://files.example/a", " http://127.0.0.1:1/a", "http://127.0.0.1@files.example/", "ws://files.example", "/somatrix/app/marker/delete?mkNo=1" })
            Assert.Equal(("", "", ""), Read(address));

        (string? Picture, string? Archive, string? Board) Read(string address)
        {
            // Puts the address in the three places where a view can hold one, so a single read
            // covers picture, archive and board.
            var text = Json.Write(new { width = 1, height = 1, iconUrl = address, markerCuts = new { zipUrl = address }, markerDraws = new[] { new { generateImgUrl = address } } });
            var mark = new LabelDaoImpl().getMarkerEntity(text)!;
            return (mark.iconUrl, mark.markerCuts!.zipUrl, mark.markerDraws.Single().generateImgUrl);
        }
    }

    private async Task<HttpStatusCode> Ask(HttpMethod method, string address, string? body = null, params (string Name, string Value)[] headers)
    {
        using var request = new HttpRequestMessage(method, address) { Content = body is null ? null : new StringContent(body) };
        // Skips the format check of HttpClient, so the header goes out just as the test wrote it.
        foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
        using var answer = await client.SendAsync(request);
        return answer.StatusCode;
    }
}
