using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Shapes joined one after the other: added, cut away or kept in common, each with its own softness in millimetres.
/// Scoring leaves a shallow groove where the surface of the other shape passes: sutures, fissures.</summary>
public sealed class Blend : Shape
{
    public enum Join { Add, Cut, Keep, Score }

    private readonly record struct Step(Join Join, Shape Shape, float Softness, float Depth, Bounds Box);

    /// <summary>What has been put so far, still without boxes; none where it is the near part of another.</summary>
    private List<Step>? open = [];
    private Step[]? boxed;

    public override Bounds Bounds
    {
        get
        {
            var box = Bounds.Empty;
            foreach (ref readonly var step in Steps.AsSpan())
            {
                if (step.Join == Join.Add)
                    box = box.With(step.Box.Grown(step.Softness / 4));
                else if (step.Join == Join.Keep)
                    box = new Bounds(Vector3.Max(box.Min, step.Box.Min), Vector3.Min(box.Max, step.Box.Max));
            }
            return box;
        }
    }

    /// <summary>Their boxes are asked for only now, for a shape may have to be worked out for that.</summary>
    private Step[] Steps => boxed ?? (boxed = [.. open!.Select(step => step with { Box = step.Shape.Bounds })]);

    public bool IsEmpty => open is null ? boxed!.Length == 0 : open.Count == 0;

    /// <summary>What all else has been put to.</summary>
    public Shape First => open is null ? boxed![0].Shape : open[0].Shape;

    public override IEnumerable<Vector3> Ends => Steps.Where(step => step.Join == Join.Add).SelectMany(step => step.Shape.Ends)
        .Where(end => Array.TrueForAll(Steps, step => step.Join != Join.Keep || step.Shape.Distance(end) < 0));

    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses =>
        Array.TrueForAll(Steps, step => step is { Join: Join.Add, Shape.Courses: not null }) ? [.. Steps.SelectMany(step => step.Shape.Courses!)] : null;

    public override IReadOnlyList<IReadOnlyList<float[]>>? Strips =>
        Array.TrueForAll(Steps, step => step is { Join: Join.Add, Shape.Strips: not null }) ? [.. Steps.SelectMany(step => step.Shape.Strips!)] : null;

    public override Shape? Core(float thickness)
    {
        var core = new Blend();
        foreach (ref readonly var step in Steps.AsSpan())
        {
            if (step.Join == Join.Add && step.Shape.Core(thickness) is { } middle) core.Put(Join.Add, middle, 0);
        }
        return core.IsEmpty ? null : core;
    }

    public void Put(Join join, Shape shape, float softness, float depth = 0)
    {
        open ??= [.. boxed!];
        boxed = null;
        open.Add(new Step(join, shape, softness, depth, default));
    }

    /// <summary>Replaces all so far by one shape made from it.</summary>
    public void Wrap(Func<Shape, Shape> maker)
    {
        var before = new Blend();
        (before.open, before.boxed) = (open, boxed);
        (open, boxed) = ([], null);
        Put(Join.Add, maker(before), 0);
    }

    public override float Distance(Vector3 point)
    {
        var distance = float.MaxValue;
        foreach (ref readonly var step in Steps.AsSpan())
        {
            if (step.Join != Join.Add || step.Box.Away(point) < distance + step.Softness)
                distance = Joined(distance, step, step.Shape.Distance(point));
        }
        return distance;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        // Two distances can close in on each other by twice the radius at most; the rest is slack for shapes that are not exact.
        var closing = radius * 2.3f;
        var steps = Steps;
        Span<int> kept = stackalloc int[steps.Length];
        var count = 0;
        var distance = float.MaxValue;
        for (var i = 0; i < kept.Length; i++)
        {
            ref readonly var step = ref steps[i];
            var reach = closing + step.Softness;
            if (step.Join == Join.Add && step.Box.Away(centre) > distance + reach) continue;
            var own = step.Shape.Distance(centre);
            var matters = step.Join switch
            {
                Join.Add => own < distance + reach,
                Join.Cut => -own > distance - reach,
                Join.Score => MathF.Abs(own) < reach && MathF.Abs(distance) < reach + step.Depth,
                _ => own > distance - reach,
            };
            if (!matters) continue;
            if (step.Join == Join.Add && own < distance - reach) count = 0;
            kept[count++] = i;
            distance = Joined(distance, step, own);
        }

        if (count == 1 && steps[kept[0]] is { Join: Join.Add } only) return only.Shape.Near(centre, radius);
        var near = new Step[count];
        for (var i = 0; i < count; i++) near[i] = steps[kept[i]] with { Shape = steps[kept[i]].Shape.Near(centre, radius) };
        return new Blend { open = null, boxed = near };
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        Fibre? best = null;
        var nearest = float.MaxValue;
        foreach (ref readonly var step in Steps.AsSpan())
        {
            if (step.Join is Join.Add or Join.Keep && step.Shape.Distance(point) is var distance && distance < nearest && step.Shape.FibreAt(point) is { } fibre)
                (best, nearest) = (fibre, distance);
        }
        return best;
    }

    private static float Joined(float distance, in Step step, float own) => step.Join switch
    {
        Join.Add => SoftMin(distance, own, step.Softness),
        Join.Cut => -SoftMin(-distance, own, step.Softness),
        Join.Score => MathF.Abs(own) < step.Softness ? distance + step.Depth * Groove(own / step.Softness) : distance,
        _ => -SoftMin(-distance, -own, step.Softness),
    };

    private static float Groove(float side) => (1 - side * side) * (1 - side * side);

    /// <summary>The smaller of two, rounded where they are closer than the softness, exact elsewhere.</summary>
    public static float SoftMin(float a, float b, float softness)
    {
        var overlap = softness - MathF.Abs(a - b);
        var least = MathF.Min(a, b);
        return overlap <= 0 ? least : least - overlap * overlap / (4 * softness);
    }
}
