/*
 * Keeps x, y and z in vectors of their own, so that one step of arithmetic handles a different
 * point in each lane. Dot products and lengths therefore come out as one number per lane, not as
 * one for the whole.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Content.Body;

/// <summary>As many points or directions as the processor works on at once, one in each lane.</summary>
public readonly record struct Points(Vector<float> X, Vector<float> Y, Vector<float> Z)
{
    /// <summary>
    /// Repeats one point in all lanes, to measure it against a different thing in each.
    /// </summary>
    public Points(Vector3 all) : this(new Vector<float>(all.X), new Vector<float>(all.Y), new Vector<float>(all.Z))
    {
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Points operator -(in Points a, in Points b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Points operator +(in Points a, in Points b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    /// <summary>
    /// The factor can differ from lane to lane.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Points operator *(in Points a, Vector<float> by) => new(a.X * by, a.Y * by, a.Z * by);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector<float> Dot(in Points other) => X * other.X + Y * other.Y + Z * other.Z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector<float> LengthSquared() => Dot(this);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector<float> Length() => Vector.SquareRoot(Dot(this));
}
