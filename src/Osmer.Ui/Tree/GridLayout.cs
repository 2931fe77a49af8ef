/*
 * Fills lines from left to right and stacks them downwards, each as high as its tallest child.
 * Measure and Arrange go through the same Run, so equal room gives equal line breaks; only with
 * arrange set does each finished line go to Place.
 */
using System.Numerics;

namespace Osmer.Ui;

/// <summary>Places children side by side in lines: in columns of one width, or as many as fit.</summary>
internal static class GridLayout
{
    public static Vector2 Measure(UiComponent parent, float room) => Run(parent, room, false);

    public static void Arrange(UiComponent parent, Vector2 room) => Run(parent, room.X, true);

    private static Vector2 Run(UiComponent parent, float room, bool arrange)
    {
        var columns = parent.Columns;
        // Three columns with a gap of 10 in a room of 320 are 100 wide each. NaN means that there
        // is no common width, and each child keeps its own.
        var cell = columns > 0 && float.IsFinite(room) ? (room - parent.Gap * (columns - 1)) / columns : float.NaN;
        var line = new List<(UiObject Child, Vector2 Size)>();
        var used = Vector2.Zero;
        var x = 0f;
        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            var size = child.Measure(float.IsNaN(cell) ? room : cell, float.PositiveInfinity);
            var width = float.IsNaN(cell) ? size.X : cell;
            // A line is never ended empty, so a child wider than the room still gets one to
            // itself. The 0.01 keeps rounding from pushing out a child that just fits.
            if (line.Count > 0 && (columns > 0 ? line.Count >= columns : x + width > room + 0.01f)) EndLine();
            line.Add((child, new Vector2(width, size.Y)));
            x += width + parent.Gap;
            used.X = Math.Max(used.X, x - parent.Gap);
        }

        if (line.Count > 0) EndLine();
        // Each line added a gap below it; the last one is taken off, and Max keeps a grid without
        // lines at 0.
        return new Vector2(used.X, Math.Max(0f, used.Y - parent.Gap));

        void EndLine()
        {
            var height = 0f;
            foreach (var (_, size) in line) height = Math.Max(height, size.Y);
            if (arrange) Place(parent, line, used.Y, height);
            used.Y += height + parent.Gap;
            x = 0f;
            line.Clear();
        }
    }

    private static void Place(UiComponent parent, List<(UiObject Child, Vector2 Size)> line, float y, float height)
    {
        var x = 0f;
        foreach (var (child, cell) in line)
        {
            var fixedWidth = child.Across.FixedLength;
            var width = float.IsNaN(fixedWidth) ? cell.X : fixedWidth;
            var inset = parent.Align == Align.Centre ? (cell.X - width) / 2f : 0f;
            var tall = parent.Align == Align.Stretch && float.IsNaN(child.Down.FixedLength) ? height : cell.Y;
            child.Arrange(parent.Padding.Left + x + inset, parent.Padding.Top + y, width, tall);
            // Steps by the cell, not by the child's fixed width, so that columns stay aligned.
            x += cell.X + parent.Gap;
        }
    }
}
