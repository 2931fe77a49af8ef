/*
 * Turns the pointer's place into a number between Least and Most, and draws a knob there. Presses
 * and drags pass through OnEvent and Snap to Choose, which stores the number and raises Changed,
 * while setting Value only stores it.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A knob on a line that chooses a number.</summary>
public class UiSlider : UiObject
{
    private const float TrackWidth = 8f;
    private const float KnobRadius = 20f;
    private const float HeldKnobRadius = 23f;
    private const float KnobEdge = 4f;

    private float least;
    private float most = 100f;
    private float value;
    private bool isHeld;

    /// <summary>The number before a press that hasn't become a drag.</summary>
    private float? before;

    public float Least
    {
        get => least;
        set => Set(ref least, value, Changes.Look);
    }

    public float Most
    {
        get => most;
        set => Set(ref most, value, Changes.Look);
    }

    /// <summary>The number chosen; setting it tells nobody.</summary>
    public float Value
    {
        get => value;
        // Snaps to the range and step of this moment, so set those first: 150 becomes 100 while
        // Most is still 100.
        set => Set(ref this.value, Snap(value), Changes.Look);
    }

    /// <summary>The distance between two numbers that can be chosen; 0: any.</summary>
    public float Step { get; set; }

    internal override bool WantsDrag => true;

    protected override bool IsControl => true;

    protected override float Overhang => HeldKnobRadius;

    /// <summary>
    /// An empty range gives 0 instead of a division by zero.
    /// </summary>
    private float Share => most <= least ? 0f : Math.Clamp((value - least) / (most - least), 0f, 1f);

    protected override Vector2 MeasureContent(float roomAcross, float roomDown) => new(Math.Min(roomAcross, 240f), 88f);

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        if (kind is EventKind.Press or EventKind.Release)
        {
            isHeld = kind == EventKind.Press;
            Redraw();
        }

        // Only a press without a drag is taken back, and through Choose, so that listeners hear of
        // it.
        if (kind == EventKind.Release && happened.IsCancelled && before is { } earlier) Choose(earlier);
        if (kind is not (EventKind.Press or EventKind.DragMove)) return;
        before = kind == EventKind.Press ? value : null;
        // The knob's centre keeps its radius away from both ends: at a width of 240, x = 120 gives
        // 100 / 200, the middle of the range.
        var at = (FromRoot(happened.Position).X - KnobRadius) / Math.Max(1f, Width - KnobRadius * 2f);
        Choose(Snap(least + Math.Clamp(at, 0f, 1f) * (most - least)));
    }

    protected override void Draw(Painter painter)
    {
        var theme = painter.Theme;
        var middle = ArrangedSize.Y / 2f;
        var knob = KnobRadius + Share * (ArrangedSize.X - KnobRadius * 2f);
        var track = SKRect.Create(0f, middle - TrackWidth / 2f, ArrangedSize.X, TrackWidth);
        painter.Fill(track, new Corners(TrackWidth / 2f), theme.Role("track"));
        // The lit part ends at the knob's centre, hidden beneath it.
        track.Right = knob;
        painter.Fill(track, new Corners(TrackWidth / 2f), theme.Role("accent"));
        var radius = isHeld ? HeldKnobRadius : KnobRadius;
        painter.Circle(knob, middle, radius, theme.Role("knob"));
        painter.Circle(knob, middle, radius - KnobEdge / 2f, theme.Role("accent"), KnobEdge);
    }

    private void Choose(float chosen)
    {
        // Moves within one step tell nobody.
        if (chosen == value) return;
        Value = chosen;
        Raise(EventKind.Changed, chosen);
    }

    private float Snap(float wanted)
    {
        // Steps count from Least: with 5 and a step of 10, 22 becomes 25.
        if (Step > 0f) wanted = least + MathF.Round((wanted - least) / Step) * Step;
        // Rounding can pass the end: a step of 60 turns 100 into 120, which is cut to 100. The
        // bounds are put in order because Math.Clamp throws when they are reversed.
        return Math.Clamp(wanted, Math.Min(least, most), Math.Max(least, most));
    }
}
