using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Where the panels at the sides and the sheet at the bottom end, in design units from the top left.</summary>
internal readonly record struct DockedEdges(float Left, float Right, float Bottom, Vector2 Window)
{
    /// <summary>A panel is docked when it takes this share of an edge of the window.</summary>
    private const float WholeEdge = 0.85f;

    /// <summary>Cheap enough for every frame: it looks into no panel and at nothing hidden.</summary>
    public static DockedEdges Find(UiSystem ui) => new DockedEdges(0, ui.Size.X, ui.Size.Y, ui.Size).Around(ui.Pages).Around(ui.Panels.Root);

    private DockedEdges Around(UiObject node)
    {
        if (!node.Visible || node is not UiComponent group) return this;
        // What is modal lies over the view only for a moment.
        if (node is UiComponent { IsModal: true }) return this;
        if (node.Blocks) return Without(node.ToRoot(Vector2.Zero), node.ToRoot(node.Size));
        var edges = this;
        for (var i = 0; i < group.ChildCount; i++) edges = edges.Around(group.GetChildAt(i));
        return edges;
    }

    private DockedEdges Without(Vector2 from, Vector2 to)
    {
        var share = (to - from) / Window;
        return (share.X > WholeEdge, share.Y > WholeEdge) switch
        {
            (false, true) when from.X + to.X < Window.X => this with { Left = Math.Max(Left, to.X) },
            (false, true) => this with { Right = Math.Min(Right, from.X) },
            (true, false) when to.Y > Window.Y * WholeEdge => this with { Bottom = Math.Min(Bottom, from.Y) },
            _ => this,
        };
    }
}
