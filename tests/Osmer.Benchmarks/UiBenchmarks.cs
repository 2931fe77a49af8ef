/*
 * Times frames of a grid of 125 rows in three cases: another look, another title in one row, and
 * no change. Run builds the grid and runs one frame, then hands each case to Measure as an action
 * that gets the number of the run. Measure prints the median, best and worst beside a goal, which
 * is only shown, not enforced.
 */
using System.Diagnostics;
using Osmer.Engine;
using Osmer.Ui;

/// <summary>How long the 2D interface takes: 500 visible nodes, drawn anew, with one changed row, and unchanged.</summary>
public static class UiBenchmarks
{
    private const int Rows = 125;

    public static void Run()
    {
        var world = new World();
        world.Screen.Resize(1280, 720);
        var ui = new UiSystem(world, UiFolder.Find());
        var grid = new UiComponent { Flow = Flow.Grid, Columns = 9, Gap = 8f };
        grid.Stretch();
        ui.Pages.AddChild(grid);
        for (var i = 0; i < Rows; i++)
        {
            var row = (UiButton)ui.Packages.Create("gallery", "Row");
            row.Title = $"股直肌 {i}";
            grid.AddChild(row);
        }

        Frame(world);
        Console.WriteLine($"{grid.Descendants().Count()} nodes");
        Measure("full redraw", 8, 60, i => ui.Theme.Look = i % 2 == 0 ? UiLook.Black : UiLook.White, world);
        Measure("changed row", 0.5, 400, i => ((UiButton)grid.GetChildAt(i % Rows)).Title = $"股二头肌 {i % 7}", world);
        Measure("unchanged frame", 0.05, 2000, _ => { }, world);
    }

    private static void Measure(string what, double goal, int times, Action<int> change, World world)
    {
        var took = new List<double>();
        for (var i = 0; i < times; i++)
        {
            change(i);
            // The clock starts after the change, so work done within the change itself isn't
            // counted.
            var start = Stopwatch.GetTimestamp();
            Frame(world);
            // The first quarter only warms up: of 60 runs, 15 are dropped and 45 kept.
            if (i >= times / 4) took.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        // The figures below are read by position, so they need the sorted order; of 45 values,
        // index 22 is the median.
        took.Sort();
        Console.WriteLine($"{what}: {took[took.Count / 2]:F3} ms (goal {goal} ms, best {took[0]:F3}, worst {took[^1]:F3})");
    }

    private static void Frame(World world)
    {
        world.Clock.Advance(1 / 60.0);
        world.Frame();
    }
}
