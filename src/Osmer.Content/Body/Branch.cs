using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A further head of a muscle, or a slip that runs into it: its fibres are counted along those of the first piece. Else it would bend with both ends of the muscle, and tear.</summary>
public sealed class Branch(Shape own, Shape stem) : Shape
{
    public override Bounds Bounds => own.Bounds;

    public override IEnumerable<Vector3> Ends => own.Ends;

    public override float Distance(Vector3 point) => own.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => new Branch(own.Near(centre, radius), stem);

    public override Shape? Core(float thickness) => own.Core(thickness);

    public override Fibre? FibreAt(Vector3 point) =>
        own.FibreAt(point) is { } fibre && stem.FibreAt(point) is { } beside ? fibre with { Along = beside.Along, Across = beside.Across } : null;
}
