/*
 * Checks that a server takes in folders laid under its `received` folder without being harmed by
 * links, pipes, huge files, deep paths or broken JSON. The constructor fills a table of spoilers,
 * each building one bad folder; the big test spreads them over 200 folders and starts the server
 * twice. What is compared afterwards is the server's own marks and uploads, a document outside its
 * folder, and the troubles it reported. The small static helpers build the folders and return
 * booleans only so that they can be chained in expressions.
 */
using System.Runtime.InteropServices;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

/// <summary>A shared folder brings all sorts of things.</summary>
public sealed partial class ReceivedTests : IDisposable
{
    /// <summary>
    /// `NUMBER` is replaced by the folder's name in `Record`, so records from different folders
    /// don't share a number.
    /// </summary>
    private const string Marks = "marks.json", Whole = """{"mkNo":"NUMBER","title":"theirs"}""";

    /// <summary>Each makes the folder that it is given in a way that can't be taken in as a whole; true when one sound record is in it.</summary>
    private readonly Func<string, bool>[] spoilers;
    /// <summary>
    /// All that the tests create lies below this folder, the `documents` that the links point to
    /// included.
    /// </summary>
    private readonly string root = Directory.CreateTempSubdirectory("osmer-received-").FullName;

    /// <summary>
    /// The table is filled here because its lambdas use `Link` and `root`, which a field
    /// initializer may not. `Make` returns true, so `!` marks folders without a sound record and
    /// `Has` adds one after the spoiling. The mode 0x1B6 is octal 666, read and write for all, and
    /// `1L &lt;&lt; 40` is a length of one tebibyte.
    /// </summary>
    public ReceivedTests() => spoilers =
    [
        folder => Has(folder, Link(folder, "files/uploads", "documents")),
        folder => Has(folder, Link(folder, "files", "documents")),
        folder => Has(folder, Link(folder, "files/uploads/thesis.txt", "documents/thesis.txt")),
        folder => Has(folder, Write(folder, "files/uploads/own.png", "false")),
        folder => Has(folder, Make(folder, "files/uploads/pipe.png", path => mkfifo(path, 0x1B6))),
        folder => Has(folder, Write(folder, "files/uploads/" + new string('x', 250), "long")),
        folder => !Make(folder, Marks, path => mkfifo(path, 0x1B6)),
        folder => !Make(folder, Marks, path => File.CreateSymbolicLink(path, "/dev/zero")),
        folder => !Make(folder, Marks, path => { using var giant = File.Create(path); giant.SetLength(1L << 40); }),
        folder => !Make(folder, "", path => Directory.CreateSymbolicLink(path, Path.Combine(root, "documents"))),
        folder => !Make(folder, string.Join('/', Enumerable.Repeat("deeper", 300)), path => Directory.CreateDirectory(path)),
        folder => !Write(folder, Marks, new string('[', 1_000_000)),
        folder => !Write(folder, Marks, "no list"),
        folder => Write(folder, Marks, """[{"mkNo":{"a":1}},{"mkNo":"odd","mbId":{"a":1}},7,{"mkNo":"deep","a":DEEP},SOUND,{"title":"no number"}]"""
            .Replace("DEEP", new string('[', 5000) + new string(']', 5000)).Replace("SOUND", Record(folder))),
        folder => Write(folder, Marks, $"[\n  {Record(folder).Replace("{", "{\n")}\n  ,\n  {{\n \"mkNo\": \"bro"),
    ];

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public async Task Two_hundred_spoiled_folders_harm_nothing_and_each_is_named_once()
    {
        string server = Path.Combine(root, "server"), received = Path.Combine(server, "received");
        // The thesis is the target of the links and lies outside the server; `own.png` has a
        // namesake among the received uploads. Both must be unchanged at the end.
        Write(root, "documents/thesis.txt", "thesis");
        Write(server, "files/uploads/own.png", "own");
        Write(server, Marks, """[{"mkNo":"own","title":"own","mbId":"e3b0c44298fc1c14"}]""");
        // `Count` also builds the folders. With 15 spoilers, 200 folders make 13 full rounds of 8
        // sound records each and 5 more from the next round: 109.
        var sound = Enumerable.Range(0, 200).Count(number => spoilers[number % spoilers.Length](Path.Combine(received, $"pupil {number}")));

        var troubles = new List<string>();
        // The second start finds the same data folder, but must leave nothing out anew and report
        // nothing again.
        for (var start = 0; start < 2; start++)
        {
            await using var next = new Server(server);
            next.Troubled += troubles.Add;
            // The own mark is asked for before the taking in is awaited, so received folders must
            // not keep the server from answering.
            Assert.Contains("\"own\"", await next.Client.GetStringAsync(next.Address + "/somatrix/app/marker/mine"));
            Assert.Equal(start == 0 ? 200 : 0, (await next.TakenIn).LeftOut);
        }

        // The part between the first two apostrophes of a trouble names the folder. Distinct names
        // and the total are both 200, so none is missing or told twice.
        Assert.Equal(200, troubles.Select(trouble => trouble.Split('\'')[1]).Distinct().Count());
        Assert.Equal(200, troubles.Count);
        Assert.Equal(["own", .. Enumerable.Repeat("theirs", sound)], Json.Parse(File.ReadAllText(Path.Combine(server, Marks))).Select(mark => (string?)mark["title"]));
        Assert.Equal("thesis", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(root, "documents")))));
        Assert.Equal("own", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(server, "files/uploads")))));
    }

    [Fact]
    public async Task A_folder_that_was_unpacked_into_one_more_is_taken_in()
    {
        var server = Path.Combine(root, "server");
        // The record lies one level deeper than usual, in `pupil/server`, and its number is
        // therefore "server".
        Has(Path.Combine(server, "received/pupil/server"), true);
        await using var next = new Server(server);
        Assert.Equal(default, await next.TakenIn);
        Assert.Contains("\"theirs\"", File.ReadAllText(Path.Combine(server, Marks)));
    }

    /// <summary>
    /// The C library makes the named pipe, so these tests need a Unix-like system. Opening such a
    /// pipe for reading normally blocks until someone writes to it.
    /// </summary>
    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int mkfifo(string path, uint mode);

    private static string Record(string folder) => Whole.Replace("NUMBER", Path.GetFileName(folder));

    /// <summary>
    /// Arguments are evaluated first, so the spoiling behind `rest` has happened before the marks
    /// are written.
    /// </summary>
    private static bool Has(string folder, bool rest) => rest && Write(folder, Marks, $"[{Record(folder)}]");

    private static bool Write(string folder, string name, string text) => Make(folder, name, path => File.WriteAllText(path, text));

    private static bool Make(string folder, string name, Action<string> make)
    {
        // With an empty name the path is the folder itself. Only its parent is created below, so
        // that a link can take the folder's place.
        var path = Path.Combine(folder, name).TrimEnd('/');
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        make(path);
        return true;
    }

    private bool Link(string folder, string name, string target) => Make(folder, name, path => File.CreateSymbolicLink(path, Path.Combine(root, target)));
}
