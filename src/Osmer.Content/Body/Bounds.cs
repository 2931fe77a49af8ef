/*
 * Holds an axis-aligned box as two corners; operations return a new box and leave this one as it
 * is.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>
    /// Inside out, so that the first point given to With becomes both corners.
    /// </summary>
    public static readonly Bounds Empty = new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    public bool IsEmpty => Min.X > Max.X;
    public Vector3 Centre => (Min + Max) / 2;
    /// <summary>
    /// Negating X swaps its ends: 2 to 5 becomes -5 to -2.
    /// </summary>
    public Bounds Mirrored => new(Min with { X = -Max.X }, Max with { X = -Min.X });
    public Vector3 Size => Max - Min;

    /// <summary>The usual text would name the mirrored box too, which has one itself.</summary>
    public override string ToString() => $"{Min} to {Max}";

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
    public Bounds Grown(float by) => IsEmpty ? this : new(Min - new Vector3(by), Max + new Vector3(by));

    /// <summary>
    /// Boxes that share only a face, an edge or a corner count as touching.
    /// </summary>
    public bool Touches(Bounds other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y && Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    /// <summary>Distance from the box, zero inside.</summary>
    public float Away(Vector3 point) => Vector3.Max(Vector3.Max(Min - point, point - Max), Vector3.Zero).Length();

    public IEnumerable<Vector3> Corners()
    {
        // The bits of i choose Max for X, Y and Z: 5 gives Max.X, Min.Y, Max.Z.
        for (var i = 0; i < 8; i++)
            yield return new Vector3((i & 1) == 0 ? Min.X : Max.X, (i & 2) == 0 ? Min.Y : Max.Y, (i & 4) == 0 ? Min.Z : Max.Z);
    }
}
