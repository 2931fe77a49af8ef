using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Knows what panels, sheets, buttons and the bars of the device leave free of the window. Rectangles are in design units
/// and begin at their top left. What slides counts where it comes to rest, and what is modal doesn't count: it lies over the rest only for a moment.
/// </summary>
public sealed class FreeRoom
{
    /// <summary>A panel is docked when it takes this share of an edge of the window.</summary>
    private const float WholeEdge = 0.85f;

    /// <summary>A panel in a corner leaves at least so much of the width; one that leaves less stands before the middle.</summary>
    private const float CornerLeaves = 0.6f;

    /// <summary>What is left above a panel is of use if it has at least this share of the height.</summary>
    private const float LeastHeight = 0.3f;

    /// <summary>Rows of buttons keep so far from the panels beside them.</summary>
    private const float RowClearance = 24f;

    /// <summary>What follows a panel, such as a bar above a sheet, moves in the frame after it.</summary>
    private const int FramesOfPanels = 3;

    private readonly UiSystem ui;
    private readonly List<Taken> taken = [];
    private (Rect, Rect) before;
    private int unchanged;
    private int followed = -1;
    private int measured = -1;
    private int searched = -1;
    private Vector2 bare;

    internal FreeRoom(UiSystem ui) => this.ui = ui;

