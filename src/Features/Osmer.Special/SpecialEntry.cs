/*
 * Plugs the special modules into the wiring of the program. PlugIn adds the recipes, lets the
 * modules with an entry of their own register themselves, and registers the rest directly: the
 * skin view with its touch function, and the scanned specimens with their functions, panel and
 * recipe.
 */
using Osmer.Module;
using Osmer.Viewer.Marks;

namespace Osmer.Special;

/// <summary>Registers the special modules: landmarks, origins, skin areas, trigger points, nerves and blood, the mouth and scanned specimens.</summary>
public static class SpecialEntry
{
    public static void PlugIn(Wiring wiring)
    {
        SpecialRecipes.AddTo(wiring.Scenes);
        LandmarksEntry.PlugIn(wiring);
        OriginsEntry.PlugIn(wiring);
        TriggerEntry.PlugIn(wiring);
        UltrasoundEntry.PlugIn(wiring);
        NervesEntry.PlugIn(wiring);
        // Id and position come from the recipe's line, so they are changed in SpecialRecipes and
        // not in the view.
        wiring.Scenes.AddView((scene, line) => new PSJModelView(scene, scene.SceneNoun, line.Id, line.Position));
        wiring.Scenes.AddFunction((view, line) => new PSJClickFunction(view, line.Id, line.IsOn));
        // Set by key, so this action takes the place of one that Home had before.
        ToolbarFeatures.Current.Tools[MainTool.Home] = () => CommonLeftControler.Instance.OnHomeClicked(null, isShowTip: true);
        OralEntry.PlugIn(wiring);
        wiring.Scenes.AddFunction((view, line) => new ZSMXPointFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new ZSMXRightMenuFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<ZSMXPointUIPanel>();
        LoadMarker.Instance.Props.Add(new SpecimenInLesson());
        LoadMarker.Instance.Props.Add(new InsteadOfBody());
        wiring.Scenes.AddTypes("ScanModelScene", "ScanModel");
        wiring.Scenes.AddRecipe(ScanModelScene.Recipe);
    }
}
