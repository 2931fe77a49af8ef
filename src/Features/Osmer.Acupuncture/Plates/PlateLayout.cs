using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>
/// Sets the plates of the points in sight into a column beside the body, or two, so that the eye can follow their leaders: none crosses another.
/// A point that finds no such place waits until one zooms in.
/// </summary>
internal sealed class PlateLayout(Func<ACUPointInfo, Plate> plateOf)
{
    private const float Gap = 4, FromBody = 70, FromEdge = 16, UsualWidth = 200, UprightWidth = 240;
    private const int MostOverBody = 6, MostBelowTools = 6;

    /// <summary>So few leaders can be followed however far they go.</summary>
    private const int FollowedAnywhere = 12, Anywhere = 100;

    /// <summary>From so many points for each place on only those are named that are level with theirs.</summary>
    private const float Crowd = 1.15f;

    /// <summary>Names that fill no more than this share of a column stand in one, if they can.</summary>
    private const float OneColumn = 0.8f;

    /// <summary>Once all near places are taken, names go so many times as far from their points, up to the ends of the columns.</summary>
    private static readonly float[] Farther = [2, 3];

    /// <summary>What makes a place worse, beside each unit that the leader rises or falls: a unit's detour to the farther side, a ball that it runs over, a neighbour.</summary>
    private const float Detour = 0.6f, Over = 30, Neighbour = 8;

    /// <summary>So much farther the other side may be, and such a start the right one has if it can take all names.</summary>
    private const float MostDetour = 100, Start = 140;

    private readonly List<SeenSphere[]> wanting = [];
    private readonly PlateSide left = new(false), right = new(true);
    private readonly LeaderField field = new();
    private bool isOneColumn;

    public List<Plate> Placed { get; } = [];

    /// <summary>How many points in sight have to do without a name, and where that is said, which must not go beyond an end.</summary>
    public (int Count, Vector2 Place, float End) Waiting { get; private set; }

    /// <summary>How many times their usual size the plates have.</summary>
    public float Size { get; set; } = 1;

    /// <summary>What a column takes beside the body in an upright window, where most names are no wider.</summary>
    public float ColumnWidth => FromEdge + UprightWidth * Size;

    /// <summary>Where the only column of an upright window begins, from its left edge: a body that reaches farther can move to the left, where nothing stands.</summary>
    public float? OnlyColumn { get; private set; }

    /// <summary>What a name takes of a column.</summary>
    private float Pitch { get; set; }

    /// <param name="sight">Where the points are.</param>
    /// <param name="camera">What it is seen with.</param>
    /// <param name="free">What panels leave.</param>
    /// <param name="onlyLit">Only the chosen point is named.</param>
    /// <param name="isMoving">Names keep their order while the body moves, as long as their points are in sight: what jumps can't be read.</param>
    public void Arrange(SphereSight sight, Camera camera, in PlateRoom free, bool onlyLit, bool isMoving)
    {
        wanting.Clear();
        foreach (var spheres in sight.Points)
            if (spheres[0].Point is { parentCtrl.pai.ActiveSelf: true } point && (point.IsLit || !onlyLit) && Array.Exists(spheres, seen => seen.IsSeen)) wanting.Add(spheres);
        // The chosen point has the first choice.
        if (wanting.FindIndex(spheres => spheres[0].Point.IsLit) is > 0 and var lit) (wanting[0], wanting[lit]) = (wanting[lit], wanting[0]);
        MeasureSides(sight, camera, free);
        isOneColumn = wanting.Count <= OneColumn * right.Capacity;
        var (last, other) = right.Capacity > 0 ? (right, left) : (left, right);
        var isFull = last.Capacity > 1 && wanting.Count > left.Capacity + right.Capacity;
        if (isFull) last.GiveLast(other);
        if (isMoving) KeepPlaced();
        else Place(sight);
        wanting.RemoveAll(TryInsert);
        foreach (var times in Farther)
        {
            if (wanting.Count == 0) break;
            left.LetGo(times);
            right.LetGo(times);
            wanting.RemoveAll(TryInsert);
        }

        if (!isMoving) wanting.RemoveAll(spheres => TryExchange(spheres, sight));
        if (!isFull && wanting.Count > 0 && last.Capacity > 1) TellOfOthers(last, other, sight);
        Placed.Clear();
        Placed.AddRange(left.Plates);
        Placed.AddRange(right.Plates);
        Waiting = (wanting.Count, last.End, last == right ? free.Wide.Right : last.End.X);
    }

    private void Place(SphereSight sight)
    {
        field.Clear(sight);
        // Where all find room, nobody needs to be first.
        if (wanting.Count <= left.Capacity + right.Capacity) wanting.Sort(FromTheTop);
        wanting.RemoveAll(TryPlace);
        left.Level(right);
        right.Level(left);
    }

