using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>
/// All that lies under the skin, on both sides; tells which part fills a place.
/// The long tendons of a muscle stand beside its belly, for they pass through other flesh.
/// </summary>
internal sealed class Solids
{
    /// <summary>What fills a place: a part, perhaps one of its long tendons, or the pale end of its belly.</summary>
    public readonly record struct Filling(Part Part, bool IsTail, bool IsTendon);

    private const float Inside = -0.15f;

    /// <summary>Rooms are described in pieces, between which no seam may stay; a part comes before them anyhow.</summary>
    private const float InsideRoom = 0.5f;

    /// <summary>The widest gap between two bones of a joint.</summary>
    private const float JointSpace = 5.4f;

    /// <summary>Tendons lie behind vessels and nerves, and before all flesh; so do the lobes of the brain.</summary>
    private const int TailRank = 1, LobeRank = 1;
    private const int WrapRank = int.MaxValue / 2;

    /// <summary>The group of bands and capsules that lie around other parts.</summary>
    private const string Wraps = "wraps";

    /// <summary>The lobes of the brain, in which its nuclei and paths lie.</summary>
    public const string Lobes = "lobes";

    /// <summary>How much deeper a tendon counts than flesh of its layer.</summary>
    private const float TendonLead = 8;

    /// <summary>How much faster than the way to it a distance can shrink: shapes are not exact.</summary>
    private const float Slack = 1.2f;

    private readonly (Part Part, Shape Shape, bool IsTail, Bounds Box)[] solids;

    /// <summary>For each how far it was from the place at which it was measured last.</summary>
    private (Vector3 Place, float Distance)[]? measured;

    public Solids(Description body, PartNames names) : this(
        from part in body.Parts
        where !part.Groups.Overlaps(["skin", "skin_regions"]) && names.All(part, 'L')[0].Only is Presence.Always or Presence.Male
        from left in part.Tails is { } tails ? [part.Shape, tails] : new[] { Room.IsIn(part) ? Hollow(part) : part.Shape }
        from shape in part.Sides ? [left, Placed.Mirror(left)] : new[] { left }
        select (part, shape, left == part.Tails, shape.Bounds))
    {
    }

    /// <summary>The same with what lies between the parts.</summary>
    public Solids With(IEnumerable<Part> rooms) => new(solids.Concat(rooms.Select(room => (room, room.Shape, false, room.Shape.Bounds))));

    private Solids(IEnumerable<(Part Part, Shape Shape, bool IsTail, Bounds Box)> solids) => this.solids = [.. solids];

    public IEnumerable<(Part Part, Shape Shape, Bounds Box)> Shapes => solids.Select(solid => (solid.Part, solid.Shape, solid.Box));

    /// <summary>The same as far as it matters within a ball.</summary>
    public Solids Near(Vector3 centre, float radius) => new(
        from solid in solids
        let reach = solid.Part.Tissue == "bone" ? radius + JointSpace : radius
        where solid.Box.Away(centre) < reach && solid.Shape.Distance(centre) < reach
        select (solid.Part, solid.Shape.Near(centre, reach), solid.IsTail, solid.Box));

    /// <summary>For one who asks for places side by side: what was far from the one before is not measured again.</summary>
    public Solids Remembering()
    {
        measured = new (Vector3, float)[solids.Length];
        return this;
    }

    /// <summary>Nothing but one part comes so near to a place.</summary>
    public bool IsAlone(Part? part, Vector3 place, float radius) =>
        !Array.Exists(solids, solid => !ReferenceEquals(solid.Part, part) && Rank(solid.Part) < WrapRank && solid.Box.Away(place) < radius && solid.Shape.Distance(place) < radius);

    /// <summary>Only what is made of these tissues, or is one of these parts.</summary>
    public Solids Of(params string[] names) => new(solids.Where(solid => names.Contains(solid.Part.Tissue) || names.Contains(solid.Part.Name)));

    /// <summary>The first part that comes so near to a straight way, whatever else fills its place.</summary>
    public Part? MetWithin(Vector3 from, Vector3 to, float distance)
    {
        var length = Vector3.Distance(from, to);
        var near = Near((from + to) / 2, length / 2 + distance + 1).solids;
        for (var way = 0f; way <= length; way++)
        {
            var point = Vector3.Lerp(from, to, way / length);
            foreach (var (part, shape, _, box) in near)
            {
                if (box.Away(point) < distance + 1 && shape.Distance(point) < distance) return part;
            }
        }
        return null;
    }

    /// <summary>All parts that come so near to a straight way, the nearest first.</summary>
    public IEnumerable<Part> Beside(NeedleWay way, float distance)
    {
        const float Step = 2;
        var near = Near((way.Entry + way.Tip) / 2, way.Length / 2 + distance).solids;
        Vector3[] places = [.. Enumerable.Range(0, (int)(way.Length / Step) + 1).Select(step => way.Entry + way.Direction * step * Step)];
        return from solid in near
               let least = places.Min(place => solid.Shape.Distance(place))
               where least < distance
               orderby least
               select solid.Part;
    }

