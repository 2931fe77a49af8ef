/*
 * Runs the program twice at the same time on one data folder and checks that neither run
 * overwrites what the other saved. Work writes the script of one window, Play runs it and waits
 * for its end, and the test then reads the files and opens the saved titles in a third run. The
 * names and question numbers differ between the windows, so each result can be told apart.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Desktop.Tests;

/// <summary>Works in two windows of one person at once, and looks for all of it in the next run.</summary>
public sealed class TwoWindowsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-windows-");

    private string Data => Path.Combine(folder.FullName, "data");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Answers_marks_labels_and_lessons_of_both_are_there_after_a_restart()
    {
        // Both runs are started before either is awaited; one after the other, they wouldn't
        // compete for the files.
        await Task.WhenAll(Play("left", Work("左", 6)), Play("right", Work("右", 7)));

        // Question6 and Question7 are expected back as ids 10306 and 10307, in the order of the
        // file.
        var answers = JObject.Parse(File.ReadAllText(Path.Combine(Data, "Exam/1/normalExamData.json"))).SelectTokens("$..questionLists[?(@.userSelectInfo.isShowAs == true)].id");
        Assert.Equal([10306, 10307], answers.Select(id => (int)id));
        // Each window records one lesson.
        Assert.Equal(2, Directory.GetFiles(Path.Combine(Data, "Lessons"), "*.xml").Length);
        // The titles are those that Work puts together: 左 with 图 gives 左图.
        await Play("next", new[] { "左图", "右图", "左标", "右标" }.SelectMany(title => new[] { "key F1", "wait 0.5", "click 已保存", "wait 0.5", "click " + title, "expect title 60", "wait 1.5" }));
    }

    private static string[] Work(string name, int question) =>
    [
        "send changeSubmodel qa2d001", "expect title 60", "wait 1.5",
        "click Paper1031", "click isSingleText", "wait 1.5",
        $"click Question{question}", "click OptionB", "click answers", "click Back", "wait 1.5",
        "send changeSubmodel JCMXST017", "expect title 60", "wait 2",
        "click tool", "wait 0.5", "click save", "expect CloseLoading 60", .. Save(name + "图"),
        "click mark", "wait 2", "tap 610 200", "wait 0.5", "click button-Save", "expect CloseLoading 60", .. Save(name + "标"),
        "send changeSubmodel JCMXST016", "expect title 60", "wait 2",
        "key F1", "wait 0.5", "click Lessons", "wait 0.5", "click newLesson", "wait 0.5",
        "click RecordBtn", "drag 560 400 620 400 0.2", "click StopRecordBtn", "wait 1",
    ];

    private static string[] Save(string title) => [$"type {title}", "click NoteInputField", "type 说明", "click BtnSave", "expect CloseLoading 60", "wait 1.5"];

    /// <summary>
    /// Each run has a script file of its own name but shares Data. The closing "quit" ends the
    /// program, without which the await wouldn't return.
    /// </summary>
    private async Task Play(string name, IEnumerable<string> lines)
    {
        var script = Path.Combine(folder.FullName, name + ".txt");
        File.WriteAllLines(script, ["expect vexaReady 60", .. lines, "quit"]);
        var outcome = await ProgramRuns.Run("--script", script, "--data", Data);
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
    }
}
