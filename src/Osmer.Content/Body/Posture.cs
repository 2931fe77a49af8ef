using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// How the described body comes to stand: bones turn and slide as they are, and the flesh between them goes along.
/// Everybody describes the body as it was before.
/// </summary>
public sealed class Posture : Displacement
{
    /// <summary>Bones, with flesh that clings to them, and the way that they go on the left side or in the middle.</summary>
    /// <param name="IsApart">The flesh is that of a limb which hangs beside the body, as the hand beside the hip.</param>
    public sealed record Hold(IReadOnlyList<Part> Bones, Shape Flesh, Matrix4x4 Way, bool IsApart)
    {
        /// <summary>Hash of all text that it is made from.</summary>
        public required string Key { get; init; }

        /// <summary>What bends between two others has no way of its own.</summary>
        public Bar? Bar { get; init; }

        /// <summary>No flesh goes with it.</summary>
        public bool IsLoose { get; init; }

        public string Name => Bones.Count > 0 ? Bones[0].Name : "";

        public Vector3 Moved(Vector3 point) => Bar?.Moved(point) ?? Vector3.Transform(point, Way);
    }

    private sealed record Layers(Flow Skin, Flow Below, Flow Small);

    private readonly record struct HeldNode(int Node, float Distance, bool IsFlesh);

    /// <summary>As far as anything is moved, in the places of the description.</summary>
    private static readonly Bounds Room = new(new(-300, -30, -170), new(300, 1560, 270));

    /// <summary>Coarse steps first: they carry a way over long distances.</summary>
    private static readonly (float Cell, int Rounds)[] Steps = [(20, 120), (10, 50), (5, 40)];

    private const float Eager = 1.7f;

    /// <summary>How far from a surface, in cells, a node still goes with it: a thin blade would slip between them.</summary>
    private const float Cling = 0.6f;

    /// <summary>So often the ways are evened out once more: the skin slides over thin bones, or it would show a crease, and all below it is laid against them.</summary>
    private const int Softened = 3;

    /// <summary>How far apart places are that tell how a surface turns.</summary>
    private const float Apart = 2;

    /// <summary>The tissue of the small figure.</summary>
    public const string Small = "region";

    /// <summary>The tissues that slide over what lies below them or glide within the ribs, and the group of parts that cling to the skin.</summary>
    private static readonly string[] Outside = ["skin", "cloth", "tress", "lung", "membrane", "under_skin"];

    /// <summary>The tissues that go along by their courses where bones would press them to less than this share of their breadth, unless they are slim there.</summary>
    private static readonly string[] Vessels = ["artery", "vein", "nerve"];

    private const float Pressed = 0.5f, Slim = 1.6f;

    /// <summary>How far from its end, in radii, a vessel goes as the next one does, and from where on by its course.</summary>
    private const float Joined = 1.6f, Round = 2.3f;

    /// <summary>How far around a limb, and how far below its upper end, it alone tells where places go.</summary>
    private const float Around = 12, Joint = 50;

    /// <summary>Skin that is made coarsely stands so far out of its shape.</summary>
    private const float OnSkin = 0.5f;

    private readonly IReadOnlyList<Hold> holds;
    private readonly Dictionary<string, Matrix4x4> bones;
    private readonly Dictionary<string, Bar> bars;
    private readonly string key;

    /// <summary>What goes with a limb that hangs beside the body, and what doesn't: they may touch, but neither takes the other along.</summary>
    private readonly Layers? limb, rest;

    private readonly Lazy<((Drift Skin, Drift Below) Limb, (Drift Skin, Drift Below) Others)>? ways;

    public Posture(IReadOnlyList<Hold> holds)
    {
        this.holds = holds;
        bones = holds.Where(hold => hold.Bar is null).SelectMany(hold => hold.Bones.Select(bone => (bone.Name, hold.Way))).ToDictionary(bone => bone.Name, bone => bone.Way);
        bars = holds.Where(hold => hold.Bar is not null).ToDictionary(hold => hold.Name, hold => hold.Bar!);
        key = Part.KeyOf(string.Concat(holds.SelectMany(hold => hold.Bones.Select(bone => bone.Key).Append(hold.Key))));
        if (holds.Count == 0) return;
        ways = new(Spread);
        limb = LayersOf(() => ways.Value.Limb, "limb");
        rest = LayersOf(() => ways.Value.Others, "rest");
    }

