using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// How the described body comes to stand: bones turn and slide as they are, and the flesh between them goes along.
/// Everybody describes the body as it was before.
/// </summary>
public sealed class Posture : Displacement
{
    /// <summary>Bones, with flesh that clings to them, and the way that they go on the left side or in the middle.</summary>
    /// <param name="IsApart">What lies beside the flesh doesn't go along, as the hip beside the hand.</param>
    public sealed record Hold(IReadOnlyList<Part> Bones, Shape Flesh, Matrix4x4 Way, bool IsApart);

    /// <summary>As far as anything is moved, in the places of the description.</summary>
    private static readonly Bounds Room = new(new(-300, 610, -170), new(300, 1560, 230));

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
    private const string Small = "region";

    /// <summary>The tissues that slide over what lies below them.</summary>
    private static readonly string[] Outside = ["skin", "cloth", "tress"];

    /// <summary>Points along an edge of a box that tell how far its faces move.</summary>
    private const int Edge = 13;

    private readonly IReadOnlyList<Hold> holds;
    private readonly Dictionary<string, Matrix4x4> bones;
    private readonly Lazy<Drift> there, back;
    private readonly string key;

    /// <summary>All this at the size of the small figure, and as it is below the skin.</summary>
    private readonly Posture? small, below;
    private readonly float size = 1;

    public Posture(IReadOnlyList<Hold> holds)
    {
        this.holds = holds;
        bones = holds.SelectMany(hold => hold.Bones.Select(bone => (bone.Name, hold.Way))).ToDictionary(bone => bone.Name, bone => bone.Way);
        key = Part.KeyOf(string.Concat(holds.SelectMany(hold => hold.Bones.Select(bone => bone.Key).Append($"{hold.Way}"))));
        var ways = new Lazy<(Drift Skin, Drift Below)>(Spread);
        (there, back) = (new(() => ways.Value.Skin), new(Back));
        if (holds.Count == 0) return;
        small = new(this, there, back, BuiltPart.SmallFigure);
        below = new(this, new(() => ways.Value.Below), null, 1);
    }

    private Posture(Posture whole, Lazy<Drift> there, Lazy<Drift>? back, float size)
    {
        (holds, bones, key, this.there, this.back, this.size) = (whole.holds, [], whole.key, there, back ?? new(Back), size);
    }

    public override bool IsEmpty => holds.Count == 0;

    public override float Stretch => 2;

    public override Displacement Near(Vector3 centre, float radius) => Room.Away(centre) < radius ? this : None;

    public override Displacement Near(Bounds box) => box.Touches(Room) ? this : None;

    public static Posture None { get; } = new([]);

    public override Vector3 Moved(Vector3 point) => IsEmpty ? point : point + Way(there, point);

    public override Vector3 Source(Vector3 point)
    {
        const int Rounds = 5;
        const float Near = 0.05f;
        if (IsEmpty) return point;
        var source = point + Way(back, point);
        for (var round = 0; round < Rounds; round++)
        {
            var missing = point - Moved(source);
            source += missing;
            if (missing.LengthSquared() < Near * Near) break;
        }
        return source;
    }

    public override Bounds Moved(Bounds box)
    {
        var moved = Bounds.Empty;
        for (var i = 0; i < Edge * Edge * Edge; i++)
        {
            int x = i % Edge, y = i / Edge % Edge, z = i / Edge / Edge;
            if (x is 0 or Edge - 1 || y is 0 or Edge - 1 || z is 0 or Edge - 1) moved = moved.With(Moved(box.Min + box.Size * new Vector3(x, y, z) / (Edge - 1)));
        }
        return moved.Grown(1);
    }

    /// <summary>Whether a bone stays where it is described.</summary>
    public bool Keeps(Part part) => bones.TryGetValue(part.Name, out var way) && way.IsIdentity;

    /// <summary>A place that belongs to a part goes with it.</summary>
    public Vector3 Moved(Part part, Vector3 point) => bones.TryGetValue(part.Name, out var way) ? Vector3.Transform(point, way) : Of(part).Moved(point);

    /// <summary>A thing that lies on the body or in it keeps its form.</summary>
    public Matrix4x4 Moved(Matrix4x4 stand)
    {
        if (IsEmpty) return stand;
        var (place, z) = (Moved(stand.Translation), Turned(stand.Translation, Vector3.Normalize(Axis(stand.Z))));
        var x = Vector3.Normalize(Moved(stand.Translation + Vector3.Normalize(Axis(stand.X)) * Apart) - place);
        var y = Vector3.Normalize(Vector3.Cross(z, x));
        return Matrix4x4.Create(new(Vector3.Cross(y, z), 0), new(y, 0), new(z, 0), new(place, 1));

        static Vector3 Axis(Vector4 row) => row.AsVector3();
    }

    public override Part Moved(Part part) =>
        !bones.TryGetValue(part.Name, out var way) ? Of(part) is var own && own != this ? own.Moved(part) : base.Moved(part)
        : way.IsIdentity ? part
        : part.In(shape => new Placed(shape, way), mouth => mouth, key);

