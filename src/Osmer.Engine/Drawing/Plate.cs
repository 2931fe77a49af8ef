using System.Numerics;
using SkiaSharp;

namespace Osmer.Engine;

/// <summary>A bitmap on the unit square around its entity, seen from both sides and through all parts. Rays pass it by.</summary>
/// <remarks>It is laid over the finished picture of the parts, so drawing on it doesn't cost a new one of those.</remarks>
public sealed class Plate(int width, int height) : Component
{
    /// <summary>Colours multiplied with alpha: otherwise the clear pixels would darken the edge of a line that is seen at a slant.</summary>
    private readonly Picture bitmap = new(width, height);

    public Vector2 Size => new(width, height);

    internal Texture Texture => field ??= new Texture(bitmap);

    private SKImageInfo Info => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>Lends a canvas that counts pixels from the top left.</summary>
    public unsafe void Draw(Action<SKCanvas> draw)
    {
        fixed (byte* pixels = bitmap.Pixels)
        {
            using var surface = SKSurface.Create(Info, (nint)pixels);
            draw(surface.Canvas);
        }

        Texture.Update(bitmap);
        World.PictureChanged = true;
    }

    public SKImage Snapshot() => SKImage.FromPixelCopy(Info, bitmap.Pixels);

    public unsafe Picture Read()
    {
        var picture = new Picture(width, height);
        fixed (byte* from = bitmap.Pixels, to = picture.Pixels)
        {
            using var map = new SKPixmap(Info, (nint)from);
            map.ReadPixels(Info.WithAlphaType(SKAlphaType.Unpremul), (nint)to, Info.RowBytes);
        }

        return picture;
    }

    /// <summary>The pixel at which a ray meets the plate's plane; it may lie beyond the edges.</summary>
    public Vector2 PixelOn(Ray ray)
    {
        var start = Transform.ToLocal(ray.Origin);
        var way = Transform.ToLocal(ray.Origin + ray.Direction) - start;
        var met = way.Z == 0f ? start : start - way * (start.Z / way.Z);
        return new Vector2(0.5f + met.X, 0.5f - met.Y) * Size;
    }

    protected override void OnEnabled()
    {
        World.Drawings.Plates.Add(this);
        World.PictureChanged = true;
    }

    protected override void OnDisabled()
    {
        World.Drawings.Plates.Remove(this);
        World.PictureChanged = true;
    }

    protected override void OnDestroyed() => Texture.Dispose();
}
