using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>Sets the plates of the points in sight into a column beside the body, or two. When even those are full, some wait until one zooms in.</summary>
internal sealed class PlateLayout(Func<ACUPointInfo, Plate> plateOf)
{
    private const float Gap = 4, FromBody = 70, FromEdge = 16, UsualWidth = 200, UprightWidth = 240, FromPoint = 26;
    private const int MostOverBody = 6, MostBelowTools = 6;

    private readonly List<SeenSphere[]> wanting = [];
    private readonly List<Plate> left = [], right = [];

    public List<Plate> Placed { get; } = [];

    /// <summary>How many points in sight have to do without a name, and where that is said, which must not go beyond an end.</summary>
    public (int Count, Vector2 Place, float End) Waiting { get; private set; }

    /// <summary>How many times their usual size the plates have.</summary>
    public float Size { get; set; } = 1;

    /// <summary>What a column takes beside the body in an upright window, where most names are no wider.</summary>
    public float ColumnWidth => FromEdge + UprightWidth * Size;

    /// <summary>What a name takes of a column, on average.</summary>
    private float Pitch { get; set; }

    /// <param name="sight">Where the points are.</param>
    /// <param name="free">What panels leave.</param>
    /// <param name="onlyLit">Only the chosen point is named.</param>
    public void Arrange(SphereSight sight, in PlateRoom free, bool onlyLit)
    {
        var (room, wideRoom, figure, isUpright) = free;
        wanting.Clear();
        foreach (var spheres in sight.Points)
            if (spheres[0].Point is { parentCtrl.pai.ActiveSelf: true } point && (point.IsLit || !onlyLit) && Array.Exists(spheres, seen => seen.IsSeen)) wanting.Add(spheres);
        var (widest, height) = (UsualWidth, 0f);
        foreach (var spheres in wanting)
        {
            var plate = plateOf(spheres[0].Point);
            (widest, height) = (MathF.Max(widest, plate.Width), height + plate.Height);
        }

        Pitch = Gap + (wanting.Count > 0 ? height / wanting.Count : Plate.UsualHeight * Size);
        var leftRoom = sight.Outline.Left - FromEdge - widest > room.X ? room : wideRoom;
        // Below the tools of an upright window names can't be level with their points, and the leaders of many would be one bundle.
        var isBelowTools = isUpright && leftRoom.Y > room.Y;
        // Upright a button in the upper right corner must not push the plates onto the body.
        if (room.Width <= room.Height && wideRoom.Right > room.Right) room = wideRoom;
        leftRoom = Above(figure, leftRoom, MathF.Max(sight.Outline.Left - FromBody - widest, leftRoom.X + FromEdge), widest);
        room = Above(figure, room, MathF.Min(sight.Outline.Right + FromBody, room.Right - FromEdge - widest), widest);
        // A panel may leave no room between itself and the body: names would lie on the points there, while the other side is free.
        var isOnBody = sight.Outline.Left - FromEdge - widest < leftRoom.X && sight.Outline.Right + FromEdge + widest < room.Right;
        var (leftCapacity, capacity) = room.Width > room.Height ? (isOnBody ? 0 : CapacityOf(leftRoom), CapacityOf(room)) : CapacitiesUpright(sight, leftRoom, room);
        if (isBelowTools) leftCapacity = Math.Min(leftCapacity, MostBelowTools);
        var isFull = capacity > 1 && wanting.Count > leftCapacity + capacity;
        // The last place on the right tells of the others.
        if (isFull) (capacity, room) = (capacity - 1, room with { Height = room.Height - Pitch });
        var all = wanting.Count;
        ThinOut(leftCapacity + capacity);
        wanting.Sort((a, b) => Outermost(a, true).Place.Y.CompareTo(Outermost(b, true).Place.Y));
        Share(leftCapacity, capacity, leftRoom.Height - 2 * FromEdge, isBelowTools ? leftRoom.Y : float.MinValue, (sight.Outline.Left + sight.Outline.Right) / 2);
        Placed.Clear();
        Stack(left, sight.Outline.Left - FromBody, leftRoom);
        Stack(right, sight.Outline.Right + FromBody, room);
        Waiting = (all - wanting.Count, right.Count > 0 ? new(right[^1].Root.X, room.Y + room.Height - FromEdge + Pitch / 2) : default, room.Right);
    }

    /// <summary>What a column has of its room: it ends above the figure if that stands in its way.</summary>
    private static Rect Above(Rect? figure, Rect room, float start, float width) => figure is { } box && box.X < start + width && start < box.Right && box.Y < room.Top
        ? room with { Height = MathF.Max(0, box.Y - room.Y) }
        : room;

