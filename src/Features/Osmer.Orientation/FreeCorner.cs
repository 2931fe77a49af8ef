using System.Numerics;
using Osmer.Ui;

namespace Osmer.Orientation;

/// <summary>Finds the figure's square: low in the window, beside the tools, and out of the way of every bar, sheet and panel.</summary>
public sealed class FreeCorner(UiSystem ui)
{
    private const float Margin = 24f;

    /// <summary>The floating tools of the portrait layout end here; the figure keeps right of them at every height.</summary>
    private const float PortraitTools = 124f;

    private readonly List<Rect> taken = [];

    /// <summary>The square in design units from the top left; none when panels leave no room.</summary>
    public Rect? Find(bool atOtherSide)
    {
        taken.Clear();
        Collect(ui.Pages);
        Collect(ui.Panels.Root);
        var window = ui.Size;
        var side = ui.IsPortrait ? MathF.Min(window.X / 4, window.Y / 8) : MathF.Min(window.X / 10, window.Y / 6);
        var isLeft = ui.IsPortrait != atOtherSide;
        var x = isLeft ? Margin + (ui.IsPortrait ? PortraitTools : 0) : window.X - Margin - side;
        var square = new Rect(x, window.Y - Margin - side, side, side);
        while (FindOverlap(square) is { } other)
        {
            var liesAcross = other.Width > other.Height || other.Width > window.X / 2;
            square = liesAcross
                ? square with { Y = other.Y - Margin - side }
                : square with { X = isLeft ? other.X + other.Width + Margin : other.X - Margin - side };
        }
        return square is { X: >= 0, Y: >= 0 } && square.X + side <= window.X ? square : null;
    }

    private Rect? FindOverlap(Rect square)
    {
        foreach (var other in taken)
        {
            if (other.X < square.X + square.Width && square.X < other.X + other.Width && other.Y < square.Y + square.Height && square.Y < other.Y + other.Height)
                return other;
        }
        return null;
    }

    /// <summary>What keeps pointers from the body covers it, too.</summary>
    private void Collect(UiObject node)
    {
        if (!node.IsShown || node.Alpha == 0 || node.Scale == Vector2.Zero) return;
        // What is modal lies over the view for a moment: fleeing from it would put the figure on the body.
        if (node is UiComponent { IsModal: true }) return;
        if (node.Blocks || node is UiButton)
        {
            var (start, end) = (node.ToRoot(Vector2.Zero), node.ToRoot(node.Size));
            taken.Add(new Rect(start.X, start.Y, end.X - start.X, end.Y - start.Y));
        }
        else if (node is UiComponent component)
        {
            for (var i = 0; i < component.Children.Count; i++) Collect(component.Children[i]);
        }
    }
}
