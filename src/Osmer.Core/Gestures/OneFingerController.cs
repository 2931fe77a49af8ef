using System.Numerics;

namespace Osmer.Core;

/// <summary>Recognises what one finger, or the left mouse button, does: click, double click, long press, drag and swipe.</summary>
public abstract class OneFingerController : BaseController
{
    /// <summary>How far, in pixels, the pointer moves before a press becomes a drag.</summary>
    internal const float movedStandard = 4f;

    /// <summary>The second tap of a double tap lies within so many pixels of the first; a finger is less exact, about 9 mm.</summary>
    private const float DoubleClickReachMouse = 16f;

    private const float DoubleClickReachTouch = 34f;
    private const float longPressThrohold = 1.5f;
    private const float doubleClickThroholdMouse = 0.3f;
    private const float doubleClickThroholdTouch = 0.3f;
    private const float LongestSwipe = 0.8f;

    /// <summary>A swipe goes more than this many times further sideways than up or down.</summary>
    private const float SwipeRatio = 5f;

    private readonly InputState input;
    private readonly string longPressTimerName;
    private readonly string doubleClickTimerName;
    private Vector3 lastMovePodition;
    private Vector3 lastSeen;
    private double clickedAt;

    internal OneFingerController(World world, string longPressTimerName, string doubleClickTimerName)
    {
        input = world.Input;
        Pointer = new PointerInput(world.Input, world.Screen);
        this.longPressTimerName = longPressTimerName;
        this.doubleClickTimerName = doubleClickTimerName;
    }

    public EventExeQueue<Vector3, object> onefingerLongPressEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> onefingerDownEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> oneClickEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> douleClickEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> onefingerMoveEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> onefingerLongPressMoveEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> onefingerLongPressEndEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> onefingerUpEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> onefingerLeftTapEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> onefingerRightTapEventQueue { get; } = new();

    public Vector3 FirstTouchLocation { get; private set; }

    public OneFingerState oneFingerState { get; private set; }

    internal PointerInput Pointer { get; }

    /// <summary>Where the current gesture happens.</summary>
    internal WINDOWS_MODE isInModelWin { get; private protected set; }

    /// <summary>Seconds since the last accepted press.</summary>
    private protected double PressedFor => input.Time - FirstClickDownTime;

    private double FirstClickDownTime { get; set; }

    private float DoubleClickThrohold => Pointer.IsOneTouch ? doubleClickThroholdTouch : doubleClickThroholdMouse;

    /// <summary>Whether a press that is let go without moving is a click.</summary>
    private protected virtual bool IsClick => true;

    private protected abstract bool IsUiCovering { get; }

    private protected abstract TimerQueue Timers { get; }

    public override string GetSceneType() => throw new NotImplementedException();

    /// <summary>Takes the window mode from the pointer, and tells that somebody is at work.</summary>
    private protected void BeginGesture()
    {
        QualityManager.SetAppBusy();
        isInModelWin = ModeAt(Pointer.Position);
    }

    private protected void EventOneFingerorLeftMouseproc()
    {
        lastSeen = Pointer.Position;
        switch (Pointer.Action)
        {
            case PointerAction.Press:
                OnPress(Pointer.Position);
                break;
            case PointerAction.Move:
                OnMove(Pointer.Position);
                break;
            case PointerAction.Release:
                OnRelease(Pointer.Position);
                break;
            case PointerAction.Cancel:
                ReturnToRest();
                break;
        }
    }

    /// <summary>Nothing is held any more: what began ends, but is neither click nor swipe. Only a click may still wait for its second press.</summary>
    private protected void ReturnToRest()
    {
        if (oneFingerState is OneFingerState.NULL or OneFingerState.FIRSTCLICKUP) return;
        Timers.cancelOnetimeTimer(longPressTimerName);
        if (oneFingerState is OneFingerState.LONGTIMECLICK or OneFingerState.LONGTIMEMOVING) onefingerLongPressEndEventQueue.Execute(lastSeen, isInModelWin);
        onefingerUpEventQueue.Execute(lastSeen, isInModelWin);
        oneFingerState = OneFingerState.NULL;
    }

    /// <summary>A press that turns out to be something else never becomes a click or a long press.</summary>
    private protected void ForgetPress()
    {
        if (oneFingerState != OneFingerState.FIRSTCLICKDOWN) return;
        oneFingerState = OneFingerState.NULL;
        Timers.cancelOnetimeTimer(longPressTimerName);
    }

    /// <summary>The drag goes on from here, without what the pointer did meanwhile.</summary>
    private protected void SkipMovement() => lastMovePodition = Pointer.Position;

    private protected virtual void OnPressOnUi(Vector3 position)
    {
    }

    private protected virtual void OnSecondPress(Vector3 position) => douleClickEventQueue.Execute(position, isInModelWin);

    private protected virtual void OnDragStart(Vector3 position)
    {
    }