    private int CapacityOf(Rect room) => Math.Max(1, (int)((room.Height - 2 * FromEdge) / Pitch));

    /// <summary>On an upright screen a column may have no room beside the body; full ones would then hide it, but for flesh without points at the right.</summary>
    private (int Left, int Right) CapacitiesUpright(SphereSight sight, Rect leftRoom, Rect room)
    {
        var width = 0f;
        foreach (var spheres in wanting) width += plateOf(spheres[0].Point).Width / wanting.Count;
        return (
            sight.Outline.Left - width > leftRoom.X ? CapacityOf(leftRoom) : 0,
            sight.ShownRight + width < room.Right ? CapacityOf(room) : Math.Min(MostOverBody, CapacityOf(room)));
    }

    private void ThinOut(int most)
    {
        if (wanting.Count <= most) return;
        var lit = wanting.Find(spheres => spheres[0].Point.IsLit);
        var all = wanting.Count;
        for (var i = 0; i < most; i++) wanting[i] = wanting[i * all / most];
        wanting.RemoveRange(most, all - most);
        if (lit is not null && !wanting.Contains(lit)) wanting[^1] = lit;
    }

    /// <summary>A few plates share the right column; more take turns, as far as their points are seen on that side.</summary>
    private void Share(int leftCapacity, int capacity, float leftHeight, float leftStart, float middle)
    {
        left.Clear();
        right.Clear();
        var isFew = wanting.Count <= capacity / 2;
        foreach (var spheres in wanting)
        {
            var (point, plate) = (spheres[0].Point, plateOf(spheres[0].Point));
            var tapped = point.IsLit ? Array.Find(spheres, seen => seen.IsSeen && seen.Sphere == point.Centre) : null;
            var (leftmost, rightmost) = (tapped ?? Outermost(spheres, false), tapped ?? Outermost(spheres, true));
            var isFree = tapped is null && leftmost.Place.X < middle + FromBody && rightmost.Place.X > middle - FromBody;
            // Tall plates can fill the left column before their number does.
            var isAtRight = left.Count == leftCapacity
                || (left.Count > 0 && leftHeight < plate.Height + Gap)
                || (right.Count < capacity
                    && (leftmost.Place.Y < leftStart || (isFree ? isFew || right.Count <= left.Count : rightmost.Place.X > middle)));
            if (!isAtRight) leftHeight -= plate.Height + Gap;
            (plate.IsAtRight, plate.Target) = (isAtRight, isAtRight ? rightmost : leftmost);
            (isAtRight ? right : left).Add(plate);
        }
    }

    private void Stack(List<Plate> column, float edge, Rect room)
    {
        column.Sort((a, b) => a.Target.Place.Y.CompareTo(b.Target.Place.Y));
        if (column.Count == 0) return;
        Span<float> middles = stackalloc float[column.Count], steps = stackalloc float[column.Count];
        var widest = 0f;
        foreach (var plate in column) widest = MathF.Max(widest, plate.Width);
        var x = column == right ? MathF.Min(edge, room.Right - FromEdge - widest) : MathF.Max(edge, room.X + FromEdge + widest);
        float top = room.Y + FromEdge + (Gap + column[0].Height) / 2, bottom = room.Y + room.Height - FromEdge - (Gap + column[^1].Height) / 2;
        for (var i = 0; i < column.Count; i++)
        {
            var (plate, place) = (column[i], column[i].Target.Place);
            steps[i] = i == 0 ? 0 : steps[i - 1] + Gap + (column[i - 1].Height + plate.Height) / 2;
            plate.Root = new(x, place.Y);
            // Where a body fills the window its names stand on it: then above their points, or below those at the top.
            var isOverPoint = plate.Box.X - FromPoint < place.X && place.X < plate.Box.Right + FromPoint;
            var aside = isOverPoint ? FromPoint + plate.Height / 2 : 0;
            middles[i] = place.Y - aside < top ? place.Y + aside : place.Y - aside;
        }

        PlateColumn.Spread(middles, steps, top, bottom);
        for (var i = 0; i < column.Count; i++) column[i].Root = new(x, middles[i]);
        Placed.AddRange(column);
    }

    private static SeenSphere Outermost(SeenSphere[] spheres, bool isRight)
    {
        SeenSphere? best = null;
        foreach (var seen in spheres)
            if (seen.IsSeen && (best is null || seen.Place.X > best.Place.X == isRight)) best = seen;
        return best!;
    }
}
