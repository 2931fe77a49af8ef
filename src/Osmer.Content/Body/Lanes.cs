/*
 * Packs numbers or points of up to a vector's worth of items into lanes, so that one operation
 * works on all of them at once. The Of methods fill the lanes, AtLeast and Within clamp each lane
 * by itself, and Least folds the lanes back into one number. Around works on whole items instead
 * and yields a ball that encloses them all.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Osmer.Content.Body;

/// <summary>Fills the lanes of the processor's vectors, and reckons with them.</summary>
public static class Lanes
{
    public static int Count => Vector<float>.Count;

    /// <summary>One number of each item; the last item fills the lanes that are left over.</summary>
    public static Vector<float> Of<T>(ReadOnlySpan<T> items, Func<T, float> number)
    {
        Span<float> numbers = stackalloc float[Count];
        // With eight lanes and five items, lanes 5 to 7 repeat item 4, so the filling never
        // changes a minimum over all lanes. An empty span throws, as its last index is -1.
        for (var i = 0; i < Count; i++) numbers[i] = number(items[Math.Min(i, items.Length - 1)]);
        return new Vector<float>(numbers);
    }

    public static Points Of<T>(ReadOnlySpan<T> items, Func<T, Vector3> point)
    {
        Span<float> x = stackalloc float[Count], y = stackalloc float[Count], z = stackalloc float[Count];
        for (var i = 0; i < Count; i++)
        {
            var one = point(items[Math.Min(i, items.Length - 1)]);
            (x[i], y[i], z[i]) = (one.X, one.Y, one.Z);
        }
        return new Points(new Vector<float>(x), new Vector<float>(y), new Vector<float>(z));
    }

    /// <summary>A ball around the balls of some items; W is the radius.</summary>
    public static Vector4 Around<T>(T[] items, Func<T, Vector4> ballOf)
    {
        var balls = Array.ConvertAll(items, item => ballOf(item));
        // The middle comes from the centres alone, so the ball encloses all but need not be the
        // smallest. Balls at x = 0 with radius 1 and at x = 10 with radius 3 give middle 5 and
        // radius max(5 + 1, 5 + 3) = 8. No items at all make Max throw.
        var middle = balls.Aggregate(Bounds.Empty, (box, ball) => box.With(ball.AsVector3())).Centre;
        return new Vector4(middle, balls.Max(ball => Vector3.Distance(middle, ball.AsVector3()) + ball.W));
    }

    /// <summary>
    /// The Native operations leave the result for NaN to the processor, so callers shouldn't count
    /// on one.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<float> AtLeast(this Vector<float> values, float least) => Vector.MaxNative(values, new Vector<float>(least));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<float> Within(this Vector<float> values, float least, float most) => Vector.MinNative(values.AtLeast(least), new Vector<float>(most));

    /// <summary>The smallest of all lanes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Least(this Vector<float> values)
    {
        if (Count != Vector256<float>.Count) return LeastOneByOne(values);
        // Eight lanes shrink to four, then the shuffle sets lanes 2 and 3 against 0 and 1, and the
        // last two are compared: three steps instead of seven.
        var four = Vector128.MinNative(values.AsVector256().GetLower(), values.AsVector256().GetUpper());
        var two = Vector128.MinNative(four, Vector128.Shuffle(four, Vector128.Create(2, 3, 0, 1)));
        return float.MinNative(two[0], two[1]);
    }

    private static float LeastOneByOne(Vector<float> values)
    {
        var least = values[0];
        for (var i = 1; i < Count; i++) least = float.MinNative(least, values[i]);
        return least;
    }
}