    private void KeepPlaced()
    {
        left.LetGo(Farther[^1]);
        right.LetGo(Farther[^1]);
        foreach (var plate in Placed)
        {
            if (wanting.Find(spheres => spheres[0].Point == plate.Target.Point) is not { } spheres) continue;
            (plate.IsAtRight ? right : left).Keep(plate, TargetOf(spheres, plate.IsAtRight));
        }

        left.Settle(right);
        right.Settle(left);
        wanting.RemoveAll(spheres => left.Names(spheres[0].Point) || right.Names(spheres[0].Point));
    }

    private static int FromTheTop(SeenSphere[] one, SeenSphere[] other) =>
        (!one[0].Point.IsLit, one[0].Place.Y).CompareTo((!other[0].Point.IsLit, other[0].Place.Y));

    /// <summary>The last place of a side is where the others are told of.</summary>
    private void TellOfOthers(PlateSide side, PlateSide other, SphereSight sight)
    {
        if (side.GiveLast(other) is not { } plate) return;
        wanting.Insert(0, SpheresOf(plate, sight));
        wanting.RemoveAll(TryInsert);
    }

    /// <summary>What a column has of its room: it ends above the figure if that stands in its way.</summary>
    private static Rect Above(Rect? figure, Rect room, float start, float width) => figure is { } box && box.X < start + width && start < box.Right && box.Y < room.Top
        ? room with { Height = MathF.Max(0, box.Y - room.Y) }
        : room;

    /// <summary>Of a point's balls in sight the tapped one, or that next to the plates of a side.</summary>
    private static SeenSphere TargetOf(SeenSphere[] spheres, bool isRight)
    {
        SeenSphere? best = null;
        foreach (var seen in spheres)
        {
            if (!seen.IsSeen) continue;
            if (seen.Point.IsLit && seen.Sphere == seen.Point.Centre) return seen;
            if (best is null || seen.Place.X > best.Place.X == isRight) best = seen;
        }
        return best!;
    }

    /// <summary>All balls of a plate's point, for at the other side another one is nearer.</summary>
    private static SeenSphere[] SpheresOf(Plate plate, SphereSight sight) => Array.Find(sight.Points, spheres => spheres[0].Point == plate.Target.Point)!;

    private void MeasureSides(SphereSight sight, Camera camera, in PlateRoom free)
    {
        var (room, wideRoom, figure, isUpright) = free;
        var (widest, tallest) = (UsualWidth, Plate.UsualHeight * Size);
        foreach (var spheres in wanting)
        {
            var plate = plateOf(spheres[0].Point);
            (widest, tallest) = (MathF.Max(widest, plate.Width), MathF.Max(tallest, plate.Height));
        }

        Pitch = Gap + tallest;
        var leftRoom = sight.Outline.Left - FromEdge - widest > room.X ? room : wideRoom;
        // Below the tools of an upright window names can't be level with their points, and the leaders of many would be one bundle.
        var isBelowTools = isUpright && leftRoom.Y > room.Y;
        // Upright a button in the upper right corner must not push the plates onto the body.
        if (isUpright && wideRoom.Right > room.Right) room = wideRoom;
        leftRoom = Above(figure, leftRoom, MathF.Max(sight.Outline.Left - FromBody - widest, leftRoom.X + FromEdge), widest);
        room = Above(figure, room, MathF.Min(sight.Outline.Right + FromBody, room.Right - FromEdge - widest), widest);
        var leftStart = MathF.Max(sight.Outline.Left - FromBody, leftRoom.X + FromEdge + widest);
        var rightStart = MathF.Min(sight.Outline.Right + FromBody, room.Right - FromEdge - widest);
        var (leftCapacity, capacity) = isUpright ? CapacitiesUpright(sight, leftRoom, room) : (CapacityOf(leftRoom), CapacityOf(room));
        // A panel may leave no room between itself and the body: names would lie on the points there, while the other side is free.
        var isOnPoints = !isUpright && sight.Outline.Left - FromEdge - widest < leftRoom.X && sight.Outline.Right + FromEdge + widest < room.Right;
        // Beside a hand that is looked at from near the thigh has no points, but names would hide it.
        var isOnFlesh = !isUpright && !isOnPoints && wanting.Count <= leftCapacity
            && sight.IsOnBody(camera, rightStart + UsualWidth / 2, room) && !sight.IsOnBody(camera, leftStart - UsualWidth / 2, leftRoom);
        if (isOnPoints) leftCapacity = 0;
        if (isOnFlesh) capacity = 0;
        OnlyColumn = isUpright && leftCapacity == 0 && wanting.Count > MostOverBody ? room.Right - ColumnWidth : null;
        if (isBelowTools) leftCapacity = Math.Min(leftCapacity, MostBelowTools);
        var leniency = wanting.Count <= FollowedAnywhere ? Anywhere : wanting.Count <= Crowd * (leftCapacity + capacity) ? 2 : 1;
        left.Clear(leftStart, leftRoom.Y + FromEdge, leftCapacity, Pitch, leniency);
        right.Clear(rightStart, isUpright ? HighestPlace(room, capacity) : room.Y + FromEdge, capacity, Pitch, leniency);
    }

