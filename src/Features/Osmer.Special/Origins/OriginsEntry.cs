/*
 * Wires three things together: the view of all origins, the panel with its two pages, and the
 * scene of one muscle. PlugIn only stores delegates, which build a view, panel or scene when a
 * scene asks for it. For the older views it hands over the one NewQZDCtrl, so that entering,
 * leaving, unloading and the toolbar all work on the same state.
 */
namespace Osmer.Special;

/// <summary>Registers the origins and insertions: their two scenes, and their module for the views without one.</summary>
internal static class OriginsEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddView((scene, line) => new QzdModelView(scene, scene.SceneNoun, line.Id, line.Position));
        // The line's setting picks the panel's page: "2" gives Multi, and a missing or non-numeric
        // setting gives Single.
        wiring.Scenes.AddFunction((view, line) => new SingleQzdOsmerModelFunction(view, line.Id, line.IsOn)
        {
            currentMessageMode = int.TryParse(line.Setting, out var mode) ? mode : SingleQzdOsmerModelFunction.Single,
        });
        wiring.Scenes.AddScene<OriginRequest>(request => new SingleQzdOsmerScene(request));

        var controller = NewQZDCtrl.instance;
        // Copies the line already known for this type and swaps only Enter and Exit; its other
        // values stay.
        wiring.OlderViews.Add(SceneTYPE.ALL_START_STOP, wiring.OlderViews.LineOf(SceneTYPE.ALL_START_STOP) with { Enter = _ => controller.InitData(), Exit = _ => controller.ExitQZD() });
        wiring.OlderViews.OnUnload += controller.ExitQZD;
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.ALL_START_STOP] = controller.ExitQZD;
        ToolbarFeatures.Current.MainSceneUi[SceneTYPE.ALL_START_STOP] = isUse => controller.SetQzdClickModelState(isUse, false);
        wiring.Commands.Register(ReactMessage.SceneReactMessage.UnloadMemory, _ =>
        {
            osmer_log.osmer_write_log("===ReactMessage.SceneReactMessage.UnloadMemory===");
            SceneManagement.instance.Unload();
        });
    }
}
