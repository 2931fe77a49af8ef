using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A picture made of pixels.</summary>
public sealed class Photo(SKImage image) : UiPicture, IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKImage Image { get; } = image;

    public override float Width => Image.Width;

    public override float Height => Image.Height;

    public static Photo FromBytes(byte[] encoded) =>
        new(SKImage.FromEncodedData(encoded) ?? throw new InvalidDataException("This is no picture that can be read."));

    public static Photo FromFile(string path) =>
        new(SKImage.FromEncodedData(path) ?? throw new InvalidDataException($"'{path}' is no picture that can be read."));

    /// <summary>Takes a picture of the engine, such as one read back from the screen.</summary>
    public static Photo FromPicture(Picture picture) =>
        new(SKImage.FromPixelCopy(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), picture.Pixels));

    public void Dispose() => Image.Dispose();

    internal override void Draw(SKCanvas canvas, SKRect place, Colour tint)
    {
        using var paint = new SKPaint { IsAntialias = true };
        if (tint != Colour.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(Painter.ToSkia(tint), SKBlendMode.Modulate);
        canvas.DrawImage(Image, place, Smooth, paint);
    }
}
