using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>The line along which a muscle pulls, from origin to insertion. Told a pose, it says where the slices of the muscle lie:
/// both ends keep to their bones, tendons keep their length, and the flesh keeps its volume, so it swells as it shortens.</summary>
public sealed class Strand
{
    private const int Steps = 48;

    /// <summary>So often every place of a line is drawn towards its neighbours. More would lift a muscle off the bones, where its fascia holds it down.</summary>
    private const int Rounds = 100;

    private const float SliceLength = 22, StraightLength = 45, WoundLength = 8;

    /// <summary>Closer to its ends than this, in millimetres, a muscle moves with the bone alone; a long tendon turns on its bone as on a hinge.</summary>
    private const float Held = 25, Hinged = 6;

    /// <summary>Flesh that hangs on its origin as on a hinge turns within so many millimetres, or it would fold.</summary>
    private const float Swung = 60;

    /// <summary>Over so many millimetres such flesh is drawn straight, however long it is.</summary>
    private const float Straightened = 65;

    /// <summary>So much of the way from its bone to its line the end of a tendon that swivels is turned.</summary>
    private const float Swivel = 0.5f;

    /// <summary>So far before a joint and behind it, in millimetres, a line bends at least.</summary>
    private const float ShortestBend = 30, HeldDownBend = 14;

    /// <summary>The edge of a wide muscle lies so far above the head of the joint that it is drawn over; one that is firm rises by so much while it shortens.</summary>
    private const float Thickness = 13, Rise = 4;

    /// <summary>A wide muscle has no room to hang: its edges are drawn straight over so many millimetres, a short one's in no more than these rounds.</summary>
    private const float EdgeStraightened = 50, MostRounds = 1600;

    /// <summary>So far around the axis of a limb lie its bones.</summary>
    private const float Bones = 15;

    /// <summary>Between these turns of the joint above it, in radians, a tendon that lies along its bone lifts off.</summary>
    private const float LiesUntil = 2.05f, LiftedFrom = 2.3f;

    /// <summary>Over so many millimetres at most it sweeps from its bone into its way over the joint, unless bands hold it down there.</summary>
    private const float Sweep = 40;

    /// <summary>So far before its end, in millimetres, a long tendon comes to lie on the bone that it ends on.</summary>
    private const float Landing = 20;

    /// <summary>Between these turns of the last joint, in radians, a wide muscle unwinds from the bone that it ends on. A limb that goes back doesn't get there.</summary>
    private const float WoundUntil = 0.9f, Unwound = 1.4f;

    /// <summary>So much of an end tells whether it is a long tendon.</summary>
    private const float End = 60;

    /// <summary>A joint that the line passes. One that turns the limb about its own length twists the line instead of bending it.</summary>
    private readonly record struct Bend(int Joint, bool Upward, int At, float Before, float After, bool IsTwist);

    private readonly Skeleton skeleton;
    private readonly Vector3[] line;
    private readonly Vector3[] sides;
    private readonly float[] flesh;
    private readonly float step;
    private readonly List<Bend> bends = [];
    private readonly int top, rounds;
    private readonly float[] slices;
    private readonly StrandHabits habits;
    private readonly float heldFirst, turnedFirst, heldLast;

