using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>Puts the product's sign into the corner of a picture that leaves the viewer.</summary>
public static class ShareLogo
{
    /// <summary>Of the picture's shorter side.</summary>
    private const float Share = 0.1f;

    public static Picture Stamp(Picture picture)
    {
        var ui = UIManager.Ui;
        var size = Math.Min(picture.Width, picture.Height) * Share;
        foreach (var (item, role) in new[] { ("cover-mark", "title"), ("cover-core", "accent") })
            ui.Packages.FindPicture($"ui://panels/{item}")?.DrawOn(picture, size / 3, size / 3, size, ui.Theme.Role(role).In(ui.Theme, ColourState.Normal));
        return picture;
    }
}
