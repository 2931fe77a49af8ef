/*
 * Collects three paths and turns them into a ModelFileChanges with its findings, which go to the
 * read callback. Both the pickers and the confirm button start step routines, so waiting for the
 * window or for the model never blocks the screen. SureOnClick checks the paths, reads the model
 * in a background task, and then takes the sheets; a failure it expects ends in the trouble note,
 * with the screen ready for another try.
 */
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Asks for the model file and the two sheets, and reads them.</summary>
internal sealed class FileScreen
{
    /// <summary>The window needs so long to leave full screen, behind which a system's dialog would open.</summary>
    private const float WindowSeconds = 0.3f;

    private readonly UiComponent screen;
    private readonly Action<ModelFileChanges, List<Finding>> read;

    public FileScreen(UiComponent screen, Action<ModelFileChanges, List<Finding>> read)
    {
        (this.screen, this.read) = (screen, read);
        AddPicker("n0", "n7", AuthorText.PickModel, "fbx");
        AddPicker("n14", "n11", AuthorText.PickSheet, "csv");
        AddPicker("n20", "n19", AuthorText.PickSheet, "csv");
        // The paths are read at the click and passed as plain strings, so edits made while the
        // model loads don't affect the running read.
        screen.Require<UiButton>("n15").OnClick.Add(() => Tick.StartTasklingInvoke(SureOnClick(PathIn("n7"), PathIn("n11"), PathIn("n19"))));
    }

    /// <summary>File managers copy a path in quotes.</summary>
    private string PathIn(string field) => screen.Require<UiInput>(field).Text.Trim().Trim('"');

    private void AddPicker(string button, string field, AuthorText title, string ending) => screen.Require<UiButton>(button).OnClick.Add(() =>
        Tick.StartTasklingInvoke(Pick(screen.Require<UiInput>(field), new FileDlg(title.With(), ending) { TitleText = (int)title })));

    private static IEnumerator<Step?> Pick(UiInput field, FileDlg asked)
    {
        if (ComponentConfig.FullScreen)
        {
            ViewerContext.Current.SetFullScreen?.Invoke(false);
            yield return Step.RealSeconds(WindowSeconds);
        }

        FileDialog.Current.GetOpenFileName(asked, paths => field.Text = paths[0]);
    }

    private IEnumerator<Step?> SureOnClick(string fbx, string parts, string views)
    {
        if (fbx.Length == 0 || parts.Length == 0 || views.Length == 0)
        {
            EngineLog.Write("请填写文件路径");
            TroubleNote.Show(screen, AuthorText.PathsNeeded);
            yield break;
        }

        TroubleNote.Hide(screen);
        var confirm = screen.Require<UiButton>("n15");
        // Keeps a second click from starting another read while this one runs.
        confirm.Enabled = false;
        // Only the names leave the task; the screen is touched again after the wait, in the
        // routine itself.
        var names = Task.Run(() => ModelImporter.Read(fbx).Parts.Select(part => part.Name).ToList());
        yield return Step.Of(names);
        // The panel may have been closed during the wait, and its button must not be touched then.
        if (screen.IsDisposed) yield break;
        // Comes before the result is looked at, so the button works again after a failed read too.
        confirm.Enabled = true;
        // GetResult rethrows the task's own exception, where Result would wrap it in an
        // AggregateException that the filter below doesn't match. That is why it is called first
        // and Result only afterwards.
        try
        {
            // An empty file would offer to delete its whole set.
#pragma warning disable RS0030 // The file has been read.
            if (names.GetAwaiter().GetResult().Count == 0) throw new InvalidDataException(AuthorText.NoMeshes.With(Path.GetFileName(fbx)));
#pragma warning restore RS0030
            var changes = new ModelFileChanges(fbx, names.Result);
            // TakeSheets runs before the callback, as its argument; if it throws, read isn't
            // called and this screen stays with the note.
            read(changes, changes.TakeSheets(parts, views));
            EngineLog.Write($"确定当前选择的Excel和FBX-----当前的FBX路径：{fbx}，当前的Excel路径：{parts}----------{views}-------名词Excel路径----进入删除模型列表界面");
        }
        catch (Exception error) when (error is InvalidDataException or InvalidOperationException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"文件路径或格式错误: {error.Message}");
            TroubleNote.Show(screen, AuthorText.WrongFile, error.Message);
        }
    }
}
