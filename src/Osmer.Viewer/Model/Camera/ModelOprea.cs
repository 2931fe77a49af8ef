/*
 * Reads touches and mouse once per frame in OnUpdate and writes the result straight into the
 * transforms. Mouse buttons and wheel count only while no finger touches; one finger turns, and of
 * two or three the first two zoom or pan. Only the model turns, while the list that InitData fills
 * follows it in mouse moves and in scaling. Without a model, input has no effect.
 */
using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>
/// Turns, moves and scales one object by itself, from fingers and mouse, without the gestures of the viewer.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class ModelOprea : Component
{
    /// <summary>Mouse movement is counted in steps of so many pixels.</summary>
    private const float MouseStep = 20f;

    /// <summary>
    /// Holds the companions only: the loops prepend the model, which would get each step twice if
    /// it stood in here too.
    /// </summary>
    private readonly List<Entity> models = [];
    private Vector3? initPosition;
    private twoFingerLocation? oldTwoFingerLoc;
    private Vector2 lastMouse;

    /// <summary>The one that was made last.</summary>
    public static ModelOprea? instance => ViewerContext.Current.Shared<State>().Last;

    /// <summary>What is turned, moved and scaled.</summary>
    public Entity? model { get; set; }

    /// <summary>One finger, or the left mouse button, turns the object.</summary>
    public bool isRotate { get; set; }

    public float RotationSpeed { get; set; } = 1f;

    public float MoveSpeed { get; set; } = 2f;

    public float rotateMouseSpeedX { get; set; } = 300f;

    public float rotateMouseSpeedY { get; set; } = 300f;

    public float minZoom { get; set; } = 0.5f;

    public float maxZoom { get; set; } = 20f;

    private InputState Input => World.Input;

    /// <summary>Sets the object, and those that are moved and scaled along with it.</summary>
    [Offered]
    public void InitData(Entity _model, IEnumerable<Entity>? _models)
    {
        model = _model;
        InitData(_models);
    }

    public void InitData(IEnumerable<Entity>? _models)
    {
        models.Clear();
        if (_models is not null) models.AddRange(_models);
    }

    /// <summary>
    /// The model stays set and goes on following the input alone.
    /// </summary>
    [Offered]
    public void Close() => models.Clear();

    protected override void OnCreated()
    {
        ViewerContext.Current.Shared<State>().Last = this;
        lastMouse = Input.MousePosition;
        // Without a model at this moment it stays null, and OnDisabled then puts nothing back.
        initPosition = model?.Transform.Position;
    }

    protected override void OnDisabled()
    {
        // Only the model's position is restored; its rotation, its scale and the companions stay
        // as they are.
        if (!model.IsGone() && initPosition is { } position) model!.Transform.Position = position;
    }

    protected override void OnUpdate()
    {
        // 40 pixels at a frame time of 0.02 give 40 / 20 * 0.02 = 0.04, which a rotate speed of
        // 300 makes 12.
        var mouse = (Input.MousePosition - lastMouse) / MouseStep * World.Clock.FrameTime;
        // Updated even without a model, or the first frame after one is set would count all the
        // movement before it.
        lastMouse = Input.MousePosition;
        if (model.IsGone()) return;
        switch (Input.Touches)
        {
            case []:
                DragWithMouse(mouse);
                if (Input.Wheel.Y != 0) Scale(Input.Wheel.Y > 0, ComponentConfig.MouseZoomSpeed / 100);
                break;
            case [var finger]:
                if (isRotate && finger.Phase == TouchPhase.Moved) Turn(finger.Delta);
                break;
            case { Count: 2 or 3 } fingers:
                UseTwoFingers(fingers[0], fingers[1]);
                break;
        }
    }

    private void Turn(Vector2 movement)
    {
        var (dx, dy) = BodyMotion.Weigh(movement.X, movement.Y);
        osmer_log.osmer_write_log($"DeltaX:{dx}     deltaY:{dy}");
        Turn(RotationSpeed * dx / 2, RotationSpeed * dy);
    }

    private void Turn(float across, float up)
    {
        var body = model!.Transform;
        BodyMotion.Turn(body, body.Position, -across, up);
    }

    private void DragWithMouse(Vector2 movement)
    {
        if (Input.MouseHeld(MouseButton.Right))
        {
            var way = new Vector3(-movement.X, movement.Y, 0) * MoveSpeed;
            foreach (var moved in models.Prepend(model!)) moved.Transform.Position += way;
        }
        else if (isRotate && Input.MouseHeld(MouseButton.Left))
        {
            Turn(movement.X * rotateMouseSpeedX, movement.Y * rotateMouseSpeedY);
        }
    }

    private void UseTwoFingers(Touch first, Touch second)
    {
        var now = new twoFingerLocation { fignger0Position = first.Position, fignger1Position = second.Position };
        if (first.Phase == TouchPhase.Began || second.Phase == TouchPhase.Began) oldTwoFingerLoc = now;
        if (first.Phase == TouchPhase.Moved && second.Phase == TouchPhase.Moved)
        {
            // With no stored start, the previous positions are worked back from this frame's
            // deltas.
            var old = oldTwoFingerLoc ?? new twoFingerLocation
            {
                fignger0Position = first.Position - first.Delta,
                fignger1Position = second.Position - second.Delta,
            };
            // A negative product means that the fingers move against each other: (5, 0) and (-4,
            // 0) give -20 and zoom. (5, 0) and (3, 0) give 15, so the model moves by their mean,
            // 4, times MoveSpeed.
            if (Vector2.Dot(first.Delta, second.Delta) < 0)
            {
                osmer_log.osmer_write_log("-------Zoom -----");
                var isLarger = EventController.Instance.IsEnlarge(old.fignger0Position, old.fignger1Position, now.fignger0Position, now.fignger1Position);
                Scale(isLarger, ComponentConfig.TouchZoomSpeed);
            }
            else
            {
                model!.Transform.LocalPosition += new Vector3((first.Delta + second.Delta) / 2 * MoveSpeed, 0);
            }
            oldTwoFingerLoc = now;
        }
        if (first.Phase == TouchPhase.Ended || second.Phase == TouchPhase.Ended) oldTwoFingerLoc = null;
    }

    private void Scale(bool larger, float step)
    {
        var size = model!.Transform.LocalScale.X;
        // The limit is checked before the step and on the model's X alone, so the last step can
        // pass it: at 19.9 a step of 0.1 still leads to 21.89. At a limit, only the way back is
        // open.
        if (larger ? size >= maxZoom : size <= minZoom) return;
        foreach (var scaled in models.Prepend(model)) scaled.Transform.LocalScale *= larger ? 1 + step : 1 - step;
    }

    private sealed class State
    {
        public ModelOprea? Last;
    }
}
