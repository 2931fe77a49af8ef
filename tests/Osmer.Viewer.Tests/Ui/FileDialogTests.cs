using Osmer.Ui;
using Osmer.Viewer.Tests.Info;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class FileDialogTests : IDisposable
{
    private readonly InformationBench bench = new();
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-files-").FullName;
    private readonly List<string> chosen = [];

    public FileDialogTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "below"));
        // One ending in capitals and one foreign ending show that the filter ignores case and
        // still leaves out d.txt.
        foreach (var name in new[] { "a.csv", "below/b.csv", "below/c.CSV", "below/d.txt" }) File.WriteAllText(Path.Combine(folder, name), "");
    }

    private FileDlg Sheets => new("Sheets", "csv") { initialDir = folder, AllowsSeveral = true };

    public void Dispose()
    {
        bench.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Where_the_system_has_no_dialog_ours_offers_the_suitable_files_of_each_folder()
    {
        FileDialog.Current.OfSystem = new Answering(null);
        FileDialog.Current.GetOpenFileName(Sheets, chosen.AddRange);
        Click("below", "b.csv", "c.CSV");
        Assert.Null(UIManager.Ui.FindPointOf("d.txt"));
        Click("fileOpen");
        Assert.Equal([Path.Combine(folder, "below", "b.csv"), Path.Combine(folder, "below", "c.CSV")], chosen);
    }

    [Fact]
    public void A_missing_file_keeps_the_dialog_and_giving_up_tells_nobody()
    {
        FileDialog.Current.GetOpenFileName(Sheets, chosen.AddRange);
        UIManager.Ui.Above.Descendants().OfType<UiInput>().Single().Text = "none.csv";
        // The second click needs the cancel button, so it also shows that the missing file left
        // the dialog open.
        Click("fileOpen", "fileCancel");
        Assert.Empty(chosen);
        Assert.False(FileDialog.Current.IsOpen);
    }

    [Fact]
    public void A_name_gets_its_ending_and_replaces_a_file_only_after_a_warning()
    {
        // The answer lacks its ending; with it the path is a.csv, which the constructor has
        // created. The first save therefore only warns, and the second delivers the path.
        FileDialog.Current.OfSystem = new Answering([Path.Combine(folder, "a")]);
        FileDialog.Current.GetSaveFileName(Sheets, chosen.Add);
        Click("fileSave");
        Assert.Empty(chosen);
        Click("fileSave");
        Assert.Equal([Path.Combine(folder, "a.csv")], chosen);
    }

    [Fact]
    public void Asking_for_another_view_cancels_the_dialog()
    {
        FileDialog.Current.GetOpenFileName(Sheets, chosen.AddRange);
        Click("a.csv");
        Osmer.Viewer.Scene.ViewSwitch.Current.changeSubmodel("ANOTHER");
        // The request alone is not enough for the check; a frame runs before the dialog is
        // expected to be gone.
        bench.Body.World.Frame();
        Assert.Empty(UIManager.Ui.Above.Descendants().OfType<UiInput>());
        Assert.Equal((false, 0), (FileDialog.Current.IsOpen, chosen.Count));
    }

    private void Click(params string[] names)
    {
        foreach (var name in names)
        {
            // A click can change what is listed, as opening a folder does, so a frame runs before
            // the next name is looked up.
            bench.Body.World.Frame();
            bench.Click(name);
        }
    }

    private sealed class Answering(IReadOnlyList<string>? paths) : ISystemFileDialog
    {
        public Task<IReadOnlyList<string>?> Show(FileDlg asked, bool saves) => Task.FromResult(paths);
    }
}
