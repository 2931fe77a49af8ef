using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Finds the part of the screen that the panels leave free.</summary>
public static class FreeRoom
{
    /// <summary>A rectangle around the middle of the screen, in pixels from the bottom left. What lies over the middle, as a cover does, doesn't count.</summary>
    /// <param name="keepsHeight">A panel in a corner costs width, where it would else cost whatever is cheaper.</param>
    public static Rect Find(bool keepsHeight = false)
    {
        var ui = UIManager.Ui;
        ui.Update();
        var screen = ViewerContext.Current.World.Screen;
        var room = new Rect(0, 0, screen.Width, screen.Height);
        var middle = new Vector2(screen.Width, screen.Height) / 2;
        foreach (var node in ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()))
            if (node is { Blocks: true, IsShown: true }) room = Without(room, OnScreen(ui, node), middle, keepsHeight);
        return room;
    }

    private static Rect OnScreen(UiSystem ui, UiObject node)
    {
        var (topLeft, bottomRight) = (ui.ToScreen(node.ToRoot(Vector2.Zero)), ui.ToScreen(node.ToRoot(node.Size)));
        return Between(topLeft.X, bottomRight.Y, bottomRight.X, topLeft.Y);
    }

    /// <summary>Cuts a panel away from the side at which that costs least.</summary>
    private static Rect Without(Rect room, Rect panel, Vector2 middle, bool keepsHeight)
    {
        if (panel.X >= room.Right || panel.Right <= room.X || panel.Y >= room.Top || panel.Top <= room.Y) return room;
        Rect[] rests =
        [
            Between(panel.Right, room.Y, room.Right, room.Top),
            Between(room.X, room.Y, panel.X, room.Top),
            Between(room.X, panel.Top, room.Right, room.Top),
            Between(room.X, room.Y, room.Right, panel.Y),
        ];
        return rests.Where(rest => rest.Contains(middle.X, middle.Y)).DefaultIfEmpty(room).MaxBy(rest => keepsHeight ? rest.Height : rest.Width * rest.Height);
    }

    private static Rect Between(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);
}
