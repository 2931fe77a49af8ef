using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>The first or last share of a muscle's length: its fibres count from 0 at the origin to 1 at the insertion.</summary>
public sealed class MuscleEnd : Shape
{
    private readonly Shape muscle;
    private readonly bool isInsertion;
    private readonly float share, length;

    public MuscleEnd(Shape muscle, bool isInsertion, float share) : this(muscle, isInsertion, share, muscle.Bounds.Size.Length())
    {
    }

    private MuscleEnd(Shape muscle, bool isInsertion, float share, float length) =>
        (this.muscle, this.isInsertion, this.share, this.length) = (muscle, isInsertion, share, length);

    public override Bounds Bounds => muscle.Bounds;

    public override IEnumerable<Vector3> Ends => muscle.Ends.Where(end => Beyond(end) <= 0);

    public override float Distance(Vector3 point) => MathF.Max(muscle.Distance(point), Beyond(point));

    public override Shape Near(Vector3 centre, float radius) => new MuscleEnd(muscle.Near(centre, radius), isInsertion, share, length);

    /// <summary>About how far a point lies from this end's share, along the fibres; halved, for they may fan out.</summary>
    private float Beyond(Vector3 point) => muscle.FibreAt(point) is { } fibre ? ((isInsertion ? 1 - fibre.Along : fibre.Along) - share) * length / 2 : 0;
}
