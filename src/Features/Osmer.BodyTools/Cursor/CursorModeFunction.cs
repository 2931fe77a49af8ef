/*
 * Puts the cursor panel under the control of scene messages. UiInstance makes the panel's proxy,
 * WaitForUIInstanceAndDataLoad hands it the view and the pointing mode, and from then on
 * ReceiveMessage, like Reset, shows or hides it through UiDisplay.
 */
using System.Numerics;
using Osmer.Module;

namespace Osmer.BodyTools;

/// <summary>Shows and hides the cursor with which a thumb points at what it would else cover.</summary>
/// <param name="setting"><see cref="Places"/> where it points at places instead of parts.</param>
public sealed class CursorModeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, string setting = "") : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const string Places = "places";

    private readonly bool _defaultEventActive = defaultEventActive;
    private UIPanelProxy? _currentUiPanelProxy;

    /// <summary>
    /// Null until the proxy has a CursorModePanel, so callers use ?. and do nothing before that.
    /// </summary>
    private CursorUIDrag? Cursor => (_currentUiPanelProxy?.GetPanel() as CursorModePanel)?.Cursor;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<CursorModePanel>(this, null, _defaultEventActive, UIDisplayArea.Null, -1);

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        _currentUiPanelProxy?.resetData(ModelView, true);
        Cursor?.TakesPlaces = setting == Places;
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) _currentUiPanelProxy?.Show(isEvent: true, isReset: true, isResume: false);
        else _currentUiPanelProxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    /// <summary>
    /// Goes back to the state given at construction, which may be shown or hidden.
    /// </summary>
    public override void Reset() => UiDisplay(_defaultEventActive);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        // The place counts only if it comes as a Vector3; its Z is dropped, as the cursor works in
        // screen points.
        if (cmd == SceneMessageCMD.CloseOtherFunction) UiDisplay(false);
        else if (cmd == SceneMessageCMD.CursorSelected && para is Vector3 place) Cursor?.Uncover(new(place.X, place.Y));
        if (cmd is not (SceneMessageCMD.OpenCursorMode or SceneMessageCMD.CloseCursorMode)) return;
        UiDisplay(cmd == SceneMessageCMD.OpenCursorMode);
        // Sent after opening and closing alike. It must leave this function out, or the branch
        // above would hide the cursor that has just opened.
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
    }
}
