/*
 * Measures how long the server prepares for a search, then a result page with 5,000 entries. Run
 * awaits PrintIndex first, so that server is gone before the world and its interface are made. The
 * page gets its results once; the timed calls then ask for an instance or scroll, and each ends
 * with a frame of the same world.
 */
using System.Diagnostics;
using System.Numerics;
using Osmer.ContentServer;
using Osmer.Engine;
using Osmer.Search;
using Osmer.Ui;

namespace Osmer.Benchmarks;

/// <summary>How long the server takes to get ready for the first search, and 5,000 results to stand and to scroll.</summary>
public static class SearchBenchmark
{
    public static async Task Run()
    {
        await PrintIndex();
        var world = new World();
        world.Screen.Resize(1280, 720);
        var ui = new UiSystem(world, UiFolder.Find());
        world.Draw += () => { };
        SearchSceneFunction.Bind(ui.Packages);
        var page = ui.Packages.Create<StSubTextView>(SearchSceneFunction.Package, nameof(StSubTextView));
        page.Stretch();
        ui.Pages.AddChild(page);
        page.Results = new([.. Enumerable.Range(0, 5000).Select(i => new SearchResDefinition { ResName = $"股骨 {i}" })], "股", SearchType.All, "");
        Measure.Print("5,000 results stand", 20, 100, () =>
        {
            page.InstanceRequest();
            Frame();
        });
        Measure.Print("a frame of scrolling through them", 200, 16, () =>
        {
            // The position grows by 120 from where the last call left it, so that the frames don't
            // repeat one view.
            page.Require<UiList>("contentList").Scroller!.Position += new Vector2(0, 120);
            Frame();
        });

        void Frame()
        {
            world.Clock.Advance(1 / 60.0);
            world.Frame();
        }
    }

    /// <summary>Once, as in a session: most of it is read and compiled for the first time.</summary>
    private static async Task PrintIndex()
    {
        var packaged = Path.Combine(UiFolder.Find(), "..", "..", "build", "packaged");
        // Without the packaged folder this figure is left out, and the rest still runs.
        if (!Directory.Exists(packaged)) return;
        var folder = Directory.CreateTempSubdirectory("osmer-search-").FullName;
        // The block ends the server before the folder it was given is deleted.
        await using (var server = new Server(folder, shipped: packaged))
        {
            var start = Stopwatch.GetTimestamp();
            await server.PrepareSearch("zh_cn");
            Measure.Print("the first search gets ready", 1500, [Stopwatch.GetElapsedTime(start).TotalMilliseconds]);
        }

        Directory.Delete(folder, recursive: true);
    }
}
