using System.Globalization;
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Courseware;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Opens the recorder, and lists the recorded lessons, the newest first.</summary>
internal static class LessonsPage
{
    private static string Folder => PublicData.instance!.filePath + "Lessons/";

    public static void Fill(UiComponent page, HostScreens screens)
    {
        var record = page.Require<UiButton>("newLesson");
        // A lesson has no steps for a deck's pages; it would show the unseen view behind them.
        record.Enabled = page.Require<UiText>("how").Visible = screens.HasView && PPTController.Instance is null && FrontView.Current?.Row is not null;
        page.Require<UiText>("noView").Visible = !record.Enabled;
        record.OnClick.Add(() =>
        {
            screens.Close();
            RecordPanelController.Instance.ShowRecordPanel(Folder);
        });
        Tick.StartTasklingInvoke(List(page, screens, Folder));
    }

    private static IEnumerator<Step?> List(UiComponent page, HostScreens screens, string folder)
    {
        var paths = Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + RecordDoc.FileEnding) : [];
        page.Require<UiText>("nothing").Visible = paths.Length == 0;
        foreach (var path in paths.OrderByDescending(path => path[..^RecordDoc.FileEnding.Length], StringComparer.Ordinal))
        {
            // A long lesson has many thousand steps.
            var reading = Task.Run(() => RecordDoc.Read(path));
            yield return Step.Of(reading);
            if (page.IsDisposed) yield break;
            AddRow(page, path, reading.Result).OnClick.Add(() =>
            {
                screens.AwaitView();
                PPTPlayerPanel_PC.MakeWay();
                RecordPanelController.Instance.ShowPlayPanel(path);
            });
        }
    }

    private static UiComponent AddRow(UiComponent page, string path, RecordDoc? lesson)
    {
        var row = page.Ui!.Packages.Create("host", "LessonRow");
        row.Name = "lesson";
        var view = lesson?.FirstShot(Folder)?.nounNo is { } number ? SceneManagement.instance.GetNounDBData(number) : null;
        row.Require<UiText>("title").Text = view?.nounName ?? Path.GetFileName(path);
        if (DateTime.TryParseExact(lesson?.CreateTime, RecordDoc.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var when))
            row.Require<UiText>("when").Text = when.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        if (lesson is not null && (int)MathF.Ceiling(lesson.TotalTime) is var seconds) row.Require<UiText>("length").Text = $"{seconds / 60}:{seconds % 60:00}";
        page.Require<UiComponent>("list").AddChild(row);
        return row;
    }
}
