using System.Diagnostics;
using System.Text.Json;

namespace Osmer.Desktop.Tests;

public sealed class ProgramTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-program-");

    public void Dispose() => folder.Delete(recursive: true);

    [Theory]
    [InlineData("no such script.txt", "data")]
    [InlineData("script.txt", "script.txt/data")]
    public async Task A_start_that_cannot_succeed_ends_with_code_1(string script, string data)
    {
        WriteScript("frames 1");
        var outcome = await ProgramRuns.Run("--script", PathOf(script), "--data", PathOf(data));
        Assert.Equal(1, outcome.ExitCode);
    }

    /// <summary>Desktops write what their programs say into a file of the person's home.</summary>
    [Fact]
    public async Task A_full_disk_that_takes_no_word_of_it_stops_no_program()
    {
        WriteScript("expect vexaReady 60\nquit");
#pragma warning disable RS0030 // It tests the whole program.
        using var program = Process.Start("sh", ["-c", "exec dotnet \"$@\" >/dev/full 2>&1", "sh", Path.Combine(AppContext.BaseDirectory, "Osmer.Desktop.dll"),
#pragma warning restore RS0030
            "--offscreen", "--detail", "small", "--script", PathOf("script.txt"), "--data", PathOf("data")]);
        await program.WaitForExitAsync().WaitAsync(ProgramRuns.Limit);
        Assert.True(program.ExitCode == 0, File.ReadAllText(PathOf("data/last-start.log")));
    }

    [Fact]
    public async Task A_program_that_never_ends_tells_what_it_said_last()
    {
        // The script's own clock runs ahead of the machine's, except while it waits for somebody else.
        WriteScript("expect vexaReady 60\nsend RNSetLOG true\nexpect never 9999");
        // What a person has set outlives a program that doesn't end by itself. A busy machine takes longer to come that far.
        var settings = PathOf("data/preferences.json");
        for (var limit = TimeSpan.FromSeconds(30); !File.Exists(settings) || !File.ReadAllText(settings).Contains("true"); limit *= 4)
        {
            var error = await Assert.ThrowsAsync<TimeoutException>(() => ProgramRuns.Run(limit, "--log", "--script", PathOf("script.txt"), "--data", PathOf("data")));
            Assert.Matches("said last:\n.+", error.Message);
            Assert.True(limit < ProgramRuns.Limit, error.Message);
        }
    }

    [Fact]
    public async Task The_statistics_tell_when_the_first_frame_came_and_what_frames_cost_and_replace_no_device()
    {
        WriteScript("frames 5");
#pragma warning disable RS0030 // A pipe stands for the machine's devices, which the test doesn't risk.
        using (var pipe = Process.Start("mkfifo", PathOf("stats"))) await pipe.WaitForExitAsync();
        var told = Task.Run(() => File.ReadAllText(PathOf("stats")));
#pragma warning restore RS0030
        var outcome = await ProgramRuns.Run("--gallery", "--script", PathOf("script.txt"), "--stats", PathOf("stats"));
        Assert.Equal(0, outcome.ExitCode);

        var report = JsonDocument.Parse(await told.WaitAsync(ProgramRuns.Limit)).RootElement;
        Assert.Equal("first frame", report.GetProperty("timeline")[0].GetProperty("what").GetString());
        Assert.InRange(report.GetProperty("frames").GetProperty("count").GetInt32(), 5, 10);
        Assert.True(report.GetProperty("frames").GetProperty("longest").GetDouble() > 0);
        Assert.True(report.GetProperty("memory").GetProperty("processMegabytes").GetInt64() > 0);
    }

    [Fact]
    public async Task Every_shared_picture_stays()
    {
        WriteScript("""
            expect vexaReady 60
            send changeSubmodel JCMXST016
            expect title 60
            send PictureShare
            expect share 20
            send PictureShare
            expect share 20
            send genGif {"quality":"fasterQ","speed":"quickS","loopType":"loop","direction":"rotateX"}
            expect gifOk 60
            send SetLanguage en
            send genGif {"quality":"fasterQ","speed":"quickS","loopType":"loop","direction":"rotateX"}
            expect gifOk 60
            quit
            """);
        var outcome = await ProgramRuns.Run("--script", PathOf("script.txt"), "--data", PathOf("data"));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
        Assert.Equal([".gif", ".gif", ".png", ".png"], Directory.GetFiles(PathOf("data/Shared")).Select(Path.GetExtension).Order());
        Assert.Single(Directory.GetFiles(PathOf("data/Shared"), "Skeleton *.gif"));
    }

    [Fact]
    public async Task All_sets_of_the_first_view_are_noted_for_the_next_start()
    {
        WriteScript("""
            expect vexaReady 60
            send changeSubmodel JCMXST001M
            expect title 60
            ready
            wait 1
            quit
            """);
        var outcome = await ProgramRuns.Run("--script", PathOf("script.txt"), "--data", PathOf("data"));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
        var noted = File.ReadAllLines(PathOf("data/first-sets-small.txt")).Select(Path.GetFileNameWithoutExtension).ToHashSet();
        Assert.Superset(new HashSet<string?> { "GG", "JR", "nervous_1", "venous_1", "integumentary_3" }, noted);
    }

    private string PathOf(string name) => Path.Combine(folder.FullName, name);

    private void WriteScript(string text) => File.WriteAllText(PathOf("script.txt"), text);
}
