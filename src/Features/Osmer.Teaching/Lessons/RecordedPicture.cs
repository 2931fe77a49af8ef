using System.Numerics;

namespace Osmer.Teaching;

/// <summary>
/// Has a window that is narrower than the one where a lesson was recorded show all that was seen there, whatever the lesson does with the body.
/// It has as much room above and below, so the body keeps its size, unless it is too wide for that.
/// </summary>
internal sealed class RecordedPicture
{
    /// <summary>What is reckoned in two ways is never quite the same.</summary>
    private const float Rounding = 1.001f;

    private SeenRoom seen;

    /// <summary>How the models stand in the world, at first and later; none once the view fits itself.</summary>
    private List<Matrix4x4> stands = [];

    private BodyPoints? points;

    /// <summary>Where flat strokes lie in the plain picture.</summary>
    private Bounds drawn = Bounds.Empty;

    /// <summary>How the body is shown while all of it is between the sides; none where the window isn't narrower.</summary>
    private Framing? framing;

    private Vector2 window;

    private static Vector2 Window => ViewerContext.Current.World.Screen.Size;

    private static RoomFit? Fit => RoomFit.Of(ViewerContext.Current.World);

    /// <summary>The window's width as a share of the other one's, where both are as high.</summary>
    private float Narrower => Window.X / Window.Y / 2 / PictureFit.EdgeOf(seen);

    /// <param name="seen">What was seen of the body as it stands now, by which the picture is already fitted.</param>
    /// <param name="ahead">How it will stand.</param>
    public void Begin(SeenRoom seen, IEnumerable<touch_params> ahead)
    {
        if (FrontView.Current is not { } view) return;
        (this.seen, stands, points, drawn) = (seen, [view.Models.LocalToWorld, .. ahead.Select(pose => pose.ModelsToWorld)], null, Bounds.Empty);
        FindFraming(view);
        if (framing is not null) Show(view);
    }

    /// <summary>A reset has the view fit the body itself; it is shown so from there on.</summary>
    public void Reset() => (stands, points, framing) = ([], null, null);

    /// <summary>The body has been moved.</summary>
    public void Follow() => Follow(isMoved: true);

    private void Follow(bool isMoved)
    {
        if (FrontView.Current is not { } view || Fit is not { } fit) return;
        if (stands.Count == 0 && Narrower < 1) framing ??= fit.FittingOf(view.Body);
        if (framing is { } now) fit.GoOnWith(view.Body, Beside(now, view), isMoved);
    }

    /// <summary>Parts have been pulled aside, hidden or shown.</summary>
    public void FollowParts()
    {
        points = null;
        MakeRoom();
    }

    /// <summary>A flat stroke begins.</summary>
    /// <param name="stroke">All of its points in the plain picture.</param>
    public void FollowStroke(IEnumerable<Vector2> stroke)
    {
        if (framing is null) return;
        drawn = stroke.Aggregate(drawn, (all, point) => all.Including(new Vector3(point, 0)));
        MakeRoom();
    }

    /// <summary>The window may have changed.</summary>
    public void FollowWindow()
    {
        if (Window == window || stands.Count == 0 || FrontView.Current is not { } view) return;
        FindFraming(view);
        Show(view);
    }

    private void Show(FrontView view)
    {
        var fit = framing is { } now ? Beside(now, view) : seen.Framing;
        Fit?.Show(view.Body, framing is null ? seen : new SeenRoom(fit.TakeBack(PictureFit.PlainRoom(window.X / window.Y).Plain), fit));
    }

    private void FindFraming(FrontView view)
    {
        (window, framing) = (Window, null);
        if (Narrower >= 1 || Fit is not { } fit) return;
        List<Rect> places = [.. stands.Select(stand => FindWhole(view, stand)).OfType<Rect>()];
        if (places.Count > 0) framing = PictureFit.NoWider(PictureFit.InNarrower(seen.Framing, places[0], Narrower), places.MaxBy(place => place.Width), fit.LastingRoom);
    }

    /// <summary>What has come to be seen may be wider than what was there before.</summary>
    private void MakeRoom()
    {
        if (framing is not { } now || FrontView.Current is not { } view || Fit is not { } fit) return;
        if (FindWhole(view, view.Models.LocalToWorld) is { } place) framing = PictureFit.NoWider(now, place, fit.LastingRoom);
        Follow(isMoved: false);
    }

    private Framing Beside(in Framing now, FrontView view) =>
        FindSeen(view, view.Models.LocalToWorld) is { } place && Fit is { } fit ? PictureFit.Between(now, place, fit.LastingRoom) : now;

    /// <summary>What was seen in the plain picture when the models stood somewhere.</summary>
    private Rect? FindSeen(FrontView view, in Matrix4x4 stand)
    {
        points ??= Fit?.Measure(view.Body, view.Models);
        return points?.Find(stand, PictureFit.BesideTools(seen)) is not { } body ? null : SeenParts.RectOf(drawn) is { } strokes ? PictureFit.Around(body, strokes) : body;
    }

    /// <summary>The same, but none where the body had come so near that its ends left the picture: then nobody looks at all of it.</summary>
    private Rect? FindWhole(FrontView view, in Matrix4x4 stand) => FindSeen(view, stand) is { } place
        && (stands.Count == 0 || stand.GetDeterminant() < stands[0].GetDeterminant() * Rounding || points?.Find(stand) == points?.Find(stand, PictureFit.BesideTools(seen))) ? place : null;
}
