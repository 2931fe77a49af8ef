/*
 * Builds a viewer whose interface reads from a temporary folder, in which the real files are
 * linked and the panels copied. The constructor sets things up in a fixed order: language tables
 * and screen size, then the interface system, then the neighbours that the viewer calls. Tests
 * write their own panels, act through Click and Press, which feed the world's input and run
 * frames, and read the result through Shown and Texts.
 */
using Osmer.Content;
using Osmer.Ui;
using Osmer.Viewer.Tests.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

/// <summary>A viewer with the real panels on a screen, and room for panels and components that a test writes.</summary>
public sealed class InterfaceFixture : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-ui-").FullName;
    private SceneFixture? scenes;

    public InterfaceFixture(bool isLandscape = true, int width = 1024, int height = 768, bool hasCover = false)
    {
        // Host is set already, since property initialisers run before the constructor's body.
        Viewer = new TestViewer(Host);
        foreach (var item in Directory.EnumerateFileSystemEntries(UiFolder.Find()))
        {
            // Panels are copied further down because tests write among them; through a link, such
            // a file would land in the real folder. The same holds for Write: other items belong
            // in folders that the real one does not have.
            if (Path.GetFileName(item) == "panels") continue;
            File.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(item)), item);
        }
        Directory.CreateDirectory(Path.Combine(folder, "panels"));
        foreach (var file in Directory.EnumerateFiles(Path.Combine(UiFolder.Find(), "panels"))) File.Copy(file, Path.Combine(folder, "panels", Path.GetFileName(file)));

        LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(Viewer.Context.Files.Packaged, "LanguageConfig"));
        Viewer.World.Screen.Resize(width, height);
        Ui = new UiSystem(Viewer.World, folder);
        // Has to come before Neighbours.Ui is read below, as it plugs in the interface found
        // there.
        UserInterface.PlugIn(Viewer.Context.Neighbours);
        Viewer.Context.Neighbours.PointerOverUi = new PointerOverUi(Ui);
        var @interface = Viewer.Context.Neighbours.Ui;
        @interface.SetRoot(new Entity(Viewer.World, "UIRoot"));
        @interface.Initialize();
        @interface.InitExtension();
        UIManager.InitScreenOrientation(isLandscape);
        EventController.Instance.Enter();
        if (!hasCover) ProductLoadingManager.Instance.CurrentLoadingStyle = LoadingStyle.None;
    }

    public TestHost Host { get; } = new();

    public TestViewer Viewer { get; }

    public UiSystem Ui { get; }

    /// <summary>The viewer's scenes, over the base scene.</summary>
    public SceneFixture Scenes => scenes ??= new SceneFixture(viewer: Viewer);

    /// <summary>What a person can read on the screen.</summary>
    public string Texts => string.Join('|', Shown<UiText>().Select(text => text.Text).Where(text => text.Length > 0));

    public void Write(string item, string xml)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, item))!);
        File.WriteAllText(Path.Combine(folder, item + ".xml"), xml);
    }

    /// <summary>Writes an empty panel for each name, all driven by one class.</summary>
    public void WritePanels<T>(params string[] names) where T : BasePanel, new()
    {
        foreach (var name in names) Write("panels/" + name, "<box><text text=\"" + name + "\"/></box>");
        // One registration serves all the names, as it is made for the class and not for a panel.
        PanelClasses.Current.Add<T>();
    }

    public IEnumerable<T> Shown<T>() where T : UiObject
    {
        // Brings the interface up to date first, so a change is seen even when no frame has run
        // since.
        Ui.Update();
        return Ui.Pages.Descendants().Concat(Ui.Panels.Root.Descendants()).OfType<T>().Where(node => node.IsShown);
    }

    public void Click(string name)
    {
        var point = Ui.FindPointOf(name) ?? throw new InvalidOperationException($"There is no '{name}' among {Texts}.");
        var input = Viewer.World.Input;
        // The interface and the input count height from opposite edges: on a screen 768 high, a
        // point at 100 becomes 668.
        input.MouseMove(point with { Y = Viewer.World.Screen.Height - point.Y });
        Viewer.Frames();
        input.MouseDown(MouseButton.Left);
        // Press and release fall into separate frames, so each is seen by itself.
        Viewer.Frames();
        input.MouseUp(MouseButton.Left);
        Viewer.Frames();
    }

    public void Press(Key key)
    {
        Viewer.World.Input.KeyDown(key);
        Viewer.Frames();
        Viewer.World.Input.KeyUp(key);
        Viewer.Frames();
    }

    public void Dispose()
    {
        // The viewer goes first, while its files still exist. Deleting the folder removes the
        // links and not what they point to.
        Viewer.Dispose();
        Directory.Delete(folder, true);
    }
}
