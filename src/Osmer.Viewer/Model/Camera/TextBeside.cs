namespace Osmer.Viewer.Models;

/// <summary>How the picture of a body makes way for a text that opens for a while at one side.</summary>
internal sealed class TextBeside(FittedBody body)
{
    /// <summary>The selected part, from which the picture moves aside when a text opens over it.</summary>
    public Entity? Told { get; set; }

    /// <summary>How the body is shown beside the text that is open, or that a snapshot is about to open again.</summary>
    public PictureBesideText? Place { get; set; }

    /// <summary>That text is open.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The picture stays as it came to stand when the text opened, whatever is hidden or opens besides, as long as that covers nothing.</summary>
    /// <param name="fit">How the body is shown without a text.</param>
    /// <param name="camera">What takes the picture.</param>
    /// <param name="beside">The room that the text leaves; none while nothing is open.</param>
    /// <param name="hasCursor">Only the part that the text tells about is worth moving for.</param>
    public Framing MakeWay(Framing fit, Camera camera, Rect? beside, bool hasCursor)
    {
        if (beside is not { } free || SeenParts.Find(camera, body.Body.Entity).All is not { } all)
        {
            if (IsOpen) (Place, IsOpen) = (null, false);
            return fit;
        }

        if (hasCursor) return Uncover(fit, camera, free);
        IsOpen = true;
        // What was looked up is seen beside the text already.
        if (body.Found is not null) Place = new(fit, free.Width);
        // A text has gone that was wider than the tools which are still open.
        if (free.Width > Place?.Width + PictureFit.SmallShift) Place = null;
        if (Place is { } before && (MathF.Abs(free.Width - before.Width) < RoomFit.Same || PictureFit.IsBetween(before.Framing.Apply(all), free))) return Uncover(before.Framing, camera, free);
        var found = MovedFromText(fit, all, free, RoomFit.EdgeOf(camera.PixelRect));
        Place ??= new(found, free.Width);
        return Uncover(found, camera, free);
    }

    /// <summary>The same framing, moved aside until the text doesn't cover the part that it tells about.</summary>
    public Framing Uncover(Framing fit, Camera camera, Rect? beside) =>
        beside is { } free && Told is { } part && !part.IsGone() && part.Get<Model>() is { isSeleted: true } && SeenParts.Find(camera, part).All is { } seen
            ? PictureFit.Uncovered(fit, seen, free, RoomFit.EdgeOf(camera.PixelRect))
            : fit;

    /// <summary>
    /// A text that opens for a while at one side lies over the body only when there is no room for that at the other side, and then not over the part that it tells about.
    /// </summary>
    private Framing MovedFromText(Framing fit, Rect all, Rect free, float edge) =>
        (body.IsAsPlaced ? PictureFit.Smaller(fit, all, free with { Y = -0.5f, Height = 1 }, edge) : null) ?? PictureFit.Uncovered(fit, all, free, edge);
}
