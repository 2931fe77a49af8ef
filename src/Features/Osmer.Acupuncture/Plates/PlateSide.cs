using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>The plates at one side of the body, one below the other.</summary>
internal sealed class PlateSide(bool isAtRight)
{
    /// <summary>How far above its point a plate stands that lies on the body itself.</summary>
    private const float FromPoint = 26;

    /// <summary>Nobody looks for a name farther above or below its point, nor where its leader is steeper than this.</summary>
    private const float Farthest = 150, Steepest = 1;

    /// <summary>After so many the order of a column is given up.</summary>
    private const int MostSwaps = 60;

    private readonly List<Plate> plates = [];
    private readonly List<(Plate Plate, float Height)> before = [];
    private readonly List<(Plate Plate, SeenSphere Target, Vector2 Root)> remembered = [];
    private float edge, top, pitch, reach;
    private bool[] isTaken = [];

    public int Capacity => isTaken.Length;

    /// <summary>From the top down.</summary>
    public IReadOnlyList<Plate> Plates => plates;

    /// <summary>Below the last place.</summary>
    public Vector2 End => new(edge, MiddleOf(Capacity));

    /// <param name="start">Where the plates begin beside the body.</param>
    /// <param name="highest">Where the first place begins.</param>
    /// <param name="capacity">For how many there is room.</param>
    /// <param name="step">What each gets.</param>
    /// <param name="leniency">How many times as far as otherwise plates may make way for others.</param>
    public void Clear(float start, float highest, int capacity, float step, float leniency)
    {
        (edge, top, pitch, reach) = (start, highest, step, leniency);
        plates.Clear();
        isTaken = new bool[capacity];
    }

    public bool IsFree(int place) => place >= 0 && place < Capacity && !isTaken[place];

    /// <summary>The place at a height, or the one next to it.</summary>
    public int Nearest(float height) => Math.Clamp((int)MathF.Floor((height - top) / pitch), 0, Math.Max(0, Capacity - 1));

    public bool Names(ACUPointInfo point) => plates.Exists(plate => plate.Target.Point == point);

    /// <summary>Plates may be at least so many times as far from their points as usual.</summary>
    public void LetGo(float times) => reach = MathF.Max(reach, times);

    public Leader LeaderFrom(int place, Vector2 point) => new(new Vector2(edge, MiddleOf(place)) + Plate.BendOf(isAtRight), point);

    /// <summary>How far a leader goes over the body; endless where no plate has room.</summary>
    public float WayTo(SeenSphere target) => Capacity == 0 ? float.MaxValue : MathF.Abs(LeaderFrom(0, target.Place).Start.X - target.Place.X);

    /// <summary>A plate wants to be level with its point. Where a body fills the window it stands on that: then above its point, or below it at the top.</summary>
    public float WantedHeight(Plate plate, Vector2 point)
    {
        var start = isAtRight ? edge : edge - plate.Width;
        var isOverPoint = start - FromPoint < point.X && point.X < start + plate.Width + FromPoint;
        var aside = isOverPoint ? FromPoint + plate.Height / 2 : 0;
        return point.Y - aside < top + plate.Height / 2 ? point.Y + aside : point.Y - aside;
    }

    /// <summary>Whether the eye would look for a plate where its leader begins.</summary>
    public bool IsNear(in Leader leader, float wanted, float leniency = 1) =>
        MathF.Abs(leader.Start.Y - wanted) is var aslant && aslant < Farthest * leniency && aslant < pitch + Steepest * leniency * MathF.Abs(leader.Start.X - leader.End.X);

    public void Take(int place, Plate plate, SeenSphere target)
    {
        (plate.IsAtRight, plate.Target, plate.Root) = (isAtRight, target, new(edge, MiddleOf(place)));
        isTaken[place] = true;
        plates.Insert(plates.FindIndex(other => other.Root.Y > plate.Root.Y) is >= 0 and var next ? next : plates.Count, plate);
    }

    /// <summary>Takes a plate back that stood here before the body moved, below the others; <see cref="Settle"/> then finds their places.</summary>
    public void Keep(Plate plate, SeenSphere target)
    {
        (plate.Target, plate.Root) = (target, plate.Root with { X = edge });
        plates.Add(plate);
    }

    public void Remove(Plate plate) => plates.Remove(plate);

    /// <summary>Keeps in mind how the plates stand, for <see cref="TakeBack"/>.</summary>
    public void Remember()
    {
        remembered.Clear();
        foreach (var plate in plates) remembered.Add((plate, plate.Target, plate.Root));
    }

