using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>All that lies under the skin, on both sides; tells which part fills a place.</summary>
internal sealed class Solids
{
    private const float Inside = -0.15f;

    private readonly (Part Part, Shape Shape, Bounds Box)[] solids;

    public Solids(Description body, PartNames names) : this(
        from part in body.Parts
        where !part.Groups.Overlaps(["skin", "skin_regions"]) && names.All(part, 'L')[0].Only is Presence.Always or Presence.Male
        from shape in part.Sides ? [part.Whole, Placed.Mirror(part.Whole)] : new[] { part.Whole }
        select (part, shape, shape.Bounds))
    {
    }

    private Solids(IEnumerable<(Part Part, Shape Shape, Bounds Box)> solids) => this.solids = [.. solids];

    /// <summary>The same as far as it matters within a ball.</summary>
    public Solids Near(Vector3 centre, float radius) => new(
        from solid in solids
        where solid.Box.Away(centre) < radius && solid.Shape.Distance(centre) < radius
        select (solid.Part, solid.Shape.Near(centre, radius), solid.Box));

    /// <summary>Only what is made of these.</summary>
    public Solids Of(params string[] tissues) => new(solids.Where(solid => tissues.Contains(solid.Part.Tissue)));

    /// <summary>The first part that comes so near to a straight way, whatever else fills its place.</summary>
    public Part? MetWithin(Vector3 from, Vector3 to, float distance)
    {
        var length = Vector3.Distance(from, to);
        var near = Near((from + to) / 2, length / 2 + distance + 1).solids;
        for (var way = 0f; way <= length; way++)
        {
            var point = Vector3.Lerp(from, to, way / length);
            foreach (var (part, shape, box) in near)
            {
                if (box.Away(point) < distance + 1 && shape.Distance(point) < distance) return part;
            }
        }
        return null;
    }

    public Part? At(Vector3 point)
    {
        (Part? Part, int Rank, float Depth) best = (null, int.MaxValue, 0);
        foreach (var (part, shape, box) in solids)
        {
            var rank = Rank(part);
            if (rank > best.Rank || box.Away(point) > 0) continue;
            var depth = shape.Distance(point);
            if (depth < Inside && (rank < best.Rank || depth < best.Depth)) best = (part, rank, depth);
        }
        return best.Part;
    }

    /// <summary>What a needle meets on its way, each with the millimetre where it begins.</summary>
    public IEnumerable<(int Depth, Part Part)> Met(Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        var near = Near((from + to) / 2, length / 2 + 1);
        return Enumerable.Range(0, (int)length + 1)
            .Select(depth => (Depth: depth, Part: near.At(Vector3.Lerp(from, to, depth / MathF.Max(length, 1)))!))
            .Where(met => met.Part is not null).DistinctBy(met => met.Part.Name);
    }

    /// <summary>Bones come before all, then the deeper layers: that is how the parts give way to each other.</summary>
    private static int Rank(Part part) => part.Tissue is "bone" or "cartilage" ? -1 : part.Layer;
}
