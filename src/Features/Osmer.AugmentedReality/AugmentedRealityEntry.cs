/*
 * Hooks augmented reality into the program's tables of scene functions, panels, tools and
 * commands. PlugIn mostly stores delegates, so ARControll.instance, which creates its component on
 * first use, is reached only when one of them runs.
 */
using static Osmer.Core.ReactMessage;

namespace Osmer.AugmentedReality;

/// <summary>The body on a printed card in the picture of a camera, and the scan that opens the view of a card.</summary>
public static class AugmentedRealityEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddFunction((view, line) => new ARFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new OrvaxFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<Module.ARTracking>();
        ToolbarFeatures.Current.Tools[MainTool.AR] = () => ARControll.instance.openAR();
        SceneCommands.SubSceneExits[SceneTYPE.AR] = () => ARControll.instance.CloseAR();
        // Ends every mode in turn: the camera gives way, AR of a scene is switched off if it is
        // on, then the scan and the rig without a scene are closed. CloseAR returns at once
        // without a rig, so this may run when nothing is open.
        ToolbarFeatures.Current.EndAR = () =>
        {
            ViewerContext.Current.SceneSingleton<RoomCamera>()?.GiveWay();
            if (ARFunction.IsARModel) ARFunction.SwitchOff();
            ARControll.instance.LeaveBoth();
        };
        wiring.Commands.RegisterOpener(SceneReactMessage.IntoArPellam, _ => ARControll.instance.CreatCloudAR());
        wiring.Commands.RegisterOpener(SceneReactMessage.BrenvikAR_ACU, _ => ARControll.instance._ClodeARCamera.ShowWithoutCapture());
        wiring.Commands.Register(SceneReactMessage.ARBack, _ =>
        {
            if (ARControll.instance._ClodeARCamera.Stop()) EngineLog.Write(" VexaMessageManager   ARBack");
        });
    }
}
