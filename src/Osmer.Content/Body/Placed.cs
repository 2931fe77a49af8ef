/*
 * Wraps a shape and answers for it in another place. Query points go through the inverse matrix
 * into the inner shape's own space; places that come back go out through the matrix, and lengths
 * are multiplied by the scale. The matrices work on row vectors, so the factor written first acts
 * first. Distances stay true because the scale is the same along all axes, and mirroring flips x
 * without changing lengths.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A shape that is scaled, mirrored in x, turned (about x, then y, then z) and moved.</summary>
public sealed class Placed : Shape
{
    private readonly Shape inner;
    private readonly Matrix4x4 outward, inward;
    /// <summary>
    /// Taken as 1 when a matrix is given, so that matrix may only turn, mirror and move, or
    /// distances would come out wrong.
    /// </summary>
    private readonly float scale;

    public Placed(Shape inner, Vector3 move, Vector3 turnDegrees, float scale = 1, bool mirror = false, Vector3 pivot = default)
        : this(inner, Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateScale(mirror ? -scale : scale, scale, scale)
            * Matrix4x4.CreateRotationX(turnDegrees.X * MathF.PI / 180) * Matrix4x4.CreateRotationY(turnDegrees.Y * MathF.PI / 180)
            * Matrix4x4.CreateRotationZ(turnDegrees.Z * MathF.PI / 180) * Matrix4x4.CreateTranslation(move + pivot), scale)
    {
    }

    /// <summary>Turned and moved as a matrix says.</summary>
    public Placed(Shape inner, Matrix4x4 way) : this(inner, way, 1)
    {
    }

    private Placed(Shape inner, Matrix4x4 outward, float scale)
    {
        this.inner = inner;
        this.outward = outward;
        this.scale = scale;
        Matrix4x4.Invert(outward, out inward);
    }

    public static Placed Mirror(Shape shape) => new(shape, default, default, 1, true);

    /// <summary>
    /// The box around the moved corners, which can be looser than the shape: a unit square turned
    /// by 45 degrees gets a box 1.41 wide.
    /// </summary>
    public override Bounds Bounds => inner.Bounds.Corners().Aggregate(Bounds.Empty, (box, corner) => box.With(Vector3.Transform(corner, outward)));

    public override IEnumerable<Vector3> Ends => inner.Ends.Select(end => Vector3.Transform(end, outward));

    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses => inner.Courses?.Select(course => course.Select(Moved).ToList()).ToList();

    /// <summary>
    /// At scale 2 a thickness of 6 out here is 3 inside.
    /// </summary>
    public override Shape? Core(float thickness) => inner.Core(thickness / scale) is { } core ? new Placed(core, outward, scale) : null;

    public override float Distance(Vector3 point) => inner.Distance(Vector3.Transform(point, inward)) * scale;

    public override Shape Near(Vector3 centre, float radius)
    {
        var near = inner.Near(Vector3.Transform(centre, inward), radius / scale);
        // When the inner shape returns itself, this wrapper serves again and no matrix is inverted
        // anew.
        return near == inner ? this : new Placed(near, outward, scale);
    }

    public override Fibre? FibreAt(Vector3 point) =>
        inner.FibreAt(Vector3.Transform(point, inward)) is { } fibre ? fibre with { Across = fibre.Across * scale, Around = fibre.Around * scale } : null;

    private float[] Moved(float[] row)
    {
        // The fourth value is a length, so it takes the scale and not the matrix.
        var point = Vector3.Transform(Curve.Point(row), outward);
        return [point.X, point.Y, point.Z, row[3] * scale];
    }
}
