/*
 * Opens and closes the figure's panel for a scene: UiInstance creates the proxy, and
 * ReceiveMessage turns the two XiaoRen messages, which XiaoRenModelView passes on, into calls of
 * UiDisplay.
 */
using Osmer.Module;

namespace Osmer.Orientation;

/// <summary>Owns the panel on which a scene shows its figure.</summary>
public class XiaoRenFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private UIPanelProxy? _currentUiPanelProxy;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<XiaoRenPanel>(this, null, EventActive, UIDisplayArea.Null, -1);

    /// <summary>
    /// Does nothing until UiInstance has set the proxy; a request that comes earlier is dropped,
    /// not kept for later.
    /// </summary>
    public override void UiDisplay(bool visible)
    {
        if (visible) _currentUiPanelProxy?.Show(isEvent: true, isReset: true, isResume: false);
        else _currentUiPanelProxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd is SceneMessageCMD.OpenXiaoRen or SceneMessageCMD.CloseXiaoRen) UiDisplay(cmd == SceneMessageCMD.OpenXiaoRen);
    }
}
