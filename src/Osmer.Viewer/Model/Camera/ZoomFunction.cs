using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Makes the body of a view larger or smaller with two fingers or the wheel, around the point that they are on.</summary>
public class ZoomFunction : BodyFunction
{
    private const string NothingHit = "not hit any thing, invalid zoom in/out";

    private readonly QuietCheck<float> quiet;
    private readonly WheelBurst wheel;

    public ZoomFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive)
    {
        quiet = new("zoomEndCheck" + IndexNo, EndOperation);
        wheel = new(EndOperation);
    }

    /// <summary>Zoom for each pixel by which the distance of the fingers changes.</summary>
    public float ZoomSpeed { get; set; } = 0.003f;

    public float minZoom { get; set; } = 0.5f;

    public float maxZoom { get; set; } = 10000f;

    public override void Init() => EngineLog.Write("Zoom function init.");

    public override void Exit()
    {
        base.Exit();
        EventRegister(false, false);
        resetStartAndEndCheck();
        wheel.Stop();
    }

    public override void Reset() => resetStartAndEndCheck();

    public void end_zoom(Vector3 loc, Vector3 loc1) => EndOperation();

    public void zoom(MultifingersPosition positions, float touchDelta)
    {
        if (mMoveObject?.Transform is not { } body) return;
        if (!BodyMotion.CanZoom(body, positions.Larger, minZoom, maxZoom))
        {
            if (!positions.Larger) BodyMotion.StepBack(body);
            return;
        }
        if (!BodyMotion.ZoomAt(body, BodyHits.PinchPoint(), BodyMotion.PinchFactor(positions.Larger, touchDelta, ZoomSpeed)))
        {
            osmer_log.error_log(NothingHit);
            return;
        }
        quiet.Note(body.LocalScale.Z);
        if (BeginOperation()) quiet.Start();
    }

    public void MouseRollWheelProc(Vector3 position)
    {
        var input = ViewerContext.Current.World.Input;
        var turn = input.Wheel.Y;
        if (turn == 0 || mMoveObject?.Transform is not { } body) return;
        if (!BodyMotion.CanZoom(body, turn > 0, minZoom, maxZoom))
        {
            if (turn < 0) BodyMotion.StepBack(body);
        }
        else if (!BodyMotion.ZoomAt(body, new(input.MousePosition, 0), BodyMotion.WheelFactor(turn, TouchController.instance.MouseZoomSpeed)))
        {
            osmer_log.osmer_write_log(NothingHit);
        }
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

    private void resetStartAndEndCheck()
    {
        ForgetOperation();
        quiet.Reset();
    }
}
