/*
 * Keeps x, y and z in three separate vectors, so that one operation works on Count points at once;
 * Count depends on the processor. Reshaping.Move reads a batch with Of, takes it through the
 * operators, Across, Cross and Normalized, and puts it back with Write. Of and Write need the same
 * first index, which goes up by Count from batch to batch.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Engine;

/// <summary>As many points as the processor works on at once.</summary>
internal readonly struct Points(Vector<float> x, Vector<float> y, Vector<float> z)
{
    private readonly Vector<float> x = x, y = y, z = z;

    public static int Count => Vector<float>.Count;

    public static Points operator +(in Points a, in Points b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static Points operator -(in Points a, in Points b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static Points operator +(in Points a, Vector3 b) => new(a.x + new Vector<float>(b.X), a.y + new Vector<float>(b.Y), a.z + new Vector<float>(b.Z));

    public static Points operator -(in Points a, Vector3 b) => a + -b;

    public static Points operator *(in Points a, Vector3 b) => new(a.x * b.X, a.y * b.Y, a.z * b.Z);

    public static Points operator *(in Points a, Vector<float> b) => new(a.x * b, a.y * b, a.z * b);

    public static Points operator *(in Points a, float b) => new(a.x * b, a.y * b, a.z * b);

    public static Points All(Vector3 point) => default(Points) + point;

    /// <summary>Reads them from an array; behind its end the last one fills up.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Points Of(Vector3[] points, int first)
    {
        Span<float> x = stackalloc float[Count], y = stackalloc float[Count], z = stackalloc float[Count];
        // With 10 points, a Count of 8 and first at 8, lanes 2 to 7 repeat point 9. An empty array
        // gives index -1 and throws, so callers must rule it out.
        for (var i = 0; i < Count; i++) (x[i], y[i], z[i]) = points[Math.Min(first + i, points.Length - 1)] is var point ? (point.X, point.Y, point.Z) : default;
        return new Points(new Vector<float>(x), new Vector<float>(y), new Vector<float>(z));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Points Cross(in Points a, in Points b) => new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Write(Vector3[] points, int first)
    {
        // Stops at the array's end, which drops the lanes that Of filled up.
        for (var i = 0; i < Count && first + i < points.Length; i++) points[first + i] = new Vector3(x[i], y[i], z[i]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector<float> LengthSquared() => x * x + y * y + z * z;

    /// <summary>
    /// The floor under the squared length keeps a zero vector at zero; without it, the division
    /// would give NaN.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Points Normalized() => this * (Vector<float>.One / Vector.SquareRoot(Vector.Max(LengthSquared(), new Vector<float>(1e-20f))));

    /// <summary>For each direction one that stands upright on it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Points Across()
    {
        // Chosen lane by lane: (-z, 0, x) vanishes for a direction along y, so steep ones take (0,
        // z, -y); (0, 1, 0) gives (0, 0, -1).
        var steep = Vector.GreaterThan(Vector.Abs(y), new Vector<float>(0.7f));
        return new Points(
            Vector.ConditionalSelect(steep, Vector<float>.Zero, -z),
            Vector.ConditionalSelect(steep, z, Vector<float>.Zero),
            Vector.ConditionalSelect(steep, -y, x)).Normalized();
    }
}
