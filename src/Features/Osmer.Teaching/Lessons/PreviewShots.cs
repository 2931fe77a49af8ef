/*
 * Keeps extra snapshots of a recording folder, each as a file plus a table row that ties it to the
 * folder's name. Saving takes the snapshot first and stores it only once the user agrees.
 * Previewing loads the folder's rows, and from then on each key press restores the next one.
 */
using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>Snapshots that a developer saves beside a recording, and steps through with the key F.</summary>
public sealed class PreviewShots(RecordPanelController recorder)
{
    private const string Prefix = "middle";

    private List<nerve_conduction_relation> rows = [];
    private int index;
    /// <summary>
    /// Lets the key be registered only once, however often a preview is started. It stays
    /// registered, so ShowNext itself checks whether there is something to show.
    /// </summary>
    private bool hearsKey;

    /// <summary>
    /// The folder's path ends with a separator, after which GetFileName would find nothing: "a/b/"
    /// has to become "a/b" to give "b".
    /// </summary>
    private string VideoNo => Path.GetFileName(Path.TrimEndingDirectorySeparator(recorder.CurrentRecordDir));

    private static DbRepository<nerve_conduction_relation> Table => DbRepository<nerve_conduction_relation>.OfUser();

    public void SavePreviewData()
    {
        if (!recorder.isTestMode) return;
        var name = Prefix + recorder.NewShotName();
        // Taken before the question is asked, so that it holds the view as it was when the button
        // was pressed.
        var shot = recorder.TakeShot(name);
        UIManager.ShowAlertModule(UIManager.IsHorizontal, Tell.Text(LessonTexts.PreviewQuestion), Tell.Text(LessonTexts.PreviewTitle), Tell.Text(Answers.Keep), Tell.Text(Answers.Discard), () =>
        {
            // The row is added only after the file was saved, so no row names a snapshot that
            // failed to save.
            if (CopyBookMark.Instance.SaveLocalMarkData(recorder.ShotDataPath + name, shot))
                Table.Insert(new() { videoNo = VideoNo, nounNo = name, menuName = "3D模型", menuType = "3dmoxing" });
        }, null);
    }

    public void PreviewCurrentRecordDirMiddleNounNo()
    {
        (rows, index) = ([.. Table.Select(row => row.videoNo == VideoNo)], 0);
        if (rows.Count == 0) osmer_log.error_log("not found Noun from veva_noun table");
        if (!hearsKey) ConcreteEventController.Instance.RegisterKeyCodeEvent(Key.F, ShowNext, true, false);
        hearsKey = true;
    }

    private void ShowNext(KeyboardKeys keys)
    {
        if (rows.Count == 0 || !recorder.IsOpen) return;
        new LessonStage(recorder.CurrentRecordDir).Restore(RecordDoc.ShotOf(new() { AssetName = rows[index].nounNo }, recorder.CurrentRecordDir));
        // Starts over after the last: three rows give 0, 1, 2, 0. The check for no rows above also
        // keeps this from dividing by zero.
        index = (index + 1) % rows.Count;
    }
}
