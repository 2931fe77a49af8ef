/*
 * Checks that files are read only where they are ordinary ones, and that symbolic links are
 * followed, listed and removed without harm to their targets. The folder is filled with a named
 * pipe or with links in circles, on which a plain read or walk could wait or run without end.
 * Reads of the pipe therefore run as tasks with a time limit, so that a hang becomes a failure.
 */
using System.Diagnostics;

namespace Osmer.Engine.Tests;

public sealed class OrdinaryFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-files-").FullName;

    [Fact]
    public async Task A_pipe_holds_nothing_and_keeps_nobody_waiting_while_links_lead_to_their_file()
    {
        string pipe = Path.Combine(folder, "pipe"), text = Path.Combine(folder, "text");
#pragma warning disable RS0030 // .NET can't make one.
        // Opening a pipe to read normally blocks until somebody opens it to write, and here nobody
        // does.
        using (var making = Process.Start("mkfifo", [pipe])) await making.WaitForExitAsync();
#pragma warning restore RS0030
        File.WriteAllText(text, "answers");
        var (toPipe, toText) = (File.CreateSymbolicLink(Path.Combine(folder, "to pipe"), pipe).FullName, File.CreateSymbolicLink(Path.Combine(folder, "to text"), text).FullName);

        var reading = Task.Run(() => string.Join('|', new[] { pipe, toPipe, text, toText }.Select(OrdinaryFile.ReadAllText)));
        // The pipe and the link to it give empty strings, hence the two leading bars.
        Assert.Equal("||answers|answers", await reading.WaitAsync(Waiting.Limit));
        Assert.Null(await Task.Run(() => PictureFile.Read(toPipe)).WaitAsync(Waiting.Limit));
        await Assert.ThrowsAnyAsync<ArgumentException>(() => Task.Run(() => SoundClip.ReadVorbis(pipe)).WaitAsync(Waiting.Limit));
        Assert.Throws<FileNotFoundException>(() => OrdinaryFile.ReadAllText(Path.Combine(folder, "missing")));
    }

    [Fact]
    public void Links_in_a_circle_end_and_dropping_them_leaves_what_they_lead_to()
    {
        var text = Path.Combine(folder, "below", "text");
        Directory.CreateDirectory(Path.GetDirectoryName(text)!);
        File.WriteAllText(text, "answers");
        Directory.CreateSymbolicLink(Path.Combine(folder, "back"), folder);
        // With this link each path below the folder could be extended for ever.
        Directory.CreateSymbolicLink(Path.Combine(folder, "below", "back"), folder);
        File.CreateSymbolicLink(Path.Combine(folder, "nowhere"), Path.Combine(folder, "nowhere"));
        var toText = File.CreateSymbolicLink(Path.Combine(folder, "to text"), text).FullName;
        // The text is also reachable through both back links but must be listed once, beside the
        // link whose name matches.
        Assert.Equal([text, toText], OrdinaryFile.AllIn(folder, "*text").Order());

        // The four are back, below/back, nowhere and to text.
        Assert.Equal(4, OrdinaryFile.DropLinks(folder).Count);
        Assert.Equal([text], Directory.GetFiles(folder, "*", SearchOption.AllDirectories));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
