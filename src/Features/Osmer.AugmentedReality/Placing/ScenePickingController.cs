/*
 * Runs the placing of a body on a recognised floor, from the search to the tap. OnUpdate feeds the
 * tracker and derives the whole panel from the hint, the stand and the tracker's readiness, so the
 * other methods only change state. The start button leads to StartTarcking, and a tap goes through
 * Tap to the tracker, whose successful conversion places the body in OnScreenConversionComputed.
 * OnCreated must run before OnEnabled, because the panel reads the stand's height.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.AugmentedReality;

/// <summary>Leads from the search for a floor to the body that stands on it: the grid, the hints, the start button and the tap.</summary>
public sealed class ScenePickingController : Component
{
    /// <summary>
    /// Registering and cancelling must use this same name.
    /// </summary>
    internal const string TrackingTimer = "InstanTracking";

    private const float RestartSeconds = 0.2f;
    private const string FindFloor = "floor", TapToPlace = "tap", NoHint = "none";
    private static readonly Colour Green = new(0, 1, 0);

    private GroundGrid _gridRenderer = null!;
    private UiComponent? _Canvas;
    /// <summary>
    /// The last state reported through OnStateChanged, not the one last asked for; Initializing
    /// until a report comes.
    /// </summary>
    private TrackerState _currentTrackerState;
    /// <summary>
    /// Also the name of the page shown by the panel's Hint controller, so a new value needs a page
    /// there.
    /// </summary>
    private string hint = FindFloor;
    private bool _changingState;
    /// <summary>
    /// Taps count only while this is true: from a recognised floor until it is lost or a new search
    /// starts.
    /// </summary>
    private bool _isTracking;

    public InstantTracker Tracker { get; private set; } = null!;

    /// <summary>Holds the body that a tap places.</summary>
    public BodyStand _trackable { get; private set; } = null!;

    /// <summary>The floor was lost since the search for it began; only a new start brings the grid back.</summary>
    public bool IsTrack { get; private set; }

    /// <summary>The buttons make way for what is told about a part.</summary>
    public bool ShowsCanvas { get; set; } = true;

    private static EventController Events => EventController.Instance;

    /// <summary>Begins anew with the search for a floor.</summary>
    public void Restart()
    {
        // A restart pending from StartTarcking would otherwise switch the new search to Tracking
        // up to 0.2 seconds later.
        Events.systemTimerQueue.cancelOnetimeTimer(TrackingTimer);
        (hint, _trackable.IsPlaced, ShowsCanvas) = (FindFloor, false, true);
        Tracker.Restart();
    }

    public void StartTarcking()
    {
        if (ARFunction.FristOpenAR)
        {
            ARFunction.FristOpenAR = false;
            // Read before SetState, since a state report may change the field. The first start
            // takes the floor if the search is on, and otherwise goes back to searching.
            var wasSearching = _currentTrackerState == TrackerState.Initializing;
            Tracker.SetState(wasSearching ? TrackerState.Tracking : TrackerState.Initializing);
            hint = wasSearching ? TapToPlace : FindFloor;
            return;
        }

        (_trackable.IsPlaced, hint) = (false, TapToPlace);
        Tracker.SetState(TrackerState.Initializing);
        // Later starts search anew for 0.2 seconds and then take the floor. The grid is switched
        // on after SetState, so that a hide during the switch doesn't have the last word.
        Events.systemTimerQueue.registerOnetimeTimer(TrackingTimer, RestartSeconds, () =>
        {
            Tracker.SetState(TrackerState.Tracking);
            SetSceneEnabled(true);
        });
    }

    public void OnToggleStateButtonPressed()
    {
        // Presses are dropped until OnStateChanged, OnError or OnFailedStateChange clears the
        // flag.
        if (_changingState) return;
        EngineLog.Write("Switching State...");
        _changingState = true;
        var wasTracking = _currentTrackerState == TrackerState.Tracking;
        Tracker.SetState(wasTracking ? TrackerState.Initializing : TrackerState.Tracking);
        // No tap places the body while a floor is searched for: the start button must come back.
        if (wasTracking && !_trackable.IsPlaced) hint = FindFloor;
    }

    public void OnStateChanged(TrackerState state)
    {
        (_currentTrackerState, _changingState) = (state, false);
        // The text names what the next toggle would start, not the state just entered.
        EngineLog.Write(state == TrackerState.Tracking ? "Start Initialization" : "Start Tracking");
    }

    public void OnInitializationStarted()
    {
        (IsTrack, _isTracking) = (false, false);
        SetSceneEnabled(true);
    }

    public void OnInitializationStopped() => SetSceneEnabled(false);

    public void OnSceneRecognized()
    {
        // After a loss, finding the floor again changes nothing: taps stay off until
        // OnInitializationStarted clears IsTrack.
        if (IsTrack) return;
        _isTracking = true;
        SetSceneEnabled(!_trackable.IsPlaced);
    }

    public void OnSceneLost()
    {
        (IsTrack, _isTracking) = (true, false);
        SetSceneEnabled(false);
        // No tap would place the body now.
        if (hint == TapToPlace) hint = FindFloor;
    }

    /// <summary>
    /// Only shows or hides the grid; the search and the taps go on as they were.
    /// </summary>
    public void SetSceneEnabled(bool enabled) => _gridRenderer.Enabled = enabled;

    public void OnHeightValueChanged(float height)
    {
        EngineLog.Write($"{height:0.##} m");
        // In metres. The stand moves the card nearer or further instead of scaling the body: with
        // a longest side of 1800, height 0.9 gives a distance factor of 1800 / 900 = 2, and height
        // 1.8 gives 1, so the body looks twice as high.
        _trackable.Height = height;
    }

    public void OnError(string error)
    {
        _changingState = false;
        EngineLog.Write("Start Tracking");
        EngineLog.Write($"Instant Tracker error! {error}");
    }

    public void OnFailedStateChange(TrackerState state, string error)
    {
        (_changingState, hint) = (false, FindFloor);
        EngineLog.Write($"Failed to change state to {state}: {error}");
    }

    /// <param name="planePoint">In millimetres from the card's middle.</param>
    public void OnScreenConversionComputed(bool success, Vector2 screenPoint, Vector3 planePoint)
    {
        // A failed conversion leaves hint and grid alone, so the person can tap again.
        if (!success) return;
        hint = NoHint;
        SetSceneEnabled(false);
        _trackable.Place(planePoint);
        ARFunction.ArState = ARState.ARDisplay;
    }

    protected override void OnCreated()
    {
        // The stand comes first because the tracker is built with it.
        _trackable = Entity.AddComponent<BodyStand>();
        _gridRenderer = Entity.AddComponent<GroundGrid>();
        Tracker = new InstantTracker(this, _trackable);
    }

    protected override void OnEnabled()
    {
        // The camera has already dropped its users when it calls this, so only the mode is left to
        // switch off.
        RoomCamera.Current.Start(this, () =>
        {
            OnError("The camera gives no picture.");
            ARFunction.SwitchOff();
        });
        Events.oneClickEventQueue.addController(nameof(ScenePickingController), Tap, WINDOWS_MODE.FULLSCREEN);
        MultiLanguageSystem.Instance.AddUpdateListener(MakeCanvas);
        MakeCanvas();
    }

    protected override void OnUpdate()
    {
        // Updated first, so that readiness below belongs to this frame.
        Tracker.Update(Camera.Main(World));
        var isReady = Tracker.CanStartTracking;
        _gridRenderer.TargetColor = _currentTrackerState == TrackerState.Initializing && isReady ? Green : GroundGrid.DefaultColour;
        if (_Canvas is null) return;
        _Canvas.Visible = ShowsCanvas;
        // A placed body shows "none", or "lost" when the tracker isn't ready. Without one, "floor"
        // turns into "ready" once the tracker is; "tap" stays as it is.
        _Canvas.RequireController("Hint").SelectedPage = _trackable.IsPlaced ? isReady ? NoHint : "lost" : hint == FindFloor && isReady ? "ready" : hint;
        // Page 0 needs both the floor hint and an unplaced body, so setting the hint back to the
        // floor search also brings back the start page.
        _Canvas.RequireController("Started").SelectedIndex = hint == FindFloor && !_trackable.IsPlaced ? 0 : 1;
        _Canvas.Require<UiButton>("startAR").Enabled = _Canvas.Require<UiButton>("placeAgain").Enabled = isReady;
    }

    protected override void OnDisabled()
    {
        // RoomCamera.Current would create a camera entity if none were left, so the existing one
        // is looked up instead.
        ViewerContext.Current.SceneSingleton<RoomCamera>()?.Stop(this);
        Events.oneClickEventQueue.removeController(nameof(ScenePickingController), Tap);
        MultiLanguageSystem.Instance.RemoveUpdateListener(MakeCanvas);
        _Canvas?.Dispose();
        _Canvas = null;
    }

    /// <summary>
    /// Also runs at each language change, since a panel keeps the language it was made in; the old
    /// one is disposed first so that two never lie on top of each other.
    /// </summary>
    private void MakeCanvas()
    {
        _Canvas?.Dispose();
        _Canvas = Overlays.Show("Placing", 0);
        _Canvas.Require<UiButton>("startAR").OnClick.Add(StartTarcking);
        _Canvas.Require<UiButton>("placeAgain").OnClick.Add(StartTarcking);
        _Canvas.Require<UiButton>("floorGrid").OnClick.Add(OnToggleStateButtonPressed);
        var height = _Canvas.Require<UiSlider>("bodyHeight");
        // Set before the listener is added, so filling in the slider doesn't count as a change by
        // the person.
        height.Value = _trackable.Height;
        height.OnChanged.Add(() => OnHeightValueChanged(height.Value));
    }

    private void Tap(Vector3 point)
    {
        // The cover check keeps a press on a button from also placing the body behind it.
        if (_isTracking && !_trackable.IsPlaced && !Events.isUiCover()) Tracker.ConvertScreenCoordinate(new Vector2(point.X, point.Y));
    }
}
