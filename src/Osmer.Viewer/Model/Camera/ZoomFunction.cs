/*
 * Scales the body of one view around a world point found by LookAt, within minZoom and maxZoom. A
 * pinch scales at once, while a turn of the wheel goes through WheelGlide, which spreads it over
 * several frames. Both enter their move in Steps and open an operation with BeginOperation. A
 * pinch closes it when the fingers lift or the quiet check fires, the wheel when WheelBurst
 * reports rest.
 */
using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Makes the body of a view larger or smaller with two fingers or the wheel, around the point that they are on.</summary>
public class ZoomFunction : BodyFunction
{
    private const string NothingHit = "not hit any thing, invalid zoom in/out";

    private readonly QuietCheck<float> quiet;
    private readonly WheelBurst wheel;
    private readonly WheelGlide glide;

    public ZoomFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive)
    {
        quiet = new("zoomEndCheck" + IndexNo, EndOperation);
        wheel = new(EndWheel);
        // Asked before each frame's step: once another move replaces the wheel in Steps, or a
        // limit is reached, the glide ends and the rest of its zoom is dropped.
        glide = new(larger => Steps.Current == CameraMove.Wheel && BodyMotion.CanZoom(mMoveObject!.Transform, larger, minZoom, maxZoom));
    }

    /// <summary>Zoom for each pixel by which the distance of the fingers changes.</summary>
    public float ZoomSpeed => TouchController.instance.ZoomSpeed;

    public float minZoom { get; set; } = 0.5f;

    public float maxZoom { get; set; } = 10000f;

    public override void Init() => EngineLog.Write("Zoom function init.");

    public override void Exit()
    {
        base.Exit();
        EventRegister(false, false);
        resetStartAndEndCheck();
        // Ends the wait for the wheel to rest, so that EndWheel isn't called after the exit.
        wheel.Stop();
    }

    public override void Reset() => resetStartAndEndCheck();

    public void end_zoom(Vector3 loc, Vector3 loc1) => EndOperation();

    public void zoom(MultifingersPosition positions, float touchDelta)
    {
        if (mMoveObject?.Transform is not { } body) return;
        HandSteps.Add(ActionType.Zoom, touchDelta: HandSteps.Text(touchDelta), larger: positions.Larger);
        Steps.Continue(CameraMove.TwoFingers);
        if (!BodyMotion.CanZoom(body, positions.Larger, minZoom, maxZoom))
        {
            // At the lower limit a pinch steps the body back instead of shrinking it. No operation
            // is begun here, unlike with the wheel.
            if (!positions.Larger) BodyMotion.StepBack(body);
            return;
        }
        if (LookAt(body, BodyHits.PinchPoint()) is not { } centre)
        {
            osmer_log.error_log(NothingHit);
            return;
        }
        // Dividing by DisplayScale makes the speed independent of it: at a scale of 2, 30 pixels
        // count as 15.
        BodyMotion.Zoom(body, centre, BodyMotion.PinchFactor(positions.Larger, touchDelta / DisplayScale, ZoomSpeed));
        quiet.Note(body.LocalScale.Z);
        if (BeginOperation()) quiet.Start();
    }

    public void MouseRollWheelProc(Vector3 position)
    {
        // The mouse position is read from the input; the argument is not used.
        var input = ViewerContext.Current.World.Input;
        MouseRollWheelProc(input.Wheel.Y, new(input.MousePosition, 0));
    }

    public void MouseRollWheelProc(float turn, Vector3 point)
    {
        if (turn == 0 || mMoveObject?.Transform is not { } body) return;
        HandSteps.Add(ActionType.MouseRollWheel, point, touchDelta: HandSteps.Text(turn));
        Steps.Continue(CameraMove.Wheel);
        if (!BodyMotion.CanZoom(body, turn > 0, minZoom, maxZoom))
        {
            if (turn < 0) BodyMotion.StepBack(body);
        }
        else if (LookAt(body, point) is { } centre)
        {
            // Turns that overlap multiply: two factors of 1.1 within 0.1 seconds add their
            // logarithms and lead to 1.21.
            glide.Add(body.Entity, centre, BodyMotion.WheelFactor(turn, TouchController.instance.MouseZoomSpeed));
        }
        else
        {
            osmer_log.osmer_write_log(NothingHit);
        }
        // Reached even when a limit or a miss prevented the zoom; Turn then makes sure that
        // EndWheel follows.
        BeginOperation();
        wheel.Turn();
    }

    protected override void AddHandlers()
    {
        Events.twofingerZoomEventQueue.addController("ZOOM" + IndexNo, zoom, mode, ModelView);
        Events.MouseRollWheelQueue.addController("RollWheel" + IndexNo, MouseRollWheelProc, mode, ModelView);
        Events.twofingerUpEventQueue.addController("ZOOM" + IndexNo, end_zoom, mode, ModelView);
        EngineLog.Write("Zoom event regiester.");
    }

    protected override void RemoveHandlers()
    {
        Events.twofingerZoomEventQueue.removeController("ZOOM" + IndexNo, zoom);
        Events.MouseRollWheelQueue.removeController("RollWheel" + IndexNo, MouseRollWheelProc);
        Events.twofingerUpEventQueue.removeController("ZOOM" + IndexNo, end_zoom);
        EngineLog.Write("Zoom event unregiester.");
    }

    /// <summary>The point of the world to zoom at. Beside the body it lies as deep as what is seen next to it, which so keeps its distance.</summary>
    private Vector3? LookAt(Transform body, Vector3 screenPoint)
    {
        // Only a missing main camera gives no point, since a miss of the body falls back to the
        // depth of its position.
        if (Camera.Main(body.Entity.World) is not { } camera) return null;
        var seen = BodyHits.FindNear(screenPoint)?.Point;
        if (seen is { } point) ModelView.ModelOperatorHandle!.LookedAt.Set(point);
        var depth = camera.WorldToScreen(seen ?? body.Position).Z;
        // A depth not beyond the near plane can't be zoomed at, so the standard depth replaces it.
        return camera.ScreenToWorld(screenPoint with { Z = depth > camera.Near ? depth : -BodyMotion.StandardDepth });
    }

    /// <summary>
    /// Runs 0.2 to 0.4 seconds after the last turn, as WheelBurst checks only at the end of each
    /// 0.2 second wait.
    /// </summary>
    private void EndWheel()
    {
        Steps.End(CameraMove.Wheel);
        EndOperation();
    }

    private void resetStartAndEndCheck()
    {
        ForgetOperation();
        quiet.Reset();
    }
}