    /// <summary>What the device keeps for itself at the edges, such as its status bar. Pages and panels end there by themselves, and only their grounds go on behind.</summary>
    public Sides Bars
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ui.Root.Padding = value;
            ui.Root.Note(Changes.Place);
        }
    }

    /// <summary>The window without the bars of the device.</summary>
    public Rect Safe => Between(Bars.Left, Bars.Top, ui.Size.X - Bars.Right, ui.Size.Y - Bars.Bottom);

    /// <summary>What the panels at the sides and the sheets at the lower edge leave. Cheap enough for every frame.</summary>
    public Rect Docked
    {
        get
        {
            Measure();
            return field;
        }
        private set;
    }

    /// <summary>The same when what is open only for a while has gone.</summary>
    public Rect LastingDocked
    {
        get
        {
            Measure();
            return field;
        }
        private set;
    }

    /// <summary>Something is open that will go again.</summary>
    public bool HasPassing
    {
        get
        {
            Measure();
            return taken.Exists(other => other.Lasting != other.Box);
        }
    }

    /// <summary>What is there has found its place.</summary>
    public bool IsSettled => unchanged >= FramesOfPanels;

    /// <summary>Panels will come, go or change at once, so the room isn't settled any more.</summary>
    public void Unsettle() => unchanged = 0;

    /// <summary>
    /// The room around the middle between the docked panels that nothing covers: here the body is seen.
    /// What lies over that middle itself, as a whole page does, doesn't count.
    /// </summary>
    /// <param name="keepsHeight">A panel in a corner costs width, where it would else cost whatever is cheaper.</param>
    /// <param name="keepsWidth">It costs height, as long as enough of that is left.</param>
    /// <param name="isLasting">What is open only for a while doesn't count.</param>
    public Rect AroundMiddle(bool keepsHeight = false, bool keepsWidth = false, bool isLasting = false)
    {
        var room = isLasting ? LastingDocked : Docked;
        var panels = taken.Where(other => other.IsPanel)
            .Select(other => (Box: isLasting ? other.Lasting : other.Box, other.GivesWay))
            .Where(panel => panel.Box != default)
            .ToList();
        // A bar along the upper edge pushes the middle down.
        var start = panels.Where(panel => !panel.GivesWay && IsUpperBar(panel.Box)).Select(panel => panel.Box.Top).DefaultIfEmpty(room.Y).Max();
        var middle = new Vector2(room.X + room.Width / 2f, (start + room.Top) / 2f);
        return panels.Aggregate(room, (rest, panel) => Without(rest, panel.Box, middle, keepsHeight, keepsWidth));
    }

    /// <summary>What a page that opens for a moment leaves of the window at its left. Body and bars move there; panels stay as they are.</summary>
    public UiObject? Gap
    {
        get;
        set
        {
            field = value;
            measured = -1;
            Unsettle();
        }
    }

    /// <summary>Where the small figure stands that shows how the body is turned. Names beside the body keep clear of it; the body itself needn't.</summary>
    public Rect? Figure { get; set; }

    /// <summary>A page lies over the right part of the window for a moment.</summary>
    public bool HasGap => Gap is { IsShown: true, Width: > 0f };

    /// <summary>How much of the window, from its left edge, no such page covers.</summary>
    public float OpenWidth
    {
        get
        {
            if (!HasGap) return ui.Size.X;
            var shift = 0f;
            for (var node = Gap; node is not null; node = node.Parent) shift += node.Shift.X;
            return Gap!.ToRoot(Gap.Size).X - shift;
        }
    }

    /// <summary>Where a row of buttons between the side panels may begin and end.</summary>
    public (float Left, float Right) Row => (Docked.X + RowClearance, Docked.Right - RowClearance);

    /// <summary>Where a row of this width begins that is centred on the window as far as the side panels allow.</summary>
    public float CentreRow(float width) => MathF.Round(MathF.Max(Row.Left, MathF.Min((OpenWidth - width) / 2f, Row.Right - width)));

    /// <summary>The place nearest to a corner at which something of this size lies over no panel and no button.</summary>
    /// <param name="size">In design units.</param>
    /// <param name="margins">How far it stays from the edges of the safe room; across from that of its side.</param>
    /// <param name="isLeft">It belongs to the left edge.</param>
    /// <param name="isHigh">It belongs to the upper edge.</param>
    /// <param name="self">What looks for its place, and so is not in its own way.</param>
    /// <param name="keepsHeight">It moves only along its edge.</param>
    public Rect? FindPlace(Vector2 size, Vector2 margins, bool isLeft, bool isHigh = false, UiObject? self = null, bool keepsHeight = false)
    {
        Measure();
        var (safe, gap) = (Safe, MathF.Min(margins.X, margins.Y));
        var place = new Rect(
            isLeft ? safe.X + margins.X : safe.Right - margins.X - size.X, isHigh ? safe.Y + margins.Y : safe.Top - margins.Y - size.Y, size.X, size.Y);
        while (FindOverlap(place, self) is { } other)
        {
            var liesAcross = !keepsHeight && (other.Width > other.Height || other.Width > ui.Size.X / 2f);
            place = (liesAcross, isHigh, isLeft) switch
            {
                (true, true, _) => place with { Y = other.Top + gap },
                (true, false, _) => place with { Y = other.Y - gap - size.Y },
                (false, _, true) => place with { X = other.Right + gap },
                (false, _, false) => place with { X = other.X - gap - size.X },
            };
        }

        return place.X >= safe.X && place.Y >= safe.Y && place.Right <= safe.Right && place.Top <= safe.Top ? place : null;
    }

    /// <summary>The place nearest to the wanted one at which something lies over no panel and no button; without any it stays.</summary>
    /// <param name="gap">How far it stays from them.</param>
    /// <param name="self">What looks for its place, and so is not in its own way.</param>
    internal Vector2 FindNear(in Rect wanted, float gap, UiObject self)
    {
        Measure();
        var (safe, size, start) = (Safe, new Vector2(wanted.Width, wanted.Height), new Vector2(wanted.X, wanted.Y));
        var others = taken.Where(other => other.Node != self && !other.Node.Underlies).Select(other => other.Box).ToList();
        var acrosses = others.SelectMany(box => new[] { box.Right + gap, box.X - gap - size.X })
            .Append(start.X)
            .Where(x => x >= safe.X && x + size.X <= safe.Right)
            .Distinct()
            .ToList();
        var downs = others.SelectMany(box => new[] { box.Top + gap, box.Y - gap - size.Y }).Append(start.Y).Where(y => y >= safe.Y && y + size.Y <= safe.Top).Distinct().ToList();
        var places = acrosses.SelectMany(_ => downs, (x, y) => new Vector2(x, y)).OrderBy(place => Vector2.DistanceSquared(place, start));
        return places.Where(place => !others.Exists(box => Overlap(new Rect(place.X, place.Y, size.X, size.Y), box))).DefaultIfEmpty(start).First();
    }

    /// <summary>
    /// The place at the right edge, nearest to its lower or upper end, at which something of this size lies over no control and no text.
    /// The bare ground of a panel will do, so there is one on whole pages too; where a long list fills the page, it lies over that.
    /// </summary>
    public Vector2 FindBareGround(Vector2 size, float margin, bool isHigh, UiObject self)
    {
        if (searched == ui.Version) return bare;
        searched = ui.Version;
        return bare = FindBareGround(size, margin, isHigh, self, withLists: true) ?? FindBareGround(size, margin, isHigh, self, withLists: false)
            ?? new Vector2(Safe.Right - margin - size.X, isHigh ? Safe.Y + margin : Safe.Top - margin - size.Y);
    }

    /// <summary>Comes once a frame, after all panels have their places.</summary>
    internal void Follow()
    {
        unchanged++;
        if (followed == ui.Version) return;
        followed = ui.Version;
        var now = (AroundMiddle(), AroundMiddle(keepsHeight: true));
        if (!IsSame(now.Item1, before.Item1) || !IsSame(now.Item2, before.Item2)) Unsettle();
        before = now;
    }

    private Vector2? FindBareGround(Vector2 size, float margin, bool isHigh, UiObject self, bool withLists)
    {
        var busy = new List<Rect>();
        CollectContent(ui.Pages, self, busy, withLists);
        CollectContent(ui.Panels.Root, self, busy, withLists);
        var (safe, step) = (Safe, size.Y / 4f);
        var (nearest, farthest) = (safe.Right - margin - size.X, safe.X + margin);
        var height = safe.Height - 2f * margin - size.Y;
        for (var x = nearest; x >= farthest; x -= size.X)
        {
            for (var way = 0f; way <= height; way += step)
            {
                var place = new Rect(x, isHigh ? safe.Y + margin + way : safe.Top - margin - size.Y - way, size.X, size.Y);
                if (!busy.Exists(other => Overlap(place, other))) return new Vector2(place.X, place.Y);
            }
        }

        return null;
    }

    /// <summary>What slides has the same place in every frame but for roundings.</summary>
    private static bool IsSame(in Rect one, in Rect other) =>
        MathF.Max(MathF.Abs(one.X - other.X), MathF.Abs(one.Y - other.Y)) < 1f && MathF.Max(MathF.Abs(one.Right - other.Right), MathF.Abs(one.Top - other.Top)) < 1f;

    private static Rect Between(float left, float top, float right, float bottom) => new(left, top, right - left, bottom - top);

    private static bool Overlap(in Rect one, in Rect other) => one.X < other.Right && other.X < one.Right && one.Y < other.Top && other.Y < one.Top;

    private bool IsUpperBar(in Rect panel) => panel.Width / Safe.Width > WholeEdge && panel.Top < Safe.Y + Safe.Height * (1f - WholeEdge);

    /// <summary>Cuts a panel away from the side at which that costs least.</summary>
    private static Rect Without(Rect room, Rect panel, Vector2 middle, bool keepsHeight, bool keepsWidth)
    {
        if (!Overlap(room, panel)) return room;
        Rect[] rests =
        [
            Between(panel.Right, room.Y, room.Right, room.Top),
            Between(room.X, room.Y, panel.X, room.Top),
            Between(room.X, panel.Top, room.Right, room.Top),
            Between(room.X, room.Y, room.Right, panel.Y),
        ];
        var left = rests.Where(rest => rest.Contains(middle.X, middle.Y)).DefaultIfEmpty(room);
        if (keepsWidth && left.Any(rest => rest.Width > room.Width - 1f)) left = left.Where(rest => rest.Width > room.Width - 1f);
        // Beside a high text there is much room above it, though that ends before the middle.
        else if (keepsWidth && rests[^1] is var above && above.Height > room.Height * LeastHeight) return above;
        return keepsHeight
            ? left.Where(rest => rest.Width >= room.Width * CornerLeaves).DefaultIfEmpty(room).MaxBy(rest => rest.Height)
            : left.MaxBy(rest => rest.Width * rest.Height);
    }

    private static void CollectContent(UiObject node, UiObject self, List<Rect> busy, bool withLists)
    {
        if (!node.Visible || node.Alpha == 0f || node.Scale == Vector2.Zero || node == self || node is UiComponent { IsModal: true }) return;
        if (!withLists && node is UiComponent { Scroller: not null }) return;
        if (node is UiButton or UiInput or UiSlider or UiText { Text.Length: > 0 } or UiImage { Blocks: true })
        {
            var (start, end) = (node.ToRoot(-node.Shift), node.ToRoot(node.Size - node.Shift));
            if (end.X > start.X && end.Y > start.Y) busy.Add(Between(start.X, start.Y, end.X, end.Y));
        }
        else if (node is UiComponent group)
        {
            for (var i = 0; i < group.Children.Count; i++) CollectContent(group.Children[i], self, busy, withLists);
        }
    }

    private Rect? FindOverlap(in Rect place, UiObject? self)
    {
        foreach (var other in taken)
            if (other.Node != self && Overlap(place, other.Box)) return other.Box;
        return null;
    }

    private void Measure()
    {
        if (measured == ui.Version) return;
        measured = ui.Version;
        taken.Clear();
        Collect(ui.Pages, Vector2.Zero, false);
        Collect(ui.Panels.Root, Vector2.Zero, false);
        Docked = Dock(other => other.Box);
        if (HasGap) Docked = Between(Docked.X, Docked.Y, MathF.Max(Docked.X, MathF.Min(Docked.Right, OpenWidth)), Docked.Top);
        LastingDocked = Dock(other => other.Lasting);
    }

    private Rect Dock(Func<Taken, Rect> box) =>
        taken.Where(other => other is { IsPanel: true, GivesWay: false }).Select(box).Where(panel => panel != default).Aggregate(Safe, (room, panel) => Dock(room, panel));

    /// <summary>What stays of a panel that is open only for a while, at the edge from which it grows.</summary>
    private static Rect FindLasting(UiObject node, in Rect box) => node.Leaves switch
    {
        null => box,
        0f => default,
        { } rest => Between(box.X, MathF.Max(box.Y, box.Top - rest), box.Right, box.Top),
    };

    private void Collect(UiObject node, Vector2 shift, bool givesWay)
    {
        if (!node.Visible || node.Scale == Vector2.Zero || node is UiComponent { IsModal: true }) return;
        shift += node.Shift;
        givesWay |= ui.Followers.Has(node);
        if (node.Blocks || node.IsKeptClear || node is UiButton)
        {
            var (start, end) = (node.ToRoot(Vector2.Zero) - shift, node.ToRoot(node.Size) - shift);
            if (end.X > start.X && end.Y > start.Y) Take(Between(start.X, start.Y, end.X, end.Y));
        }
        else if (node is UiComponent group)
        {
            for (var i = 0; i < group.Children.Count; i++) Collect(group.Children[i], shift, givesWay);
        }

        void Take(Rect box) => taken.Add(new Taken(node, box, FindLasting(node, box), node.Blocks || node.IsKeptClear, givesWay));
    }

    private Rect Dock(in Rect room, in Rect panel)
    {
        var (across, down) = (panel.Width / Safe.Width > WholeEdge, panel.Height / Safe.Height > WholeEdge);
        return (across, down) switch
        {
            (false, true) when panel.X + panel.Right < ui.Size.X => Between(MathF.Max(room.X, panel.Right), room.Y, room.Right, room.Top),
            (false, true) => Between(room.X, room.Y, MathF.Min(room.Right, panel.X), room.Top),
            (true, false) when panel.Top > ui.Size.Y * WholeEdge => Between(room.X, room.Y, room.Right, MathF.Min(room.Top, panel.Y)),
            _ => room,
        };
    }

    /// <param name="Node">What stands there.</param>
    /// <param name="Box">Where it comes to rest.</param>
    /// <param name="Lasting">The same when what is open only for a while has gone.</param>
    /// <param name="IsPanel">The body keeps clear of it; else it is a single button.</param>
    /// <param name="GivesWay">It moves out of the way of docked panels, and so isn't one.</param>
    private readonly record struct Taken(UiObject Node, Rect Box, Rect Lasting, bool IsPanel, bool GivesWay);
}
