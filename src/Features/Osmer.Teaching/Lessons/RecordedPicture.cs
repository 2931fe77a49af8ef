using System.Numerics;

namespace Osmer.Teaching;

/// <summary>
/// Has a window that is narrower than the one where a lesson was recorded show all of the body that was seen there, whatever the lesson does with it.
/// It has as much room above and below, so the body keeps its size, unless it is too wide for that.
/// </summary>
internal sealed class RecordedPicture
{
    /// <summary>What is reckoned in two ways is never quite the same.</summary>
    private const float Rounding = 1.001f;

    private SeenRoom seen;

    /// <summary>How the models stand in the world, at first and later.</summary>
    private List<Matrix4x4> stands = [];

    private BodyPoints? points;

    /// <summary>How this window shows the body where that stays between its sides; none while it isn't narrower.</summary>
    private Framing? framing;

    private Vector2 window;

    private static World World => ViewerContext.Current.World;

    /// <param name="seen">What was seen of the body as it stands now, by which the picture is already fitted.</param>
    /// <param name="ahead">How it will stand.</param>
    public void Begin(SeenRoom seen, IEnumerable<touch_params> ahead)
    {
        if (FrontView.Current is not { } view) return;
        (this.seen, stands, points) = (seen, [view.Models.LocalToWorld, .. ahead.Select(pose => pose.ModelsToWorld)], null);
        FindFraming();
        if (framing is not null) Show(view.Body);
    }

    /// <summary>The body has been moved.</summary>
    public void Follow()
    {
        if (FrontView.Current is { } view && FindPlace() is { } fit) RoomFit.Of(World)?.GoOnWith(view.Body, fit);
    }

    /// <summary>The window may have changed.</summary>
    public void FollowWindow()
    {
        if (World.Screen.Size == window || stands.Count == 0 || FrontView.Current is not { } view) return;
        FindFraming();
        Show(view.Body);
    }

    private void Show(Transform body)
    {
        var room = FindPlace() is { } fit ? new SeenRoom(fit.TakeBack(PictureFit.PlainRoom(window.X / window.Y).Plain), fit) : seen;
        RoomFit.Of(World)?.Show(body, room);
    }

    /// <summary>The framing that shows the body as it stands now.</summary>
    private Framing? FindPlace() =>
        framing is { } fit && FrontView.Current is { } view && RoomFit.Of(World) is { } room && Camera.Main(World) is { } camera
            ? points?.Find(camera, view.Models.LocalToWorld, PictureFit.BesideTools(seen)) is { } place ? PictureFit.Between(fit, place, room.LastingRoom) : fit
            : null;

    private void FindFraming()
    {
        (window, framing) = (World.Screen.Size, null);
        var narrower = PictureFit.EdgeOf(seen) is var edge ? window.X / window.Y / 2 / edge : 1;
        if (narrower >= 1 || FrontView.Current is not { } view || RoomFit.Of(World) is not { } fit || Camera.Main(World) is not { } camera) return;
        points ??= new BodyPoints(view.Models, fit.FindPoints(view.Body));
        var (room, nearest) = (PictureFit.BesideTools(seen), stands[0].GetDeterminant() * Rounding);
        // What comes nearer, so that its ends leave the picture, is no longer looked at as a whole.
        List<Rect> places = [.. from stand in stands
            let place = points.Find(camera, stand, room)
            where place is not null && (stand.GetDeterminant() < nearest || points.Find(camera, stand) == place)
            select place.Value];
        if (places.Count > 0) framing = PictureFit.InNarrower(seen.Framing, places, fit.LastingRoom, narrower);
    }
}
