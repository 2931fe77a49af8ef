using System.Numerics;

namespace Osmer.Core;

/// <summary>The viewer's one input hub: turns touches, mouse and keys into gestures and calls the handlers that features registered.</summary>
public sealed class EventController : OneFingerController
{
    private readonly InputState input;
    private readonly ExeCache cache = new();
    private readonly UiCover uiCover;
    private readonly TwoFingerGesture twoFingers;
    private readonly FourFingerGesture fourFingers;
    private readonly RightButtonGesture rightButton;
    private readonly Queue<Action> SystemActionQuene = [];
    private int fingerCount;

    public EventController() : this(ViewerContext.Current.World)
    {
    }

    private EventController(World world) : base(world, "LONGPRESSTIMER", "DOUBLECLICKTIMER")
    {
        input = world.Input;
        systemTimerQueue = new TimerQueue(world.Clock, cache);
        systemKeyEventQueue = new KeyEventExeQueue(input, cache);
        uiCover = new UiCover(world, Pointer);
        twoFingers = new TwoFingerGesture(this);
        fourFingers = new FourFingerGesture(this);
        rightButton = new RightButtonGesture(input, this);
    }

    public static EventController Instance => ViewerContext.Current.Shared<EventController>();

    /// <summary>The named timers of the whole viewer.</summary>
    public TimerQueue systemTimerQueue { get; }

    public KeyEventExeQueue systemKeyEventQueue { get; }

    public EventExeQueue<Vector3, object> UIClickDownEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> twofingerDownEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> twofingerPanEventQueue { get; } = new();
    public EventExeQueue<MultifingersPosition, float> twofingerZoomEventQueue { get; } = new();
    public EventExeQueue<Vector3, Vector3> twofingerUpEventQueue { get; } = new();
    public EventExeQueue<MultifingersPosition, object> fourfingerBoomEventQueue { get; } = new();
    public EventExeQueue<Vector3, object> mouseRightKeyDownEventQueue { get; } = new();

    /// <summary>The wheel; its handlers read how far it turned from the engine.</summary>
    public EventExeQueue<Vector3, object> MouseRollWheelQueue { get; } = new();

    /// <summary>All drags of one finger. One that rests before it moves makes a long press, and drags all the same.</summary>
    public IReadOnlyList<EventExeQueue<Vector3, Vector3>> OneFingerDrags => [onefingerMoveEventQueue, onefingerLongPressMoveEventQueue];

    /// <summary>Where the pointer has passed in this frame before it came to where it is.</summary>
    public IReadOnlyList<Vector2> Way => input.Way;

    private protected override bool IsUiCovering => isUiCover();

    private protected override TimerQueue Timers => systemTimerQueue;

    public override void OnUpdate()
    {
        UpdateEvent();
        if (SystemActionQuene.TryDequeue(out var action)) Guard.Run(action, "a system action");
    }

    /// <summary>Runs the action in a frame of its own, after those that were given before.</summary>
    public void AddATaskTOSystem(Action action) => SystemActionQuene.Enqueue(action);

    /// <summary>Whether the pointer is over the UI.</summary>
    public bool isUiCover() => uiCover.IsUnderPointer;

    /// <summary>Whether any finger is over a panel.</summary>
    public bool isMultiFingerUiCover() => uiCover.IsUnderAnyFinger;

    public bool fingesIsInModelWIndow() => Pointer.Touches.All(touch => ModelDisplayWindow.isInWindow(new(touch.Position, 0)));

    /// <summary>While active, touches count as not covered by the UI, but for a margin of this many pixels around the screen.</summary>
    public void SetSpecialWindowForPenDraw(bool active, int reverseSize) => uiCover.SetPenWindow(active ? reverseSize : null);

    /// <summary>Calls back at the next touch that does not lie below the target.</summary>
    public void SetAnyTouchEvent(object target, Action callBack) => uiCover.CallOnTouchOutside(target, callBack);

    public void ClearAnyTouchEvent() => uiCover.CallOnTouchOutside(null, null);

    /// <summary>Whether the new points lie further apart than the old ones.</summary>
    public bool IsEnlarge(Vector2 oP1, Vector2 oP2, Vector2 nP1, Vector2 nP2)
    {
        var isLarger = Vector2.Distance(nP1, nP2) > Vector2.Distance(oP1, oP2);
        osmer_log.osmer_write_log(isLarger ? "放大手势" : "缩小手势");
        return isLarger;
    }

