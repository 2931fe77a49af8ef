using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>Keeps a body standing on the card that the camera sees. A drag turns it on its place, a pinch enlarges it from the feet.</summary>
/// <remarks>The body stays below its parent and keeps its size: the card is taken for so far away that the body looks <see cref="Height"/> high.</remarks>
public sealed class BodyStand : Component
{
    /// <summary>One and a half cards, in metres.</summary>
    public const float UsualHeight = 1.5f * Card.Height / Millimetres;

    private const float Millimetres = 1000;
    private const float DegreesPerPixel = 0.5f, LeastZoom = 0.25f, MostZoom = 8;

    /// <summary>A few blurred pictures don't make the body blink.</summary>
    private const double PatienceSeconds = 0.25;

    private const WINDOWS_MODE Anywhere = WINDOWS_MODE.FULLSCREEN;

    private Entity? body;
    private Transform models = null!;
    private Vector3 modelsPlace;
    private Bounds? box;
    private CardPose? floor;
    private double seenAt;
    private float turn, zoom = 1;
    private bool wasLoading;

    /// <summary>How high the body looks, in metres.</summary>
    public float Height { get; set; } = UsualHeight;

    /// <summary>Where it stands, in millimetres from the card's middle.</summary>
    public Vector3 Spot { get; private set; }

    /// <summary>A body that isn't placed is hidden.</summary>
    public bool IsPlaced { get; set; }

    public bool SeesCard => floor is not null;

    private static EventController Events => EventController.Instance;

    private string Hand => "Stand" + GetHashCode();

    /// <summary>Takes a body in place of the one before. Whoever gives it away keeps its pose, to put it back later.</summary>
    /// <param name="held">What turns and scales.</param>
    /// <param name="parts">What holds the parts, below it.</param>
    public void Hold(Entity held, Transform parts)
    {
        if (held != body) Release(body);
        (body, models, modelsPlace, box) = (held, parts, parts.LocalPosition, null);
        foreach (var queue in Events.OneFingerDrags) queue.addController(Hand, Drag, Anywhere);
        Events.twofingerZoomEventQueue.addController(Hand, Pinch, Anywhere);
        Events.MouseRollWheelQueue.addController(Hand, Wheel, Anywhere);
    }

    /// <summary>Lets go of this body, if it is the one that is held.</summary>
    public void Release(Entity? held)
    {
        if (held is null || held != body) return;
        if (!held.IsDestroyed) held.SetActive(true);
        body = null;
        foreach (var queue in Events.OneFingerDrags) queue.removeController(Hand, Drag);
        Events.twofingerZoomEventQueue.removeController(Hand, Pinch);
        Events.MouseRollWheelQueue.removeController(Hand, Wheel);
    }

    /// <summary>Stands the body on a spot, upright and in its own size.</summary>
    public void Place(Vector3 spot) => (Spot, IsPlaced, turn, zoom, box) = (spot, true, 0, 1, null);

    protected override void OnLateUpdate()
    {
        var now = World.Clock.RealTime;
        if (RoomCamera.Current.Seen?.Pose is { } pose) (floor, seenAt) = (pose, now);
        else if (now - seenAt > PatienceSeconds) floor = null;
        // Parts that come later may reach further down.
        var isLoading = ViewerContext.Current.Neighbours.Loader.isBusy();
        if (wasLoading && !isLoading) box = null;
        wasLoading = isLoading;
        if (body is not { IsDestroyed: false }) return;
        body.SetActive(IsPlaced && SeesCard);
        if (IsPlaced && floor is { } card) Stand(body.Transform, card);
    }

    protected override void OnDestroyed() => Release(body);

    /// <summary>The last word in every frame, whatever else has moved the body.</summary>
    private void Stand(Transform held, CardPose card)
    {
        models.LocalPosition = modelsPlace;
        if (box is not { IsEmpty: false } shown)
        {
            (held.Position, held.Rotation, held.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            box = shown = Bounds.Of(held.Entity);
            if (shown.IsEmpty) return;
        }

        // A foot is longer than it is high, and must fit on the desk as well.
        var unit = MathF.Max(shown.Size.Y, MathF.Max(shown.Size.X, shown.Size.Z)) / (Height * Millimetres);
        var rotation = card.Rotation * Angles.FromEuler(0, turn, 0);
        var feet = shown.Centre with { Y = shown.Min.Y };
        (held.Rotation, held.LocalScale) = (rotation, new Vector3(zoom));
        held.Position = (card.Position + Vector3.Transform(Spot, card.Rotation)) * unit - Vector3.Transform(feet * zoom, rotation);
    }

    private void Drag(Vector3 point, Vector3 way) => turn -= way.X / World.Screen.DisplayScale * DegreesPerPixel;

    private void Pinch(MultifingersPosition fingers, float way) =>
        Enlarge(BodyMotion.PinchFactor(fingers.Larger, way / World.Screen.DisplayScale, TouchController.instance.ZoomSpeed));

    private void Wheel(Vector3 point) => Enlarge(BodyMotion.WheelFactor(World.Input.Wheel.Y, TouchController.instance.MouseZoomSpeed));

    private void Enlarge(float factor) => zoom = Math.Clamp(zoom * factor, LeastZoom, MostZoom);
}
