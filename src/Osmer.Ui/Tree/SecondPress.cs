using System.Numerics;

namespace Osmer.Ui;

/// <summary>
/// Tells what a press means that follows the last click at the same place. Who double-clicks a button, or can't see yet that it has done
/// its work, wants that once; and what has just taken the button's place was meant by nobody.
/// </summary>
internal sealed class SecondPress(UiSystem ui)
{
    /// <summary>Seconds for which what has taken the place of a clicked control takes no press.</summary>
    private const double Strangeness = 0.5;

    /// <summary>Seconds between the halves of a double click.</summary>
    private const double DoubleClick = 0.3;

    private UiPointer? pointer;
    private UiObject? clicked;
    private bool isGone;
    private Vector2 pixel;
    private double time;
    private double? seenAt;
    private double? replacedAt;

    /// <param name="target">Nothing for a tap beside every control.</param>
    public void NoteClick(UiPointer by, UiObject? target, double at) =>
        (pointer, clicked, isGone, pixel, time, seenAt, replacedAt) = (by, target, false, by.Pixel, at, null, null);

    /// <summary>Looks once a frame whether the control still stands where it was clicked.</summary>
    public void Follow(double now)
    {
        if (pointer is null) return;
        seenAt ??= now;
        if (replacedAt is null && (isGone || pointer.Find(pixel) != clicked)) replacedAt = now;
    }

    /// <summary>Lists and pictures that move below the pointer take no button's place.</summary>
    public void Forget() => pointer = null;

    public void Forget(UiObject gone)
    {
        if (clicked is null || (clicked != gone && !clicked.IsBelow(gone))) return;
        (clicked, isGone) = (null, true);
    }

    /// <summary>Whether a press on this belongs to a control that stood here before. The body waits only for a double click: a drag may begin there at once.</summary>
    public bool IsForAnother(UiPointer by, Vector2 at, UiObject? target, double when) =>
        IsHere(by, at) && replacedAt is { } since && (isGone || target != clicked) && when < (target is null ? time + DoubleClick : since + Strangeness);

    public bool IsRepeated(UiPointer by, Vector2 at, UiObject? target, double when) =>
        IsHere(by, at) && target == clicked && target is UiButton { Repeats: false } && when < Math.Max(time + DoubleClick, seenAt ?? double.MaxValue);

    private bool IsHere(UiPointer by, Vector2 at) => pointer is not null && Vector2.Distance(at, pixel) <= by.Reach * ui.Scale;
}