    /// <summary>The few names that stand on a body stand about the height of the chosen point.</summary>
    private float HighestPlace(Rect room, int capacity)
    {
        var (top, bottom) = (room.Y + FromEdge, room.Top - FromEdge - capacity * Pitch);
        return capacity < CapacityOf(room) && wanting is [var first, ..] && first[0].Point.IsLit
            ? Math.Clamp(TargetOf(first, true).Place.Y - capacity * Pitch / 2, top, MathF.Max(top, bottom))
            : top;
    }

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

    /// <summary>How much farther a point's leader would go to the left column than to the right one, with the start of that.</summary>
    private float DetourToLeft(SeenSphere[] spheres)
    {
        var detour = left.WayTo(TargetOf(spheres, false)) - right.WayTo(TargetOf(spheres, true));
        // A face in profile has points that the right column is too far from.
        return isOneColumn && detour > -MostDetour ? detour + Start : detour;
    }

    /// <summary>Gives a point the free place from which the eye finds it best, if there is any.</summary>
    private bool TryPlace(SeenSphere[] spheres)
    {
        var plate = plateOf(spheres[0].Point);
        var (toLeft, toRight) = (TargetOf(spheres, false), TargetOf(spheres, true));
        var detour = DetourToLeft(spheres);
        // Rather than going around the body plates make way for each other, later.
        var (place, cost) = detour < -MostDetour ? (-1, float.MaxValue) : BestPlace(right, plate, toRight, Detour * MathF.Max(0, -detour), float.MaxValue);
        var (leftPlace, leftCost) = detour > MostDetour ? (-1, float.MaxValue) : BestPlace(left, plate, toLeft, Detour * MathF.Max(0, detour), cost);
        if (leftPlace >= 0) left.Take(leftPlace, plate, toLeft);
        else if (place >= 0) right.Take(place, plate, toRight);
        else return false;
        field.Add(plate.Leader);
        return true;
    }

    private bool TryInsert(SeenSphere[] spheres)
    {
        var (plate, toLeft, toRight) = (plateOf(spheres[0].Point), TargetOf(spheres, false), TargetOf(spheres, true));
        var isLeftNearer = DetourToLeft(spheres) < 0;
        return (isLeftNearer && left.TryInsert(plate, toLeft, right))
            || right.TryInsert(plate, toRight, left)
            || (!isLeftNearer && left.TryInsert(plate, toLeft, right));
    }

    /// <summary>One of the others takes another place for a point without a name, if both find one then.</summary>
    private bool TryExchange(SeenSphere[] spheres, SphereSight sight)
    {
        if (left.Plates.Count + right.Plates.Count == left.Capacity + right.Capacity) return false;
        foreach (var plate in (Plate[])[.. left.Plates, .. right.Plates])
        {
            if (plate.Target.Point.IsLit) continue;
            left.Remember();
            right.Remember();
            (plate.IsAtRight ? right : left).Remove(plate);
            if (TryInsert(spheres) && TryInsert(SpheresOf(plate, sight))) return true;
            left.TakeBack();
            right.TakeBack();
        }
        return false;
    }

    /// <summary>The best free place of a side, if it costs less than what is known.</summary>
    private (int Place, float Cost) BestPlace(PlateSide side, Plate plate, SeenSphere target, float least, float known)
    {
        var best = (Place: -1, Cost: known);
        var wanted = side.WantedHeight(plate, target.Place);
        var level = side.Nearest(wanted);
        for (var step = 0; step < side.Capacity && least + (step - 1) * Pitch < best.Cost; step++)
        {
            for (var place = level - step; place <= level + step; place += Math.Max(1, 2 * step))
            {
                if (!side.IsFree(place)) continue;
                var leader = side.LeaderFrom(place, target.Place);
                if (!target.Point.IsLit && !side.IsNear(leader, wanted)) continue;
                var cost = least + MathF.Abs(leader.Start.Y - wanted);
                if (!side.IsFree(place - 1)) cost += Neighbour;
                if (!side.IsFree(place + 1)) cost += Neighbour;
                if (cost < best.Cost && (cost += Over * field.BallsOn(leader)) < best.Cost && !field.IsCrossed(leader)) best = (place, cost);
            }
        }
        return best;
    }
}