    /// <param name="skeleton">The joints.</param>
    /// <param name="middle">The middle of the muscle at rest and of the tendon behind it, with how fleshy they are: 1 belly, 0 tendon.</param>
    /// <param name="length">How much of the line is the muscle itself, in millimetres.</param>
    /// <param name="from">The joint whose bones hold the origin.</param>
    /// <param name="to">The joint whose bones hold the insertion.</param>
    /// <param name="habits">What is special about it.</param>
    public Strand(Skeleton skeleton, List<(Vector3 Place, float Flesh)> middle, float length, int from, int to, StrandHabits habits = default)
    {
        (this.skeleton, this.habits) = (skeleton, habits);
        Ends = (from, to);
        (line, flesh) = Spread(middle);
        step = Length(line) / Steps;
        (heldFirst, heldLast) = (habits.IsHinged ? Hinged : HeldAt(flesh), habits.Swivels ? Hinged : HeldAt([.. flesh.Reverse()]));
        // Drawn half of the way each time, a line is straight over a length that grows with the root of the rounds.
        (turnedFirst, rounds) = (habits.IsHinged ? Swung : heldFirst, habits.IsHinged ? RoundsFor(Straightened) : habits.IsEdge ? RoundsFor(EdgeStraightened) : Rounds);
        for (var i = 0; i <= Steps; i++) flesh[i] *= Easing.Soft(MathF.Min(i, Steps - i) * step / MathF.Min(Held, length / 6));
        sides = Sides(line);
        top = FindBends(from, to);
        // A muscle on one bone needs no more than that bone's own turn.
        var count = bends.Count == 0
            ? 2
            : Math.Clamp(
                (int)(length / (habits.Winds ? WoundLength : habits.IsStraight ? StraightLength : SliceLength)), habits.IsStraight ? 3 : 4, 16);
        slices = [.. Enumerable.Range(0, count).Select(i => length * i / (count - 1))];
        Carriers = Array.ConvertAll(slices, place => Carrier(from, place / step));
    }

    /// <summary>What the rig calls it; no two strands have the same name.</summary>
    public string Name { get; init; } = "";

    /// <summary>The joints whose bones hold the origin and the insertion.</summary>
    public (int From, int To) Ends { get; }

    /// <summary>For each slice the joint whose bones it lies along.</summary>
    public int[] Carriers { get; }

    /// <summary>The slices before and behind a place, which counts from 0 at the origin to 1 at the insertion, with their shares.</summary>
    public (int Slice, float Share)[] Find(float along)
    {
        var at = Math.Clamp(along, 0, 1) * (slices.Length - 1);
        var slice = Math.Min((int)at, slices.Length - 2);
        return [(slice, slice + 1 - at), (slice + 1, at - slice)];
    }

    /// <summary>How long the line is in a pose, measured by its length at rest.</summary>
    public float Length(Pose pose) => LengthIn(pose) / Length(line);

    /// <summary>The same in millimetres.</summary>
    public float LengthIn(Pose pose) => Length(Run(pose).Path);

    /// <summary>How long its flesh is in a pose, measured by its length at rest.</summary>
    public float Belly(Pose pose)
    {
        var belly = flesh.Take(Steps).Sum() * step;
        return belly < 1 ? 1 : (LengthIn(pose) - Steps * step + belly) / belly;
    }

    public Slice[] At(Pose pose)
    {
        var (path, carried) = Run(pose);
        var (stretch, start) = Stretch(Length(path));
        var lies = Lies(pose);
        return Array.ConvertAll(slices, place => habits.Winds ? Wind(place) : Cut(place));

        // Each slice turns with its share of the way, at its old distance from the bone.
        Slice Wind(float place)
        {
            var at = place / step;
            var node = Math.Clamp((int)at, 0, Steps - 1);
            var turn = Carried(pose, at);
            var ahead = Vector3.Normalize(line[node + 1] - line[node]);
            return new Slice(
                Vector3.Transform(Vector3.Lerp(line[node], line[node + 1], at - node), turn),
                Facing(Vector3.TransformNormal(sides[node], turn), Vector3.TransformNormal(ahead, turn)), 1, 1);
        }

        Slice Cut(float place)
        {
            var behind = start;
            for (var i = 0; i < Steps && i * step < place; i++) behind += MathF.Min(step, place - i * step) * stretch[i];
            var (at, point, ahead) = On(path, behind);
            var turn = carried[(int)MathF.Round(at)];
            var node = Math.Clamp((int)at, 0, Steps - 1);
            var own = Vector3.TransformNormal(Vector3.Normalize(line[node + 1] - line[node]), turn);
            // What runs straight hangs on both bones as on hinges.
            var turnsFreely = (habits.IsStraight && !(habits.IsEdge && place >= slices[^1] - 0.1f)) || (habits.GoesOn && at > Steps / 2);
            ahead = Vector3.Normalize(Vector3.Lerp(own, ahead, turnsFreely ? 1 : MathF.Max(Freedom(at, turnedFirst, lies), habits.Swivels && at > Steps / 2 ? Swivel : 0)));
            var along = stretch[Math.Clamp((int)(place / step), 0, Steps - 1)];
            return new Slice(
                point, Facing(Vector3.TransformNormal(sides[node], turn), ahead), along,
                habits.IsSheathed ? MathF.Min(along, 1 / MathF.Sqrt(along)) : 1 / MathF.Sqrt(along));
        }

        static Quaternion Facing(Vector3 side, Vector3 ahead)
        {
            side = Vector3.Normalize(side - ahead * Vector3.Dot(side, ahead));
            var up = Vector3.Cross(ahead, side);
            return Quaternion.CreateFromRotationMatrix(new Matrix4x4(side.X, side.Y, side.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1));
        }
    }

