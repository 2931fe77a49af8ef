using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that is made when somebody first measures it, so that a description is read before the costly ones are worked out, and these on all cores.</summary>
public sealed class Later(Func<Shape> make) : Shape
{
    private readonly Lazy<Shape> made = new(make);

    public override Bounds Bounds => made.Value.Bounds;

    public override IEnumerable<Vector3> Ends => made.Value.Ends;

    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses => made.Value.Courses;

    public override IReadOnlyList<IReadOnlyList<float[]>>? Strips => made.Value.Strips;

    public override Shape? Core(float thickness) => made.Value.Core(thickness);

    public override float Distance(Vector3 point) => made.Value.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => made.Value.Near(centre, radius);

    public override Fibre? FibreAt(Vector3 point) => made.Value.FibreAt(point);
}
