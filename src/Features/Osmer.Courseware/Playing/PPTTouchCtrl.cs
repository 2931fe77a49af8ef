using System.Numerics;

namespace Osmer.Courseware;

/// <summary>Opens the right-key panel at a tap of two fingers.</summary>
public sealed class PPTTouchCtrl : Component
{
    private const string TimerName = "PPTTouchRkeyPanel";
    private const float TapSeconds = 0.5f;

    /// <summary>Pixels; fingers that go further pinch or pan.</summary>
    private const float TapWay = 12;

    private readonly Dictionary<int, (Vector2 Position, double Time)> starts = [];
    private bool isTwoFingerClick = true;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>
    /// A film or a question may fill its page, so two fingers that come together mean the page, whatever lies below them.
    /// One that comes while another rests there means the control.
    /// </summary>
    private bool IsTapOnPage =>
        PPTGlobal.pptPlayerPcPanel is { IsPageInFront: true } && starts.Values.Max(start => start.Time) - starts.Values.Min(start => start.Time) < TapSeconds;

    /// <summary>Has two fingers open the panel where no deck is played. It is for a room of its own with that panel.</summary>
    [Offered]
    public static PPTTouchCtrl SetPPTTouchCtrl() => new Entity(ViewerContext.Current.World, nameof(PPTTouchCtrl)).AddComponent<PPTTouchCtrl>();

    [Offered]
    public static void RemovePPTCtrl() => ViewerContext.Current.World.Find(nameof(PPTTouchCtrl))?.DestroyNow();

    protected override void OnUpdate()
    {
        var touches = World.Input.Touches;
        if (touches.Count == 0)
        {
            isTwoFingerClick = true;
            starts.Clear();
            return;
        }

        foreach (var touch in touches) starts.TryAdd(touch.Id, (touch.Position, World.Input.Time));
        if (touches.Count > 2 || touches.Any(IsNoTap) || (EventController.Instance.isMultiFingerUiCover() && !IsTapOnPage))
        {
            isTwoFingerClick = false;
            Timers.cancelOnetimeTimer(TimerName);
        }
        else if (touches.Count == 2 && isTwoFingerClick)
        {
            isTwoFingerClick = false;
            UIManager.Ui.Pointers.LetGo();
            var twoTouchPosition = new Vector3((touches[0].Position + touches[1].Position) / 2, 0);
            Timers.registerOnetimeTimer(TimerName, TapSeconds, () => OpenWhenLifted(twoTouchPosition));
        }
    }

    protected override void OnDisabled() => Timers.cancelOnetimeTimer(TimerName);

    private bool IsNoTap(Touch touch) => touch.IsCancelled || Vector2.Distance(starts[touch.Id].Position, touch.Position) > TapWay * World.Screen.DisplayScale;

    private void OpenWhenLifted(Vector3 position)
    {
        if (World.Input.Touches.Count == 0) RKeyPanelCtrl.Instance.showRkey(position);
    }
}