    /// <summary>Where the line runs in a pose, and how each of its steps is turned there.</summary>
    private (Vector3[] Path, Matrix4x4[] Carried) Run(Pose pose)
    {
        Matrix4x4[] carried = [.. Enumerable.Range(0, Steps + 1).Select(i => Carried(pose, i))];
        Vector3[] path = [.. line.Zip(carried, Vector3.Transform)];
        if (habits.IsStraight)
        {
            Straighten(path, carried, 0, Steps, habits.IsEdge ? i => Wound(pose, i) : null);
            return (path, carried);
        }

        foreach (var bend in bends.Where(bend => bend.IsTwist && !habits.Winds)) Unwind(path, carried, bend, pose);
        foreach (var bend in bends.Where(bend => !bend.IsTwist)) Tighten(path, bend, pose);
        return (path, carried);
    }

    /// <summary>Between two of its nodes the line keeps its form, but lies between the places that these have reached.</summary>
    private void Straighten(Vector3[] path, Matrix4x4[] carried, int first, int last, Func<int, float>? wound = null)
    {
        for (var i = first + 1; i < last; i++)
        {
            var share = (float)(i - first) / (last - first);
            path[i] = Vector3.Lerp(path[first], path[last], share) + Vector3.TransformNormal(line[i] - Vector3.Lerp(line[first], line[last], share), carried[i]) * (wound?.Invoke(i) ?? 1);
        }
    }

    /// <summary>How much of its way around the bone that it ends on an edge still has there: the more that turns, the straighter it comes to it.</summary>
    private float Wound(Pose pose, int node) => bends.Find(bend => bend.Joint == Ends.To) is { After: > 0 } last
        ? 1 - (Easing.Soft((pose.Axis(last.Joint).Length() - WoundUntil) / (Unwound - WoundUntil)) * Easing.Soft((node - last.Before) / (last.After - last.Before)))
        : 1;

    /// <summary>A limb that turns about its length takes the line along at its far end only; between, the line runs straight, outside of the bones around the axis.</summary>
    private void Unwind(Vector3[] path, Matrix4x4[] carried, Bend bend, Pose pose)
    {
        var turn = pose.Axis(bend.Joint);
        if (turn.Length() < 0.01f) return;
        int first = (int)bend.Before, last = (int)MathF.Ceiling(bend.After);
        Straighten(path, carried, first, last);
        var parent = skeleton.Joints[bend.Joint].Parent is >= 0 and var p ? pose[p] : Matrix4x4.Identity;
        var axis = Vector3.Normalize(turn);
        var (centre, ahead) = (Vector3.Transform(skeleton.Joints[bend.Joint].Centre, parent), Vector3.TransformNormal(axis, parent));
        for (var round = 0; round < 20; round++)
        {
            for (var i = first + 1; i < last; i++)
            {
                var rest = line[i] - skeleton.Joints[bend.Joint].Centre;
                var least = MathF.Min(Bones, (rest - axis * Vector3.Dot(rest, axis)).Length());
                var away = path[i] - centre;
                away -= ahead * Vector3.Dot(away, ahead);
                if (away.Length() is > 0.1f and var distance && distance < least) path[i] += away * (least / distance - 1);
                else if (round < 19) path[i] = Vector3.Lerp(path[i], (path[i - 1] + path[i + 1]) / 2, 0.2f);
            }
        }
    }

