using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Decodes picture files, which may come from anybody: a few kilobytes can stand for gigabytes of pixels.</summary>
public static class PictureFile
{
    /// <summary>More than cameras take; decoded, they fill 256 MB.</summary>
    public const int MostPoints = 64_000_000;

#pragma warning disable RS0030 // It looks first.
    /// <summary>What a file holds, for decoding; nothing when it is missing or empty.</summary>
    public static SKData? Read(string path) => OrdinaryFile.HoldsNothing(path) ? null : SKData.Create(path);
#pragma warning restore RS0030

    /// <summary>The picture, upright, and no finer than needed where its format can be decoded to a smaller size.</summary>
    /// <param name="shown">The pixels that it will cover, if that is known.</param>
    /// <exception cref="InvalidDataException">The data is no picture, or one with too many points.</exception>
    public static SKImage Decode(SKData? file, SKSizeI? shown = null)
    {
        using var codec = Open(file);
        var isTurned = codec.EncodedOrigin >= SKEncodedOrigin.LeftTop;
        var size = SizeFor(codec, shown is { } pixels && isTurned ? new SKSizeI(pixels.Height, pixels.Width) : shown);
        var alpha = codec.Info.AlphaType == SKAlphaType.Opaque ? SKAlphaType.Opaque : SKAlphaType.Premul;
        using var bitmap = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, alpha));
        Check(codec.GetPixels(bitmap.Info, bitmap.GetPixels()));
        bitmap.SetImmutable();
        var image = SKImage.FromBitmap(bitmap);
        if (codec.EncodedOrigin == SKEncodedOrigin.TopLeft) return image;
        using (image) return Upright(image, codec.EncodedOrigin, isTurned ? new SKSizeI(size.Height, size.Width) : size);
    }

    internal static SKCodec Open(SKData? file) =>
        (file is null ? null : SKCodec.Create(file)) ?? throw new InvalidDataException("The data is no image of a known kind.");

    /// <summary>The size to decode to; only JPEG and WebP know others than their own.</summary>
    internal static SKSizeI SizeFor(SKCodec codec, SKSizeI? shown = null)
    {
        var size = codec.Info.Size;
        for (var eighths = 7; eighths > 0; eighths--)
        {
            var smaller = codec.GetScaledDimensions(eighths / 8f);
            // Twice as fine as the screen: good filters do the rest.
            var isFineEnough = shown is { } pixels && smaller.Width >= pixels.Width * 2 && smaller.Height >= pixels.Height * 2;
            if (!isFineEnough && !IsTooLarge(size)) break;
            size = smaller;
        }

        return IsTooLarge(size)
            ? throw new InvalidDataException($"The image has {size.Width} x {size.Height} points; more than {MostPoints / 1_000_000} million are refused.")
            : size;
    }

    /// <summary>An image that ends too early shows what there is of it.</summary>
    internal static void Check(SKCodecResult result)
    {
        if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) throw new InvalidDataException($"The image can't be decoded: {result}.");
    }

    private static bool IsTooLarge(SKSizeI size) => (long)size.Width * size.Height > MostPoints;

    /// <summary>Cameras store an upright photograph lying on its side, and say so.</summary>
    private static SKImage Upright(SKImage image, SKEncodedOrigin origin, SKSizeI size)
    {
        var (w, h) = (size.Width, size.Height);
        var turn = origin switch
        {
            SKEncodedOrigin.TopRight => new SKMatrix(-1, 0, w, 0, 1, 0, 0, 0, 1),
            SKEncodedOrigin.BottomRight => new SKMatrix(-1, 0, w, 0, -1, h, 0, 0, 1),
            SKEncodedOrigin.BottomLeft => new SKMatrix(1, 0, 0, 0, -1, h, 0, 0, 1),
            SKEncodedOrigin.LeftTop => new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightTop => new SKMatrix(0, -1, w, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightBottom => new SKMatrix(0, -1, w, -1, 0, h, 0, 0, 1),
            _ => new SKMatrix(0, 1, 0, -1, 0, h, 0, 0, 1),
        };
        using var surface = SKSurface.Create(new SKImageInfo(w, h, SKColorType.Bgra8888, image.AlphaType));
        surface.Canvas.SetMatrix(turn);
        surface.Canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        return surface.Snapshot();
    }
}
