using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>Takes the card in the camera's picture for the floor. What is asked of it is answered in the next frame.</summary>
public sealed class InstantTracker(ScenePickingController listener, BodyStand stand)
{
    private TrackerState? wanted;
    private Vector2? tapped;
    private bool isRecognised;

    public TrackerState State { get; private set; }

    public bool CanStartTracking => stand.SeesCard;

    public void SetState(TrackerState state) => wanted = state;

    public void ConvertScreenCoordinate(Vector2 point) => tapped = point;

    /// <summary>Begins to look for a floor, as on its first start.</summary>
    public void Restart()
    {
        (wanted, tapped) = (null, null);
        Enter(TrackerState.Initializing);
    }

    public void Update(Camera? camera)
    {
        if (wanted is { } state) Change(state);
        // A camera that rests under a page has lost nothing.
        if (State == TrackerState.Tracking && isRecognised != stand.SeesCard && (stand.SeesCard || RoomCamera.Current.Seen is { Pose: null }))
        {
            isRecognised = stand.SeesCard;
            if (isRecognised) listener.OnSceneRecognized();
            else listener.OnSceneLost();
        }

        if (tapped is not { } point) return;
        tapped = null;
        var spot = camera is null ? null : RoomCamera.Current.Seen?.Pose?.Meet(camera.ScreenToRay(point).Direction);
        listener.OnScreenConversionComputed(spot is not null, point, spot ?? default);
    }

    private void Change(TrackerState state)
    {
        wanted = null;
        if (state == TrackerState.Tracking && !CanStartTracking) listener.OnFailedStateChange(state, "No card is seen.");
        else Enter(state);
    }

    private void Enter(TrackerState state)
    {
        (State, isRecognised) = (state, false);
        listener.OnStateChanged(state);
        if (state == TrackerState.Initializing) listener.OnInitializationStarted();
        else listener.OnInitializationStopped();
    }
}