    public override bool IsEmpty => holds.Count == 0;

    public override float Stretch => 2;

    public static Posture None { get; } = new([]);

    public override Displacement Near(Vector3 centre, float radius) => Room.Away(centre) < radius ? this : None;

    public override Displacement Near(Bounds box) => box.Touches(Room) ? this : None;

    public override Vector3 Moved(Vector3 point) => IsEmpty ? point : At(point).Moved(point);

    /// <summary>The ways of all that is known not to belong to a limb, however close to one it lies.</summary>
    public Displacement Beside => IsEmpty ? this : rest!.Skin;

    /// <summary>The ways of all that is known to belong to one.</summary>
    public Displacement WithLimb => IsEmpty ? this : limb!.Skin;

    /// <summary>A place of which one knows how far it belongs to a limb.</summary>
    public Vector3 MovedWith(float ofLimb, Vector3 point) => IsEmpty ? point : Vector3.Lerp(rest!.Skin.Moved(point), limb!.Skin.Moved(point), ofLimb);

    public override Vector3 Source(Vector3 point) => IsEmpty ? point : limb!.Skin.Source(point) is var source && IsOfLimb(source, OnSkin) ? source : rest!.Skin.Source(point);

    public override Bounds Moved(Bounds box) => IsEmpty ? box : limb!.Skin.Moved(box).With(rest!.Skin.Moved(box));

    /// <summary>Works out all ways, before somebody has to wait for them.</summary>
    public void Prepare() => _ = ways?.Value;

    /// <summary>Whether a bone stays where it is described.</summary>
    public bool Keeps(Part part) => bones.TryGetValue(part.Name, out var way) && way.IsIdentity;

    /// <summary>A place that belongs to a part goes with it.</summary>
    public Vector3 Moved(Part part, Vector3 point) =>
        IsEmpty ? point
        : bones.TryGetValue(part.Name, out var way) ? Vector3.Transform(point, way)
        : WayOf(part).Moved(point);

    /// <summary>An area on a part goes with it.</summary>
    public Zone Moved(Part part, Zone zone) =>
        IsEmpty ? zone
        : !bones.TryGetValue(part.Name, out var way) ? zone with { Shape = WayOf(part).Moved(zone.Shape) }
        : way.IsIdentity ? zone
        : zone with { Shape = new Placed(zone.Shape, way), Facing = Vector3.TransformNormal(zone.Facing, way) };

    /// <summary>A thing that lies on the body or in it keeps its form.</summary>
    public Matrix4x4 Moved(Matrix4x4 stand)
    {
        if (IsEmpty) return stand;
        var flow = At(stand.Translation);
        var (place, z) = (flow.Moved(stand.Translation), Turned(stand.Translation, Vector3.Normalize(Axis(stand.Z)), flow.Moved));
        var x = Vector3.Normalize(flow.Moved(stand.Translation + Vector3.Normalize(Axis(stand.X)) * Apart) - place);
        var y = Vector3.Normalize(Vector3.Cross(z, x));
        return Matrix4x4.Create(new(Vector3.Cross(y, z), 0), new(y, 0), new(z, 0), new(place, 1));

        static Vector3 Axis(Vector4 row) => row.AsVector3();
    }

    public override Shape Moved(Shape shape) => IsEmpty ? shape : (IsOfLimb(shape.Bounds) ? limb : rest)!.Skin.Moved(shape);

    public override Part Moved(Part part) =>
        IsEmpty ? part
        : !bones.TryGetValue(part.Name, out var way) ? WayOf(part).Moved(part)
        : way.IsIdentity ? part
        : part.In(shape => new Placed(shape, way), mouth => mouth, key);

