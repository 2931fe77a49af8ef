using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Something that an image or a loader can show: a drawn icon or a photograph.</summary>
public abstract class UiPicture
{
    public abstract float Width { get; }

    public abstract float Height { get; }

    /// <summary>Whether the picture is one colour, which the theme chooses.</summary>
    public virtual bool IsIcon => false;

    /// <summary>Draws it into a square of another picture, counted in pixels from the top left.</summary>
    public void DrawOn(Picture picture, float x, float y, float size, Colour tint)
    {
        using var bitmap = new SKBitmap(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        picture.Pixels.CopyTo(bitmap.GetPixelSpan());
        using (var canvas = new SKCanvas(bitmap)) Draw(canvas, SKRect.Create(x, y, size, size), tint);
        bitmap.GetPixelSpan().CopyTo(picture.Pixels);
    }

    internal abstract void Draw(SKCanvas canvas, SKRect place, Colour tint);
}
