using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Lets the user choose files to open, or a name to save under: in the system's dialog, or in our own where there is none.</summary>
public sealed class FileDialog
{
    private string lastFolder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    public static FileDialog Current => ViewerContext.Current.Shared<FileDialog>();

    /// <summary>None in scripts, which can only work our own.</summary>
    public ISystemFileDialog? OfSystem { get; set; }

    /// <summary>While it is, a further request is passed over.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Calls back with at least one file; not at all when the user gives up.</summary>
    public void GetOpenFileName(FileDlg ofd, Action<IReadOnlyList<string>> chosen) => Tick.StartTasklingInvoke(Ask(ofd, saves: false, chosen));

    /// <summary>Calls back with a path that is free, or that the user has agreed to replace; not at all when he gives up.</summary>
    [Offered]
    public void GetSaveFileName(FileDlg ofd, Action<string> chosen) => Tick.StartTasklingInvoke(Ask(ofd, saves: true, paths => chosen(paths[0])));

    private IEnumerator<Step?> Ask(FileDlg asked, bool saves, Action<IReadOnlyList<string>> chosen)
    {
        if (IsOpen) yield break;
        IsOpen = true;
        asked = asked with { initialDir = Array.Find([asked.initialDir, lastFolder], Directory.Exists) ?? Environment.CurrentDirectory };
        var shown = OfSystem?.Show(asked, saves);
        if (shown is not null) yield return Step.Of(shown);
        var paths = shown?.Result;
        if (saves && paths is [var bare] && !asked.Offers(bare))
        {
            // The system's dialog hasn't asked about the name with its ending: where that is taken, ours does.
            var whole = $"{bare}.{asked.filter[0]}";
            asked = asked with { initialDir = Path.GetDirectoryName(whole), file = Path.GetFileName(whole) };
            paths = Path.Exists(whole) ? null : [whole];
        }

        if (paths is null)
        {
            // What is chosen is meant for this view, so the dialog goes with it: when the next is asked for, or one comes back.
            var (form, openedOver) = (new FileForm(asked, saves), FrontView.Identity);
            ViewSwitch.Current.Asked += form.Cancel;
            yield return Step.Until(() => form.Chosen is not null || !Equals(openedOver, FrontView.Identity));
            ViewSwitch.Current.Asked -= form.Cancel;
            if (form.Chosen is null) form.Cancel();
            paths = form.Chosen!;
        }

        IsOpen = false;
        if (paths.Count == 0) yield break;
        lastFolder = Path.GetDirectoryName(paths[0]) ?? lastFolder;
        chosen(paths);
    }
}
