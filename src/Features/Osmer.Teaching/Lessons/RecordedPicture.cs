using System.Numerics;

namespace Osmer.Teaching;

/// <summary>
/// Has a window that is narrower than the one where a lesson was recorded show all of the body that was seen there, whatever the lesson does with it.
/// It has as much room above and below, so the body keeps its size, unless it is too wide for that.
/// </summary>
internal sealed class RecordedPicture
{
    /// <summary>What is measured twice is never quite the same.</summary>
    private const float Rounding = 1.01f;

    private SeenRoom before;
    private Framing framing;

    /// <summary>None while the window isn't narrower.</summary>
    private BodyPoints? points;

    /// <param name="seen">What was seen of the body as it stands now.</param>
    /// <param name="ahead">How it will stand.</param>
    public void Begin(SeenRoom seen, IEnumerable<touch_params> ahead)
    {
        points = null;
        if (FrontView.Current is not { } view || Camera.Main(view.Body.Entity.World) is not { } camera || RoomFit.Of(camera.World) is not { } fit) return;
        before = PictureFit.BesideTools(seen);
        var shape = camera.PixelRect.Width / camera.PixelRect.Height;
        var narrower = shape / 2 / MathF.Max(-before.OnScreen.X, before.OnScreen.Right);
        if (narrower >= 1) return;
        var (models, all) = (view.Models.LocalToWorld, new BodyPoints(view.Models, fit.FindPoints(view.Body)));
        if (all.Find(camera, models, before.Plain) is not { } first) return;
        points = all;
        List<Rect> places = [first];
        foreach (var pose in ahead)
        {
            // What comes so near that its ends leave the picture is no longer looked at as a whole.
            var isNearer = pose.ModelsToWorld.GetDeterminant() > models.GetDeterminant() * Rounding;
            if (all.Find(camera, pose.ModelsToWorld, before.Plain) is { } place && (!isNearer || all.Find(camera, pose.ModelsToWorld) == place)) places.Add(place);
        }

        framing = PictureFit.InNarrower(before.Framing, places, fit.LastingRoom, narrower);
        var start = PictureFit.Between(framing, first, fit.LastingRoom);
        fit.Show(view.Body, new SeenRoom(start.TakeBack(PictureFit.PlainRoom(shape).Plain), start));
    }

    /// <summary>The body has been moved.</summary>
    public void Follow()
    {
        if (points is null || FrontView.Current is not { } view || Camera.Main(view.Body.Entity.World) is not { } camera || RoomFit.Of(camera.World) is not { } fit) return;
        if (points.Find(camera, view.Models.LocalToWorld, before.Plain) is { } place) fit.GoOnWith(view.Body, PictureFit.Between(framing, place, fit.LastingRoom));
    }
}
