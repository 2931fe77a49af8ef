/*
 * Lays the in-line children of a component one after another along its flow, left to right or top
 * to bottom. Measure tells what room they need and Arrange gives them their boxes; both leave out
 * children whose IsInLine is false. No state is kept between the two, so Arrange measures again,
 * against the room it really got. Padding isn't part of the sizes here; Arrange only adds it to
 * the positions.
 */
using System.Numerics;

namespace Osmer.Ui;

/// <summary>Places children one after another, in a row or a column.</summary>
internal static class LineLayout
{
    /// <summary>
    /// Length runs along the flow and thickness across it, so a column's pair is swapped back into
    /// width and height. Only a row uses roomDown.
    /// </summary>
    public static Vector2 Measure(UiComponent parent, float roomAcross, float roomDown)
    {
        var isRow = parent.Flow == Flow.Row;
        var (length, thickness) = isRow ? MeasureRow(parent, roomAcross, roomDown) : MeasureColumn(parent, roomAcross);
        return isRow ? new Vector2(length, thickness) : new Vector2(thickness, length);
    }

    public static void Arrange(UiComponent parent, Vector2 room)
    {
        var isRow = parent.Flow == Flow.Row;
        var length = isRow ? room.X : room.Y;
        var thickness = isRow ? room.Y : room.X;
        var (used, grow, count) = isRow ? Used(parent, room.X, room.Y, true) : Used(parent, room.X, float.PositiveInfinity, false);
        // Negative when the children overflow. Three children have two gaps; Math.Max keeps an
        // empty parent from having minus one.
        var left = length - used - parent.Gap * Math.Max(0, count - 1);
        var gap = parent.Gap;
        var at = 0f;
        // Growing children take up what is left, so Justify counts only without them. With 100
        // left and three children, Between widens both gaps by 50; a single child stays at the
        // start.
        if (grow <= 0f && left > 0f)
        {
            if (parent.Justify == Align.Between && count > 1) gap += left / (count - 1);
            else if (parent.Justify == Align.Centre) at = left / 2f;
            else if (parent.Justify == Align.End) at = left;
        }

        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            var size = child.Measure(room.X, isRow ? room.Y : float.PositiveInfinity);
            var along = isRow ? size.X : size.Y;
            // With 120 left, children that grow by 1 and 2 get 40 and 80. LeastSize wins over a
            // smaller share, also when nothing is left.
            if (child.Grow > 0f) along = Math.Max(isRow ? child.LeastSize.X : child.LeastSize.Y, Math.Max(0f, left) * child.Grow / grow);
            // A growing child in a row is measured again at its final width, since its height may
            // depend on that.
            var wide = isRow ? child.Measure(child.Grow > 0f ? along : room.X, room.Y).Y : size.X;
            var (place, taken) = AcrossLine(child.AlignSelf ?? parent.Align, isRow ? child.Down : child.Across, wide, thickness, isRow ? child.MostSize.Y : child.MostSize.X);
            if (isRow) child.Arrange(parent.Padding.Left + at, parent.Padding.Top + place, along, taken);
            else child.Arrange(parent.Padding.Left + place, parent.Padding.Top + at, taken, along);
            at += along + gap;
        }
    }

    private static (float Length, float Thickness) MeasureRow(UiComponent parent, float roomAcross, float roomDown)
    {
        var (used, grow, count) = Used(parent, roomAcross, roomDown, true);
        used += parent.Gap * Math.Max(0, count - 1);
        var left = float.IsFinite(roomAcross) ? Math.Max(0f, roomAcross - used) : float.PositiveInfinity;
        var thickness = 0f;
        var growing = 0f;
        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            var room = child.Grow > 0f ? left * child.Grow / grow : roomAcross;
            var size = child.Measure(room, roomDown);
            thickness = Math.Max(thickness, size.Y);
            // Adds the measured width rather than the share, so the row asks only for what its
            // children report.
            if (child.Grow > 0f) growing += size.X;
        }

        return (used + growing, thickness);
    }

    private static (float Length, float Thickness) MeasureColumn(UiComponent parent, float roomAcross)
    {
        var length = 0f;
        var thickness = 0f;
        var count = 0;
        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            var size = child.Measure(roomAcross, float.PositiveInfinity);
            length += size.Y;
            thickness = Math.Max(thickness, size.X);
            count++;
        }

        return (length + parent.Gap * Math.Max(0, count - 1), thickness);
    }

    /// <summary>What the children that don't grow take together.</summary>
    private static (float Used, float Grow, int Count) Used(UiComponent parent, float roomAcross, float roomDown, bool isRow)
    {
        var used = 0f;
        var grow = 0f;
        var count = 0;
        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            // Growing children count too, since gaps stand beside them as well.
            count++;
            if (child.Grow > 0f)
            {
                grow += child.Grow;
                continue;
            }

            var size = child.Measure(roomAcross, roomDown);
            used += isRow ? size.X : size.Y;
        }

        return (used, grow, count);
    }

    private static (float Place, float Length) AcrossLine(Align align, in Place place, float wanted, float room, float most)
    {
        // A child with a fixed length isn't stretched: it falls to the last case and stands at the
        // start with its measured size.
        if (align == Align.Stretch && float.IsNaN(place.FixedLength)) return (0f, Math.Min(room, most));
        return align switch
        {
            Align.Centre => ((room - wanted) / 2f, wanted),
            Align.End => (room - wanted, wanted),
            _ => (0f, wanted),
        };
    }
}
