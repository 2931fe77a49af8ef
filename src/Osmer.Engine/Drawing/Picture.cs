using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Pixels in main memory: red, green, blue and alpha, a byte each, from the top left, row by row; colours not multiplied with alpha.</summary>
public sealed class Picture
{
    /// <summary>Takes a third of the usual time, for an eighth more bytes.</summary>
    private static readonly SKPngEncoderOptions Packing = new(SKPngEncoderFilterFlags.Up, zLibLevel: 3);

    public Picture(int width, int height, byte[]? pixels = null)
    {
        if (width <= 0 || height <= 0) throw new ArgumentException($"A picture of {width} x {height} pixels can't be.");
        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[width * height * 4];
        if (Pixels.Length != width * height * 4) throw new ArgumentException($"{Pixels.Length} bytes don't make {width} x {height} pixels.");
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels { get; }

    public Colour this[int x, int y]
    {
        get
        {
            var i = (y * Width + x) * 4;
            return new Colour(Pixels[i] / 255f, Pixels[i + 1] / 255f, Pixels[i + 2] / 255f, Pixels[i + 3] / 255f);
        }
    }

    /// <summary>Reads an image file's bytes (PNG, JPEG, WebP, GIF, BMP); one with too many points is read smaller or refused.</summary>
    public static Picture Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = PictureFile.Open(data);
        var size = PictureFile.SizeFor(codec);
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var picture = new Picture(info.Width, info.Height);
        unsafe
        {
            fixed (byte* pixels = picture.Pixels) PictureFile.Check(codec.GetPixels(info, (nint)pixels));
        }

        return picture;
    }

    /// <summary>Copies an image of the same size.</summary>
    public void Take(SKImage image)
    {
        unsafe
        {
            fixed (byte* pixels = Pixels)
            {
                var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
                if (!image.ReadPixels(info, (nint)pixels, info.RowBytes)) throw new InvalidDataException($"The image gives no {Width} x {Height} pixels.");
            }
        }
    }

    /// <summary>A copy to draw with, its colours multiplied with alpha: otherwise the clear pixels would darken the edges at any other size.</summary>
    public SKImage ToImage()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var own = SKImage.FromPixelCopy(info.WithAlphaType(SKAlphaType.Unpremul), Pixels);
        using var data = SKData.Create(info.BytesSize64);
        if (!own.ReadPixels(info, data.Data, info.RowBytes)) throw new InvalidOperationException("The picture can't be drawn.");
        return SKImage.FromPixels(info, data, info.RowBytes);
    }

    /// <summary>The largest piece from the middle that has the shape of this size, brought to it.</summary>
    public Picture CutTo(int width, int height)
    {
        var scale = Math.Min((float)Width / width, (float)Height / height);
        var piece = SKRect.Create((Width - width * scale) / 2, (Height - height * scale) / 2, width * scale, height * scale);
        return Scaled(piece, width, height, smooth: true);
    }

    /// <summary>All of it at another size, whatever becomes of its shape.</summary>
    public Picture StretchedTo(int width, int height, bool smooth = true) => Scaled(SKRect.Create(Width, Height), width, height, smooth);

    public byte[] ToPng()
    {
        unsafe
        {
            fixed (byte* pixels = Pixels)
            {
                using var map = new SKPixmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)pixels);
                using var data = map.Encode(Packing) ?? throw new InvalidOperationException("The picture can't be written as PNG.");
                return data.ToArray();
            }
        }
    }


    private Picture Scaled(SKRect piece, int width, int height, bool smooth)
    {
        using var image = ToImage();
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.DrawImage(image, piece, SKRect.Create(width, height), smooth ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear) : SKSamplingOptions.Default);
        using var scaled = surface.Snapshot();
        var picture = new Picture(width, height);
        picture.Take(scaled);
        return picture;
    }
}
