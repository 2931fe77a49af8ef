using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// How bodies stood in the windows until now. Panels may have opened or closed since they were fitted, or a hand has turned them, which moves no picture;
/// so one that stands as it did when its window changed isn't fitted anew in the same window again, among the same panels.
/// </summary>
internal sealed class EarlierFits
{
    private readonly Dictionary<(Rect Picture, Sides Bars), (string? View, bool IsChosen, PictureRoom Room, Rect Body, (Framing, PictureBesideText?) Shown)> fits = [];

    private static string? View => Scene.FrontView.Current?.Row?.nounNo;

    /// <param name="window">The window that has just changed.</param>
    /// <param name="room">What panels left of it.</param>
    /// <param name="shown">How the body was shown there, and how beside the text that was open.</param>
    /// <param name="body">Where it lies in the plain picture.</param>
    /// <param name="isChosen">What is seen of it is to be seen in other windows too.</param>
    public void Note((Rect Picture, Sides Bars) window, in PictureRoom room, (Framing, PictureBesideText?) shown, Rect body, bool isChosen) =>
        fits[window] = (View, isChosen, room, body, shown);

    public (Framing Fit, PictureBesideText? Beside)? Find((Rect Picture, Sides Bars) window, in PictureRoom room, in BodyInPicture body) =>
        fits.TryGetValue(window, out var known) && (known.View, known.IsChosen, known.Room) == (View, body.Before is not null, room) && PictureFit.IsSame(known.Body, body.All) ? known.Shown : null;
}
