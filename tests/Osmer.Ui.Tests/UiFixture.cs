using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui.Tests;

/// <summary>An interface over an empty world, 1024 x 768 pixels (half the design size), with panels written by the test.</summary>
public sealed class UiFixture : IDisposable
{
    public const float Scale = 0.5f;

    private readonly string folder = Directory.CreateTempSubdirectory("ui%20#").FullName;

    public UiFixture()
    {
        foreach (var file in new[] { "theme.json", "styles.xml" }) File.Copy(Path.Combine(UiFolder.Find(), file), Path.Combine(folder, file));
        Directory.CreateSymbolicLink(Path.Combine(folder, "icons"), Path.Combine(UiFolder.Find(), "icons"));
        World.Screen.Resize(1024, 768);
        Ui = new UiSystem(World, folder);
    }

    public World World { get; } = new();

    public UiSystem Ui { get; }

    public void Write(string path, string xml)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
        File.WriteAllText(Path.Combine(folder, path), xml);
    }

    /// <summary>Shows a component as large as the window.</summary>
    public UiComponent Show(string xml)
    {
        Write($"Test/Page{Ui.Pages.ChildCount}.xml", xml);
        var page = Ui.Packages.Create("Test", $"Page{Ui.Pages.ChildCount}");
        page.Stretch();
        Ui.Pages.AddChild(page);
        Frames(1);
        return page;
    }

    public void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            World.Clock.Advance(1 / 60.0);
            World.Frame();
        }
    }

    /// <summary>Clicks the middle of an object, as a person would: twice in a row is no double click.</summary>
    public void Click(UiObject target)
    {
        MoveTo(target);
        while (!Ui.Pointers.TakesClick(target.ToRoot(target.Size / 2f) * Ui.Scale)) Frames();
        World.Input.MouseDown(MouseButton.Left);
        Frames(2);
        World.Input.MouseUp(MouseButton.Left);
        Frames(2);
    }

    public void MoveTo(UiObject target) => MoveTo(target.ToRoot(target.Size / 2f));

    /// <summary>Moves the mouse to a point in design units from the top left.</summary>
    public void MoveTo(Vector2 point)
    {
        World.Input.MouseMove(Ui.ToScreen(point));
        Frames(1);
    }

    public void Dispose() => Directory.Delete(folder, true);
}
