using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape among its neighbours: it leaves room for the firm ones and meets its equals halfway, in the face where both are equally near.</summary>
public sealed class Crowded : Shape
{
    public readonly record struct Neighbour(Shape Shape, bool Firm)
    {
        public readonly Bounds Box = Shape.Bounds;
    }

    private readonly Shape own;
    private readonly Neighbour[] neighbours;
    private readonly float gap, softness;

    public Crowded(Shape own, IEnumerable<Neighbour> neighbours, float gap, float softness)
    {
        (this.own, this.gap, this.softness) = (own, gap, softness);
        this.neighbours = [.. neighbours];
    }

    public override Bounds Bounds => own.Bounds;

    public override float Distance(Vector3 point)
    {
        float mine = own.Distance(point), distance = mine;
        foreach (var neighbour in neighbours)
        {
            if (neighbour.Box.Away(point) is var away && Limit(neighbour, mine, away) > distance - softness)
                distance = -Blend.SoftMin(-distance, -Limit(neighbour, mine, neighbour.Shape.Distance(point)), softness);
        }
        return distance;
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
        return near.Count == 0 ? close : new Crowded(close, near, gap, softness);
    }

    public override Fibre? FibreAt(Vector3 point) => own.FibreAt(point);

    private float Limit(Neighbour neighbour, float mine, float theirs) => neighbour.Firm ? gap - theirs : (mine - theirs + gap) / 2;
}