    /// <summary>The built sides of a part, the left one first.</summary>
    public List<Mesh> Moved(Part part, List<Mesh> sides)
    {
        if (IsEmpty || !sides[0].Bounds.Touches(Room)) return sides;
        if (bars.TryGetValue(part.Name, out var bar)) return Both(Moved(sides[0], bar.Moved));
        if (!bones.TryGetValue(part.Name, out var way))
        {
            var flow = FlowOf(part);
            return Vessels.Contains(part.Tissue) && part.Shape.Courses is { } courses && courses.Any(course => course.Any(row => IsPressed(row, flow)))
                // Each side for itself: where the two leave different stems, they differ.
                ? [.. sides.Select((mesh, side) => side == 0 ? Carried(mesh, flow, courses) : Carried(mesh.Mirrored(), flow, courses).Mirrored())]
                : sides.ConvertAll(mesh => Moved(mesh, flow.Moved));
        }
        if (way.IsIdentity) return sides;
        var left = sides[0].With(
            Array.ConvertAll(sides[0].Positions, point => Vector3.Transform(point, way)), Array.ConvertAll(sides[0].Normals, normal => Vector3.TransformNormal(normal, way)));
        return Both(left);

        List<Mesh> Both(Mesh left) => sides.Count == 1 ? [left] : [left, left.Mirrored()];
    }

    /// <summary>What lies on the skin, as lines do, goes with the limb on which most of it lies.</summary>
    public Mesh Moved(Mesh mesh)
    {
        const int Asked = 100;
        if (IsEmpty) return mesh;
        List<Vector3> low = [.. mesh.Positions.Where(place => holds.Any(hold => hold.IsApart && place.Y < hold.Flesh.Bounds.Max.Y))];
        var asked = low.Where((_, i) => i % (low.Count / Asked + 1) == 0).ToList();
        return Moved(mesh, (asked.Count(place => IsOfLimb(place, Around)) * 2 > asked.Count ? limb : rest)!.Skin.Moved);
    }