    /// <summary>Where the joints between two bones bend the line; returns the joint above them all.</summary>
    private int FindBends(int from, int to)
    {
        var above = Chain(from);
        var below = Chain(to);
        while (above.Count > 0 && below.Count > 0 && above[^1] == below[^1])
        {
            above.RemoveAt(above.Count - 1);
            below.RemoveAt(below.Count - 1);
        }

        foreach (var joint in below) bends.Add(Place(joint, false));
        foreach (var joint in above) bends.Add(Place(joint, true));
        // A twist goes on until the next joint bends the line.
        var next = bends.Where(bend => !bend.IsTwist).Select(bend => bend.At).DefaultIfEmpty(Steps).Max();
        for (var i = 0; i < bends.Count; i++)
        {
            if (bends[i].IsTwist && next > bends[i].At + 4) bends[i] = bends[i] with { After = next };
        }

        var highest = below.Count > 0 ? below[^1] : above.Count > 0 ? above[^1] : -1;
        return highest < 0 ? from : skeleton.Joints[highest].Parent;

        List<int> Chain(int joint)
        {
            var chain = new List<int>();
            for (; joint >= 0; joint = skeleton.Joints[joint].Parent) chain.Add(joint);
            return chain;
        }
    }

    /// <summary>The bend begins and ends beside the joint, but never beyond the muscle's ends.</summary>
    private Bend Place(int joint, bool upward)
    {
        var centre = skeleton.Joints[joint].Centre;
        var at = Enumerable.Range(0, Steps + 1).MinBy(i => Vector3.DistanceSquared(line[i], centre));
        var reach = Math.Clamp((IsHeldDown(joint) ? 0.7f : 1.2f) * Vector3.Distance(line[at], centre), habits.GoesOn ? HeldDownBend : ShortestBend, 80) / step;
        // Limbs hang down at rest.
        var isTwist = skeleton.Joints[joint] is { Side: not null } turning && turning.Axes.Values.All(axis => MathF.Abs(axis.Y) > 0.9f * axis.Length());
        return new Bend(
            joint, upward, at, isTwist ? habits.Winds ? 0 : MathF.Min(at, Steps - 1) : MathF.Max(0, at - reach),
            isTwist ? Steps : MathF.Min(Steps - habits.Lying.Straight / step, at + reach), isTwist);
    }

    /// <summary>Whether bands hold its tendon down beside a joint.</summary>
    private bool IsHeldDown(int joint) => skeleton.Joints[joint].HasBands && !habits.IsUnbound && (habits.GoesOn || habits.Lying.Straight > 0);

    private int Carrier(int joint, float node)
    {
        foreach (var bend in bends.Where(bend => bend.Upward && bend.At <= node)) joint = skeleton.Joints[bend.Joint].Parent;
        return bends.Where(bend => !bend.Upward && bend.At <= node).Select(bend => bend.Joint).FirstOrDefault(joint);
    }

    private Matrix4x4 Carried(Pose pose, float node)
    {
        var matrix = Matrix4x4.Identity;
        foreach (var bend in bends)
        {
            var share = Easing.Soft((node - bend.Before) / (bend.After - bend.Before));
            matrix *= pose.Turn(bend.Joint, bend.Upward ? 1 - share : share);
        }

        return top < 0 ? matrix : matrix * pose[top];
    }

