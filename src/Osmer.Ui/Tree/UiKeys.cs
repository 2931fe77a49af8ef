using System.Numerics;

namespace Osmer.Ui;

/// <summary>Moves the focus by keys from control to control.</summary>
public static class UiKeys
{
    /// <summary>Gives the focus to the next control in reading order, or to the one before it.</summary>
    public static void MoveOn(UiSystem ui, bool backwards)
    {
        var controls = Usable(ui).ToList();
        if (controls.Count == 0) return;
        var at = ui.Focus.Object is { } now ? controls.IndexOf(now) : backwards ? 0 : -1;
        Take(ui, controls[(at + (backwards ? -1 : 1) + controls.Count) % controls.Count]);
    }

    /// <summary>The nearest control in a direction (y down), or none.</summary>
    public static UiObject? FindNext(UiSystem ui, UiObject from, Vector2 direction)
    {
        var start = from.ToRoot(from.Size / 2f);
        UiObject? best = null;
        var nearest = float.MaxValue;
        foreach (var control in Usable(ui))
        {
            var way = control.ToRoot(control.Size / 2f) - start;
            var ahead = Vector2.Dot(way, direction);
            if (control == from || ahead <= 0.5f) continue;
            // Beside the line counts double, so that a column is not left for a nearer neighbour.
            var distance = ahead + 2f * (way - direction * ahead).Length();
            if (distance >= nearest) continue;
            (nearest, best) = (distance, control);
        }

        return best;
    }

    public static void Take(UiSystem ui, UiObject control)
    {
        ui.Focus.Set(control);
        (control as UiButton)?.SetFocusRing(true);
        for (var node = control.Parent; node is not null; node = node.Parent) node.Scroller?.Show(control);
    }

    private static IEnumerable<UiObject> Usable(UiSystem ui) => ui.Layers.InReach.Where(node => node is UiButton or UiInput);
}
