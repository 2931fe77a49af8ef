/*
 * Runs the whole desktop program offscreen with a script of clicks and keys, and then looks at the
 * texts that are left on the screen. What a test needs is laid into its data folder before Play
 * starts the program there. The folder lasts for the whole test, so a second Play finds what the
 * first one has stored. The program's world is reached through the static ViewerContext.Current,
 * so these tests mustn't run beside others that set it.
 */
using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Desktop.Tests;

/// <summary>The pages of the desktop host, as a person reads them.</summary>
[Collection("In this process")]
public sealed class HostPagesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-pages-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_lesson_is_listed_with_its_day()
    {
        // 65 seconds are shown as 1:05, and the time of day without its seconds.
        new RecordDoc { CreateTime = "2026_03_04_05_06_07", TotalTime = 65 }.WriteInto(Lessons + "/");
        var page = Play("key F1", "wait 0.4", "click Lessons", "click renameLesson");
        Assert.Equal(("2026-03-04 05:06", "1:05"), (page["when"].Single().Text, page["length"].Single().Text));
    }

    [Fact]
    public void A_recording_that_found_no_room_is_told_of_in_the_place_of_the_list()
    {
        // Nothing can be written below a file either.
        File.WriteAllText(Path.Combine(Lessons, "Data"), "in the way");
        var page = Play(
            "send changeSubmodel JCMXST016", "expect title 60", "wait 1", "key F1", "wait 0.4", "click Lessons", "click newLesson", "wait 0.4",
            "click RecordBtn", "wait 0.4", "click StopRecordBtn", "wait 0.4", "click FirstPage", "wait 0.4", "click Confire", "wait 1");
        Assert.Equal((true, false), (page["unsaved"].Single().IsShown, page["nothing"].Single().IsShown));
    }

    /// <summary>Also when it is the last of all.</summary>
    [Theory]
    [InlineData("Lessons", "deleteLesson", "confirmDeletion", "when")]
    [InlineData("Saved", "delete", "reallyDelete", "detail")]
    public void Whoever_deletes_something_at_the_end_of_a_list_stays_there(string page, string first, string second, string text)
    {
        const int Many = 20;
        for (var i = 0; i < Many; i++) new RecordDoc { CreateTime = "2026_03_04_05_06_07" }.WriteInto(Lessons + "/");
        StoreMarks(Many);
        // Scrolls to the end, deletes one and reads the rows that are left. Many has to be more
        // than fits on the screen, or the last row would be in view wherever the list stood.
        var rows = Play("key F1", "wait 0.4", "click " + page, "wait 1", "wheel 800 500 -200", "wait 0.4", "click " + first, "wait 0.4", "click " + second, "wait 1")[text].ToList();
        Assert.Equal(Many - 1, rows.Count);
        Assert.InRange(rows[^1].ToRoot(default).Y, 0, UiSystem.Of(ViewerContext.Current.World).Size.Y);
    }

    [Fact]
    public void What_is_deleted_while_it_is_open_can_be_saved_again_under_its_title()
    {
        StoreMarks(1);
        string[] list = ["key F1", "wait 0.4", "click Saved", "wait 1"];
        // Opens the mark, deletes it from the list while it is open, then saves from the tools and
        // returns to the list. A single row means that the saved mark is there and the deleted one
        // hasn't come back.
        var page = Play([
            .. list, "click savedMark", "expect title 60", "wait 1.2", .. list, "click delete", "wait 0.4", "click reallyDelete", "wait 1", "key Escape", "wait 0.4",
            "click tool", "click save", "wait 0.4", "click BtnSave", "expect SaveBookMark 20", "wait 0.4", .. list]);
        Assert.Single(page["detail"]);
    }

    /// <summary>Labels have no boxes there, and those that nobody has saved have no number either.</summary>
    [Fact]
    public void On_a_phone_a_lesson_names_the_label_that_the_teacher_has_chosen_until_the_body_moves()
    {
        // Records a lesson: a label is chosen, and about two seconds into the recording a drag
        // turns the body. The waits below rest on this.
        Play(
            "send changeSubmodel JCMXST017", "expect title 60", "wait 1.2", "click tool", "click mark", "wait 2", "tap 610 200", "tap 676 432",
            "key F1", "wait 0.4", "click Lessons", "click newLesson", "wait 0.4", "click RecordBtn", "wait 2", "click button-ShiJiao", "drag 640 560 700 560 0.3", "wait 4",
            "click StopRecordBtn", "wait 0.4");
        string[] lesson = ["size 540x1170", "send changeSubmodel JCMXST016", "expect title 60", "wait 1.2", "key F1", "wait 0.4", "click Lessons", "click lesson", "expect ClickMark 60"];
        // Half a second after the label is chosen the drag is still to come; after four seconds it
        // has passed.
        Assert.Equal("股直肌", Play([.. lesson, "wait 0.5"])["labelName"].Single().Text);
        Assert.Empty(Play([.. lesson, "wait 4"])["labelName"]);
    }

    private void StoreMarks(int count) =>
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "data", "server")).FullName, "marks.json"), new JArray(Enumerable.Range(0, count).Select(
            number => new JObject { ["mkNo"] = $"{number}", ["title"] = "a view", ["note"] = "a note", ["nounNo"] = "JCMXST016", ["width"] = 1, ["height"] = 1, ["btnType"] = "书签", ["mbId"] = "e3b0c44298fc1c14" })).ToString());

    private string Lessons => Directory.CreateDirectory(Path.Combine(folder, "data", "Lessons")).FullName;

    /// <summary>The texts on the screen at the end, by their names.</summary>
    private ILookup<string, UiText> Play(params string[] lines)
    {
        var script = Path.Combine(folder, "script.txt");
        File.WriteAllLines(script, ["expect vexaReady 20", .. lines, "quit"]);
        using var program = new DesktopProgram(new DesktopOptions { Offscreen = true, Script = script, Data = Path.Combine(folder, "data"), Detail = "small" });
        program.Run();
        // Taken before the program is disposed at the end of this method; ToLookup collects the
        // texts at once. A name that no text has gives an empty sequence, not a failure.
        return UiSystem.Of(ViewerContext.Current.World).Panels.Root.Descendants().OfType<UiText>().ToLookup(text => text.Name);
    }
}
