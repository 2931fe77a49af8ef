/*
 * Runs the whole desktop program as a separate process and judges it by its exit code, its output
 * and the files it leaves. A test writes a script with WriteScript, usually passes its path and a
 * data folder to ProgramRuns.Run, and then looks at the outcome. The script has to lie on the disk
 * before the program starts. xUnit makes a new instance for each test case, so the cases share
 * neither folder nor script, and Dispose removes what a run has left behind.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Osmer.Desktop.Tests;

public sealed class ProgramTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-program-");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// The first case names a script that doesn't exist. The second has a good script, but its data
    /// folder would have to lie below script.txt, which is a file and can't hold a folder.
    /// </summary>
    [Theory]
    [InlineData("no such script.txt", "data")]
    [InlineData("script.txt", "script.txt/data")]
    public async Task A_start_that_cannot_succeed_ends_with_code_1(string script, string data)
    {
        // Both cases need this file: in the first it lies unused beside the missing name, in the
        // second it is also what stands in the way of the data folder.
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
        // Linux answers each write to /dev/full with "no space left", so neither output nor errors
        // can be written. The shell takes the second "sh" as its own name and hands the rest on as
        // "$@". With exec the program replaces the shell, so the exit code read below is the
        // program's own.
        using var program = Process.Start("sh", ["-c", "exec dotnet \"$@\" >/dev/full 2>&1", "sh", Path.Combine(AppContext.BaseDirectory, "Osmer.Desktop.dll"),
#pragma warning restore RS0030
            "--offscreen", "--detail", "small", "--script", PathOf("script.txt"), "--data", PathOf("data")]);
        await program.WaitForExitAsync().WaitAsync(ProgramRuns.Limit);
        // The message is read before the assertion is judged, so last-start.log must exist even
        // when the program ends with 0. It is the place to look, as the output of this run is
        // lost.
        Assert.True(program.ExitCode == 0, File.ReadAllText(PathOf("data/last-start.log")));
    }

    [Fact]
    public async Task A_program_that_never_ends_tells_what_it_said_last()
    {
        // The script's own clock runs ahead of the machine's, except while it waits for somebody else.
        WriteScript("expect vexaReady 60\nsend RNSetLOG true\nexpect never 9999");
        // What a person has set outlives a program that doesn't end by itself. A busy machine takes longer to come that far.
        var settings = PathOf("data/preferences.json");
        // The settings file doesn't exist at first, so the program runs at least once. Each round
        // must run into its limit, and the loop ends when the file contains "true", which the
        // script has sent. The limits are 30 seconds, then 120, then 480, and the data folder
        // stays the same between rounds.
        for (var limit = TimeSpan.FromSeconds(30); !File.Exists(settings) || !File.ReadAllText(settings).Contains("true"); limit *= 4)
        {
            var error = await Assert.ThrowsAsync<TimeoutException>(() => ProgramRuns.Run(limit, "--log", "--script", PathOf("script.txt"), "--data", PathOf("data")));
            // The dot matches no line break, so at least one character of what the program said
            // must follow directly on the heading.
            Assert.Matches("said last:\n.+", error.Message);
            // Ends the loop with a failure once a round as long as the general limit has not
            // brought the setting to the disk. Without it the limit would grow by four again and
            // again.
            Assert.True(limit < ProgramRuns.Limit, error.Message);
        }
    }

    [Fact]
    public async Task The_statistics_tell_when_the_first_frame_came_and_what_frames_cost_and_replace_no_device()
    {
        WriteScript("frames 5");
#pragma warning disable RS0030 // A pipe stands for the machine's devices, which the test doesn't risk.
        // The pipe must exist before the reader and the program open it, so mkfifo is awaited
        // first.
        using (var pipe = Process.Start("mkfifo", PathOf("stats"))) await pipe.WaitForExitAsync();
        // Opening a pipe for reading blocks until somebody opens it for writing, so this runs on
        // another thread while the program starts. The reading ends when the writer closes the
        // pipe.
        var told = Task.Run(() => File.ReadAllText(PathOf("stats")));
#pragma warning restore RS0030
        var outcome = await ProgramRuns.Run("--gallery", "--script", PathOf("script.txt"), "--stats", PathOf("stats"));
        Assert.Equal(0, outcome.ExitCode);

        // If the program put a new file in the place of the pipe, the reader would still wait at
        // the old one. The limit turns that into a failure instead of a test that hangs.
        var report = JsonDocument.Parse(await told.WaitAsync(ProgramRuns.Limit)).RootElement;
        Assert.Equal("first frame", report.GetProperty("timeline")[0].GetProperty("what").GetString());
        // The script asks for 5 frames, and up to 5 more may be counted beside them.
        Assert.InRange(report.GetProperty("frames").GetProperty("count").GetInt32(), 5, 10);
        Assert.True(report.GetProperty("frames").GetProperty("longest").GetDouble() > 0);
        Assert.True(report.GetProperty("memory").GetProperty("processMegabytes").GetInt64() > 0);
    }

    [Fact]
    public async Task Every_shared_picture_stays()
    {
        // Two pictures and two animations are shared from the same view with the same settings, so
        // that a later one would replace an earlier one if their names were equal. The language
        // changes between the two animations.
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
        // The folder is listed in no promised order, so the endings are sorted: two .gif come
        // before two .png. A file that was overwritten would leave fewer than four.
        Assert.Equal([".gif", ".gif", ".png", ".png"], Directory.GetFiles(PathOf("data/Shared")).Select(Path.GetExtension).Order());
        // Exactly one animation may carry the English name. The other was made before the language
        // was set to en.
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
        // Only the bare names are compared, so neither the folders nor the endings in the noted
        // lines matter here.
        var noted = File.ReadAllLines(PathOf("data/first-sets-small.txt")).Select(Path.GetFileNameWithoutExtension).ToHashSet();
        // The first argument is the smaller set: these five must be noted, and further names may
        // stand beside them.
        Assert.Superset(new HashSet<string?> { "GG", "JR", "nervous_1", "venous_1", "integumentary_3" }, noted);
    }

    [Fact]
    public async Task Bookmarks_that_a_colleague_has_handed_on_are_in_the_panel_of_their_view()
    {
        Directory.CreateDirectory(PathOf("data/server/received/anna"));
        // The appid is the submodel that the script opens, and the name is what its last click
        // looks for. The file must be there before the program starts.
        File.WriteAllText(PathOf("data/server/received/anna/bookmarks.json"), """
            [{"id":"1","mb_id":"e3b0c44298fc1c14","add_time":"2026-01-31 09:30:007","name":"annas","appid":"GGSJ0001","mark":"{}","type":"1"}]
            """);
        WriteScript("""
            expect vexaReady 60
            send changeSubmodel GGSJ0001
            expect title 60
            wait 1
            click Button-Tools
            wait 0.5
            click Button-BookMark
            wait 1
            click annas
            quit
            """);
        var outcome = await ProgramRuns.Run("--script", PathOf("script.txt"), "--data", PathOf("data"));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
    }

    [Fact]
    public async Task Slides_of_a_teacher_answer_every_touch_also_over_a_view_that_takes_all_taps_for_itself()
    {
        // The slides lie in a folder called own, which the script clicks after Courseware. The
        // question's file lies one level deeper, in the folder 1 of the first slide.
        Directory.CreateDirectory(PathOf("data/courseware/own/1"));
        File.WriteAllText(PathOf("data/courseware/own/1/q.xml"), """<library><Question content="?" type="2"><Answer content="a" isAnswer="True"/><Answer content="b"/></Question></library>""");
        // The first slide has a question over the full width of 1920. The models of the other two
        // begin at 900 and are 1000 wide, so they end at 1900 and leave the left side free for
        // touches beside the body.
        File.WriteAllText(PathOf("data/courseware/own/ppt_control.xml"), """
            <SlideDoc width="1920" height="1080">
              <Slide><Qas><Qa shapeId="1" Filename="q.xml" w="1920" h="200"/></Qas><Animtions><Animation shapeId="1" action="entr" type="noClick"/></Animtions></Slide>
              <Slide><Model modelId="JCMXST016" x="900" w="1000" h="1080"/></Slide>
              <Slide><Model modelId="JRQZD0001" x="900" w="1000" h="1080"/></Slide>
            </SlideDoc>
            """);
        // GUPEN001 is opened first and stays below the slides. The touches are given in fixed
        // coordinates, so a change to the layout, the window size or the slides above can make
        // them miss their targets. The waits between lifting and touching again also decide
        // whether two touches count as a double tap.
        WriteScript("""
            expect vexaReady 60
            send changeSubmodel GUPEN001
            expect title 60
            key F1
            wait 0.4
            click Courseware
            click own
            expect HideLoading 20
            wait 1
            # Two fingers on the answers.
            finger 0 400 300
            finger 1 900 200
            wait 0.1
            lift 0
            lift 1
            wait 1
            click NextPage
            expect title 60
            ready
            # One beside the body.
            finger 0 500 400
            wait 0.1
            lift 0
            wait 1
            click Between
            # Enlarged, a foot stands where the view below has its player.
            finger 0 930 330
            wait 0.1
            lift 0
            wait 0.1
            finger 0 930 330
            wait 0.1
            lift 0
            wait 1.5
            finger 0 592 622
            wait 0.1
            lift 0
            expect model 2
            click QuitFullScreen
            wait 1

            # The browser of models is gone when the body is enlarged again.
            key Digit3
            expect title 60
            ready
            doubletap 950 360
            wait 1.5
            click model
            expect SearchModel 5
            wait 1
            click QuitFullScreen
            wait 0.5
            doubletap 950 360
            wait 1
            click model
            expect SearchModel 5
            wait 1
            click QuitFullScreen
            wait 0.5
            send back
            wait 0.5
            click Confire
            expect backSubSceneComplete 5
            wait 1
            click animslider
            wait 0.5
            finger 0 770 340
            wait 0.1
            lift 0
            expect jrAnimChinese 2
            quit
            """);
        var outcome = await ProgramRuns.Run("--script", PathOf("script.txt"), "--data", PathOf("data"));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
    }

    /// <summary>
    /// Only builds the path and creates nothing, so a name may also stand for something that is
    /// missing on purpose.
    /// </summary>
    private string PathOf(string name) => Path.Combine(folder.FullName, name);

    /// <summary>
    /// Replaces the script of an earlier call, as the name is always script.txt.
    /// </summary>
    private void WriteScript(string text) => File.WriteAllText(PathOf("script.txt"), text);
}
