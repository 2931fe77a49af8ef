using System.Numerics;

namespace Osmer.Ui;

/// <summary>Puts menus and tips beside the control that they belong to, always where they can be seen.</summary>
public static class UiPopups
{
    private const float Distance = 8f;

    /// <summary>Shows a popup below a control, or above it when there is no room; beside one of a column, whose next control it would cover. It slides in.</summary>
    public static void ShowBeside(UiSystem ui, UiObject popup, UiObject control)
    {
        ui.Above.AddChild(popup);
        var place = control.ToRoot(Vector2.Zero);
        var size = popup.Size;
        var room = ui.Room.Safe;
        if (control.Parent is UiComponent { Flow: Flow.Column } && FindBeside(ui, size, place, control) is { } left)
        {
            popup.Position = new Vector2(left, Math.Clamp(place.Y + (control.Height - size.Y) / 2f, room.Y + Distance, Math.Max(room.Y + Distance, room.Top - size.Y - Distance)));
            UiMotion.Enter(popup, new Vector2(left < place.X ? Distance : -Distance, 0f));
            return;
        }

        var isBelow = place.Y + control.Height + Distance + size.Y <= room.Top;
        popup.Position = new Vector2(
            Math.Clamp(place.X + (control.Width - size.X) / 2f, Distance, Math.Max(Distance, ui.Size.X - size.X - Distance)),
            isBelow ? place.Y + control.Height + Distance : Math.Max(room.Y + Distance, place.Y - size.Y - Distance));
        UiMotion.Enter(popup, new Vector2(0f, isBelow ? -Distance : Distance));
    }

    /// <summary>Where a popup has room towards the middle of the window.</summary>
    private static float? FindBeside(UiSystem ui, Vector2 size, Vector2 place, UiObject control)
    {
        var isAtRight = place.X + control.Width / 2f > ui.Size.X / 2f;
        var left = isAtRight ? place.X - size.X - Distance : place.X + control.Width + Distance;
        return left >= Distance && left + size.X + Distance <= ui.Size.X ? left : null;
    }
}
