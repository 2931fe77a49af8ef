using System.Numerics;

namespace Osmer.Core;

/// <summary>One-finger gestures once more, at the end of the late update, for handlers that need the frame's other work done.</summary>
public sealed class LateUpdateEventController : OneFingerController
{
    /// <summary>The longest press, in seconds, that still counts as a click here.</summary>
    private const float oneClickThrohold = 0.6f;

    public LateUpdateEventController()
        : base(ViewerContext.Current.World, "LONGPRESSTIMER_LateUpdae", "DOUBLECLICKTIMER_LateUpdae")
    {
    }

    public static LateUpdateEventController Instance => ViewerContext.Current.Shared<LateUpdateEventController>();

    /// <summary>A second press follows: the click was the first half of a double click.</summary>
    public EventExeQueue<Vector3, object> CancelOneClickEventQueue { get; } = new();

    private protected override bool IsClick => PressedFor <= oneClickThrohold;

    private protected override bool IsUiCovering => EventController.Instance.isUiCover();

    private protected override TimerQueue Timers => EventController.Instance.systemTimerQueue;

    public override void OnLateUpdate()
    {
        if (Pointer.IsOneTouch || (Pointer.Touches.Count == 0 && Pointer.IsLeftButtonAlone))
        {
            BeginGesture();
            EventOneFingerorLeftMouseproc();
        }
        else if (Pointer.Touches.Count > 1)
        {
            ForgetPress();
            if (Pointer.AreAllLifted) ReturnToRest();
        }
        else if (Pointer.IsIdle)
        {
            ReturnToRest();
        }
        finalExec();
    }

    private protected override void OnSecondPress(Vector3 position)
    {
        CancelOneClickEventQueue.Execute(position, isInModelWin);
        base.OnSecondPress(position);
    }

    private protected override void OnDragStart(Vector3 position) => osmer_log.osmer_write_log("lateupdate start roration!!!!!");

    /// <summary>Every frame of a press counts as a move here, and a frame of a drag as two.</summary>
    private protected override void OnMove(Vector3 position)
    {
        RaiseMove(position, FirstTouchLocation);
        base.OnMove(position);
    }

    private protected override void OnRelease(Vector3 position)
    {
        onefingerUpEventQueue.Execute(position, isInModelWin);
        base.OnRelease(position);
    }

    private void finalExec()
    {
        onefingerLongPressEventQueue.finalEXEC();
        onefingerDownEventQueue.finalEXEC();
        oneClickEventQueue.finalEXEC();
        onefingerMoveEventQueue.finalEXEC();
        onefingerLongPressMoveEventQueue.finalEXEC();
        onefingerLongPressEndEventQueue.finalEXEC();
        onefingerUpEventQueue.finalEXEC();
        CancelOneClickEventQueue.finalEXEC();
        onefingerLeftTapEventQueue.finalEXEC();
        onefingerRightTapEventQueue.finalEXEC();
        douleClickEventQueue.finalEXEC();
    }
}
