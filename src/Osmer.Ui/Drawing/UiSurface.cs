/*
 * Keeps a Skia surface that paints straight into the pixels of an overlay layer. Draw makes both
 * anew when the size changes, repaints each dirty rectangle and tells the layer which pixels
 * changed. Snapshot reads the same surface, so a Draw must have come first.
 */
using System.Runtime.InteropServices;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Draws the interface into the layer over the 3D picture, only where it has changed.</summary>
internal sealed class UiSurface : IDisposable
{
    private readonly OverlayLayer layer;
    private readonly UiSystem ui;
    private SKSurface? surface;
    private Painter? painter;

    public UiSurface(UiSystem ui, World world)
    {
        this.ui = ui;
        layer = new OverlayLayer(world);
    }

    public void Draw(int width, int height)
    {
        // Comes before the test for dirt, because Resize marks the whole area dirty and so forces
        // a full repaint.
        if (surface is null || layer.Width != width || layer.Height != height) Resize(width, height);
        if (ui.Dirty.IsEmpty) return;
        var whole = new SKRectI(0, 0, width, height);
        foreach (var dirty in ui.Dirty.Rectangles)
        {
            // Dirty rectangles may reach past the screen; only the part inside is painted and
            // reported.
            var part = SKRectI.Intersect(dirty, whole);
            if (part.IsEmpty) continue;
            DrawPart(surface!.Canvas, painter!, part);
            layer.MarkChanged(part.Left, part.Top, part.Width, part.Height);
        }

        ui.Dirty.Clear();
    }

    /// <summary>The interface as it was drawn last, over a ground.</summary>
    public SKImage Snapshot(Colour ground)
    {
        using var copy = SKSurface.Create(new SKImageInfo(layer.Width, layer.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        copy.Canvas.Clear(Painter.ToSkia(ground));
        surface!.Draw(copy.Canvas, 0f, 0f, null);
        return copy.Snapshot();
    }

    public void Dispose()
    {
        // The surface goes first, since it draws into memory that the layer owns.
        surface?.Dispose();
        layer.Dispose();
    }

    private void DrawPart(SKCanvas canvas, Painter with, SKRectI part)
    {
        // The part is in pixels, so no older matrix may shift the clip. The clip then keeps Clear
        // from wiping what is not repainted.
        canvas.ResetMatrix();
        canvas.Save();
        canvas.ClipRect(SKRect.Create(part.Left, part.Top, part.Width, part.Height));
        canvas.Clear(SKColors.Transparent);
        ui.Root.Paint(with, part);
        canvas.Restore();
    }

    private void Resize(int width, int height)
    {
        surface?.Dispose();
        layer.Resize(width, height);
        // This call pins nothing: the address holds only while the layer's array stays pinned and
        // is not replaced.
        var address = Marshal.UnsafeAddrOfPinnedArrayElement(layer.Pixels, 0);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul), address, layer.RowBytes);
        painter = new Painter(surface.Canvas, ui.Theme);
        ui.Dirty.Add(new SKRectI(0, 0, width, height));
    }
}