    /// <summary>Near a bent joint the line runs as a taut string would: straight where it can, around the joint where that is in the way.</summary>
    private void Tighten(Vector3[] path, Bend bend, Pose pose)
    {
        var turn = pose.Axis(bend.Joint);
        var tautness = Math.Clamp(turn.Length() / 0.4f, 0, 1) * 0.5f;
        if (tautness < 0.01f) return;
        var (axis, centre) = (Vector3.Normalize(turn), skeleton.Joints[bend.Joint].Centre);
        // Flesh gives way when it is drawn over a joint, a tendon doesn't.
        var radius = Away(line[bend.At]);
        if (!habits.IsFirm) radius = MathF.Min(skeleton.Joints[bend.Joint].Round, radius * (1 - 0.4f * flesh[bend.At]));
        var nearest = line.MinBy(place => Vector3.DistanceSquared(place, centre)) - centre;
        // How far it passes the joint at an end of the axis. A free edge there slips off the head, onto the straight way beside it.
        var tip = Vector3.Dot(Vector3.Normalize(nearest), axis);
        var aside = MathF.Sign(tip) * Easing.Soft((MathF.Abs(tip) - 0.6f) / 0.25f);
        var slips = !habits.IsFirm ? 1 : habits.IsFree ? MathF.Abs(aside) : 0;
        var head = !habits.IsEdge ? 0 : float.Lerp(nearest.Length() + Rise * 2 * tautness, MathF.Min(nearest.Length(), skeleton.Joints[bend.Joint].Round + Thickness), slips);
        // A long tendon passes over the tip of the bone on which it ends.
        float[] ground = [.. line.Select((place, i) => habits.GoesOn ? float.Lerp(radius, MathF.Min(Away(place), Away(line[Steps])), Easing.Soft(1.5f * (1 - (Steps - i) * step / Landing)))
            : habits.IsFirm && !habits.IsEdge ? MathF.Min(Away(place), skeleton.Joints[bend.Joint].Round) : radius)];
        var parent = skeleton.Joints[bend.Joint].Parent is >= 0 and var p ? pose[p] : Matrix4x4.Identity;
        (axis, centre) = (Vector3.TransformNormal(axis, parent), Vector3.Transform(centre, parent));
        var reach = MathF.Max((bend.After - bend.Before) / 2 + 1, skeleton.Joints[bend.Joint].Free / step / 2);
        var leeway = IsHeldDown(bend.Joint) ? 1.2f : 2;
        var lies = Lies(pose);
        (int Node, float Near)[] moved = [.. Enumerable.Range(1, Steps - 1)
            .Select(i => (i, Easing.Soft(leeway - MathF.Abs(i - bend.At) / reach) * Freedom(i, heldFirst, lies)))
            .Where(node => node.Item2 > 0)];
        foreach (var (i, near) in moved.Where(_ => habits.IsBeside)) path[i] += axis * (aside * Rise * 2 * tautness * near);
        for (var round = 0; round < float.Lerp(Rounds, rounds, habits.IsEdge ? slips : 1); round++)
        {
            foreach (var (i, near) in moved)
            {
                var drawn = ((path[i - 1] + path[i + 1]) / 2 - path[i]) * near * tautness;
                path[i] += habits.IsBeside ? drawn - axis * Vector3.Dot(axis, drawn) * MathF.Abs(aside) : drawn;
                if (habits.IsEdge) Keep(i, near, head, Vector3.Zero);
                if (habits.IsFirm || !habits.IsEdge) Keep(i, near, ground[i], axis);
            }
        }

        float Away(Vector3 place) => Vector3.Cross(place - skeleton.Joints[bend.Joint].Centre, Vector3.Normalize(turn)).Length();

        void Keep(int node, float near, float least, Vector3 along)
        {
            var away = path[node] - centre;
            away -= along * Vector3.Dot(away, along);
            if (away.Length() is > 0.1f and var distance && distance < least) path[node] += away * ((least / distance - 1) * near);
        }
    }

