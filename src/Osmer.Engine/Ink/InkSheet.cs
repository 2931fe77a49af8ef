using System.Numerics;
using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Flat strokes over the picture. A growing stroke draws only its newest piece, and a sheet with nothing to show costs nothing.</summary>
public sealed class InkSheet : Component
{
    private readonly List<InkStroke> strokes = [];
    private InkLayer? layer;
    private bool isStale;

    /// <summary>Its place among the overlay layers; the interface has 0.</summary>
    public int Order { get; set; } = -1;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<InkStroke> Strokes => strokes;

    /// <summary>Some stroke is to be seen.</summary>
    public bool IsDrawnOn => strokes.Exists(stroke => stroke is { IsShown: true, CurveCount: > 0 });

    /// <param name="width">As a share of <see cref="ScreenInfo.InkHeight"/>.</param>
    public InkStroke Begin(Colour colour, float width)
    {
        strokes.Add(new InkStroke(this, colour, width));
        return strokes[^1];
    }

    /// <summary>Draws the strokes that are shown on a picture of the screen, whatever its size.</summary>
    public unsafe Picture DrawOn(Picture picture)
    {
        fixed (byte* pixels = picture.Pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
            InkLayer.Fit(surface.Canvas, picture.Width, picture.Height, picture.Height * World.Screen.InkHeight / World.Screen.Height);
            DrawAll(surface.Canvas);
        }
        return picture;
    }

    /// <summary>The picture below is framed otherwise: strokes stay on what they point at.</summary>
    public void Follow(in Framing before, in Framing now)
    {
        foreach (var stroke in strokes) stroke.Follow(before, now);
        isStale |= IsDrawnOn;
    }

    internal void Invalidate() => isStale = true;

    internal void Remove(InkStroke stroke) => isStale |= strokes.Remove(stroke) && stroke is { IsShown: true, CurveCount: > 0 };

    internal void DrawLastCurve(InkStroke stroke)
    {
        if (!stroke.IsShown) return;
        isStale |= layer is null;
        if (isStale) return;
        using var pen = InkLayer.Pen(stroke.Colour, stroke.Width);
        var curve = stroke.Curve(stroke.CurveCount - 1);
        Draw(layer!.Canvas, curve, pen);
        layer.MarkChanged(Vector2.Min(Vector2.Min(curve.From, curve.To), curve.Towards), Vector2.Max(Vector2.Max(curve.From, curve.To), curve.Towards), stroke.Width);
    }

    protected override void OnLateUpdate()
    {
        if (layer?.Suits(World.Screen, Order) == false) DropLayer();
        if (!isStale) return;
        if (IsDrawnOn)
        {
            layer ??= new InkLayer(World, Order);
            layer.Clear();
            DrawAll(layer.Canvas);
        }
        else
        {
            DropLayer();
        }
        isStale = false;
    }

    protected override void OnDisabled() => DropLayer();

    private static void Draw(SKCanvas canvas, (Vector2 From, Vector2 Towards, Vector2 To) curve, SKPaint pen)
    {
        const int steps = 4;
        var last = curve.From;
        for (var step = 1; step <= steps; step++)
        {
            var share = (float)step / steps;
            var next = Vector2.Lerp(Vector2.Lerp(curve.From, curve.Towards, share), Vector2.Lerp(curve.Towards, curve.To, share), share);
            canvas.DrawLine(last.X, last.Y, next.X, next.Y, pen);
            last = next;
        }
    }

    private void DrawAll(SKCanvas canvas)
    {
        foreach (var stroke in strokes.Where(stroke => stroke.IsShown))
        {
            using var pen = InkLayer.Pen(stroke.Colour, stroke.Width);
            for (var i = 0; i < stroke.CurveCount; i++) Draw(canvas, stroke.Curve(i), pen);
        }
    }

    private void DropLayer()
    {
        layer?.Dispose();
        (layer, isStale) = (null, true);
    }
}
