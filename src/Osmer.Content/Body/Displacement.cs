using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Moves the places of a room as if it were clay; shapes and parts in it go along.</summary>
public abstract class Displacement
{
    /// <summary>Nothing is moved.</summary>
    public abstract bool IsEmpty { get; }

    /// <summary>How much larger a ball can be before it is moved.</summary>
    public abstract float Stretch { get; }

    /// <summary>As much of it as is felt within a ball.</summary>
    public abstract Displacement Near(Vector3 centre, float radius);

    /// <summary>As much of it as is felt within a box.</summary>
    public abstract Displacement Near(Bounds box);

    /// <summary>Where the clay lay that is now here.</summary>
    public abstract Vector3 Source(Vector3 point);

    /// <summary>Where the clay goes that lay here.</summary>
    public abstract Vector3 Moved(Vector3 point);

    /// <summary>The box around what was in a box.</summary>
    public abstract Bounds Moved(Bounds box);

    public virtual Shape Moved(Shape shape) => Near(shape.Bounds) is { IsEmpty: false } near ? new Pulled(shape, near) : shape;

    /// <summary>The part with all that belongs to its shape.</summary>
    public virtual Part Moved(Part part)
    {
        var near = Near(part.Tails is { } tendons ? part.Shape.Bounds.With(tendons.Bounds) : part.Shape.Bounds);
        return near.IsEmpty ? part : part.In(shape => new Pulled(shape, near), mouth => mouth.Moved(near), near.ToString()!);
    }
}
