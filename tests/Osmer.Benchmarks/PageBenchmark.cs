/*
 * Measures how fast a canvas shows a page that is filled by one background picture. Run writes a
 * white page to a temporary folder, loads it through a slide, and plays frames until loading is
 * over, so that the measured calls only show it.
 */
using System.Numerics;
using Osmer.Core;
using Osmer.Courseware;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>A page of a deck whose picture was scaled ahead is only copied.</summary>
public static class PageBenchmark
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-page-").FullName;
        var world = new World();
        _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore(), null);
        Tick.Initialize(new Entity(world));
        SafeFile.Write(Path.Combine(folder, "1", "page.png"), new Picture(1920, 1080, [.. Enumerable.Repeat(byte.MaxValue, 1920 * 1080 * 4)]).ToPng());
        using var slide = new SlideObject(new PageFiles(folder, "", 1));
        var ground = slide.BackGround;
        (ground.Source, ground.Place, ground.IsShown) = (slide.Load("page.png", new Vector2(1920, 1080)), PPTGlobal.BgImageRect, true);
        while (slide.IsLoading) world.Frame();

        using var canvas = new PageCanvas(world);
        Measure.Print("a full page of a deck", 101, 1, () =>
        {
            // The shift goes from s to 3 - s and back, so no two calls in a row show the same
            // page.
            ground.Shift = Vector3.UnitX * 3 - ground.Shift;
            canvas.Show(slide.Pictures);
        });
        Directory.Delete(folder, true);
    }
}
