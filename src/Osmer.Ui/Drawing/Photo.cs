using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A picture made of pixels.</summary>
public sealed class Photo(SKImage image) : UiPicture, IDisposable
{
    /// <summary>In pixels. Of a picture that is drawn larger only a piece is seen, and a copy might not fit into memory.</summary>
    private const int LongestCopy = 4096;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>The picture in the pixels of the screen, as it was drawn last: scaling is slow, and most pictures keep their size.</summary>
    private SKImage? scaled;

    public SKImage Image { get; } = image;

    public override float Width => Image.Width;

    public override float Height => Image.Height;

    public static Photo FromBytes(byte[] encoded) => FromEncoded(SKData.CreateCopy(encoded), "This");

    public static Photo FromFile(string path) => FromEncoded(PictureFile.Read(path), $"'{path}'");

    /// <summary>Takes a picture of the engine, such as one read back from the screen.</summary>
    public static Photo FromPicture(Picture picture) => new(picture.ToImage());

    public void Dispose()
    {
        scaled?.Dispose();
        Image.Dispose();
    }

    private static Photo FromEncoded(SKData? encoded, string name)
    {
        using var data = encoded;
        try
        {
            return new Photo(PictureFile.Decode(data));
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"{name} is no picture that can be read. {error.Message}", error);
        }
    }

    internal override void Draw(SKCanvas canvas, SKRect place, Colour tint)
    {
        using var paint = new SKPaint { IsAntialias = true };
        if (tint != Colour.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(Painter.ToSkia(tint), SKBlendMode.Modulate);
        var matrix = canvas.TotalMatrix;
        var covered = matrix.MapRect(place);
        if (matrix.SkewX != 0f || matrix.SkewY != 0f || Math.Max(covered.Width, covered.Height) > LongestCopy)
        {
            canvas.DrawImage(Image, place, Smooth, paint);
            return;
        }

        var onScreen = SKRectI.Round(covered);
        if (onScreen.Width <= 0 || onScreen.Height <= 0) return;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(ScaledTo(onScreen.Size), onScreen.Left, onScreen.Top, SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    private SKImage ScaledTo(SKSizeI size)
    {
        if (size == new SKSizeI(Image.Width, Image.Height)) return Image;
        if (scaled is not null && size == new SKSizeI(scaled.Width, scaled.Height)) return scaled;
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.DrawImage(Image, SKRect.Create(size.Width, size.Height), Smooth, null);
        scaled?.Dispose();
        return scaled = surface.Snapshot();
    }
}
