using Osmer.Module;

namespace Osmer.BodyTools;

/// <summary>Shows and hides the cursor with which a thumb points at what it would else cover.</summary>
public sealed class CursorModeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private readonly bool _defaultEventActive = defaultEventActive;
    private UIPanelProxy? _currentUiPanelProxy;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<CursorModePanel>(this, null, _defaultEventActive, UIDisplayArea.Null, -1);

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        _currentUiPanelProxy?.resetData(ModelView, true);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) _currentUiPanelProxy?.Show(isEvent: true, isReset: true, isResume: false);
        else _currentUiPanelProxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    public override void Reset() => UiDisplay(_defaultEventActive);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.CloseOtherFunction) UiDisplay(false);
        if (cmd is not (SceneMessageCMD.OpenCursorMode or SceneMessageCMD.CloseCursorMode)) return;
        UiDisplay(cmd == SceneMessageCMD.OpenCursorMode);
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
    }
}