    /// <summary>Where a surface looks after its places have gone a way.</summary>
    public static Vector3 Turned(Vector3 point, Vector3 normal, Func<Vector3, Vector3> moved)
    {
        // Any two directions along the surface; where they go tells how it turns.
        var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitX)) * Apart;
        var along = Vector3.Cross(normal, across);
        var place = moved(point);
        return Vector3.Normalize(Vector3.Cross(moved(point + across) - place, moved(point + along) - place));
    }

    public override string ToString() => key;

    /// <summary>The same surface after its places have gone a way.</summary>
    public static Mesh Moved(Mesh mesh, Func<Vector3, Vector3> moved)
    {
        var (places, normals) = (new Vector3[mesh.Positions.Length], new Vector3[mesh.Positions.Length]);
        for (var i = 0; i < places.Length; i++)
        {
            places[i] = moved(mesh.Positions[i]);
            normals[i] = Turned(mesh.Positions[i], mesh.Normals[i], moved);
        }
        return mesh.With(places, normals);
    }

    private static bool IsPressed(float[] row, Flow flow) => row[3] > Slim && Array.Exists(
        (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, new(0, 0.7f, 0.7f), new(0, 0.7f, -0.7f), new(0.7f, 0.7f, 0), new(0.7f, -0.7f, 0)],
        way => Vector3.Distance(flow.Moved(Curve.Point(row) + way * row[3]), flow.Moved(Curve.Point(row) - way * row[3])) < 2 * Pressed * row[3]);

    /// <summary>A vessel or nerve goes along by its course and stays round: where two bones come nearer to each other, its wall alone would be pressed flat.
    /// An end that isn't pressed goes as its wall does, for so does the next vessel, and no slit opens between them.</summary>
    private static Mesh Carried(Mesh mesh, Flow flow, IReadOnlyList<IReadOnlyList<float[]>> courses)
    {
        var pieces = new List<(Vector3 From, Vector3 Run, Vector3 To, Vector3 Moved, Quaternion Start, Quaternion End)>();
        List<float[]> free = [.. courses.SelectMany(course => new[] { course[0], course[^1] }).Where(end => !IsPressed(end, flow))];
        foreach (var course in courses)
        {
            Vector3[] places = [.. course.Select(Curve.Point)], moved = Array.ConvertAll(places, flow.Moved);
            Quaternion[] turns = [.. places.Select((_, i) => Turn(places, moved, i))];
            for (var i = 0; i + 1 < places.Length; i++) pieces.Add((places[i], places[i + 1] - places[i], moved[i], moved[i + 1] - moved[i], turns[i], turns[i + 1]));
        }
        var (points, normals) = (new Vector3[mesh.Positions.Length], new Vector3[mesh.Positions.Length]);
        for (var v = 0; v < points.Length; v++)
        {
            var (nearest, share, piece) = (float.MaxValue, 0f, pieces[0]);
            foreach (var other in pieces)
            {
                var along = Math.Clamp(Vector3.Dot(mesh.Positions[v] - other.From, other.Run) / MathF.Max(other.Run.LengthSquared(), 1e-6f), 0, 1);
                var away = Vector3.DistanceSquared(mesh.Positions[v], other.From + along * other.Run);
                if (away < nearest) (nearest, share, piece) = (away, along, other);
            }
            var turn = Quaternion.Slerp(piece.Start, piece.End, share);
            points[v] = piece.To + share * piece.Moved + Vector3.Transform(mesh.Positions[v] - piece.From - share * piece.Run, turn);
            normals[v] = Vector3.Transform(mesh.Normals[v], turn);
            if (free.Select(end => Vector3.Distance(mesh.Positions[v], Curve.Point(end)) / end[3]).DefaultIfEmpty(Round).Min() is var radii and < Round)
            {
                var round = Math.Clamp((radii - Joined) / (Round - Joined), 0, 1);
                points[v] = Vector3.Lerp(flow.Moved(mesh.Positions[v]), points[v], round);
                normals[v] = Vector3.Normalize(Vector3.Lerp(Turned(mesh.Positions[v], mesh.Normals[v], flow.Moved), normals[v], round));
            }
        }
        return mesh.With(points, normals);

        // How the course turns at one of its places.
        static Quaternion Turn(Vector3[] places, Vector3[] moved, int at)
        {
            var (before, after) = (Math.Max(at - 1, 0), Math.Min(at + 1, places.Length - 1));
            Vector3 from = Vector3.Normalize(places[after] - places[before]), to = Vector3.Normalize(moved[after] - moved[before]);
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
        }
    }

    private Layers LayersOf(Func<(Drift Skin, Drift Below)> ways, string name)
    {
        var skin = new Flow(() => ways().Skin, Room, $"{key} {name}");
        return new(skin, new(() => ways().Below, Room, $"{key} below {name}"), skin.In(BuiltPart.SmallFigure));
    }

    private Flow At(Vector3 point) => (IsOfLimb(point, OnSkin) ? limb : rest)!.Skin;

    /// <summary>How a part goes that isn't carried as it is.</summary>
    private Displacement WayOf(Part part) => bars.TryGetValue(part.Name, out var bar) ? bar : FlowOf(part);

    private Flow FlowOf(Part part)
    {
        var box = part.Shape.Bounds;
        if (part.Region?.Bounds is { } region) box = new(Vector3.Max(box.Min, region.Min), Vector3.Min(box.Max, region.Max));
        if (part.Tissue == Small) box = new((box.Min - BuiltPart.Origin) / BuiltPart.SmallFigure + BuiltPart.Origin, (box.Max - BuiltPart.Origin) / BuiltPart.SmallFigure + BuiltPart.Origin);
        var layers = (IsOfLimb(box) ? limb : rest)!;
        return part.Tissue == Small ? layers.Small : Outside.Contains(part.Tissue) || part.Groups.Overlaps(Outside) ? layers.Skin : layers.Below;
    }

    /// <summary>Whether the middle of a box lies in a limb or, as between curved fingers, close to one; only as far as it reaches down beside it.</summary>
    private bool IsOfLimb(Bounds box) => holds.Any(hold =>
    {
        if (!hold.IsApart || hold.Flesh.Bounds.Max.Y is var top && box.Min.Y >= top) return false;
        var middle = box.Centre with { Y = (box.Min.Y + MathF.Min(box.Max.Y, top)) / 2 };
        return IsOfLimb(middle, middle.Y < top - Joint ? Around : 0);
    });

    private bool IsOfLimb(Vector3 point, float reach)
    {
        point.X = MathF.Abs(point.X);
        return holds.Any(hold => hold.IsApart && hold.Flesh.Bounds.Away(point) <= reach && hold.Flesh.Distance(point) < reach);
    }

    private ((Drift Skin, Drift Below) Limb, (Drift Skin, Drift Below) Others) Spread()
    {
        // On each grid both begin with what is held there.
        var held = Array.ConvertAll(Steps, step =>
        {
            var grid = new Drift(Room, step.Cell);
            return SideBySide.Select(holds, hold => hold.IsLoose || (hold.Bar is not null && step == Steps[0]) ? [] : Held(hold, grid, Cling * step.Cell));
        });
        var both = SideBySide.Select([true, false], withLimbs => Spread(held, withLimbs));
        var top = holds.Where(hold => hold.IsApart).Select(hold => hold.Flesh.Bounds.Max.Y).DefaultIfEmpty(float.MinValue).Max();
        both[1].Skin.Take(both[0].Skin, Share);
        both[1].Below.Take(both[0].Below, Share);
        return (both[0], both[1]);

        // Where the limb leaves the trunk they are one.
        float Share(float height)
        {
            var t = Math.Clamp(1 - (top - height) / (Joint - Around), 0, 1);
            return t * t * (3 - 2 * t);
        }
    }

    private (Drift Skin, Drift Below) Spread(HeldNode[][][] held, bool withLimbs)
    {
        Drift? drift = null, skin = null;
        foreach (var (step, (cell, rounds)) in Steps.Index())
        {
            var finer = new Drift(Room, cell);
            if (drift is not null) Parallel.For(0, finer.Count, i => finer[i] = drift.At(finer.PlaceOf(i)));
            var nearest = new (float Distance, int Hold, bool IsFlesh)[finer.Count];
            Array.Fill(nearest, (Cling * cell, -1, false));
            for (var hold = 0; hold < holds.Count; hold++)
            {
                if (holds[hold].IsApart && !withLimbs) continue;
                foreach (var (node, distance, isFlesh) in held[step][hold])
                {
                    if (distance < nearest[node].Distance) nearest[node] = (distance, hold, isFlesh);
                }
            }
            for (var i = 0; i < finer.Count; i++)
                if (nearest[i].Hold is >= 0 and var holder) finer[i] = holds[holder].Moved(finer.PlaceOf(i)) - finer.PlaceOf(i);
            finer.Spread(Array.ConvertAll(nearest, node => node.Hold >= 0), rounds, Eager);
            drift = finer;
            if (cell != Steps[^1].Cell) continue;
            // What lies beside a limb must not reach it even now.
            var isLimb = Array.ConvertAll(nearest, node => node.IsFlesh && holds[node.Hold].IsApart);
            skin = finer.Copy();
            skin.Spread(isLimb, Softened, 1);
            finer.Meet([.. nearest.Zip(isLimb, (node, limb) => limb || (node.Hold >= 0 && !node.IsFlesh))], Softened);
        }
        return (skin!, drift!);
    }

    /// <summary>The nodes within a distance of what is held, each with its own distance. Around a limb nothing else counts.</summary>
    private static HeldNode[] Held(Hold hold, Drift grid, float reach) =>
    [
        .. hold.Bones.Select(bone => bone.Shape).Append(hold.Flesh).SelectMany(shape =>
        {
            bool isFlesh = shape == hold.Flesh, isLimb = hold.IsApart && isFlesh;
            var (far, top) = isLimb ? (MathF.Max(reach, Around), shape.Bounds.Max.Y - Joint) : (reach, float.MaxValue);
            return SideBySide.Select(grid.Blocks(shape.Bounds.Grown(far)), block => HeldIn(block.Centre, block.Radius + far, block.Nodes)).SelectMany(nodes => nodes);

            List<HeldNode> HeldIn(Vector3 centre, float radius, List<int> nodes)
            {
                if (shape.Distance(centre) > radius) return [];
                var near = shape.Near(centre, radius);
                return
                [
                    .. from node in nodes
                       let place = grid.PlaceOf(node)
                       where place.Y < top
                       let distance = near.Distance(place)
                       where distance < far
                       select new HeldNode(node, isLimb ? float.MinValue : distance, isFlesh),
                ];
            }
        }),
    ];
}
