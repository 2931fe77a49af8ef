using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Osmer.Content.Body;

/// <summary>
/// The pieces of a long or wide shape. Most time of a build goes into their distances,
/// so they are measured a bundle at a time, and only the bundles that can be nearest.
/// </summary>
public sealed class Pieces<TBundle> : Shape where TBundle : struct, IBundle
{
    /// <summary>What all near parts of one shape share. Each bundle has a ball around it, with the radius in W.</summary>
    private sealed record Whole(TBundle[] Bundles, Vector4[] Balls, Bounds Bounds, Vector2 Tendons, float Closing);

    /// <summary>A copy pays only when no more than this share of the bundles is left.</summary>
    private const float WorthACopy = 0.7f;

    /// <summary>The ball of a lane without a bundle.</summary>
    private static readonly Vector4 Nowhere = new(1e9f, 0, 0, 0);

    private readonly Whole whole;
    private readonly int[] chosen;

    /// <summary>The balls of the chosen bundles, side by side in lanes.</summary>
    private readonly (Points Middle, Vector<float> Radius)[] balls;

    /// <param name="bundles">Each with a ball around it: the middle, and its radius in W.</param>
    /// <param name="tendons">The pale share at origin and insertion.</param>
    /// <param name="closing">By how many radii of a ball the distances of two pieces can close in on each other within it.</param>
    public Pieces(List<(TBundle Bundle, Vector4 Ball)> bundles, Bounds bounds, Vector2 tendons, float closing)
        : this(new Whole([.. bundles.Select(one => one.Bundle)], [.. bundles.Select(one => one.Ball)], bounds, tendons, closing), [.. Enumerable.Range(0, bundles.Count)])
    {
    }

    private Pieces(Whole whole, int[] chosen)
    {
        (this.whole, this.chosen) = (whole, chosen);
        balls = new (Points, Vector<float>)[(chosen.Length + Lanes.Count - 1) / Lanes.Count];
        Span<Vector4> some = stackalloc Vector4[Lanes.Count];
        for (var group = 0; group < balls.Length; group++)
        {
            for (int lane = 0, at = group * Lanes.Count; lane < Lanes.Count; lane++, at++) some[lane] = at < chosen.Length ? whole.Balls[chosen[at]] : Nowhere;
            balls[group] = (Lanes.Of<Vector4>(some, ball => ball.AsVector3()), Lanes.Of<Vector4>(some, ball => ball.W));
        }
    }

    public override Bounds Bounds => whole.Bounds;

    public override float Distance(Vector3 point) => Nearest(new Points(point), out _);

    public override Shape Near(Vector3 centre, float radius)
    {
        if (chosen.Length == 1) return this;
        var point = new Points(centre);
        var reach = Nearest(point, out var nearest) + radius * whole.Closing;
        Span<int> kept = stackalloc int[chosen.Length];
        var count = 0;
        foreach (var bundle in chosen)
        {
            var ball = whole.Balls[bundle];
            if (bundle == nearest || (Vector3.Distance(centre, ball.AsVector3()) - ball.W <= reach && DistanceTo(bundle, point) <= reach)) kept[count++] = bundle;
        }
        return count > chosen.Length * WorthACopy ? this : new Pieces<TBundle>(whole, [.. kept[..count]]);
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        var place = new Points(point);
        Nearest(place, out var bundle);
        var distances = whole.Bundles[bundle].Measure(place, out var along, out var across, out var around);
        var lane = Math.Max(0, Vector.IndexOf(distances, distances.Least()));
        return Fibre.At(along[lane], across[lane], around[lane], whole.Tendons.X, whole.Tendons.Y);
    }

    /// <summary>Begins with the bundle whose ball is nearest: its distance rules out most others.</summary>
    [SkipLocalsInit]
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float Nearest(in Points point, out int bundle)
    {
        if (chosen.Length == 1) return DistanceTo(bundle = chosen[0], point);
        Span<Vector<float>> groups = stackalloc Vector<float>[balls.Length];
        var lowest = new Vector<float>(float.MaxValue);
        for (var i = 0; i < groups.Length; i++) lowest = Vector.MinNative(lowest, groups[i] = (point - balls[i].Middle).Length() - balls[i].Radius);
        var aways = MemoryMarshal.Cast<Vector<float>, float>(groups)[..chosen.Length];
        var first = Math.Max(0, MemoryMarshal.Cast<float, int>(aways).IndexOf(BitConverter.SingleToInt32Bits(lowest.Least())));
        var least = DistanceTo(bundle = chosen[first], point);
        for (var i = 0; i < aways.Length; i++)
        {
            if (aways[i] < least && i != first && DistanceTo(chosen[i], point) is var distance && distance < least) (least, bundle) = (distance, chosen[i]);
        }
        return least;
    }

    [MethodImpl(MethodImplOptions.NoInlining | MethodImplOptions.AggressiveOptimization)]
    private float DistanceTo(int bundle, in Points point) => whole.Bundles[bundle].Measure(point, out _, out _, out _).Least();
}
