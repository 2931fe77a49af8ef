/*
 * Draws a round track and over it an arc that covers Value's share of a full turn, both on one
 * radius.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A ring that fills clockwise from the top.</summary>
public class UiRing : UiObject
{
    private const float TrackWidth = 4f;
    private const float FilledWidth = 6f;

    private float value;

    /// <summary>How much of the ring is filled, from 0 to 1.</summary>
    public float Value
    {
        get => value;
        set => Set(ref this.value, Math.Clamp(value, 0f, 1f), Changes.Look);
    }

    protected override Vector2 MeasureContent(float roomAcross, float roomDown) => new(72f);

    protected override void Draw(Painter painter)
    {
        var radius = Math.Min(ArrangedSize.X, ArrangedSize.Y) / 2f;
        var centre = ArrangedSize / 2f;
        // Half the wider stroke is taken off to keep it inside: at a size of 72 the radius is 33
        // and the arc reaches from 30 to 36. A full arc hides the track, which is then left out.
        if (value < 1f) painter.Circle(centre.X, centre.Y, radius - FilledWidth / 2f, painter.Theme.Role("track"), TrackWidth);
        if (value <= 0f) return;
        radius -= FilledWidth / 2f;
        painter.Arc(new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius), 0f, 360f * value, FilledWidth, painter.Theme.Role("accent"));
    }
}
