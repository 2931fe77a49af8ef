/*
 * Lets Skia draw straight into the pixels of an overlay layer, so ink is not copied between the
 * two. Whoever draws on the canvas must then call MarkChanged with the same corners, while both
 * ways to clear do so themselves. Size, order and unit are fixed at creation; once Suits says no,
 * the owner disposes of it and makes another.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Osmer.Engine;

/// <summary>An overlay layer of the window's present size, with a canvas that counts from its middle in <see cref="ScreenInfo.InkHeight"/>, y upwards.</summary>
internal sealed class InkLayer : IDisposable
{
    private readonly OverlayLayer layer;
    private readonly SKSurface surface;
    private readonly float unit;

    public InkLayer(World world, int order)
    {
        layer = new OverlayLayer(world, order);
        layer.Resize(world.Screen.Width, world.Screen.Height);
        unit = world.Screen.InkHeight;
        var info = new SKImageInfo(layer.Width, layer.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        // This call doesn't pin the array itself: the address holds only while the layer's pixels
        // stay pinned.
        surface = SKSurface.Create(info, Marshal.UnsafeAddrOfPinnedArrayElement(layer.Pixels, 0), layer.RowBytes);
        Fit(Canvas, layer.Width, layer.Height, unit);
    }

    public SKCanvas Canvas => surface.Canvas;

    public static Vector2 FromScreen(Vector2 point, ScreenInfo screen) => (point - screen.Size / 2) / screen.InkHeight;

    /// <summary>
    /// With 1280 by 720 pixels and a unit of 720, (0.5, 0.5) lands on pixel (1000, 0).
    /// </summary>
    public static void Fit(SKCanvas canvas, int width, int height, float unit)
    {
        canvas.Translate(width / 2f, height / 2f);
        canvas.Scale(unit, -unit);
    }

    public static SKPaint Pen(Colour colour, float width) => new()
    {
        ColorF = new SKColorF(colour.R, colour.G, colour.B, colour.A),
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        IsAntialias = true,
    };

    public bool Suits(ScreenInfo screen, int order) => (layer.Width, layer.Height, layer.Order, unit) == (screen.Width, screen.Height, order, screen.InkHeight);

    /// <summary>Tells that something was drawn between two corners, or up to a margin beyond them.</summary>
    public void MarkChanged(Vector2 least, Vector2 most, float margin)
    {
        var part = Pixels(least, most, margin);
        layer.MarkChanged(part.Left, part.Top, part.Width, part.Height);
    }

    public void Clear()
    {
        Canvas.Clear();
        layer.MarkChanged(0, 0, layer.Width, layer.Height);
    }

    public void Clear(Vector2 least, Vector2 most, float margin)
    {
        Canvas.Save();
        // The part is in pixels, so the matrix of Fit must not scale it; Restore brings that
        // matrix back and lifts the clip.
        Canvas.ResetMatrix();
        Canvas.ClipRect(Pixels(least, most, margin));
        Canvas.Clear();
        Canvas.Restore();
        MarkChanged(least, most, margin);
    }

    public void Dispose()
    {
        // The surface goes first, as it draws into the layer's memory.
        surface.Dispose();
        layer.Dispose();
    }

    private SKRectI Pixels(Vector2 least, Vector2 most, float margin)
    {
        float x = layer.Width / 2f, y = layer.Height / 2f;
        // Rows count downwards, so the greatest y gives the top edge.
        var part = new SKRect(x + least.X * unit, y - most.Y * unit, x + most.X * unit, y - least.Y * unit);
        // Smooth edges reach into the next pixel.
        part.Inflate(margin * unit + 2, margin * unit + 2);
        return SKRectI.Round(part);
    }
}
