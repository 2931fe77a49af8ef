/*
 * Connects the trigger points to the viewer at start. Scene lines get factories for the view and
 * its menus, while the view without a scene is driven by the one CFDControll instance. That same
 * controller also handles the host's two commands, so both routes share its state.
 */
using Osmer.Module;
using Osmer.Viewer.Marks;

namespace Osmer.Special;

/// <summary>Registers the trigger points: their two scenes, their module for a view without one, and the host's commands.</summary>
internal static class TriggerEntry
{
    public static void PlugIn(Wiring wiring)
    {
        var scenes = wiring.Scenes;
        // One view class serves both scenes; the scene's noun tells them apart, as
        // CFDModelView.SecondView marks the one for a single point.
        scenes.AddView((scene, line) => new CFDModelView(scene, scene.SceneNoun, line.Id, line.Position));
        scenes.AddFunction((view, line) => new CFDModelMessageUIFunction(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new CFDAreaFunction(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new CFDSchemeFunction(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new CFDLeftMenuFunction(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new CFDSecondLeftMenuFunction(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new CFDRightMenuFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<CFDRightMenuPanel>();
        wiring.Panels.Add<CFDui>();
        LoadMarker.Instance.Props.Add(new TriggerInLesson());

        var controller = CFDControll.instance;
        // Copies the line already listed for CFD and replaces only the members named here, so that
        // line has to exist beforehand.
        wiring.OlderViews.Add(SceneTYPE.CFD, wiring.OlderViews.LineOf(SceneTYPE.CFD) with
        {
            Canvas = MainCanvasMode.Hidden,
            Panel = _ => UIManager.GetModule<CFDui>()?.Entity,
            TellsTitle = true,
            Enter = _ =>
            {
                // On entry isStart runs before initmodel; keep this order.
                controller.isStart();
                controller.initmodel();
            },
            Exit = _ => controller.ExitCFD(),
        });
        // ExitCFD is bound here as well as to the view's Exit, so a change to it affects both.
        wiring.OlderViews.Leaving += controller.ExitCFD;
        wiring.Commands.Register(ReactMessage.SceneReactMessage.selectCFD, controller.SearchEvent);
        // backCFDskin takes no argument, so the command's data is dropped, whereas SearchEvent
        // receives it.
        wiring.Commands.Register(ReactMessage.SceneReactMessage.backCFD, _ => controller.backCFDskin());
    }
}
