using Osmer.Viewer.Scene;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Ui;

/// <summary>The host's commands that its own buttons and its voice control give to the toolbar.</summary>
internal static class ToolbarCommands
{
    public static void Register(HostCommands commands)
    {
        On(SceneReactMessage.hideSel, toolbar => toolbar.hide());
        On(SceneReactMessage.alphaSel, toolbar => toolbar.fade());
        On(SceneReactMessage.hideOther, toolbar => toolbar.hideOther());
        On(SceneReactMessage.alphaOther, toolbar => toolbar.fadeOther());
        On(SceneReactMessage.MultiSelectionOpen, OpenMultiSelection);
        On(SceneReactMessage.MultiSelectionClose, toolbar => toolbar.OpenMultiChoose(false));
        On(SceneReactMessage.voiceReset, toolbar => toolbar.Canvas.ResetBtn.Click());
        On(SceneReactMessage.voicePaint, toolbar => WhenViewRuns(toolbar, () => Paint(toolbar)));
        On(SceneReactMessage.voiceAR, toolbar => WhenViewRuns(toolbar, () => PressAR(toolbar)));

        void On(SceneReactMessage command, Action<UIFunction> action) => commands.RegisterForView(command, _ =>
        {
            osmer_log.osmer_write_log(command.ToString());
            if (UIFunction.instance is { } toolbar) action(toolbar);
        });
    }

    /// <summary>A tool is meant for the view that is on its way, and for no other. Its pens would hear of the host before its menu has switched them on.</summary>
    private static void WhenViewRuns(UIFunction toolbar, Action action)
    {
        toolbar.World.Routines.Start(toolbar, Wait());

        IEnumerator<Step?> Wait()
        {
            var wish = ViewSwitch.Current.Wish;
            if (!IsRunning()) yield return Step.Until(() => IsRunning() || wish != ViewSwitch.Current.Wish);
            if (wish == ViewSwitch.Current.Wish) action();
        }

        static bool IsRunning() => !ViewSwitch.Current.OwesTitle && FrontView.OwnScene is not { AllRun: false };
    }

    private static void OpenMultiSelection(UIFunction toolbar)
    {
        toolbar.OpenMultiChoose(true);
        toolbar.ResetCursorMode();
    }

    private static void PressAR(UIFunction toolbar)
    {
        if (FrontView.OwnScene is { } scene) scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.PressARButton);
        else toolbar.ARBtnClick();
    }

    /// <summary>Brush mode stops all taps on the body, and without pens nothing could end it.</summary>
    private static void Paint(UIFunction toolbar)
    {
        if (ToolbarFeatures.Current.Pens is null) SceneFeatures.TellMissing();
        else if (FrontView.OwnScene is { } scene) PaintIn(scene);
        else if (SceneManagement.instance is { CurrentMainScene: null, CurrentSubScene: null }) return;
        else if (toolbar.IsBrushMode) BrushMode.SendDrawMessage(true);
        else toolbar.EnterOrExitprintingModel(true);
    }

    /// <summary>A scene has pens of its own; the bar of brush mode would lie over its menu.</summary>
    private static void PaintIn(BaseOsmerScene scene)
    {
        scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.PressPenButton);
        scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.TellHostOfPen);
    }
}
