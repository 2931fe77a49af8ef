using System.Numerics;

namespace Osmer.Teaching;

/// <summary>
/// Has a window that is narrower than the one where a lesson was recorded show all that was seen there of the body, whatever the lesson does with it.
/// It has as much room above and below, so the body keeps its size, unless it is too wide for that.
/// </summary>
/// <param name="view">The view in which the lesson goes on.</param>
/// <param name="fit">What fits its picture.</param>
/// <param name="seen">What was seen of the body as it stands now, by which the picture is already fitted.</param>
/// <param name="ahead">How the body will stand.</param>
internal sealed class RecordedPicture(FrontView view, RoomFit fit, SeenRoom seen, IEnumerable<touch_params> ahead)
{
    /// <summary>What is reckoned in two ways is never quite the same.</summary>
    private const float Rounding = 1.001f;

    private readonly Rect room = PictureFit.BesideTools(seen);

    private BodyPoints? points;

    /// <summary>Where the models stood when the picture was fitted.</summary>
    private Matrix4x4 start = view.Models.LocalToWorld;

    /// <summary>How the body is shown while all of it is between the sides; none where the window isn't narrower.</summary>
    private Framing? usual;

    /// <summary>The same, as much smaller as the parts need that stand aside now.</summary>
    private Framing whole;

    /// <summary>How it was shown last. Since then the view may have fitted itself, as after a reset, and is shown so from there on.</summary>
    private Framing shown = seen.Framing;

    private Vector2 window;

    /// <summary>The window has changed since the view fitted itself. It went by what was seen at that moment, and the body may need more room.</summary>
    private bool isFittedByView;

    /// <summary>The body has gone to an acupoint, which stands in the middle of the plain picture.</summary>
    public bool IsAtPoint { get; set; }

    private ScreenInfo Screen => fit.World.Screen;

    /// <summary>The window's width as a share of the other one's, where both are as high.</summary>
    private float Narrower => Screen.Size.X / Screen.Size.Y / 2 / PictureFit.EdgeOf(seen);

    private bool IsNarrower => Narrower * Rounding < 1;

    private BodyPoints Points => points ??= fit.Measure(view.Body, view.Models);

    /// <summary>Fits the picture to the window, unless that is still the same.</summary>
    public void FollowWindow()
    {
        if (Screen.Size == window) return;
        var isFirst = window == default;
        (window, usual) = (Screen.Size, null);
        isFittedByView = !isFirst && fit.FittingOf(view.Body) != shown;
        if (isFittedByView) return;
        if (IsNarrower) usual = FindFraming();
        if (isFirst && usual is null) return;
        whole = usual ?? seen.Framing;
        shown = usual is null ? whole : Beside(whole);
        // Later the body may be moving, and a picture that waited for the end of that would stand still.
        if (isFirst) fit.Show(view.Body, PictureFit.RoomOf(window.X / window.Y, shown));
        else if (usual is null) fit.GoOnWith(view.Body, seen);
        else fit.GoOnWith(view.Body, shown, isMoved: true);
    }

    /// <summary>The body has been moved.</summary>
    public void FollowBody() => GoOn(isMoved: true);

    /// <summary>Parts have been pulled aside, hidden or shown.</summary>
    public void FollowParts()
    {
        points = null;
        GoOn(isMoved: false);
    }

    private void GoOn(bool isMoved)
    {
        if ((!IsNarrower && !isFittedByView) || fit.IsSettling(view.Body)) return;
        var isFittedAnew = usual is null || fit.FittingOf(view.Body) != shown;
        if (isFittedAnew)
        {
            start = view.Models.LocalToWorld;
            usual = whole = WithRoomAhead(fit.FittingOf(view.Body));
        }

        if (!isMoved) whole = FindWhole(view.Models.LocalToWorld) is { } place ? PictureFit.NoWider(usual!.Value, place, fit.LastingRoom) : usual!.Value;
        shown = Beside(whole);
        // Where the picture changes by more than the body has moved, it takes its time.
        fit.GoOnWith(view.Body, shown, isMoved && !isFittedAnew && !IsAtPoint);
    }

    private Framing? FindFraming() =>
        FindPlaces() is [var first, ..] places ? PictureFit.NoWider(PictureFit.InNarrower(seen.Framing, first, Narrower), places.MaxBy(place => place.Width), fit.LastingRoom) : null;

    /// <summary>How the view has fitted itself, as much smaller as the body needs it when it is turned. What is cut off from the beginning may stay so.</summary>
    private Framing WithRoomAhead(Framing fitted)
    {
        if (FindPlaces() is not [var first, ..] places) return fitted;
        var free = fit.LastingRoom;
        return PictureFit.NoWider(fitted, places.MaxBy(place => place.Width), free with { Width = MathF.Max(free.Width, first.Width * fitted.Size) });
    }

    /// <summary>What is seen of the body in the plain picture, now and later.</summary>
    private List<Rect> FindPlaces() => [.. ahead.Select(pose => pose.ModelsToWorld).Prepend(start).Select(FindWhole).OfType<Rect>()];

    /// <summary>The same framing, moved aside as far as the body needs it where that stands now. An acupoint stays near the middle, and its names have room beside the body.</summary>
    private Framing Beside(Framing now)
    {
        if (Find(view.Models.LocalToWorld) is not { } place) return now;
        var free = fit.LastingRoom;
        if (!IsAtPoint || place.Width * now.Size < free.Width) return PictureFit.Between(now, place, free);
        var middle = seen.Framing.Way.X * Narrower;
        return PictureFit.Between(now with { Way = now.Way with { X = middle } }, place, free with { X = middle, Width = 0 });
    }

    /// <summary>What was seen in the plain picture when the models stood so.</summary>
    private Rect? Find(Matrix4x4 models) => Points.Find(models, room);

    /// <summary>The same, but none where the body had come so near that its ends left the picture: then nobody looks at all of it.</summary>
    private Rect? FindWhole(Matrix4x4 models) =>
        models.GetDeterminant() < start.GetDeterminant() * Rounding || (Points.Find(models) is { } all && PictureFit.IsWholeIn(room, all)) ? Find(models) : null;
}
