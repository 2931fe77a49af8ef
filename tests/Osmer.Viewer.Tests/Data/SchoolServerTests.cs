/*
 * Checks where pictures and lists come from when a school's server and the program's own files
 * both could provide them. `school` is the remote server and `within` stands for the program's
 * own, reached through `FilesWithin`. Each source has pictures of other widths, 2 and 3 against 20
 * and 30, and another list entry, so the result of `Load` tells which one answered. The tests
 * switch faults on and off between loads, and what was kept by an earlier load decides what a
 * later one gives.
 */
using System.Text;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

/// <summary>A school's server that lacks files or fails takes no picture and no list away that the program has itself.</summary>
public sealed class SchoolServerTests : IAsyncLifetime
{
    /// <summary>
    /// The program has the icon and the library as shipped files, while the drawing is made on
    /// request.
    /// </summary>
    private const string Icon = "/BZJG/icons/a.png", Drawing = "/poumian/v5/ST36.png", Library = "/zentor/320/library.json";

    private readonly ServerContent school = new();
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-within-").FullName;
    private readonly Server within;
    private readonly List<string> asked = [];

    public SchoolServerTests()
    {
        var shipped = Path.Combine(folder, "shipped");
        Lay(shipped, Icon, new Picture(2, 1).ToPng());
        Lay(shipped, Library, ListOf("within"));
        // For other paths than the drawing `MakeFile` gives null, which means that there is no
        // such file.
        within = new Server(Path.Combine(folder, "server"), shipped: shipped) { MakeFile = path => Task.FromResult(path == Drawing ? new Picture(3, 1).ToPng() : null) };
        // Notes each path that reaches the inner server as a request; reading through `FindFile`
        // is expected not to.
        within.Asked += asked.Add;
        school.Viewer.Context.Servers = ServerAddresses.At(school.Server.Address) with { FilesWithin = within.FindFile };
    }

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task DisposeAsync()
    {
        // Both servers stop before the folder is deleted, as the inner one works on files in it.
        await within.DisposeAsync();
        await school.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Fault.Missing)]
    [InlineData(Fault.WrongType)]
    [InlineData(Fault.CutOff)]
    [InlineData(Fault.Silent)]
    public void What_the_server_does_not_give_comes_from_its_copy_and_else_from_the_program(Fault? fault)
    {
        // A short patience keeps the silent case from holding up the test.
        WebLink.Current.Patience = 0.05;
        // With null no fault is set: the server answers, but simply has none of the three files.
        if (fault is { } trouble) school.Server.Faults.Set("/", trouble);
        Assert.Equal((2, 3, "within"), Load());

        // Nothing of that was kept, so what the server has from now on is seen.
        school.Server.Faults.Clear();
        // After the silent case the server counts as silent and would not be asked. Noting an
        // answer lifts that, so that the new files can be seen.
        ServerWatch.Current.NoteAnswer();
        Lay(school.Server.StoredFiles, Icon, new Picture(20, 1).ToPng());
        Lay(school.Server.StoredFiles, Drawing, new Picture(30, 1).ToPng());
        Lay(school.Server.StoredFiles, Library, ListOf("school"));
        Assert.Equal((20, 30, "school"), Load());
        // The server fails again, but now its copies exist and go before the program's own files.
        // The case without a fault takes a missing one here, since the files are there by now.
        school.Server.Faults.Set("/", fault ?? Fault.Missing);
        Assert.Equal((20, 30, "school"), Load());

        // Another server has other files at the same paths.
        school.Viewer.Context.Servers = ServerAddresses.None with { FilesWithin = within.FindFile };
        Assert.Equal((2, 3, "within"), Load());
    }

    [Fact]
    public void A_silent_server_is_waited_for_once_and_again_as_soon_as_it_answers_anything()
    {
        WebLink.Current.Patience = 0.05;
        school.Server.Faults.Set("/", Fault.Silent);
        Assert.Equal((2, 3, "within"), Load());
        // `Load` wants three things, but after the first wait in vain the server is not asked for
        // the other two.
        Assert.Single(school.Asked);
        Assert.True(ServerWatch.Current.IsSilent);

        school.Server.Faults.Clear();
        Lay(school.Server.StoredFiles, Icon, new Picture(20, 1).ToPng());
        // The new icon is there, yet the server still counts as silent, so the program's own is
        // shown.
        Assert.Equal(2, Width(Icon));
        // Any answer will do, even to a request that has nothing to do with pictures; after it the
        // server is asked again.
        school.Run(HttpHelper.HTTPJsonGet(school.Server.Address + "/v2/app/punctara/hotKeyword"));
        Assert.Equal(20, Width(Icon));
    }

    [Theory]
    [InlineData("/somatrix/app/marker/delete?mkNo=1")]
    [InlineData("/somatrix/app/marker/mine")]
    [InlineData("/../secret.png")]
    [InlineData("/%2e%2e/secret.png")]
    [InlineData("http://elsewhere.invalid/BZJG/icons/a.png")]
    public void No_address_out_of_a_saved_view_reaches_more_than_files(string address)
    {
        // The secret lies beside the `server` and `shipped` folders, one step up from either,
        // which is where the two paths with dots would lead.
        File.WriteAllBytes(Path.Combine(folder, "secret.png"), new Picture(9, 9).ToPng());
        // Width 1 is the substitute picture. The secret would give 9 and the shipped icon 2, which
        // the last address names under a foreign host.
        Assert.Equal(1, Width(address));
        Assert.Empty(asked);
    }

    [Fact]
    public void A_full_disk_is_told_of_the_one_who_has_it()
    {
        const string Full = """{"code":507,"msg":"磁盘已满"}""";
        // The same reply gives another text depending on whose disk is full: the school server's
        // here, the program's own after the switch below. Other codes give null.
        Assert.Equal((3620, null), (ServerReply.NoRoomText(Full), ServerReply.NoRoomText("""{"code":1}""")));
        school.Viewer.Context.Servers = ServerAddresses.Within(within.Address, within.Client);
        Assert.Equal(MarkSaveDialogOffLine.NotKeptText, ServerReply.NoRoomText(Full));
    }

    private static byte[] ListOf(string name) => Encoding.UTF8.GetBytes($$"""{"code":0,"List":["{{name}}"]}""");

    private static void Lay(string folder, string path, byte[] content)
    {
        // Joined by hand because the paths begin with a slash, and `Path.Combine` would then drop
        // the folder.
        var file = folder + path;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    /// <summary>The widths of the two pictures, and what the list holds.</summary>
    private (int Icon, int Drawing, string? Library) Load()
    {
        string? library = null;
        // An empty list leaves null, and more than one entry throws, so a mixture of both sources
        // can't pass unnoticed.
        school.Run(HttpHelper.IELoadJsonByHttp(Library, (List<string> list) => library = list.SingleOrDefault()));
        return (Width(Icon), Width(school.Viewer.Context.Servers.Resources + Drawing), library);
    }

    private int Width(string address)
    {
        // Stays 0 if the callback never runs, which differs from the 1 of the substitute picture.
        var width = 0;
        school.Run(Osmer_DirFiles.DownloadImage(address, texture => width = texture.Width, true, false));
        return width;
    }
}
