using System.Numerics;

namespace Osmer.Engine;

/// <summary>An upright box; the empty one grows to whatever is added first.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public static readonly Bounds Empty = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public bool IsEmpty => Min.X > Max.X;

    public Vector3 Centre => IsEmpty ? Vector3.Zero : (Min + Max) * 0.5f;

    public Vector3 Size => IsEmpty ? Vector3.Zero : Max - Min;

    public Vector3 HalfSize => Size * 0.5f;

    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        Vector3 min = Empty.Min, max = Empty.Max;
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }

        return new Bounds(min, max);
    }

    /// <summary>The box around everything that is drawn on an entity and below it, in world units.</summary>
    public static Bounds Of(Entity entity, bool includeHidden = false)
    {
        var all = Empty;
        foreach (var drawing in entity.GetAllInChildren<MeshDrawing>(includeHidden))
            if (includeHidden || drawing.IsActiveAndEnabled) all = all.Including(drawing.WorldBounds);
        return all;
    }

    public Bounds Including(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds Including(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The upright box around this one after it was moved by a matrix.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        if (IsEmpty) return Empty;
        var centre = Vector3.Transform(Centre, matrix);
        var half = HalfSize;
        var reach = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return new Bounds(centre - reach, centre + reach);
    }
}
