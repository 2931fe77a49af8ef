using System.Numerics;

namespace Osmer.Ui;

/// <summary>Puts menus and tips beside the control that they belong to, always inside the window.</summary>
public static class UiPopups
{
    private const float Distance = 8f;

    /// <summary>Shows a popup below a control, or above it when there is no room; it slides in.</summary>
    public static void ShowBeside(UiSystem ui, UiObject popup, UiObject control)
    {
        ui.Above.AddChild(popup);
        var place = control.ToRoot(Vector2.Zero);
        var size = popup.Size;
        var isBelow = place.Y + control.Height + Distance + size.Y <= ui.Size.Y;
        popup.Position = new Vector2(
            Math.Clamp(place.X + (control.Width - size.X) / 2f, Distance, Math.Max(Distance, ui.Size.X - size.X - Distance)),
            isBelow ? place.Y + control.Height + Distance : Math.Max(Distance, place.Y - size.Y - Distance));
        UiMotion.Enter(popup, new Vector2(0f, isBelow ? -Distance : Distance));
    }
}
