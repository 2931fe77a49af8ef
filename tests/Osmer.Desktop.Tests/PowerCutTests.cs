/*
 * Kills the program while a lesson is being recorded and checks that a second run on the same data
 * folder lists and plays it. The first script drags far longer than needed, and CutShort ends it
 * once a growing file is large enough. Both runs get their arguments from Script, which overwrites
 * one script file, so they can't overlap.
 */
namespace Osmer.Desktop.Tests;

/// <summary>Ends the program in the middle of a recording, and looks for the lesson in the next run.</summary>
public sealed class PowerCutTests : IDisposable
{
    /// <summary>In bytes; some seconds of turning the body.</summary>
    private const long SomeSteps = 30_000;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-program-");

    private string Data => Path.Combine(folder.FullName, "data");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task What_was_recorded_until_then_is_listed_and_plays()
    {
        await ProgramRuns.CutShort(() => Lessons("*.growing").Any(file => file.Length > SomeSteps), Script(
        [
            "send changeSubmodel JCMXST016", "expect title 60", "wait 1", "key F1", "wait 0.5", "click Lessons", "wait 0.5", "click newLesson", "wait 0.5", "click RecordBtn",
            .. Enumerable.Repeat("drag 560 400 620 400 1", 10_000),
        ]));
        var outcome = await ProgramRuns.Run(Script(["key F1", "wait 0.5", "click 课程", "wait 1", "click lesson", "click MaskPanel", "quit"]));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
        // Exactly one file may remain, of whatever kind, with more than 30,000 / 4 = 7,500 bytes.
        Assert.True(Assert.Single(Lessons("*.*")).Length > SomeSteps / 4);
    }

    /// <summary>
    /// Empty while the folder doesn't exist yet, since polling begins before any recording.
    /// </summary>
    private FileInfo[] Lessons(string kind) => Directory.Exists(Path.Combine(Data, "Lessons")) ? new DirectoryInfo(Path.Combine(Data, "Lessons")).GetFiles(kind) : [];

    private string[] Script(string[] lines)
    {
        var script = Path.Combine(folder.FullName, "script.txt");
        File.WriteAllLines(script, ["expect vexaReady 60", .. lines]);
        return ["--script", script, "--data", Data];
    }
}
