/*
 * Sizes and places children by the place each carries for itself across and down, with no regard
 * to its siblings. Measure only reports the largest extent that a child needs; Arrange and
 * ArrangeFree share out the children by IsFree and leave the work to Place, which measures each
 * one again in the final room.
 */
using System.Numerics;

namespace Osmer.Ui;

/// <summary>Places children where each of them says.</summary>
internal static class FreeLayout
{
    public static Vector2 Measure(UiComponent parent, float roomAcross, float roomDown)
    {
        var needed = Vector2.Zero;
        foreach (var child in parent.Children)
        {
            if (!child.IsInLine) continue;
            var size = child.Measure(Room(child.Across, roomAcross), Room(child.Down, roomDown));
            needed = Vector2.Max(needed, new Vector2(child.Across.Needs(size.X), child.Down.Needs(size.Y)));
        }

        return needed;
    }

    public static void Arrange(UiComponent parent, Vector2 room)
    {
        foreach (var child in parent.Children)
            if (!child.IsFree) Place(child, new Vector2(parent.Padding.Left, parent.Padding.Top), room);
    }

    /// <summary>Places the children that stand beside the line, in the whole of their parent.</summary>
    public static void ArrangeFree(UiComponent parent, Vector2 size)
    {
        foreach (var child in parent.Children)
            if (child.IsFree) Place(child, Vector2.Zero, size);
    }

    private static void Place(UiObject child, Vector2 corner, Vector2 room)
    {
        var across = child.Across.IsStretched ? child.Across.LengthIn(room.X, 0f) : room.X;
        var down = child.Down.IsStretched ? child.Down.LengthIn(room.Y, 0f) : room.Y;
        var size = child.Measure(Math.Min(across, Room(child.Across, room.X)), down);
        // A stretched length replaces the measured one but keeps to the child's limits. The inner
        // Max lets the least size win where the two conflict (least 100, most 80 gives 100), as
        // Clamp throws when its lower bound is above its upper.
        if (child.Across.IsStretched) size.X = Math.Clamp(across, child.LeastSize.X, Math.Max(child.LeastSize.X, child.MostSize.X));
        if (child.Down.IsStretched) size.Y = Math.Clamp(down, child.LeastSize.Y, Math.Max(child.LeastSize.Y, child.MostSize.Y));
        child.Arrange(
            corner.X + child.Across.StartIn(room.X, size.X),
            corner.Y + child.Down.StartIn(room.Y, size.Y),
            size.X,
            size.Y);
    }

    /// <summary>The room that is left for a child whose length depends on its content.</summary>
    private static float Room(in Place place, float room)
    {
        // Endless room stays endless. Else an offset inwards uses room up: of 300, 280 are left
        // for From 0 with Offset 20 and for From 1 with Offset -20.
        if (!float.IsFinite(room)) return room;
        return place.IsStretched ? place.LengthIn(room, 0f) : Math.Max(0f, place.From switch { 0f => room - place.Offset, 1f => room + place.Offset, _ => room });
    }
}
