using System.Numerics;

namespace Osmer.Ui;

/// <summary>Puts menus and tips beside the control that they belong to, always where they can be seen.</summary>
public static class UiPopups
{
    private const float Distance = 8f;

    /// <summary>
    /// Shows a popup below a control, above it, or beside it towards the middle of the window: where it covers no other control.
    /// In a column the side comes first. It slides in.
    /// </summary>
    public static void ShowBeside(UiSystem ui, UiObject popup, UiObject control)
    {
        ui.Above.AddChild(popup);
        var (place, size, room) = (control.ToRoot(Vector2.Zero), popup.Size, ui.Room.Safe);
        var isAtRight = place.X + control.Width / 2f > ui.Size.X / 2f;
        var across = Math.Clamp(place.X + (control.Width - size.X) / 2f, Distance, Math.Max(Distance, ui.Size.X - size.X - Distance));
        var down = Math.Clamp(place.Y + (control.Height - size.Y) / 2f, room.Y + Distance, Math.Max(room.Y + Distance, room.Top - size.Y - Distance));
        Vector2 below = new(across, place.Y + control.Height + Distance), above = new(across, place.Y - size.Y - Distance);
        var beside = new Vector2(isAtRight ? place.X - size.X - Distance : place.X + control.Width + Distance, down);
        var isInColumn = control.Parent is UiComponent { Flow: Flow.Column };
        Vector2[] places = [.. (isInColumn ? [beside, below, above] : (Vector2[])[below, above, beside]).Where(IsInside)];
        popup.Position = places.Where(free => !Covers(ui.Pages, free) && !Covers(ui.Panels.Root, free)).Concat(places).DefaultIfEmpty(new(across, room.Y + Distance)).First();
        var way = popup.Position == beside ? new Vector2(isAtRight ? Distance : -Distance, 0f) : new Vector2(0f, popup.Position == below ? -Distance : Distance);
        UiMotion.Enter(popup, way);

        bool IsInside(Vector2 start) => start.X >= Distance && start.X + size.X + Distance <= ui.Size.X && start.Y >= room.Y && start.Y + size.Y <= room.Top;

        bool Covers(UiObject node, Vector2 start)
        {
            if (!node.Visible || node == control) return false;
            if (node is UiButton)
            {
                var (from, to) = (node.ToRoot(Vector2.Zero), node.ToRoot(node.Size));
                return from.X < start.X + size.X && start.X < to.X && from.Y < start.Y + size.Y && start.Y < to.Y;
            }

            return node is UiComponent group && group.Children.Any(child => Covers(child, start));
        }
    }
}