    private protected override void OnPressOnUi(Vector3 position) => UIClickDownEventQueue.Execute(position, isInModelWin);

    private protected override void OnDragStart(Vector3 position)
    {
        RaiseMove(position, FirstTouchLocation);
        osmer_log.osmer_write_log("start roration!!!!!");
    }

    private protected override void OnRelease(Vector3 position)
    {
        if (oneFingerState != OneFingerState.NULL) onefingerUpEventQueue.Execute(position, isInModelWin);
        base.OnRelease(position);
    }

    private void UpdateEvent()
    {
        systemTimerQueue.updateCount();
        if (Pointer.IsAnythingHeld) uiCover.CheckTouchOutside();
        var areOthers = NoteFingers();
        if (Pointer.Touches.Count > 1)
        {
            RecogniseFingers(areOthers);
        }
        else if (Pointer.IsOneTouch || Pointer.IsLeftButtonAlone)
        {
            BeginGesture();
            EventOneFingerorLeftMouseproc();
        }
        else
        {
            RecogniseMouseAndKeys();
        }
        finalExec();
    }

    /// <summary>Whether the fingers are others than in the frame before; where those were means nothing then.</summary>
    private bool NoteFingers()
    {
        var touches = Pointer.Touches;
        var areOthers = touches.Count != fingerCount;
        // A finger can only take the place of another one by beginning.
        for (var i = 0; i < touches.Count; i++) areOthers |= touches[i].Phase == TouchPhase.Began;
        fingerCount = touches.Count;
        return areOthers;
    }

    private void RecogniseFingers(bool areOthers)
    {
        QualityManager.SetAppBusy();
        isInModelWin = fingesIsInModelWIndow() ? WINDOWS_MODE.IN_MODEL_WIN : WINDOWS_MODE.OUT_MODEL_WIN;
        ForgetPress();
        if (Pointer.AreAllLifted) ReturnToRest();
        if (Pointer.Touches.Count == 4) fourFingers.Recognise(Pointer.Touches, areOthers);
        twoFingers.Recognise(Pointer.Touches, areOthers);
    }

    private void RecogniseMouseAndKeys()
    {
        if (Pointer.IsActive(MouseButton.Right) || Pointer.IsActive(MouseButton.Left))
        {
            BeginGesture();
            if (!input.MouseHeld(MouseButton.Left))
            {
                rightButton.Recognise(Pointer.Position);
            }
            else
            {
                // With both buttons held nothing moves, nor does it jump when one of them is let go.
                SkipMovement();
                rightButton.SkipMovement(Pointer.Position);
            }
            return;
        }
        ReturnToRest();
        rightButton.ReturnToRest();
        if (input.Wheel.Y != 0)
        {
            BeginGesture();
            if (isInModelWin == WINDOWS_MODE.OUT_MODEL_WIN || !isUiCover()) MouseRollWheelQueue.Execute(Pointer.Position, isInModelWin);
        }
        else if (input.KeysPressed.Count > 0)
        {
            QualityManager.SetAppBusy();
            systemKeyEventQueue.Execute();
        }
    }

    /// <summary>Runs everything that this frame's recognition collected. Handlers rely on the order of the queues.</summary>
    private void finalExec()
    {
        cache.finalExec();
        onefingerLongPressEventQueue.finalEXEC();
        onefingerDownEventQueue.finalEXEC();
        oneClickEventQueue.finalEXEC();
        douleClickEventQueue.finalEXEC();
        onefingerMoveEventQueue.finalEXEC();
        onefingerLongPressMoveEventQueue.finalEXEC();
        onefingerLongPressEndEventQueue.finalEXEC();
        onefingerUpEventQueue.finalEXEC();
        twofingerPanEventQueue.finalEXEC();
        twofingerZoomEventQueue.finalEXEC();
        fourfingerBoomEventQueue.finalEXEC();
        twofingerDownEventQueue.finalEXEC();
        twofingerUpEventQueue.finalEXEC();
        mouseRightKeyDownEventQueue.finalEXEC();
        MouseRollWheelQueue.finalEXEC();
        onefingerLeftTapEventQueue.finalEXEC();
        onefingerRightTapEventQueue.finalEXEC();
        UIClickDownEventQueue.finalEXEC();
    }
}
