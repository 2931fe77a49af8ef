using Osmer.Core;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Gallery;

/// <summary>The gallery's sheet of the viewer's own controls, in a scene that has nothing else.</summary>
public sealed class PickerSheet : IDisposable
{
    private readonly ViewScene scene;

    public PickerSheet(UiSystem ui)
    {
        var samples = new PickerSamples(ui.Packages.Branch == "en");
        UIManager.IsHorizontal = !ui.IsPortrait;
        scene = new ViewScene(new SceneRecipe(nameof(ViewScene), []), "Pickers", "Pickers");
        var view = new EmptyView(scene);
        var (marks, regions) = (new MarkMenu(view), new RegionMenu(view));
        marks.Start();
        regions.Start();
        // A menu finds its place when it is filled, so it must be there by then.
        scene.UiManager.DisplayAllPanel();
        marks.InitializeData(samples.Marks, samples.Say("视野", "View"), "");
        regions.InitializePanelList(samples.Regions);

        var panel = ui.Panels.Create(ui.Packages.Create("gallery", "Pickers"), "Pickers", scene.SceneRoot);
        // Among the pages and below the menus, which would else lie under it.
        PanelRect.Of(panel).DrawnIn = scene.UiManager.UIPageRoot;
        foreach (var dropdown in panel.GetAllInChildren<UIDropdown>()) dropdown.AddOptions(samples.Muscles);
        var toggles = panel.GetInChildren<UIToggleManager>()!;
        toggles.CreateUIToggleGroup(panel, samples.Layers.Select((title, index) => new ToggleDefinition(index + 1, title)), null);
        toggles.ChangeToggle(0);
        panel.FindDeep("Regions")!.Get<PanelButton>()!.OnClick.Set(() => regions.UiDisplay(true));
    }

    /// <summary>Adds the sheet, and as much of a viewer as it needs: no content, no server, no host.</summary>
    public static void AddTo(UiGallery gallery, UiSystem ui, World world)
    {
        var folder = Path.Combine(Path.GetTempPath(), "osmer-gallery");
        var context = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore(), new NoHostLink());
        context.Neighbours.Ui = new UserInterface();
        context.Neighbours.Ui.InitExtension();
        gallery.Add("Pickers", () => new PickerSheet(ui));
    }

    public void Dispose()
    {
        scene.SceneRoot.DestroyNow();
        scene.UiManager.Dispose();
    }

    private sealed class EmptyView(BaseOsmerScene scene) : BaseModelView(scene, FunctionID.ModelView_NULL, 0, 0, 0, 0);

    private sealed class MarkMenu(BaseModelView view) : BaseMultiStyleListFunction(view, FunctionID.ScanModel, true);

    private sealed class RegionMenu(BaseModelView view) : BaseProgressiveListFunction(view, FunctionID.CFD, true);
}
