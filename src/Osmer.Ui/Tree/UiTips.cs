namespace Osmer.Ui;

/// <summary>Shows the tip of what the mouse rests on.</summary>
internal sealed class UiTips(UiSystem ui)
{
    private const double After = 0.6;

    private UiObject? pointed;
    private UiComponent? shown;
    private double since;
    private bool isKnown;

    public void Follow(double now)
    {
        var under = ui.Pointers.ControlUnder();
        while (under is { Tip.Length: 0 }) under = under.Parent;
        if (under != pointed) (pointed, since, isKnown) = (under, now, false);
        // Whoever has pressed it knows what it does, and the tip would lie on what it has opened.
        isKnown |= ui.Pointers.IsMouseHeld;
        if (shown is not null && (isKnown || since == now))
        {
            UiMotion.Leave(shown, default, shown.Dispose);
            shown = null;
        }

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
}