    public void TakeBack()
    {
        plates.Clear();
        foreach (var (plate, target, root) in remembered)
        {
            (plate.IsAtRight, plate.Target, plate.Root) = (isAtRight, target, root);
            plates.Add(plate);
        }
    }

    /// <summary>Moves plates that stood here before to where their points are now. Those that can't stay go.</summary>
    public void Settle(PlateSide other)
    {
        while (plates.Count > 0 && (plates.Count > Capacity || !Level(other))) plates.Remove(plates.MaxBy(plate => Faults(plate, other))!);
    }

    /// <summary>Gives up the last place, and returns the plate that has to go for that.</summary>
    public Plate? GiveLast(PlateSide other)
    {
        isTaken = isTaken[..^1];
        if (plates.Count <= Capacity && (Level(other) || plates.Count == 0 || plates[^1].Root.Y < MiddleOf(Capacity) - pitch / 2)) return null;
        var last = plates.FindLast(plate => !plate.Target.Point.IsLit);
        if (last is not null) plates.Remove(last);
        Level(other);
        return last;
    }

    /// <summary>Moves the plates as near to the height of their points as the others let them, unless leaders would cross or one plate be too far away.</summary>
    public bool Level(PlateSide other)
    {
        Span<float> middles = stackalloc float[plates.Count], steps = stackalloc float[plates.Count];
        before.Clear();
        for (var i = 0; i < plates.Count; i++)
        {
            (middles[i], steps[i]) = (WantedHeight(plates[i]), i * pitch);
            before.Add((plates[i], plates[i].Root.Y));
        }

        PlateColumn.Spread(middles, steps, MiddleOf(0), MiddleOf(Capacity - 1));
        for (var i = 0; i < plates.Count; i++) MoveTo(plates[i], middles[i]);
        Uncross();
        if (plates.TrueForAll(IsNear) && !HasCrossing(other)) return true;
        plates.Clear();
        foreach (var (plate, height) in before)
        {
            MoveTo(plate, height);
            plates.Add(plate);
        }
        return false;
    }

    /// <summary>The others make way for a further plate, if they can.</summary>
    public bool TryInsert(Plate plate, SeenSphere target, PlateSide other)
    {
        if (plates.Count == Capacity) return false;
        (plate.IsAtRight, plate.Target, plate.Root) = (isAtRight, target, new(edge, 0));
        var wanted = WantedHeight(plate);
        plates.Insert(plates.FindIndex(next => WantedHeight(next) > wanted) is >= 0 and var place ? place : plates.Count, plate);
        if (Level(other)) return true;
        plates.Remove(plate);
        return false;
    }

    private static void MoveTo(Plate plate, float height) => plate.Root = plate.Root with { Y = height };

    /// <summary>Where all leaders rise, of two points that are about level the farther one needs the higher place, and where they fall the lower one.</summary>
    private void Uncross()
    {
        for (var (next, left) = (1, MostSwaps); next < plates.Count && left > 0; next++)
        {
            var (upper, lower) = (plates[next - 1], plates[next]);
            if (!upper.Leader.Crosses(lower.Leader)) continue;
            (upper.Root, lower.Root) = (lower.Root, upper.Root);
            (plates[next - 1], plates[next]) = (lower, upper);
            (next, left) = (Math.Max(0, next - 2), left - 1);
        }
    }

    private bool IsNear(Plate plate) => plate.Target.Point.IsLit || IsNear(plate.Leader, WantedHeight(plate), reach);

    private float WantedHeight(Plate plate) => WantedHeight(plate, plate.Target.Place);

    /// <summary>How little a plate can stay where it is; the chosen one goes last.</summary>
    private int Faults(Plate plate, PlateSide other)
    {
        if (plate.Target.Point.IsLit) return -1;
        var leader = plate.Leader;
        return (IsNear(plate) ? 0 : Capacity) + plates.Concat(other.plates).Count(one => one != plate && one.Leader.Crosses(leader));
    }

    private bool HasCrossing(PlateSide other)
    {
        for (var i = 0; i < plates.Count; i++)
        {
            var leader = plates[i].Leader;
            for (var j = 0; j < i; j++)
                if (leader.Crosses(plates[j].Leader)) return true;
            foreach (var across in other.plates)
                if (leader.Crosses(across.Leader)) return true;
        }
        return false;
    }

    private float MiddleOf(int place) => top + (place + 0.5f) * pitch;
}
