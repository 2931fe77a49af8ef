using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Moves the body of a view with two fingers or the right mouse button, and records where it was before two fingers touched.</summary>
public class PanFunction : BodyFunction
{
    private readonly QuietCheck<Vector3> quiet;

    /// <summary>The second finger came down during a turn; if it only rests there, undo takes back the turn.</summary>
    private bool joinedTurn;

    private Vector3 _checkValue;
    private bool isResting = true;

    public PanFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive) =>
        quiet = new("panEndCheck" + IndexNo, EndOperation);

    private static TimerQueue Timers => Events.systemTimerQueue;

    private string RestTimer => "panRestCheck" + IndexNo;

    public override void Exit()
    {
        base.Exit();
        EventRegister(false, false);
        resetStartAndEndCheck();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd is SceneMessageCMD.UnDo or SceneMessageCMD.ReDo) RestoreCamera(cmd, para);
    }

    public override void Reset() => resetStartAndEndCheck();

    public void start_pan(Vector3 loc, Vector3 loc1)
    {
        joinedTurn = Events.oneFingerState == OneFingerState.MOVING;
        Steps.Begin(CameraMove.TwoFingers);
    }

    /// <summary>Records each lift of two fingers, for the zoom has no record of its own.</summary>
    public void end_pan(Vector3 loc, Vector3 loc1)
    {
        Steps.End(CameraMove.TwoFingers, evenUnchanged: !joinedTurn);
        EndOperation();
    }

    public void pan(Vector3 oldMovePosition, Vector3 newMovePosition)
    {
        if (mMoveObject is not { } body || Camera.Main(body.World) is not { } camera) return;
        HandSteps.Add(ActionType.Pan, oldMovePosition, newMovePosition);
        Steps.Continue(CameraMove.TwoFingers);
        quiet.Note(BodyMotion.Pan(body.Transform, camera, oldMovePosition, newMovePosition));
        if (BodyHits.Find(newMovePosition) is { } held) ModelView.ModelOperatorHandle!.LookedAt.Set(held.Point);
        if (BeginOperation()) quiet.Start();
    }

    /// <summary>
    /// For a device that tells the step in every frame, also while the hand rests: a new step begins the movement, and one that
    /// stays the same for a moment ends it.
    /// </summary>
    [Offered]
    public void CheckPanStartAndEnd_PC(Vector3 checkValue)
    {
        const float Rest = 0.06f;
        if (checkValue != _checkValue)
        {
            _checkValue = checkValue;
            isResting = false;
            Timers.cancelOnetimeTimer(RestTimer);
            BeginOperation();
        }
        else if (!isResting)
        {
            isResting = true;
            Timers.registerOnetimeTimer(RestTimer, Rest, EndOperation);
        }
    }

    protected override void AddHandlers()
    {
        Events.twofingerDownEventQueue.addController("PAN" + IndexNo, start_pan, mode, ModelView);
        Events.twofingerUpEventQueue.addController("PAN" + IndexNo, end_pan, mode, ModelView);
        Events.twofingerPanEventQueue.addController("PAN" + IndexNo, pan, mode, ModelView);
    }

    protected override void RemoveHandlers()
    {
        Events.twofingerDownEventQueue.removeController("PAN" + IndexNo, start_pan);
        Events.twofingerUpEventQueue.removeController("PAN" + IndexNo, end_pan);
        Events.twofingerPanEventQueue.removeController("PAN" + IndexNo, pan);
    }

    private void resetStartAndEndCheck()
    {
        (_checkValue, isResting) = (default, true);
        Timers.cancelOnetimeTimer(RestTimer);
        ForgetOperation();
        quiet.Reset();
    }
}
