using System.Numerics;
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The part of a page in which the living body is seen and turned; a double tap enlarges it to the whole screen, with the view's own panels.</summary>
public sealed class ModelFrame
{
    private const string EnlargeName = "PPTFULLSCREEN";
    private const string TapName = "PPTFRAMETAP";

    /// <summary>After so long a tap is not the first of two.</summary>
    private const float DoubleTapSeconds = 0.35f;

    private readonly UiObject opening;
    private readonly UiComponent waiting;
    private readonly UiButton QuitFullScreen;
    private readonly PressOrigin press;
    private readonly Camera? ModelCamera = Camera.Main(ViewerContext.Current.World);
    private readonly float usualOrder;
    private BaseController? owner;
    private Func<Rect>? place;
    private Routine? loading;
    private bool hasBody;

    /// <param name="opening">What keeps the panels of the view out of sight and reach.</param>
    public ModelFrame(UiComponent panel, UiObject opening, PressOrigin press)
    {
        (this.opening, this.press, usualOrder) = (opening, press, ModelCamera?.Order ?? 0);
        (waiting, QuitFullScreen) = (panel.Require<UiComponent>("Waiting"), panel.Require<UiButton>("QuitFullScreen"));
        QuitFullScreen.OnClick.Add(RestModeWindow);
    }

    public LiveView View { get; } = new();

    public bool IsModelFullScreen { get; private set; }

    /// <summary>Where the body is seen, in pixels from the bottom left; none while it isn't.</summary>
    public Rect? WindowRect => hasBody && place is not null ? OnWholePixels(place()) : null;

    private static EventController Events => EventController.Instance;

    /// <summary>Gives the frame to an element; the body is seen when the steps that bring it are over.</summary>
    /// <param name="place">Pixels from the bottom left; asked each frame, for the window may change.</param>
    public void Show(BaseController element, Func<Rect> place, IEnumerator<Step?> steps)
    {
        if (owner is not null) Hide(owner);
        (owner, this.place) = (element, place);
        waiting.RequireController("State").SelectedIndex = 0;
        loading = Tick.StartTasklingInvoke(Load(steps));
    }

    /// <summary>Takes the frame away, if it is this element's. The view stays behind the deck, and the host hears nothing.</summary>
    public void Hide(BaseController element)
    {
        if (owner != element) return;
        loading?.Stop();
        RestModeWindow();
        // The host may have opened one in the frame itself.
        View.CloseSubScenes();
        (owner, place, hasBody) = (null, null, false);
        TakeTaps(false);
        // The text may belong to a view that waits below the slides.
        if (!OlderViews.Current.IsAside) ModelMessageController.Instance.HideModelMessagePanel();
        Follow();
    }

    public void FulModelWindow()
    {
        if (hasBody) SetFullScreen(true);
    }

    public void RestModeWindow()
    {
        if (!IsModelFullScreen) return;
        LiveView.PutToolsDown();
        // In the frame nothing would lead out of them.
        View.CloseSubScenes();
        SetFullScreen(false);
    }

    /// <summary>Keeps camera, gestures and the word of waiting at the frame's place.</summary>
    public void Follow()
    {
        var shown = IsModelFullScreen ? new Rect(0, 0, PPTGlobal.SLIDE_WIDTH, PPTGlobal.SLIDE_Height) : WindowRect;
        Aim(shown);
        // A swipe that runs into the frame must not turn the body.
        if (shown is not { } window || press.IsHeldBesideBody) ModelDisplayWindow.DisableTouchEvent();
        else ModelDisplayWindow.SetWithRect(window);

        waiting.Visible = place is not null && !hasBody;
        if (waiting.Visible) PageStage.Place(waiting, place!());
    }

    /// <summary>Half a pixel would be a dark seam along the frame.</summary>
    private static Rect OnWholePixels(Rect rect) => new(MathF.Round(rect.X), MathF.Round(rect.Y), MathF.Round(rect.Width), MathF.Round(rect.Height));

    private IEnumerator<Step?> Load(IEnumerator<Step?> steps)
    {
        try
        {
            while (steps.MoveNext()) yield return steps.Current;
            // An element that has no body to show gives the frame back.
            hasBody = owner is not null && View.Stands;
        }
        finally
        {
            steps.Dispose();
            // Also when a foreign mark has made the steps throw, or the frame would say for ever that the body is coming.
            if (!hasBody) waiting.RequireController("State").SelectedIndex = 1;
        }

        if (!hasBody) yield break;
        Follow();
        // Until now it was fitted to the frame of another page.
        if (FrontView.Current?.Body is { } body) RoomFit.Of(body.Entity.World)?.ShowAnew(body);
        LiveView.KeepInDeck();
        TakeTaps(true);
    }

    /// <summary>The main camera itself draws the frame, so that picks and pens agree with the picture. Without a frame it rests below the page.</summary>
    private void Aim(Rect? shown)
    {
        if (ModelCamera is not { } camera) return;
        var (width, height) = (PPTGlobal.SLIDE_WIDTH, PPTGlobal.SLIDE_Height);
        camera.Order = shown is null ? usualOrder : Camera.OverBackdropOrder;
        camera.ViewRect = shown is { } rect ? new Rect(rect.X / width, rect.Y / height, rect.Width / width, rect.Height / height) : Rect.Unit;
    }

    private void SetFullScreen(bool isFull)
    {
        (IsModelFullScreen, QuitFullScreen.Visible, opening.Visible) = (isFull, isFull, !isFull);
        TakeTaps(!isFull);
        ToolbarFeatures.Current.Pens?.ClearDrawLine();
        Follow();
    }

    private void TakeTaps(bool takes)
    {
        Events.systemTimerQueue.cancelOnetimeTimer(TapName);
        Events.douleClickEventQueue.Hear(takes, EnlargeName, _ => FulModelWindow(), WINDOWS_MODE.IN_MODEL_WIN, isAlone: true);
        Events.oneClickEventQueue.Hear(takes, TapName, HoldTap, WINDOWS_MODE.IN_MODEL_WIN, isAlone: true);
        if (takes) Events.oneClickEventQueue.addFilter(PPTInput.TapName);
        else Events.oneClickEventQueue.removeFilter(PPTInput.TapName);
    }

    /// <summary>The view gets a tap only when no second one has followed: a double tap selects nothing.</summary>
    private void HoldTap(Vector3 position) => Events.systemTimerQueue.registerOnetimeTimer(TapName, DoubleTapSeconds, () =>
    {
        if (!hasBody || IsModelFullScreen) return;
        TakeTaps(false);
        Events.oneClickEventQueue.Execute(position, WINDOWS_MODE.IN_MODEL_WIN);
        TakeTaps(true);
    });
}
