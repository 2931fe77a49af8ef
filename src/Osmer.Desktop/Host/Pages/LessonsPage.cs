/*
 * Starts the recording of a lesson, and lists the lessons in a folder with ways to play, rename
 * and delete each. Fill decides whether recording is possible now and starts List, a coroutine
 * that first lets unfinished saving end and then reads one lesson after another, adding its row at
 * once. Names and deletions are handled within the row, and failures of the file system go through
 * Tried. A name being typed is kept in HostScreens.LessonName, so that it outlives a rebuilt page.
 */
using System.Globalization;
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Courseware;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Teaching;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Opens the recorder, and lists the recorded lessons, the newest first.</summary>
internal static class LessonsPage
{
    private const int RenamedNotText = 4805;
    private const int DeletedNotText = 4811;

    private static string Folder => PublicData.instance!.filePath + "Lessons/";

    public static void Fill(UiComponent page, HostScreens screens)
    {
        var record = page.Require<UiButton>("newLesson");
        // A lesson has no steps for a deck's pages or a game's questions; it would show the view behind them.
        record.Enabled = page.Require<UiText>("how").Visible = screens.HasView
            && PPTController.Instance is null && !ChallengeGameControler.Instance.IsChallengeGameMode
            && FrontView.Current?.Row is not null;
        // The two texts and the button follow one condition: either the button is enabled and the
        // hint is seen, or this text gives the reason.
        page.Require<UiText>("noView").Visible = !record.Enabled;
        record.OnClick.Add(() => screens.EndRecording(() =>
        {
            screens.Close();
            // The recorder is opened by the dialog for marks, as what follows its shutting, and
            // only after the host's screens are closed.
            MarkSaveDialog.Instance.ShutBefore(() => RecordPanelController.Instance.ShowRecordPanel(Folder));
        }));
        Tick.StartTasklingInvoke(List(page, screens, Folder));
    }

