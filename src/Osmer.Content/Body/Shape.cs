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
}
