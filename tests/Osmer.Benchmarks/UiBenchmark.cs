/*
 * Times frames of an interface that holds a grid of 125 rows, then the making of a row and the
 * opening of a dropdown. Run builds the grid once and varies what happens before each frame: a new
 * look for all of it, a new title for one row, or nothing. Frames go through Frame, which first
 * moves the clock on by a sixtieth of a second.
 */
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Benchmarks;

/// <summary>How long the 2D interface takes with 500 visible nodes: drawn anew, with one changed row, and unchanged.</summary>
public static class UiBenchmark
{
    private const int Rows = 125;

    public static void Run()
    {
        var world = new World();
        world.Screen.Resize(1280, 720);
        var ui = new UiSystem(world, UiFolder.Find());
        // The interface is only painted for somebody who draws it.
        world.Draw += () => { };
        var grid = new UiComponent { Flow = Flow.Grid, Columns = 9, Gap = 8f };
        grid.Stretch();
        ui.Pages.AddChild(grid);
        for (var i = 0; i < Rows; i++)
        {
            var row = (UiButton)ui.Packages.Create("gallery", "Row");
            row.Title = $"股直肌 {i}";
            grid.AddChild(row);
        }

        var turn = 0;
        Frame(world);
        Measure.Print("all of the interface drawn anew", 60, 8, () =>
        {
            ui.Theme.Look = turn++ % 2 == 0 ? UiLook.Black : UiLook.White;
            Frame(world);
        });
        // Row and title come from one counter: at 60, row 60 gets the number 61 % 7 = 5, and at
        // 185 it gets 186 % 7 = 4. So a row that comes round again after 125 turns still changes.
        Measure.Print("a changed row", 400, 0.5, () =>
        {
            ((UiButton)grid.GetChildAt(turn++ % Rows)).Title = $"股二头肌 {turn % 7}";
            Frame(world);
        });
        Measure.Print("a frame without changes", 2000, 0.05, () => Frame(world));
        Measure.Print("making a row from its file", 400, double.PositiveInfinity, () => ui.Packages.Create("gallery", "Row"));
        grid.Dispose();
        OpenDropdown(ui, world);
    }

    private static void OpenDropdown(UiSystem ui, World world)
    {
        var dropdown = ui.Panels.Create(ui.Packages.Create("CommonPackage", "Dropdown"), "Dropdown").AddComponent<UIDropdown>();
        dropdown.Node.Size = new(560f, 88f);
        dropdown.AddOptions(Enumerable.Range(0, 300).Select(i => $"股直肌 {i}"));
        Measure.Print("a dropdown of 300 entries opens and goes", 20, 50, () =>
        {
            // One call covers two frames, one with the list shown and one after it is destroyed.
            dropdown.Show();
            Frame(world);
            dropdown.DestroyList();
            Frame(world);
        });
    }

    private static void Frame(World world)
    {
        world.Clock.Advance(1 / 60.0);
        world.Frame();
    }
}
