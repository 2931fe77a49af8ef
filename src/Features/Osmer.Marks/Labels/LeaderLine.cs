/*
 * Draws a label's leader line from three shapes: a slanted piece from the point to a bend, a level
 * piece from the bend to the box, and a dot on the point. The constructor hangs them into the
 * holder, Show sets their visibility and colour, and Draw lays them out anew from the point and
 * the box. Dispose must be called to take the pieces away again.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The line from a label's point to its box: straight to a bend beside the box, then level. All in units.</summary>
internal sealed class LeaderLine : IDisposable
{
    private const float Thickness = 3;
    private const float Level = 56;
    private const float DotSize = 14;

    /// <summary>
    /// Lay turns a piece about the middle of its left end, so this pivot has to stay as it is.
    /// </summary>
    private readonly UiShape slant = new() { Pivot = new(0, 0.5f) };
    private readonly UiShape level = new() { Pivot = new(0, 0.5f) };
    private readonly UiShape dot = new() { Size = new(DotSize), Corners = new(DotSize / 2) };

    public LeaderLine(UiComponent holder)
    {
        foreach (var piece in Pieces) holder.AddChild(piece);
    }

    private UiShape[] Pieces => [slant, level, dot];

    public void Show(bool isShown, bool isChosen)
    {
        foreach (var piece in Pieces) (piece.Visible, piece.Fill) = (isShown, UIManager.Ui.Theme.Role(isChosen ? "accent" : "leader"));
    }

    public void Draw(Vector2 point, Vector2 boxCentre, Vector2 boxSize)
    {
        var way = point - boxCentre;
        // The level space between the box's side and the point, negative when the point is above
        // or below the box. With the centre at (100, 100), a size of (80, 40) and the point at
        // (300, 200), it is 200 - 40 = 160.
        var room = MathF.Abs(way.X) - boxSize.X / 2;

        // A box above or below its point is met at that edge.
        var edge = room > 0 ? boxCentre with { X = boxCentre.X + MathF.CopySign(boxSize.X / 2, way.X) } : new(point.X, boxCentre.Y + MathF.CopySign(boxSize.Y / 2, way.Y));
        // In that example the edge is (140, 100) and the bend (196, 100). With a room of 20 the
        // bend comes to the point's own x, and with none it falls on the edge, so that the level
        // piece has no length.
        var bend = edge with { X = edge.X + MathF.CopySign(Math.Clamp(room, 0, Level), way.X) };
        Lay(slant, point, bend);
        Lay(level, bend, edge);
        dot.Position = point - new Vector2(DotSize / 2);
    }

    public void Dispose()
    {
        foreach (var piece in Pieces) piece.Dispose();
    }

    private static void Lay(UiShape piece, Vector2 from, Vector2 to)
    {
        piece.Size = new(Vector2.Distance(from, to), Thickness);
        // Moved by half the thickness, so that the middle of the piece's end, not its corner, lies
        // on the start.
        piece.Position = from - new Vector2(0, Thickness / 2);
        piece.Rotation = float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X));
    }
}
