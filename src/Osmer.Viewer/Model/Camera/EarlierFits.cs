using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// How bodies that no hand has moved stood in the windows until now. Panels may have opened or closed since they were fitted, which moves nothing;
/// so in the same window again, among the same panels, they aren't fitted anew.
/// </summary>
internal sealed class EarlierFits
{
    private readonly Dictionary<(Rect Picture, Sides Bars), (string? View, PictureRoom Room, Rect Body, Framing Fit)> fits = [];

    private static string? View => Scene.FrontView.Current?.Row?.nounNo;

    public void Note((Rect Picture, Sides Bars) window, in PictureRoom room, FittedBody body)
    {
        if (body is { IsSettling: false, Before: null, Seen.All: var all } && (body.IsAsPlaced || body.IsMoving)) fits[window] = (View, room, all, body.Fit);
    }

    public Framing? Find((Rect Picture, Sides Bars) window, in PictureRoom room, in BodyInPicture body) =>
        body.Before is null && fits.TryGetValue(window, out var known) && (known.View, known.Room, known.Body) == (View, room, body.All) ? known.Fit : null;
}
