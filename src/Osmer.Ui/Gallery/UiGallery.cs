using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Shows every control in every state, and some of the design's screens. Left and right turn the pages,
/// T changes the look, L the language, O the layout.
/// </summary>
public sealed class UiGallery
{
    private const string Package = "gallery";

    private static readonly string[] pages = ["Controls", "Anatomy", "Dialog", "Lists", "Cover"];

    private readonly UiSystem ui;
    private readonly World world;
    private readonly List<string> sheets = [.. pages];
    private readonly Dictionary<string, Func<IDisposable>> added = [];
    private IDisposable? shownSheet;
    private int page;

    public UiGallery(UiSystem ui, World world)
    {
        this.ui = ui;
        this.world = world;
        world.InputReady += ReadKeys;
        Show(pages[0]);
    }

    public static IReadOnlyList<string> Pages => pages;

    /// <summary>Adds a sheet that the program puts on the screen itself, and takes away when it is disposed.</summary>
    public void Add(string name, Func<IDisposable> show)
    {
        sheets.Add(name);
        added[name] = show;
    }

    public void Show(string name)
    {
        page = Math.Max(0, sheets.IndexOf(name));
        shownSheet?.Dispose();
        ui.Pages.RemoveChildren(dispose: true);
        // The colour of the picture behind, which is not there.
        var ground = new UiShape { Fill = ui.Theme.Role("coverTop") };
        ground.Stretch();
        ui.Pages.AddChild(ground);
        shownSheet = added.GetValueOrDefault(name)?.Invoke();
        if (shownSheet is not null) return;
        var shown = ui.Packages.Create(Package, pages[page]);
        shown.Stretch();
        ui.Pages.AddChild(shown);
        if (shown.GetChild("samples") is UiComponent samples) ControlSheet.Fill(shown, samples);
        if (shown.GetChild("lists") is not null) ListSheet.Fill(shown);
    }

    private void ReadKeys()
    {
        if (ui.Focus.WantsText) return;
        var input = world.Input;
        if (input.KeyPressed(Key.T)) ui.Theme.Look = (UiLook)(((int)ui.Theme.Look + 1) % 3);
        else if (input.KeyPressed(Key.Right)) page = (page + 1) % sheets.Count;
        else if (input.KeyPressed(Key.Left)) page = (page + sheets.Count - 1) % sheets.Count;
        else if (input.KeyPressed(Key.L)) ui.Packages.Branch = ui.Packages.Branch == "en" ? "ch" : "en";
        else if (input.KeyPressed(Key.O)) ui.DesignSize = ui.IsPortrait ? UiSystem.LandscapeSize : UiSystem.PortraitSize;
        else return;
        Show(sheets[page]);
    }
}
