using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>All within a box that is nearer to one core than to the others.</summary>
internal sealed class Territory(Shape own, IReadOnlyList<Shape> others, Bounds box) : Shape
{
    public override Bounds Bounds => box;

    public override float Distance(Vector3 point) => (own.Distance(point) - others.Min(other => other.Distance(point))) / 2;
}
