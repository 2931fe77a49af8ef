using System.Numerics;
using SkiaSharp;

namespace Osmer.Courseware;

/// <summary>A picture as it stands on its page now; lengths are design pixels, y down, so a resize shifts nothing.</summary>
public sealed class PagePicture
{
    public ScaledPicture? Source { get; set; }

    /// <summary>Takes the place of <see cref="Source"/>.</summary>
    public FilmPlayer? Film { get; set; }

    public SKImage? Image => Film?.Image ?? Source?.Image;

    /// <summary>Where it belongs, from the page's top left.</summary>
    public Rect Place { get; set; }

    public bool IsShown { get; set; }

    /// <summary>How far it is from its place.</summary>
    public Vector3 Shift { get; set; }

    public float Alpha { get; set; } = 1;

    public float Scale { get; set; } = 1;

    /// <summary>Degrees about its middle.</summary>
    public float Rotation { get; set; }

    /// <summary>Ends its effects and makes it whole and in place.</summary>
    public void Reset(bool isShown)
    {
        ViewerContext.Current.World.Tweens.Stop(this);
        (IsShown, Shift, Alpha, Scale, Rotation) = (isShown, Vector3.Zero, 1, 1, 0);
    }
}
