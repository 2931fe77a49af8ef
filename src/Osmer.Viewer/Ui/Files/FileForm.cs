/*
 * Lists one folder and lets the user choose files to open or a path to save to. The constructor
 * wires the controls and shows the first folder through Enter, which is also the way into each
 * later one. Pick and the name field prepare a choice, Confirm judges it, and End publishes it in
 * Chosen and takes the dialog down. The remark controller shows what is wrong and also remembers
 * that the user has been told a name is taken.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Our own file dialog: the entries of one folder, and a field that takes a name or a whole path.</summary>
internal sealed class FileForm
{
    private readonly UiComponent root = UIManager.Ui.Packages.Create("Files", "FileDialog");
    private readonly FileDlg asked;
    private readonly bool saves;
    private readonly UiList list;
    private readonly UiInput name;
    private readonly UiController remark;
    /// <summary>
    /// The rows of the list by index; Render, Pick and Confirm look their rows up here, so it has
    /// to change together with the list's ItemCount.
    /// </summary>
    private FileSystemInfo[] entries = [];
    /// <summary>
    /// The last folder that could be read, and the base for relative names. It starts as
    /// asked.initialDir, which has to be an absolute path, because Path.GetFullPath refuses any
    /// other base.
    /// </summary>
    private string folder;

    public FileForm(FileDlg asked, bool saves)
    {
        (this.asked, this.saves, folder) = (asked, saves, asked.initialDir!);
        (list, name, remark) = (root.Require<UiList>("entries"), root.Require<UiInput>("fileName"), root.RequireController("Remark"));
        root.Stretch();
        UIManager.Ui.Above.AddChild(root);
        ShowHeading();
        MultiLanguageSystem.Instance.AddUpdateListener(ShowHeading);
        root.RequireController("Saves").SelectedIndex = saves ? 1 : 0;
        // GetDirectoryName gives null at a root, so there the button only reads the same folder
        // again.
        root.Require<UiButton>("folderUp").OnClick.Add(() => Enter(Path.GetDirectoryName(folder) ?? folder));
        root.Require<UiButton>("fileCancel").OnClick.Add(Cancel);
        root.Require<UiButton>(saves ? "fileSave" : "fileOpen").OnClick.Add(Confirm);
        list.Selection = asked.AllowsSeveral && !saves ? SelectionKind.Several : SelectionKind.Single;
        list.ItemRenderer = Render;
        list.OnClickItem.Add(Pick);
        name.Text = asked.file;
        name.OnChanged.Add(() => Say(Remark.None));
        name.OnSubmit.Add(Confirm);
        name.RequestFocus();
        Enter(folder);
    }

    /// <summary>In the order of the controller's pages.</summary>
    private enum Remark
    {
        None,
        Missing,
        Unreadable,
        Taken,
    }

    /// <summary>Null while it is open, empty when the user gave up.</summary>
    public IReadOnlyList<string>? Chosen { get; private set; }

    public void Cancel() => End([]);

    private void ShowHeading() =>
        root.Require<UiText>("heading").Text = asked.TitleText is { } number ? MultiLanguageSystem.Instance.GetTxtContent(number) : asked.title;

    /// <summary>
    /// Shows another folder. The entries are read completely before anything is assigned, so a
    /// folder that can't be read leaves the old rows and the old folder in use and only sets the
    /// remark.
    /// </summary>
    private void Enter(string wanted)
    {
        try
        {
            entries =
            [
                .. new DirectoryInfo(wanted).EnumerateFileSystemInfos()
                    .Where(entry => !entry.Attributes.HasFlag(FileAttributes.Hidden) && (entry is DirectoryInfo || asked.Offers(entry.Name)))
                    .OrderBy(entry => entry is FileInfo).ThenBy(entry => entry.Name, StringComparer.OrdinalIgnoreCase),
            ];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Say(Remark.Unreadable);
            return;
        }

        // Without the trim, going up from "/a/b/" would lead to "/a/b", the same folder. A root
        // keeps its separator.
        root.Require<UiText>("folder").Text = folder = Path.TrimEndingDirectorySeparator(wanted);
        root.Require<UiText>("nothing").Visible = entries.Length == 0;
        // The selection holds indexes into the old entries, so it goes before the new count comes.
        list.ClearSelection();
        list.ItemCount = entries.Length;
        list.ScrollToItem(0);
        Say(Remark.None);
    }

    private void Render(int index, UiObject item)
    {
        if (item is UiButton row) (row.Title, row.Icon) = (entries[index].Name, entries[index] is DirectoryInfo ? "folder" : "file");
    }

    private void Pick(UiEvent click)
    {
        if (entries[click.Index] is DirectoryInfo below)
        {
            Enter(below.FullName);
            return;
        }

        // With single selection the name goes into the field and Confirm resolves it there. With
        // several the field is emptied, since Confirm looks at the selected rows only when nothing
        // is typed.
        name.Text = list.Selection == SelectionKind.Single ? entries[click.Index].Name : "";
        Say(Remark.None);
    }

    /// <summary>
    /// Typed text goes before selected rows. A folder is entered rather than chosen, whether the
    /// dialog opens or saves.
    /// </summary>
    private void Confirm()
    {
        var typed = name.Text.Trim();
        if (typed.Length == 0)
        {
            if (!saves && list.SelectedIndex >= 0) End([.. list.SelectedIndexes.Select(index => entries[index].FullName)]);
            else name.RequestFocus();
            return;
        }

        // A relative name is resolved against the shown folder: "../b" in "/home/a" gives
        // "/home/b". An absolute path stands for itself.
        var path = Path.GetFullPath(typed, folder);
        if (Directory.Exists(path))
        {
            // Puts the suggested name back, or the folder just typed would be looked for again
            // inside itself at the next press.
            name.Text = asked.file;
            Enter(path);
        }
        else if (saves)
        {
            // A name that the filter doesn't offer gets the filter's first entry as its ending:
            // "plan" becomes "plan.txt" if that entry is "txt".
            Save(asked.Offers(path) ? path : $"{path}.{asked.filter[0]}");
        }
        else if (File.Exists(path))
        {
            End([path]);
        }
        else
        {
            Say(Remark.Missing);
        }
    }

    /// <summary>A name that is taken needs a second press.</summary>
    private void Save(string path)
    {
        // The Taken remark is the memory of the first press. Typing, picking a file or entering a
        // folder clears it, so the second press has to follow with nothing of that between.
        if (!Directory.Exists(Path.GetDirectoryName(path))) Say(Remark.Unreadable);
        else if (File.Exists(path) && remark.SelectedIndex != (int)Remark.Taken) Say(Remark.Taken);
        else End([path]);
    }

    private void Say(Remark what) => remark.SelectedIndex = (int)what;

    private void End(IReadOnlyList<string> paths)
    {
        Chosen = paths;
        // The language system outlives the dialog and would otherwise go on calling ShowHeading on
        // a disposed root.
        MultiLanguageSystem.Instance.RemoveUpdateListener(ShowHeading);
        root.Dispose();
    }
}
