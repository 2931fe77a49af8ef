using System.Numerics;
using SkiaSharp;

namespace Osmer.Engine;

/// <summary>A glowing line behind a point that moves over the screen; it grows thinner with age, and is soon gone.</summary>
public sealed class InkTrail : Component
{
    /// <summary>From the outside in: how many times the trail's width, how dense, and how near to white.</summary>
    private static readonly (float Width, float Alpha, float White)[] Coats = [(3f, 0.12f, 0f), (2f, 0.3f, 0f), (1.2f, 1f, 0f), (0.4f, 1f, 0.8f)];

    private readonly List<(Vector2 Point, double Time)> points = [];
    private (Vector2 Least, Vector2 Most, float Margin) drawn;
    private InkLayer? layer;
    private double pausedSeconds;

    /// <summary>Seconds after which a piece is gone.</summary>
    public float Lifetime { get; set; } = 0.9f;

    /// <summary>It stays as it is meanwhile.</summary>
    public bool IsPaused { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>As a share of <see cref="ScreenInfo.InkHeight"/>.</summary>
    public float Width { get; set; } = 0.005f;

    /// <summary>Its place among the overlay layers; the interface has 0.</summary>
    public int Order { get; set; } = -1;

    public bool IsEmpty => points.Count == 0;

    private double Now => World.Clock.RealTime - pausedSeconds;

    public void MoveTo(Vector2 screenPoint)
    {
        if (IsActiveAndEnabled) points.Add((InkLayer.FromScreen(screenPoint, World.Screen), Now));
    }

    public void Clear() => points.Clear();

    protected override void OnLateUpdate()
    {
        if (layer is null && IsEmpty) return;
        if (IsPaused) pausedSeconds += World.Clock.RealFrameTime;
        var now = Now;
        points.RemoveAll(point => now - point.Time >= Lifetime);
        if (IsEmpty || layer?.Suits(World.Screen, Order) == false) DropLayer();
        if (IsEmpty || (IsPaused && layer is not null)) return;
        layer?.Clear(drawn.Least, drawn.Most, drawn.Margin);
        layer ??= new InkLayer(World, Order);
        foreach (var (width, alpha, white) in Coats) Draw(layer.Canvas, Colour.Mix(Colour, Colour.White, white).WithAlpha(alpha), Width * width, now);
        drawn = (points[0].Point, points[0].Point, Width * Coats[0].Width);
        foreach (var (point, _) in points) (drawn.Least, drawn.Most) = (Vector2.Min(drawn.Least, point), Vector2.Max(drawn.Most, point));
        layer.MarkChanged(drawn.Least, drawn.Most, drawn.Margin);
    }

    protected override void OnDisabled()
    {
        Clear();
        DropLayer();
    }

    private void Draw(SKCanvas canvas, Colour colour, float width, double now)
    {
        using var pen = InkLayer.Pen(colour, width);
        // Pieces replace each other, or a pale coat would be denser at every joint.
        pen.BlendMode = SKBlendMode.Src;
        for (var i = 0; i < points.Count; i++)
        {
            var (from, (to, time)) = (points[Math.Max(0, i - 1)].Point, points[i]);
            pen.StrokeWidth = width * MathF.Sqrt(1f - (float)(now - time) / Lifetime);
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, pen);
        }
    }

    private void DropLayer()
    {
        layer?.Dispose();
        layer = null;
    }
}
