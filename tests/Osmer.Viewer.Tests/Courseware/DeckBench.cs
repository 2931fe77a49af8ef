/*
 * Gives the courseware tests a deck on disk and a viewer to play it in. The constructor sets up
 * the viewer and plugs the courseware into it; Play then writes the control file and a picture for
 * each page, and Open shows the deck and waits for page 1. From there the derived tests act
 * through Tap, Wait and the bench, and read the state from Player.
 */
using Osmer.Courseware;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Ui;

namespace Osmer.Viewer.Tests.Courseware;

/// <summary>Writes a small deck and plays it, with no body behind it.</summary>
[Collection("Loudspeaker")]
public abstract class DeckBench : IDisposable
{
    /// <summary>
    /// Lengths are in the units of the control file, here a page of 100 by 50. Shape 2 names no x
    /// or y.
    /// </summary>
    private const string Pictures = """<Images><Image shapeId="1" Filename="a.png" x="40" y="20" w="20" h="10"/><Image shapeId="2" Filename="a.png" w="10" h="10"/></Images>""";

    protected static readonly byte[] Png = new Picture(2, 2).ToPng();

    private protected readonly InterfaceFixture bench = new();
    private protected readonly Deck deck;

    protected DeckBench()
    {
        deck = new Deck(Deck.TeachersFolder, "my deck");
        // Both fixtures enter the gestures, and each key would come twice.
        _ = bench.Scenes;
        EventController.Instance.Exit();
        SceneCommands.Register(HostCommands.Current);
        CoursewareEntry.PlugIn(new Wiring(bench.Viewer.Context.Neighbours));
        // The body behind the deck waits its turn for ever.
        bench.Viewer.Context.Neighbours.Loader = new BusyLoader();
    }

    protected static PPTController Player => PPTController.Instance!;

    public void Dispose()
    {
        bench.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static string Page(params string[] steps) => $"<Slide>{Pictures}<Animtions>{string.Concat(steps.Select(step => $"<Animation {step}/>"))}</Animtions></Slide>";

    /// <summary>The step that brings a shape at once.</summary>
    protected static string Enter(int shape) => $"""<Animation shapeId="{shape}" action="entr" type="noClick"/>""";

    protected void Play(params string[] pages)
    {
        SafeFile.Write(Path.Combine(deck.Folder, SlideDoc.FileName), $"""<SlideDoc width="100" height="50">{string.Concat(pages)}</SlideDoc>""");
        // Page folders are numbered from 1, like the pages themselves.
        for (var page = 1; page <= pages.Length; page++) SafeFile.Write(Path.Combine(deck.Folder, $"{page}", "a.png"), Png);
        Open();
    }

    protected void Open()
    {
        PPTPlayerPanel_PC.Open(deck);
        // Waits for page 1, so the deck needs at least one page.
        bench.Scenes.WaitFor(() => PPTController.Instance is { pageNum: 1 });
        bench.Viewer.Frames();
    }

    /// <summary>
    /// The press lasts one frame, and half a second passes after the release before the caller
    /// looks at the result.
    /// </summary>
    protected void Tap(float x, float y)
    {
        var input = bench.Viewer.World.Input;
        input.MouseMove(new(x, y));
        input.MouseDown(MouseButton.Left);
        bench.Viewer.Frames();
        input.MouseUp(MouseButton.Left);
        Wait(0.5);
    }

    /// <summary>
    /// Counts 60 frames to a second, so Wait(0.5) runs 30; a fraction of a frame is cut off.
    /// </summary>
    protected void Wait(double seconds) => bench.Viewer.Frames((int)(seconds * 60));

    private sealed class BusyLoader : IModelLoader
    {
        public bool IsNeedWaitToloadAPP() => true;
    }
}