    private static IEnumerator<Step?> List(UiComponent page, HostScreens screens, string folder)
    {
        // A lesson that is still being saved would be missing or incomplete in the list, so the
        // folder is looked at only afterwards.
        yield return Step.Until(() => !RecordPanelController.Instance.IsSaving);
        // Lessons left growing are completed before the files are listed, so that they appear
        // among them.
        if (GrowingLesson.LeftIn(folder) is [_, ..]) yield return Step.Of(Task.Run(() => GrowingLesson.CompleteAll(folder)));
        if (page.IsDisposed) yield break;
        var paths = Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + RecordDoc.FileEnding) : [];
        page.Require<UiText>("unsaved").Visible = RecordPanelController.Instance.HasUnsaved;
        // The ending is cut off because it would disturb the order: with it, 'a-1.x' sorts before
        // 'a.x', since '-' is smaller than '.', but without it 'a' comes before 'a-1'. Descending
        // then puts 'a-1' on top.
        foreach (var path in paths.OrderByDescending(path => path[..^RecordDoc.FileEnding.Length], StringComparer.Ordinal))
        {
            // A long lesson has many thousand steps.
            var reading = Task.Run(() => RecordDoc.Read(path));
            yield return Step.Of(reading);
            if (page.IsDisposed) yield break;
            var row = AddRow(page, path, reading.Result);
            // Playing waits for two steps: a running recording must end, and the host's screens
            // must be left. Only then is the player of decks moved out of the way and the lesson
            // shown.
            row.Require<UiButton>("lesson").OnClick.Add(() => screens.EndRecording(() => screens.Leave(() =>
            {
                screens.AwaitView();
                PPTPlayerPanel_PC.MakeWay();
                RecordPanelController.Instance.ShowPlayPanel(path);
            })));
            OfferName(row, path, reading.Result, screens);
            OfferDeletion(page, row, path);
        }
        // Must be hidden before TellWhenEmpty, which stays silent as long as this text is visible.
        page.Require<UiText>("reading").Visible = false;
        TellWhenEmpty(page);
    }

    /// <summary>
    /// Says that there is nothing only when the reading is over, no unsaved lesson is reported and
    /// no row is left. It is asked after the list is read and after each deletion.
    /// </summary>
    private static void TellWhenEmpty(UiComponent page) => page.Require<UiText>("nothing").Visible =
        !page.Require<UiText>("reading").Visible && !page.Require<UiText>("unsaved").Visible && page.Require<UiComponent>("list").ChildCount == 0;

    private static UiComponent AddRow(UiComponent page, string path, RecordDoc? lesson)
    {
        var row = page.Ui!.Packages.Create("host", "LessonRow");
        var open = row.Require<UiButton>("lesson");
        var view = lesson?.FirstShot(Folder)?.nounNo is { } number ? SceneManagement.instance.GetNounDBData(number) : null;
        // The title is the lesson's own if it has one, else the name of the view in its first
        // shot, else the file's name. A file that couldn't be read as a lesson thus still has a
        // row.
        open.Require<UiText>("title").Text = lesson?.Title is { Length: > 0 } title ? title : view?.nounName ?? Path.GetFileName(path);
        if (DateTime.TryParseExact(lesson?.CreateTime, RecordDoc.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var when))
            open.Require<UiText>("when").Text = when.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        // Rounded up to whole seconds: 59.2 becomes 60 and shows as 1:00, 125 shows as 2:05.
        if (lesson is not null && (int)MathF.Ceiling(lesson.TotalTime) is var seconds) open.Require<UiText>("length").Text = $"{seconds / 60}:{seconds % 60:00}";
        page.Require<UiComponent>("list").AddChild(row);
        return row;
    }

    /// <summary>The pen opens a field in the row's place; the pen again or Enter takes the name.</summary>
    private static void OfferName(UiComponent row, string path, RecordDoc? lesson, HostScreens screens)
    {
        var (open, field, pen) = (row.Require<UiButton>("lesson"), row.Require<UiInput>("newName"), row.Require<UiButton>("renameLesson"));
        var title = open.Require<UiText>("title");
        pen.Visible = lesson is not null;
        // Enter goes through the pen, so that both take the name in one place.
        field.OnSubmit.Add(() => pen.Click());
        pen.OnClick.Add(() =>
        {
            // On the first click the field is still hidden, so nothing is renamed and it only
            // opens. On the second, an empty or unchanged name is passed over, and the title
            // changes only if the file did. The field closes in each of these cases.
            if (field.Visible && field.Text.Trim() is { Length: > 0 } name && name != title.Text && Tried(() => lesson!.Rename(name, path), RenamedNotText)) title.Text = name;
            (field.Visible, open.Visible) = (open.Visible, field.Visible);
            screens.LessonName = null;
            if (!field.Visible) return;
            field.Text = title.Text;
            field.RequestFocus();
        });
        // Kept with the path, since the rows are made anew with the page and only the path tells
        // which one was being renamed.
        field.OnChanged.Add(() => screens.LessonName = (path, field.Text));
        // The page has come back in another layout.
        if (screens.LessonName is not var (lessonInWork, name) || lessonInWork != path) return;
        // The click opens the field but also clears LessonName and puts the old title in, so the
        // kept name is taken out before and written after it.
        pen.Click();
        field.Text = name;
    }

    /// <summary>Asks in the row itself, for the page would cover a question; the bin again takes it back.</summary>
    private static void OfferDeletion(UiComponent page, UiComponent row, string path)
    {
        var confirm = row.Require<UiButton>("confirmDeletion");
        row.Require<UiButton>("deleteLesson").OnClick.Add(() => confirm.Visible = !confirm.Visible);
        confirm.OnClick.Add(() =>
        {
            // If the file couldn't be deleted, the row stays and the user is told by Tried.
            if (!Tried(() => RecordDoc.Delete(path), DeletedNotText)) return;
            row.Dispose();
            TellWhenEmpty(page);
        });
    }

    /// <summary>
    /// Returns false after telling the user when the file system refuses. Other exceptions pass
    /// through to the caller.
    /// </summary>
    private static bool Tried(Action change, int trouble)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, "changing a lesson");
            Tell.Trouble(trouble);
            return false;
        }
    }
}