    /// <summary>How far a place of the line, counted in steps, may leave the way of the bone that the nearer end holds on to.</summary>
    private float Freedom(float at, float first, float lies)
    {
        var passage = bends.Exists(bend => IsHeldDown(bend.Joint)) ? heldLast : MathF.Max(heldLast, MathF.Min(lies, Sweep));
        return MathF.Min(habits.Slides ? 1 : Easing.Soft(at * step / first), Easing.Soft(((Steps - at) * step - lies + (passage - heldLast) / 2) / passage));
    }

    /// <summary>How much of its last part lies along the bone in a pose.</summary>
    private float Lies(Pose pose) =>
        habits.Lying.Straight == habits.Lying.Bent
            ? habits.Lying.Straight
            : float.Lerp(habits.Lying.Straight, habits.Lying.Bent, Easing.Soft((pose.Axis(Ends.To).Length() - LiesUntil) / (LiftedFrom - LiesUntil)));

    private int RoundsFor(float straight) => (int)MathF.Min(2 * MathF.Pow(straight / step, 2), MostRounds);

    private float HeldAt(float[] from) => float.Lerp(Hinged, Held, MathF.Min(1, 1.5f * from.Take(Math.Clamp((int)(End / step), 1, Steps)).Average()));

    /// <summary>How much each step is longer than at rest, and where the first begins.</summary>
    private (float[] Stretch, float Start) Stretch(float length)
    {
        var belly = flesh.Take(Steps).Sum() * step;
        var rest = Steps * step;
        if (habits.Slides || belly < 1) return ([.. Enumerable.Repeat(habits.Slides ? 1 : length / rest, Steps)], habits.Slides ? length - rest : 0);
        var share = Math.Clamp((length - rest + belly) / belly, 0.35f, 2.5f);
        float[] stretch = [.. flesh.Take(Steps).Select(fleshy => float.Lerp(1, share, fleshy))];
        var left = length / (stretch.Sum() * step);
        return ([.. stretch.Select(value => value * left)], 0);
    }

    /// <summary>What lies at a distance from the start of a path; beyond its ends it goes straight on.</summary>
    private static (float At, Vector3 Point, Vector3 Ahead) On(Vector3[] path, float distance)
    {
        var i = 0;
        float length;
        while ((length = Vector3.Distance(path[i], path[i + 1])) < distance && i < path.Length - 2)
        {
            distance -= length;
            i++;
        }

        var share = distance / length;
        return (Math.Clamp(i + share, 0, path.Length - 1), path[i] + (path[i + 1] - path[i]) * share, (path[i + 1] - path[i]) / length);
    }

    /// <summary>Puts points at even steps along a line.</summary>
    private static (Vector3[] Line, float[] Flesh) Spread(List<(Vector3 Place, float Flesh)> middle)
    {
        Vector3[] all = [.. middle.Select(point => point.Place)];
        var length = Length(all);
        var line = new Vector3[Steps + 1];
        var flesh = new float[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var (at, point, _) = On(all, length * i / Steps);
            line[i] = point;
            var before = Math.Min((int)at, all.Length - 2);
            flesh[i] = float.Lerp(middle[before].Flesh, middle[before + 1].Flesh, at - before);
        }

        return (line, flesh);
    }

    /// <summary>A direction across the line at each step, which turns no more than the line does.</summary>
    private static Vector3[] Sides(Vector3[] line)
    {
        var sides = new Vector3[line.Length];
        var side = MathF.Abs(Vector3.Normalize(line[1] - line[0]).X) < 0.9f ? Vector3.UnitX : Vector3.UnitZ;
        for (var i = 0; i < line.Length; i++)
        {
            var ahead = Vector3.Normalize(line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)]);
            sides[i] = side = Vector3.Normalize(side - ahead * Vector3.Dot(side, ahead));
        }

        return sides;
    }

    private static float Length(Vector3[] line) => line.Zip(line.Skip(1), Vector3.Distance).Sum();
}