    /// <summary>The built sides of a part, the left one first.</summary>
    public List<Mesh> Moved(Part part, List<Mesh> sides)
    {
        if (IsEmpty || !sides[0].Bounds.Touches(Room)) return sides;
        if (!bones.TryGetValue(part.Name, out var way)) return sides.ConvertAll(Of(part).Moved);
        if (way.IsIdentity) return sides;
        var left = sides[0].With(
            Array.ConvertAll(sides[0].Positions, point => Vector3.Transform(point, way)), Array.ConvertAll(sides[0].Normals, normal => Vector3.TransformNormal(normal, way)));
        return sides.Count == 1 ? [left] : [left, left.Mirrored()];
    }

    public Mesh Moved(Mesh mesh)
    {
        if (IsEmpty) return mesh;
        var (places, normals) = (new Vector3[mesh.Positions.Length], new Vector3[mesh.Positions.Length]);
        for (var i = 0; i < places.Length; i++)
        {
            places[i] = Moved(mesh.Positions[i]);
            normals[i] = Turned(mesh.Positions[i], mesh.Normals[i]);
        }
        return mesh.With(places, normals);
    }

    /// <summary>Where a surface looks afterwards.</summary>
    public Vector3 Turned(Vector3 point, Vector3 normal) => IsEmpty ? normal : Turned(point, normal, Moved);

    /// <summary>The same for any way that places go.</summary>
    public static Vector3 Turned(Vector3 point, Vector3 normal, Func<Vector3, Vector3> moved)
    {
        // Any two directions along the surface; where they go tells how it turns.
        var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitX)) * Apart;
        var along = Vector3.Cross(normal, across);
        var place = moved(point);
        return Vector3.Normalize(Vector3.Cross(moved(point + across) - place, moved(point + along) - place));
    }

    public override string ToString() => key;

    private Posture Of(Part part) => (part.Tissue == Small ? small : Outside.Contains(part.Tissue) ? this : below) ?? this;

    private Vector3 Way(Lazy<Drift> ways, Vector3 point) => ways.Value.At((point - BuiltPart.Origin) / size + BuiltPart.Origin) * size;

    private (Drift Skin, Drift Below) Spread()
    {
        Drift? drift = null, skin = null;
        foreach (var (cell, rounds) in Steps)
        {
            var finer = new Drift(Room, cell);
            for (var i = 0; i < finer.Count; i++) finer[i] = drift?.At(finer.PlaceOf(i)) ?? default;
            var nearest = new (float Distance, int Hold, bool IsFlesh)[finer.Count];
            Array.Fill(nearest, (Cling * cell, -1, false));
            foreach (var (hold, held) in SideBySide.Select(holds.Index(), hold => (hold.Index, Held(hold.Item, finer, Cling * cell))))
            {
                foreach (var (node, distance, isFlesh) in held)
                {
                    if (distance < nearest[node].Distance) nearest[node] = (distance, hold, isFlesh);
                }
            }
            for (var i = 0; i < finer.Count; i++)
                if (nearest[i].Hold is >= 0 and var hold) finer[i] = Vector3.Transform(finer.PlaceOf(i), holds[hold].Way) - finer.PlaceOf(i);
            var isApart = Array.ConvertAll(nearest, node => node.IsFlesh && holds[node.Hold].IsApart);
            finer.Spread(Array.ConvertAll(nearest, node => node.Hold >= 0), isApart, rounds, Eager);
            drift = finer;
            if (cell != Steps[^1].Cell) continue;
            skin = finer.Copy();
            skin.Spread(isApart, isApart, Softened, 1);
            finer.Meet(Array.ConvertAll(nearest, node => node.Hold >= 0 && !node.IsFlesh), isApart, Softened);
        }
        return (skin!, drift!);
    }

    /// <summary>The nodes within a distance of what is held, each with its own distance.</summary>
    private static List<(int Node, float Distance, bool IsFlesh)> Held(Hold hold, Drift drift, float reach)
    {
        var held = new List<(int, float, bool)>();
        foreach (var shape in hold.Bones.Select(bone => bone.Shape).Append(hold.Flesh))
        {
            var box = shape.Bounds.Grown(reach);
            foreach (var (centre, radius, nodes) in drift.Blocks(box))
            {
                if (shape.Distance(centre) > radius + reach) continue;
                var near = shape.Near(centre, radius + reach);
                foreach (var node in nodes)
                    if (near.Distance(drift.PlaceOf(node)) is var distance && distance < reach) held.Add((node, distance, shape == hold.Flesh));
            }
        }
        return held;
    }

    /// <summary>The ways back, by which a place finds where it was.</summary>
    private Drift Back()
    {
        const int Rounds = 16;
        var ways = new Drift(Room, Steps[^1].Cell);
        Parallel.For(0, ways.Count, i =>
        {
            Vector3 place = ways.PlaceOf(i), way = default;
            for (var round = 0; round < Rounds; round++) way = Vector3.Lerp(way, -there.Value.At(place + way), 0.8f);
            ways[i] = way;
        });
        return ways;
    }
}
