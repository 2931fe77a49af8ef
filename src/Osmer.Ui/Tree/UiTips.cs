using System.Numerics;

namespace Osmer.Ui;

/// <summary>Shows the tip of what somebody has moved the mouse to, once it rests there.</summary>
internal sealed class UiTips(UiSystem ui)
{
    private const double After = 0.6;

    private UiObject? pointed;
    private UiComponent? shown;
    private Vector2 place;
    private Vector2? left;
    private double since;
    private bool isKnown;

    public void Follow(double now)
    {
        var under = ui.Pointers.ControlUnder();
        while (under is { Tip.Length: 0 }) under = under.Parent;
        var hasCome = under != pointed;
        if (hasCome) (pointed, since, isKnown) = (under, now, false);
        // Whoever has pressed it knows what it does, and the tip would lie on what it has opened.
        isKnown |= ui.Pointers.IsMouseHeld;
        if (shown is not null && (isKnown || hasCome))
        {
            UiMotion.Leave(shown, default, shown.Dispose);
            shown = null;
        }

        if (IsLeft(hasCome)) since = now;
        if (pointed is null || shown is not null || isKnown || now - since < After) return;
        shown = new UiComponent
        {
            Touchable = false,
            Flow = Flow.Row,
            Fill = ui.Theme.Role("raised"),
            Corners = new Corners(12f),
            HasShadow = true,
            Padding = new Sides(24f, 16f, 24f, 16f),
        };
        shown.AddChild(new UiText { Text = pointed.Tip });
        UiPopups.ShowBeside(ui, shown, pointed);
    }

    /// <summary>Whether the mouse lies where somebody let go of it. What comes under it there was not pointed at, and the hand that has clicked isn't quite still.</summary>
    private bool IsLeft(bool hasCome)
    {
        var before = place;
        place = ui.Pointers.MousePlace;
        if (ui.Pointers.IsMouseHeld || (hasCome && place == before)) left = place;
        else if (left is { } at && Vector2.Distance(place, at) >= UiPointer.DragFrom) left = null;
        return left is not null;
    }
}
