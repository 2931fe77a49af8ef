/*
 * Creates the panel of marks through a proxy, gives it the view and the tagged points after
 * loading, and runs a timer by which the marks follow the camera. Resets and messages are passed
 * on to the panel, which is null until UiInstance has made the proxy.
 */
using Osmer.Module;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>Hands the points of a specimen to their panel, and has the marks follow it while the scene is in front.</summary>
public sealed class ZSMXPointFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const float EachFrame = 0.002f;

    private UIPanelProxy? proxy;

    internal ZSMXPointUIPanel? pointUIPanel => proxy?.GetPanel() as ZSMXPointUIPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => proxy = UiManager.CreateUComponentAgent<ZSMXPointUIPanel>(this, null, EventActive, UIDisplayArea.Null, -1);

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        // The panel's Init matches this array by position and type: the view first, then the
        // points. If GetEntitas gives null, Init leaves the panel without marks.
        proxy?.resetData(new object?[] { ModelView, GetEntitas() }, true);
        EventRegister(true, false);
    }

    public List<Entity>? GetEntitas() => LoadBlueform.instance?.FindBlueformInstance(ModelView.vevaNoun.secondLoad, ModelView)?.GetOrAdd<SetZSBBpoint>().point;

    public override void EventRegister(bool enable, bool changeActive)
    {
        // IndexNo is part of the timer's name, so functions with different numbers have their own
        // timers. Cancelling first means that enabling twice leaves one timer, and disabling ends
        // there.
        var (timers, name) = (EventController.Instance.systemTimerQueue, "RefreshPoint" + IndexNo);
        timers.cancelCycletimeTimer(name);
        if (enable && EventActive) timers.registerCycletimeTimer(name, EachFrame, () => pointUIPanel?.RefreshPoint());
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) proxy?.Show(isEvent: true, isReset: true, isResume: false);
        else proxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    public override void Reset() => pointUIPanel?.ResetUI();

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        pointUIPanel?.ReceiveMessage(cmd, para);
    }
}
