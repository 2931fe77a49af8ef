/*
 * Holds corner radii as an immutable value, with tests that let drawing code choose a simpler
 * shape.
 */
namespace Osmer.Ui;

/// <summary>The radii of a rectangle's four corners.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public Corners(float all) : this(all, all, all, all)
    {
    }

    public bool IsSquare => TopLeft <= 0f && TopRight <= 0f && BottomRight <= 0f && BottomLeft <= 0f;

    public bool IsEven => TopLeft == TopRight && TopLeft == BottomRight && TopLeft == BottomLeft;

    public Corners Grown(float by) => new(Grow(TopLeft, by), Grow(TopRight, by), Grow(BottomRight, by), Grow(BottomLeft, by));

    /// <summary>
    /// A square corner stays square even when growing; others stop at 0: by -2, 8 becomes 6 and 1
    /// becomes 0.
    /// </summary>
    private static float Grow(float radius, float by) => radius <= 0f ? 0f : Math.Max(0f, radius + by);
}
