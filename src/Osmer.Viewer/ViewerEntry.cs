/*
 * Fills the wiring with the viewer's own services, views and functions. PlugIn hands the panels
 * and the shared services to the neighbours, then has AddToScenes and AddWaysOut store factories
 * in the scene features. No view or function is built while registering: a factory runs later,
 * with the scene or view and a table line, and functions take their id and switch from that line.
 */
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer;

/// <summary>Registers what the viewer has without any feature: its panels, the body, and the hand on it.</summary>
public static class ViewerEntry
{
    public static void PlugIn(Wiring wiring)
    {
        UserInterface.PlugIn(wiring.Neighbours);
        wiring.Neighbours.Scenes = SceneManagement.instance;
        wiring.Neighbours.SplashVideo = new SplashFilm();
        wiring.Neighbours.Snapshots = ShotManager.instance;
        AddToScenes(wiring.Scenes);
        AddWaysOut(wiring.Scenes);
    }

    /// <summary>The views and functions that the scene table may name.</summary>
    private static void AddToScenes(SceneFeatures features)
    {
        features.AddView(MakeAnatomyView);
        features.AddFunction((view, line) => new OutLineFunction(view, line.Id, line.IsOn));
        features.AddView((scene, _) => new NullModelView(scene, scene.SceneNoun, 0, 0, 0, 0));
        // The line is searched for the member's own name, so renaming the member also changes the
        // word that the scene table must hold.
        features.AddFunction((view, line) => new ModelClickFunction(view, line.Id, line.IsOn)
        {
            isForbiddenAnimClickBlankPause = line.Has(nameof(ModelClickFunction.isForbiddenAnimClickBlankPause)),
        });
        features.AddFunction((view, line) => new ModelSelectFunction(view, line.Id, line.IsOn, canMultiSelect: false));
        features.AddFunction((view, line) => new RotationFunction(view, line.Id, line.IsOn));
        features.AddFunction((view, line) => new ZoomFunction(view, line.Id, line.IsOn));
        features.AddFunction((view, line) => new PanFunction(view, line.Id, line.IsOn));
        // Only the exact text "uiInOtherPlace" gives true; another setting, or none, gives false
        // without an error.
        features.AddFunction((view, line) => new RecordFunction(view, line.Id, line.Setting == "uiInOtherPlace", line.IsOn));
        features.AddFunction((view, line) => new PreSelectionFunction(view, line.Id, line.IsOn));
    }

    private static void AddWaysOut(SceneFeatures features)
    {
        // Enum.Parse heeds case and throws when the setting names no ExitMode. That happens when
        // the function is made, not when it is registered.
        features.AddFunction((view, line) => new ExitFunction(view, line.Id, line.IsOn, Enum.Parse<ExitMode>(line.Setting))
        {
            DisablePhysicalKey = line.Has(nameof(ExitFunction.DisablePhysicalKey)),
        });
        features.AddSceneFunction((scene, line) => new ExitSceneFunction(scene, line.Id, line.IsOn, Enum.Parse<ExitMode>(line.Setting))
        {
            DisablePhysicalKey = line.Has(nameof(ExitSceneFunction.DisablePhysicalKey)),
        });
        features.AddFunction((view, line) => new TeachSubSceneFunction(view, line.Id, line.IsOn, int.Parse(line.Setting))
        {
            isHideBackBtn = line.Has(nameof(TeachSubSceneFunction.isHideBackBtn)),
        });
    }

    private static AnatomyModelView MakeAnatomyView(ViewScene scene, ViewLine line)
    {
        // A bookmark wins over the line: its noun is then not read. Without a bookmark, the line's
        // noun comes first and the scene's noun fills in when the line has none.
        var view = scene.Bookmark is { } bookmark
            ? new FullAnatomyModelView(scene, bookmark, line.Id, line.Position, scene.PptRkeyMode, 0, 0, 0, 0)
            : new FullAnatomyModelView(scene, line.Noun ?? scene.SceneNoun, line.Id, line.Position, 0, 0, 0, 0);
        view.NoModelTipState = NoModelTipState.Show;
        return view;
    }
}
