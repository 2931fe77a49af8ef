using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Turns, zooms and moves the body of the base scene; the camera stands still.</summary>
public sealed partial class TouchController : BaseController, ITouchSpeeds
{
    private readonly RotationCentre centre = new();

    public TouchController()
    {
        ViewerContext.Current.Neighbours.TouchSpeeds = this;
        wheel = new WheelBurst(() =>
        {
            osmer_log.osmer_write_log("滚动缩放结束");
            onScrollFinish?.Invoke();
        });
    }

    /// <summary>The body has turned, by hand or by a camera text.</summary>
    public event Action<Quaternion>? Turned;

    public static TouchController instance => ViewerContext.Current.Shared<TouchController>();

    /// <summary>Percent by which a step of the wheel zooms.</summary>
    public float MouseZoomSpeed { get; set; } = 10f;

    /// <summary>Zoom for each pixel by which the distance of the fingers changes.</summary>
    public float ZoomSpeed { get; set; } = 0.003f;

    /// <summary>Degrees for each pixel of a drag.</summary>
    public float RotationSpeed { get; set; } = 0.5f;

    /// <summary>Speeds that developers may try out; the gestures of the base scene don't use them.</summary>
    public float rotateMouseSpeedX { get; set; } = 600f;

    public float rotateMouseSpeedY { get; set; } = 600f;

    public float rotateTouchSpeedX { get; set; } = 5f;

    public float rotateTouchSpeedY { get; set; } = 9.5f;

    /// <summary>The models come from other sources, and the content doesn't know where their parts are.</summary>
    public bool IsCompatible3DModels { get; set; }

    public float minZoom { get; set; } = 0.5f;

    public float maxZoom { get; set; } = 10000f;

    /// <summary>The object that carries all models and is moved in front of the camera.</summary>
    public Entity? mMoveObject { get; set; }

    /// <summary>Holds the parts: the first child of the moved object.</summary>
    public Transform? ModelParent => mMoveObject is { IsDestroyed: false, Children: [var first, ..] } ? first.Transform : null;

    /// <summary>Picks the parts that are tapped.</summary>
    public IModelClicks Clicks { get; set; } = new NoClicks();

    private static EventController Events => EventController.Instance;

    private Transform? Models => ModelParent ?? mMoveObject?.Transform;

    public override string GetSceneType() => throw new NotImplementedException($"{nameof(TouchController)} belongs to no scene type.");

    /// <summary>Listens to the gestures, while the base scene is open.</summary>
    public void Init()
    {
        Background.Ensure(ViewerContext.Current.World);
        if (mMoveObject.IsGone()) mMoveObject = ViewerContext.Current.World.Find(BodyStage.BodyName);
        Events.onefingerDownEventQueue.addController("SelectRotationCenter", SelectRotationCenter, WINDOWS_MODE.IN_MODEL_WIN);
        AddHandlers();
    }

    public void close()
    {
        Events.onefingerDownEventQueue.removeController("SelectRotationCenter", SelectRotationCenter);
        RemoveHandlers();
    }

    /// <summary>Lets the hand move the body, or not; for as long as something else moves it.</summary>
    public void SetModelOperator(bool on)
    {
        if (!on)
        {
            RemoveHandlers();
            return;
        }
        AddHandlers();
    }

    public void SetModelRotationOperator(bool on)
    {
        foreach (var queue in Events.OneFingerDrags)
        {
            if (on) queue.addController("RORATION", roration, WINDOWS_MODE.IN_MODEL_WIN);
            else queue.removeController("RORATION", roration);
        }
    }

    /// <summary>Pauses all one-finger drags, those of others too.</summary>
    public void setRotation(bool on)
    {
        foreach (var queue in Events.OneFingerDrags) SetPlaying(queue, on);
    }

    public void setZoom(bool on) => SetPlaying(Events.twofingerZoomEventQueue, on);

    public void setPan(bool on) => SetPlaying(Events.twofingerPanEventQueue, on);

    [Offered]
    public void setBoom(bool on) => SetPlaying(Events.fourfingerBoomEventQueue, on);

    [Offered]
    public void LockModel(bool isLock)
    {
        setPan(!isLock);
        setRotation(!isLock);
        setZoom(!isLock);
        Clicks.SetClickActive(!isLock);
    }

    /// <summary>Turns the body by a drag in pixels.</summary>
    public void roration(Vector3 position, Vector3 drag)
    {
        if (mMoveObject.IsGone() || Models is not { } models || drag == Vector3.Zero) return;
        HandSteps.Add(ActionType.Rotation, position, drag);
        var scenes = SceneManagement.instance;
        if (!centre.TryFind(models, scenes.IsAutoSelectRotateCenterEnabled && scenes.IsWhiteListNoun, out var point))
        {
            SetChangeRotateCenter(null);
            return;
        }
        BodyMotion.Drag(mMoveObject!.Transform, drag, RotationSpeed, point, ViewerContext.Current.World.Input.Touches.Count > 0);
        TellTurned();
    }

    private static void SetPlaying<T, W>(EventExeQueue<T, W> queue, bool on)
    {
        if (on) queue.Play();
        else queue.Pause();
    }

    private void AddHandlers()
    {
        const WINDOWS_MODE mode = WINDOWS_MODE.IN_MODEL_WIN;
        Events.oneClickEventQueue.addController("ONECLICK", position => Clicks.modelSelect(position), mode);
        Events.douleClickEventQueue.addController("CHAIFEN", position => Clicks.doubleClickCallback(position), mode);
        SetModelRotationOperator(true);
        Events.twofingerPanEventQueue.addController("PAN", pan, mode);
        Events.twofingerZoomEventQueue.addController("ZOOM", zoom, mode);
        Events.MouseRollWheelQueue.addController("RollWheel", MouseRollWheelProc, mode);
    }

    private void RemoveHandlers()
    {
        Events.oneClickEventQueue.removeController("ONECLICK", Clicks.modelSelect);
        Events.douleClickEventQueue.removeController("CHAIFEN", Clicks.doubleClickCallback);
        SetModelRotationOperator(false);
        Events.twofingerPanEventQueue.removeController("PAN", pan);
        Events.twofingerZoomEventQueue.removeController("ZOOM", zoom);
        Events.MouseRollWheelQueue.removeController("RollWheel", MouseRollWheelProc);
    }

    private void TellTurned() => Turned?.Invoke(mMoveObject!.Transform.Rotation);

    private sealed class NoClicks : IModelClicks;
}
