/*
 * Connects the user interface and the scene management with the neighbours, then registers the
 * anatomy view and the basic functions for handling a model. Each registration is a factory that
 * gets its view or scene and the table line, from which it takes the id, whether it starts
 * switched on and, for some, a setting.
 */
using Osmer.Information;
using Osmer.Viewer.Search;

namespace Osmer.Viewer;

/// <summary>Puts the features that are built into the places where the core looks for them; call it before the start.</summary>
public static class Features
{
    public static void PlugIn(Neighbours neighbours)
    {
        UserInterface.PlugIn(neighbours);
        // Hands the neighbours the shared scene management.
        neighbours.Scenes = SceneManagement.instance;
        AddToScenes(SceneFeatures.Current);
    }

    /// <summary>The views and functions that the scene table may name.</summary>
    private static void AddToScenes(SceneFeatures features)
    {
        features.AddView(MakeAnatomyView);
        features.AddFunction((view, line) => new ModelClickFunction(view, line.Id, line.IsOn));
        // Selection through this function is limited to one part at a time by canMultiSelect.
        features.AddFunction((view, line) => new ModelSelectFunction(view, line.Id, line.IsOn, canMultiSelect: false));
        features.AddFunction((view, line) => new RotationFunction(view, line.Id, line.IsOn));
        features.AddFunction((view, line) => new ZoomFunction(view, line.Id, line.IsOn));
        features.AddFunction((view, line) => new PanFunction(view, line.Id, line.IsOn));
        // The setting must match "uiInOtherPlace" exactly; any other text, or none, gives false.
        features.AddFunction((view, line) => new RecordFunction(view, line.Id, line.Setting == "uiInOtherPlace", line.IsOn));
        features.AddFunction((view, line) => new PreSelectionFunction(view, line.Id, line.IsOn));
        features.AddFunction((view, line) => new ModelSearchFunction(view, line.Id, line.IsOn));
        InformationFeatures.AddTo(features);
    }

    private static AnatomyModelView MakeAnatomyView(ViewScene scene, ViewLine line)
    {
        // A bookmark takes precedence and brings the scene's PptRkeyMode with it. Otherwise the
        // noun of the line is shown, and that of the scene only where the line has none.
        var view = scene.Bookmark is { } bookmark
            ? new AnatomyModelView(scene, bookmark, line.Id, line.Position, scene.PptRkeyMode, 0, 0, 0, 0)
            : new AnatomyModelView(scene, line.Noun ?? scene.SceneNoun, line.Id, line.Position, 0, 0, 0, 0);
        view.NoModelTipState = NoModelTipState.Show;
        return view;
    }
}
