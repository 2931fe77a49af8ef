using System.Numerics;

namespace Osmer.Viewer.Models;

public sealed partial class TouchController
{
    private const string NothingHit = "not hit any thing, invalid zoom in/out";

    private readonly WheelBurst wheel;

    /// <summary>The wheel has come to rest.</summary>
    public event Action? onScrollFinish;

    /// <summary>Zooms by a pinch of so many pixels, at the point between the fingers.</summary>
    public void zoom(MultifingersPosition positions, float touchDelta)
    {
        if (mMoveObject.IsGone()) return;
        HandSteps.Add(ActionType.Zoom, touchDelta: HandSteps.Text(touchDelta), larger: positions.Larger);
        var body = mMoveObject!.Transform;
        if (!BodyMotion.CanZoom(body, positions.Larger, minZoom, maxZoom))
        {
            if (positions.Larger || !BodyMotion.StepBack(body)) EngineLog.Write("normal pan executed");
            return;
        }
        if (!BodyMotion.ZoomAt(body, BodyHits.PinchPoint(), BodyMotion.PinchFactor(positions.Larger, touchDelta, ZoomSpeed))) osmer_log.error_log(NothingHit);
    }

    /// <summary>Zooms by the wheel, at the mouse.</summary>
    public void MouseRollWheelProc(Vector3 position)
    {
        var input = ViewerContext.Current.World.Input;
        var point = new Vector3(input.MousePosition, 0);
        HandSteps.Add(ActionType.MouseRollWheel, point, touchDelta: HandSteps.Text(input.Wheel.Y));
        MouseRollWheelProc(input.Wheel.Y, point);
    }

    public void MouseRollWheelProc(float direction, Vector3 position)
    {
        if (mMoveObject.IsGone() || direction == 0) return;
        var body = mMoveObject!.Transform;
        if (!BodyMotion.CanZoom(body, direction > 0, minZoom, maxZoom))
        {
            if (direction < 0) BodyMotion.StepBack(body);
        }
        else if (!BodyMotion.ZoomAt(body, position, BodyMotion.WheelFactor(direction, MouseZoomSpeed)))
        {
            osmer_log.osmer_write_log(NothingHit);
            return;
        }
        wheel.Turn();
    }

    /// <summary>Moves the body along from one point of the screen to another.</summary>
    public void pan(Vector3 oldPosition, Vector3 newPosition)
    {
        if (mMoveObject.IsGone() || Camera.Main(ViewerContext.Current.World) is not { } camera) return;
        HandSteps.Add(ActionType.Pan, oldPosition, newPosition);
        BodyMotion.Pan(mMoveObject!.Transform, camera, oldPosition, newPosition);
    }

    /// <summary>Puts back the camera of the open view; the chosen part no longer is the centre.</summary>
    public void ResetObject()
    {
        if (PublicData.instance?.vevaNoun is { camera_params.Length: > 0 } view) CameraParamsOpera.instance?.ChangeCamera(view.camera_params);
        centre.ClearPart();
        if (Camera.Main(ViewerContext.Current.World) is { } camera) camera.Transform.Position = Vector3.Zero;
    }

    /// <summary>Makes the parent of the models the moved object and stands it upright at a depth.</summary>
    public void SetTransformRotateAround(Entity models, float depth)
    {
        mMoveObject = models.Parent;
        mMoveObject?.Transform.SetLocalPose(new Vector3(0, 0, depth), Quaternion.Identity, Vector3.One);
        models.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>Puts the body where a camera text says.</summary>
    internal void Place(camera_params pose)
    {
        if (mMoveObject.IsGone() || Models is not { } models) return;
        // A body that is still on its way to a part would leave the place again.
        mMoveObject!.World.Tweens.Stop(mMoveObject.Transform);
        BodyPose.Apply(pose, mMoveObject.Transform, models);
        TellTurned();
    }

    /// <summary>The camera text of the body as it stands now; empty without a body.</summary>
    internal string WritePose() => !mMoveObject.IsGone() && Models is { } models ? BodyPose.Write(mMoveObject!.Transform, models) : "";
}
