/*
 * Hands the painting feature to the rest of the viewer through its registries. One shared set of
 * boards serves the neighbours, the check for unsaved work, the older views and the toolbar, while
 * the two scene functions are registered as factories. PlugIn itself only stores objects and
 * callbacks; the callbacks look up the boards of a scene when they are run.
 */
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;

namespace Osmer.Painting;

/// <summary>Registers the boards that are painted on, and the pictures beside the body.</summary>
public static class PaintingEntry
{
    public static void PlugIn(Wiring wiring)
    {
        var boards = PaintBoards.Current;
        wiring.Neighbours.PaintBoards = boards;
        wiring.Scenes.AddFunction((view, line) => new PaintMapFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new ImportImageFunction(view, line.Id, line.IsOn));
        LoadMarker.Instance.Props.Add(new BoardsInLesson());
        // A scene without boards gives null, and the comparison with true turns that into "nothing
        // unsaved".
        UnsavedWork.Current.Add(new(scene => boards.Of(scene)?.Store.HasUnsaved == true)
        {
            HoldsLayout = scene => boards.Of(scene)?.Store.HasDrawings == true,
            Saved = scene => boards.Of(scene)?.Store.NoteSaved(),
        });

        // They stay on the device; only where they lie would be lost.
        UnsavedWork.Current.Add(new(_ => false)
        {
            HoldsLayout = scene => scene.FunctionsOfViews<ImportImageFunction>().Any(pictures => pictures.listImages.Any(slot => slot.IsTaken)),
        });
        wiring.OlderViews.Leaving += boards.LeaveOlderView;
        var tools = ToolbarFeatures.Current.Tools;
        // When no board can be opened in front, the null is passed over and the tool does nothing
        // more.
        tools[MainTool.PaintMap] = () => boards.OpenInFront()?.Enter();
        tools[MainTool.PaintMapSave] = () => boards.OpenInFront()?.OnSaveAllAndClearClick();
    }
}
