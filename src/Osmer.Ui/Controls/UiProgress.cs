/*
 * Draws a row of ticks on a common base line and lights those up to the share that Value has of
 * Most. The setters only ask for a new look, and Draw works everything out from the arranged size.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Progress as a measuring rod: the ticks up to the value are lit. They are as tall as the object.</summary>
public class UiProgress : UiObject
{
    private const float Small = 12f;
    private const float Middle = 20f;
    private const float Large = 32f;
    private const float TickWidth = 3f;

    private float value;
    private float most = 100f;
    private int parts = 75;

    public float Value
    {
        get => value;
        set => Set(ref this.value, value, Changes.Look);
    }

    public float Most
    {
        get => most;
        set => Set(ref most, value, Changes.Look);
    }

    /// <summary>How many parts the rod has.</summary>
    public int Parts
    {
        get => parts;
        // At least one, because Draw divides by it.
        set => Set(ref parts, Math.Max(1, value), Changes.Look);
    }

    protected override Vector2 MeasureContent(float roomAcross, float roomDown) => new(Math.Min(roomAcross, parts * 16f), Large);

    protected override void Draw(Painter painter)
    {
        // 40 of 100 with 75 parts gives 30.
        var lit = most <= 0f ? 0f : Math.Clamp(value / most, 0f, 1f) * parts;
        var size = ArrangedSize.Y / Large;
        var width = TickWidth * Math.Clamp(size, 1f, 1.5f);
        // The last tick's width is taken off first, so that it ends at the right edge.
        var pitch = (ArrangedSize.X - width) / parts;
        var (on, off) = (painter.Theme.Role("accent"), painter.Theme.Role("track"));
        for (var tick = 0; tick <= parts; tick++)
        {
            var height = size * (tick % 15 == 0 ? Large : tick % 5 == 0 ? Middle : Small);
            // At zero the first test keeps tick 0 dark, which the second alone would light.
            painter.Fill(SKRect.Create(tick * pitch, ArrangedSize.Y - height, width, height), new Corners(width / 2f), lit > 0f && tick <= lit ? on : off);
        }
    }
}
