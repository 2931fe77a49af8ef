using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape among its neighbours: it leaves room for the firm ones and meets its equals halfway, in the face where both are equally near.
/// Its core gives way to nobody, so that a muscle neither tears nor loses its ends.</summary>
public sealed class Crowded(Shape own, Shape? core, Crowded.Neighbour[] neighbours, float gap, float softness) : Shape
{
    /// <summary>Tendon is told from flesh only this near to both surfaces, for asking is costly.</summary>
    private const float TendonReach = 5;

    /// <summary>How much further than its neighbour a pure tendon counts as reaching.</summary>
    private const float TendonLead = 8;

    public readonly record struct Neighbour(Shape Shape, bool Firm)
    {
        public readonly Bounds Box = Shape.Bounds;
    }

    public override Bounds Bounds => own.Bounds;

    public override float Distance(Vector3 point)
    {
        float mine = own.Distance(point), distance = mine;
        foreach (var neighbour in neighbours)
        {
            if (Limit(neighbour, mine, neighbour.Box.Away(point)) > distance - softness)
                distance = -Blend.SoftMin(-distance, -Settled(neighbour, mine, point), softness);
        }
        // The core lies within the shape: it can only tell where something was taken.
        return core != null && distance > mine ? MathF.Max(mine, Blend.SoftMin(distance, core.Distance(point), softness / 2)) : distance;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        float mine = own.Distance(centre), reach = radius * 2.3f + softness;
        var near = new List<Neighbour>();
        foreach (var neighbour in neighbours)
        {
            if (Limit(neighbour, mine, neighbour.Box.Away(centre)) > mine - reach && Limit(neighbour, mine, neighbour.Shape.Distance(centre)) > mine - reach)
                near.Add(neighbour with { Shape = neighbour.Shape.Near(centre, radius) });
        }
        var close = own.Near(centre, radius);
        return near.Count == 0 ? close : new Crowded(close, core?.Near(centre, radius), [.. near], gap, softness);
    }

    public override Fibre? FibreAt(Vector3 point) => own.FibreAt(point);

    /// <summary>A tendon passes through flesh of its own layer as a bone would; otherwise equals meet halfway.</summary>
    private float Settled(Neighbour neighbour, float mine, Vector3 point)
    {
        float theirs = neighbour.Shape.Distance(point), middle = Limit(neighbour, mine, theirs);
        if (neighbour.Firm || core == null || mine > TendonReach || theirs > TendonReach) return middle;
        var sinew = (neighbour.Shape.FibreAt(point)?.Flesh ?? 1) - (own.FibreAt(point)?.Flesh ?? 1);
        return sinew > 0 ? middle - TendonLead * sinew : float.Lerp(middle, gap - theirs, -sinew);
    }

    private float Limit(Neighbour neighbour, float mine, float theirs) => neighbour.Firm ? gap - theirs : (mine - theirs + gap) / 2;
}
