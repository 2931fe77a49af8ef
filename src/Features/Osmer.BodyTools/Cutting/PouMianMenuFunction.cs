/*
 * Makes its panel in UiInstance and hands it each ShowPouMian message as an array of the view, the
 * command and the parameter.
 */
namespace Osmer.BodyTools;

/// <summary>Shows the panel of the meridians' sections when one is asked for.</summary>
public sealed class PouMianMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private UIPanelProxy? panel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => panel = UiManager.CreateUComponentAgent(this, "CanvasKWTMPouMianV", null, false, UIDisplayArea.Null, -1);

    public override void UiDisplay(bool visible)
    {
        if (visible) panel?.Show(isEvent: true, isReset: true, isResume: false);
        else panel?.Hide(isEvent: true, isOpenPanel: false);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // Other commands are ignored, and this one too as long as UiInstance has not set the
        // panel.
        if (cmd == SceneMessageCMD.ShowPouMian) panel?.UniversalPanel?.Show(new[] { ModelView, cmd, para });
    }
}
