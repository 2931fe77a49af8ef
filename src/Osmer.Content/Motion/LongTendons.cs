using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The way of a muscle whose tendons part behind a joint, as those of the fingers do: one line leads over the joint as far as its bones,
/// and from there each tendon follows the bones that it lies on.</summary>
public sealed class LongTendons
{
    /// <summary>So far behind the joint, in millimetres, the line usually ends.</summary>
    public const float Behind = 18;

    /// <summary>So far before its end the bones begin to take over.</summary>
    private const float Passage = 10;

    /// <summary>What begins this much farther from the flesh than the nearest tendon is a slip of another one.</summary>
    private const float Slip = 40;

    private const float Step = 4;

    /// <summary>So many places of the line before the end of the flesh and behind it are eased.</summary>
    private const int Easing = 6;

    private readonly float[] passed;
    private readonly float flesh;

    /// <summary>Behind the line no tendon goes on, so nothing keeps its end from turning as on a hinge.</summary>
    private readonly bool endsThere;

    /// <param name="part">The muscle, or the tendons alone.</param>
    /// <param name="shape">Its flesh; nothing for tendons alone.</param>
    /// <param name="joint">The middle of the joint that they pass.</param>
    /// <param name="behind">So far behind it the line ends.</param>
    public LongTendons(Part part, MuscleShape? shape, Vector3 joint, float behind)
    {
        var tendons = Middle((part.Tails ?? part.Shape).Strips ?? throw new FormatException($"'{part.Name}' has no long tendons"), joint, behind, out endsThere);
        Line = shape?.ContinuedBy(tendons) ?? tendons.ConvertAll(place => (place, 0f));
        if (shape is not null) Ease(shape.Middle.Count);
        flesh = shape?.Length ?? 0;
        passed = new float[Line.Count];
        for (var i = 1; i < passed.Length; i++) passed[i] = passed[i - 1] + Vector3.Distance(Line[i - 1].Place, Line[i].Place);
    }

    /// <summary>From the origin to the bones behind the joint, with how fleshy it is there.</summary>
    public List<(Vector3 Place, float Flesh)> Line { get; }

    public float Length => passed[^1];

    /// <summary>What a vertex follows: slices of the strand, and behind their numbers the joints.</summary>
    /// <param name="strand">Runs along the line.</param>
    /// <param name="place">The vertex, on the left.</param>
    /// <param name="fibre">Its texture coordinates; nothing for what only lies on the muscle.</param>
    /// <param name="joint">The joint that the line leads over.</param>
    /// <param name="bones">Finds the bones around a place.</param>
    public (int Bone, float Share)[] Find(Strand strand, Vector3 place, Vector2? fibre, int joint, Func<Vector3, (int Bone, float Share)[]> bones)
    {
        var first = strand.Carriers.Length;
        if (flesh > 0 && fibre?.Y is < Part.TailsFrom and var along) return strand.Find(along * flesh / Length);
        var left = Length - Along(place);
        if (left <= 0) return Array.ConvertAll(bones(place), one => (first + one.Bone, one.Share));
        var taut = endsThere ? 1 : MathF.Min(1, left / Passage);
        return [.. strand.Find(1 - left / Length).Select(one => (one.Slice, one.Share * taut)), (first + joint, 1 - taut)];
    }

    /// <summary>How far, from 0 to 1, a vertex has passed over to the common tendon in which this muscle ends.</summary>
    public float Merged(Vector3 place, Vector2 fibre) =>
        fibre.Y < Part.TailsFrom ? 0 : Content.Easing.Soft((Along(place) - flesh) / (Length - flesh - (Passage * 1.5f)));

    /// <summary>The flesh may end beside the middle of its tendons. A step there would run through them as they slide, so the line passes over gently.</summary>
    private void Ease(int end)
    {
        for (var round = 0; round < Easing * Easing; round++)
        {
            for (var i = Math.Max(1, end - Easing); i < Math.Min(Line.Count - 1, end + Easing); i++)
                Line[i] = Line[i] with { Place = (Line[i - 1].Place + Line[i].Place * 2 + Line[i + 1].Place) / 4 };
        }
    }

    /// <summary>How much of the line lies before the place on it that is nearest.</summary>
    private float Along(Vector3 place)
    {
        var (nearest, along) = (float.MaxValue, 0f);
        for (var i = 1; i < Line.Count; i++)
        {
            Vector3 from = Line[i - 1].Place, run = Line[i].Place - from;
            var share = Math.Clamp(Vector3.Dot(place - from, run) / run.LengthSquared(), 0, 1);
            if (Vector3.DistanceSquared(place, from + run * share) is var distance && distance < nearest)
                (nearest, along) = (distance, float.Lerp(passed[i - 1], passed[i], share));
        }

        return along;
    }

    /// <summary>The line between the tendons that run side by side, until shortly behind the joint.</summary>
    private static List<Vector3> Middle(IReadOnlyList<IReadOnlyList<float[]>> strips, Vector3 joint, float behind, out bool isWhole)
    {
        var farthest = strips.Max(strip => Away(strip[0]));
        Vector3[][] tendons = [.. strips.Where(strip => Away(strip[0]) > farthest - Slip && strip[0][1] > joint.Y).Select(Spread)];
        List<Vector3> middle = [.. Enumerable.Range(0, tendons.Min(tendon => tendon.Length))
            .Select(i => tendons.Aggregate(Vector3.Zero, (sum, tendon) => sum + tendon[i]) / tendons.Length)];
        var nearest = middle.Select((place, i) => (i, Vector3.DistanceSquared(place, joint))).MinBy(one => one.Item2).i;
        var last = nearest + (int)(behind / Step) + 1;
        isWhole = last >= middle.Count;
        return middle[..Math.Min(middle.Count, last)];

        float Away(float[] row) => Vector3.Distance(Curve.Point(row), joint) * MathF.Sign(row[1] - joint.Y);
    }

    /// <summary>Places at even steps along a tendon.</summary>
    private static Vector3[] Spread(IReadOnlyList<float[]> strip)
    {
        var places = new List<Vector3> { Curve.Point(strip[0]) };
        foreach (var place in strip.Select(Curve.Point))
            while (Vector3.Distance(places[^1], place) is var distance && distance >= Step) places.Add(Vector3.Lerp(places[^1], place, Step / distance));
        return [.. places];
    }
}
