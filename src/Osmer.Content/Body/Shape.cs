using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A solid given by its signed distance in millimetres: negative inside, zero on the surface.</summary>
public abstract class Shape
{
    public abstract Bounds Bounds { get; }

    /// <summary>May be a little too small, never much too large: the mesher skips space by it.</summary>
    public abstract float Distance(Vector3 point);

    /// <summary>The same solid as far as it matters within a ball. Dropping what is out of reach is what makes big shapes fast.</summary>
    public virtual Shape Near(Vector3 centre, float radius) => this;

    /// <summary>Where a point lies along the fibres, for shapes that have some.</summary>
    public virtual Fibre? FibreAt(Vector3 point) => null;

    /// <summary>Where its fibres begin and end.</summary>
    public virtual IEnumerable<Vector3> Ends => [];

    /// <summary>The rows (x y z radius) of its tubes, if it consists of nothing else.</summary>
    public virtual IReadOnlyList<IReadOnlyList<float[]>>? Courses => null;

    /// <summary>The rows (x y z, half the width, half the thickness, and the direction of the width) of its bands, if it consists of nothing else.</summary>
    public virtual IReadOnlyList<IReadOnlyList<float[]>>? Strips => null;

    /// <summary>The middle of a shape with fibres, over its whole length and at most <paramref name="thickness"/> to either side.</summary>
    public virtual Shape? Core(float thickness) => null;
}
