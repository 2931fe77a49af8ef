using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Tells which places of a surface belong to an area: those inside a shape, as far as they face the right way and nobody else claims them.</summary>
public sealed record Zone(Shape Shape)
{
    /// <summary>Millimetres that stand for a right angle beside <see cref="Facing"/>.</summary>
    private const float Turning = 8;

    /// <summary>Only surface that looks this way counts, which parts the two faces of a thin plate; zero takes all.</summary>
    public Vector3 Facing { get; init; }

    /// <summary>The shape is asked this far above the surface, so that what lies on a plate doesn't reach through it.</summary>
    public float Lift { get; init; }

    /// <summary>Found when a place is first measured: before, the boxes of shapes may take long to work out.</summary>
    private Lazy<Zone[]> Rivals { get; init; } = new([]);

    public Bounds Bounds => Shape.Bounds.Grown(Lift);

    /// <summary>The zone without what others claim.</summary>
    public Zone Without(IEnumerable<Zone> rivals) => this with { Rivals = new(() => [.. Rivals.Value, .. rivals.Where(rival => rival.Bounds.Touches(Bounds))]) };

    public Zone Mirrored() => this with
    {
        Shape = Placed.Mirror(Shape),
        Facing = Facing with { X = -Facing.X },
        Rivals = new(() => Array.ConvertAll(Rivals.Value, rival => rival.Mirrored())),
    };

    /// <summary>About the distance from the border in millimetres, negative inside.</summary>
    public float Distance(Vector3 point, Vector3 normal)
    {
        var distance = Shape.Distance(point + normal * Lift);
        if (Facing != default) distance = MathF.Max(distance, -Turning * Vector3.Dot(normal, Facing));
        foreach (var rival in Rivals.Value) distance = MathF.Max(distance, -rival.Distance(point, normal));
        return distance;
    }

    /// <summary>The same zone as far as it matters within a ball, or nothing when it doesn't reach into it.</summary>
    public Zone? Near(Vector3 centre, float radius)
    {
        var reach = radius + Lift;
        if (Shape.Distance(centre) > reach * 1.2f) return null;
        return this with { Shape = Shape.Near(centre, reach), Rivals = new([.. Rivals.Value.Select(rival => rival.Near(centre, radius)).OfType<Zone>()]) };
    }
}
