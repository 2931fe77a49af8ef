using System.Numerics;

namespace Osmer.Courseware;

/// <summary>Opens the right-key panel at a tap of two fingers.</summary>
public sealed class PPTTouchCtrl : Component
{
    private const string TimerName = "PPTTouchRkeyPanel";
    private const float TapSeconds = 0.5f;

    /// <summary>Pixels; fingers that go further pinch or pan.</summary>
    private const float TapWay = 12;

    private readonly Dictionary<int, Vector2> starts = [];
    private bool isTwoFingerClick = true;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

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

        foreach (var touch in touches) starts.TryAdd(touch.Id, touch.Position);
        if (touches.Count > 2 || touches.Any(IsNoTap) || EventController.Instance.isMultiFingerUiCover())
        {
            isTwoFingerClick = false;
            Timers.cancelOnetimeTimer(TimerName);
        }
        else if (touches.Count == 2 && isTwoFingerClick)
        {
            isTwoFingerClick = false;
            var twoTouchPosition = new Vector3((touches[0].Position + touches[1].Position) / 2, 0);
            Timers.registerOnetimeTimer(TimerName, TapSeconds, () => OpenWhenLifted(twoTouchPosition));
        }
    }

    protected override void OnDisabled() => Timers.cancelOnetimeTimer(TimerName);

    private bool IsNoTap(Touch touch) => touch.IsCancelled || Vector2.Distance(starts[touch.Id], touch.Position) > TapWay * World.Screen.DisplayScale;

    private void OpenWhenLifted(Vector3 position)
    {
        if (World.Input.Touches.Count == 0) RKeyPanelCtrl.Instance.showRkey(position);
    }
}