    private protected virtual void OnMove(Vector3 position)
    {
        switch (oneFingerState)
        {
            case OneFingerState.FIRSTCLICKDOWN when HasLeftPress(position):
                Timers.cancelOnetimeTimer(longPressTimerName);
                oneFingerState = OneFingerState.MOVING;
                OnDragStart(position);
                lastMovePodition = position;
                break;
            case OneFingerState.MOVING:
                RaiseMove(position, lastMovePodition);
                lastMovePodition = position;
                break;
            case OneFingerState.LONGTIMECLICK when HasLeftPress(position):
                osmer_log.osmer_write_log("start  cursor moving!!!!!");
                oneFingerState = OneFingerState.LONGTIMEMOVING;
                onefingerLongPressMoveEventQueue.Execute(position, position - FirstTouchLocation, isInModelWin);
                lastMovePodition = position;
                break;
            case OneFingerState.LONGTIMEMOVING:
                onefingerLongPressMoveEventQueue.Execute(position, position - lastMovePodition, isInModelWin);
                lastMovePodition = position;
                break;
        }
    }

    private protected virtual void OnRelease(Vector3 position)
    {
        Timers.cancelOnetimeTimer(longPressTimerName);
        switch (oneFingerState)
        {
            case OneFingerState.FIRSTCLICKDOWN:
                EndPress();
                break;
            case OneFingerState.MOVING:
                TestSwipe(position);
                osmer_log.osmer_write_log("roration end!!!!!");
                oneFingerState = OneFingerState.NULL;
                break;
            case OneFingerState.LONGTIMECLICK or OneFingerState.LONGTIMEMOVING:
                onefingerLongPressEndEventQueue.Execute(position, isInModelWin);
                oneFingerState = OneFingerState.NULL;
                break;
        }
    }

    /// <summary>Raises a drag: by what the finger moved, or with the mouse by the way from <paramref name="from"/>.</summary>
    private protected void RaiseMove(Vector3 position, Vector3 from) =>
        onefingerMoveEventQueue.Execute(position, Pointer.TouchMovement ?? position - from, isInModelWin);

    private void OnPress(Vector3 position)
    {
        if (oneFingerState == OneFingerState.FIRSTCLICKUP)
        {
            Timers.cancelOnetimeTimer(doubleClickTimerName);
            oneFingerState = OneFingerState.NULL;
            // The timer counts frames, and both taps may have come during a single long one.
            if (input.Time - clickedAt <= DoubleClickThrohold && IsNearPress(position, Pointer.IsOneTouch ? DoubleClickReachTouch : DoubleClickReachMouse))
            {
                FirstTouchLocation = position;
                OnSecondPress(position);
                return;
            }
        }
        if (oneFingerState != OneFingerState.NULL) return;
        if (isInModelWin == WINDOWS_MODE.IN_MODEL_WIN && IsUiCovering)
            OnPressOnUi(position);
        else
            BeginPress(position);
    }

    private void BeginPress(Vector3 position)
    {
        oneFingerState = OneFingerState.FIRSTCLICKDOWN;
        FirstTouchLocation = position;
        onefingerDownEventQueue.Execute(position, isInModelWin);
        Timers.registerOnetimeTimer(longPressTimerName, longPressThrohold, OnLongPress);
        osmer_log.osmer_write_log("one finger push down!!!");
        FirstClickDownTime = input.Time;
    }

    /// <summary>The click is raised at once; a double click may follow it.</summary>
    private void EndPress()
    {
        oneFingerState = OneFingerState.NULL;
        if (!IsClick) return;
        oneClickEventQueue.Execute(FirstTouchLocation, isInModelWin);
        if (!douleClickEventQueue.IsHeard) return;
        oneFingerState = OneFingerState.FIRSTCLICKUP;
        clickedAt = input.Time;
        Timers.registerOnetimeTimer(doubleClickTimerName, DoubleClickThrohold, ReturnFromClick);
    }

    private void OnLongPress()
    {
        // The press may have ended in the very frame in which the timer ran out.
        if (oneFingerState != OneFingerState.FIRSTCLICKDOWN) return;
        oneFingerState = OneFingerState.LONGTIMECLICK;
        onefingerLongPressEventQueue.Execute(FirstTouchLocation, isInModelWin);
    }

    private void ReturnFromClick()
    {
        if (oneFingerState == OneFingerState.FIRSTCLICKUP) oneFingerState = OneFingerState.NULL;
    }

    private void TestSwipe(Vector3 position)
    {
        if (PressedFor >= LongestSwipe) return;
        var inside = ModelDisplayWindow.isInWindow(FirstTouchLocation) && ModelDisplayWindow.isInWindow(position);
        isInModelWin = inside ? WINDOWS_MODE.IN_MODEL_WIN : WINDOWS_MODE.OUT_MODEL_WIN;
        var way = position - FirstTouchLocation;
        if (MathF.Abs(way.X) <= SwipeRatio * MathF.Abs(way.Y)) return;
        (way.X < 0 ? onefingerLeftTapEventQueue : onefingerRightTapEventQueue).Execute(position, isInModelWin);
    }

    /// <summary>A circle may have come back within one frame.</summary>
    private bool HasLeftPress(Vector3 position) => !IsNearPress(position, movedStandard) || input.Way.Any(point => !IsNearPress(new(point, 0), movedStandard));

    private bool IsNearPress(Vector3 position, float pixels) => Vector3.Distance(FirstTouchLocation, position) <= pixels * Pointer.Scale;

    private static WINDOWS_MODE ModeAt(Vector3 position) =>
        ModelDisplayWindow.isInWindow(position) ? WINDOWS_MODE.IN_MODEL_WIN : WINDOWS_MODE.OUT_MODEL_WIN;
}
