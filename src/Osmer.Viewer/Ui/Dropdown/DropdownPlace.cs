using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Puts the open list of a dropdown where all of it can be seen.</summary>
internal static class DropdownPlace
{
    private const float Tolerance = 0.5f;

    /// <summary>A list that would leave the window goes to the other side of its parent; one that floats is drawn among the menus.</summary>
    public static void Settle(PanelRect list, bool floats)
    {
        var ui = UiSystem.Of(list.World);
        ui.Update();
        var node = list.Node;
        var (size, place) = (node.Size, node.Position);
        var (start, end) = (node.ToRoot(Vector2.Zero), node.ToRoot(size));
        var mirrored = node.Parent!.Size - place - size;
        if (start.X < -Tolerance || end.X > ui.Size.X + Tolerance) node.X = mirrored.X;
        if (start.Y < -Tolerance || end.Y > ui.Size.Y + Tolerance) node.Y = mirrored.Y;
        if (!floats) return;

        var corner = node.ToRoot(Vector2.Zero);
        node.Width = size.X;
        node.Scale = new Vector2((end.X - start.X) / Math.Max(1f, size.X));
        node.Position = Vector2.Max(Vector2.Zero, Vector2.Min(corner, ui.Size - (end - start)));
        list.DrawnIn = ui.Above;
    }
}