    /// <summary>All parts whose surface comes so near to a straight way: one that is cut out of a larger shape seems nearer than it is.</summary>
    public IEnumerable<Part> Within(NeedleWay way, float distance)
    {
        const float Step = 2;
        const int Steps = 40;
        var near = Near((way.Entry + way.Tip) / 2, way.Length / 2 + distance).solids;
        Vector3[] places = [.. Enumerable.Range(0, (int)(way.Length / Step) + 1).Select(step => way.Entry + way.Direction * step * Step)];
        return from solid in near
               where Array.Exists(places, place => solid.Shape.Distance(place) < distance && Vector3.Distance(place, Skin.Nearest(place, solid.Shape, Steps)) < distance)
               select solid.Part;
    }

    /// <summary>Whether a straight way pierces the tendon of a muscle.</summary>
    public bool MeetsTendon(Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        var near = Near((from + to) / 2, length / 2 + 1);
        return Enumerable.Range(0, (int)length + 1).Any(depth => near.At(Vector3.Lerp(from, to, depth / MathF.Max(length, 1))) is { Part.Tissue: "tendon" } or { IsTail: true } or { IsTendon: true });
    }

    public Filling? At(Vector3 point)
    {
        (Part? Part, Shape? Shape, bool IsTail, int Rank, float Depth) best = (null, null, false, int.MaxValue, 0);
        for (var i = 0; i < solids.Length; i++)
        {
            var (part, shape, isTail, box) = solids[i];
            var rank = isTail ? TailRank : Rank(part);
            if (rank > best.Rank || box.Away(point) > 0) continue;
            var inside = rank > WrapRank ? InsideRoom : Inside;
            var depth = DistanceTo(i, point, inside);
            if (depth > inside) continue;
            // A tendon passes through flesh of its own layer.
            if (rank < best.Rank || depth - Lead(part, shape) < best.Depth - Lead(best.Part!, best.Shape!)) best = (part, shape, isTail, rank, depth);
        }
        return best.Part is { } found ? new Filling(found, best.IsTail, IsTendon(found, best.Shape!)) : null;

        bool IsTendon(Part part, Shape shape) => part.Tissue == "muscle" && shape.FibreAt(point) is { IsTendon: true };

        // The end of a belly that has long tendons is gone where they have begun.
        float Lead(Part part, Shape shape) => part.Tails is null && IsTendon(part, shape) ? TendonLead : 0;
    }

    /// <summary>What a section shows at a place: in a joint, where in life the cartilage is, the bone.</summary>
    public Filling? SeenAt(Vector3 point) =>
        At(point) is var filling && filling is null or { Part.Tissue: "ligament" } && JointAt(point) is { } bone ? new(bone, false, false) : filling;

    /// <summary>The smaller of two bones that meet at a place between them.</summary>
    private Part? JointAt(Vector3 point)
    {
        (Part? Part, float Size, float Distance) first = (null, 0, JointSpace), second = first;
        for (var i = 0; i < solids.Length; i++)
        {
            var (part, _, _, box) = solids[i];
            if (part.Tissue != "bone" || box.Away(point) > JointSpace || DistanceTo(i, point, second.Distance) is var distance && distance > second.Distance) continue;
            var bone = (part, box.Size.Length(), distance);
            (first, second) = distance < first.Distance ? (bone, first) : (first, bone);
        }
        return second.Part is null || first.Distance + second.Distance > JointSpace ? null : first.Size < second.Size ? first.Part : second.Part;
    }

    /// <summary>Exact only where it isn't beyond what matters.</summary>
    private float DistanceTo(int solid, Vector3 point, float matters)
    {
        if (measured is null) return solids[solid].Shape.Distance(point);
        ref var last = ref measured[solid];
        if (last.Distance - Slack * Vector3.Distance(point, last.Place) is var least && least > matters) return least;
        last = (point, solids[solid].Shape.Distance(point));
        return last.Distance;
    }

    /// <summary>The wall alone, open where the part is.</summary>
    private static Blend Hollow(Part pipe)
    {
        var wall = new Blend();
        wall.Put(Blend.Join.Add, pipe.Shape, 0);
        wall.Put(Blend.Join.Cut, pipe.Wall!.Lumen(pipe.Shape, 0), 0);
        foreach (var mouth in pipe.Wall.Mouths) wall.Put(Blend.Join.Keep, mouth, 0);
        return wall;
    }

    /// <summary>What a needle meets on its way, each with the millimetre where it begins.</summary>
    public IEnumerable<(int Depth, Part Part)> Met(Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        var near = Near((from + to) / 2, length / 2 + 1);
        return Enumerable.Range(0, (int)length + 1)
            .Select(depth => (Depth: depth, Part: near.At(Vector3.Lerp(from, to, depth / MathF.Max(length, 1)))?.Part!))
            .Where(met => met.Part is not null).DistinctBy(met => met.Part.Name);
    }

    /// <summary>
    /// Bones come before all, then the deeper layers: that is how the parts give way to each other.
    /// What merely wraps others, as a retinaculum does, is seen where they leave room.
    /// </summary>
    private static int Rank(Part part) => part switch
    {
        { Tissue: "bone" or "cartilage" } => -1,
        _ when part.Groups.Contains(Lobes) => LobeRank,
        _ when part.Groups.Contains(Wraps) => WrapRank,
        _ when part.Groups.Contains(Room.Group) => WrapRank + 1 + part.Layer,
        _ => part.Layer,
    };
}
