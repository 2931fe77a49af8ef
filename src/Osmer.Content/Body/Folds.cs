using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>The furrows between folds that fill the surface of a ground, as those of the brain do: clefts a fold's breadth apart, which narrow towards their depth.</summary>
public sealed class Folds(Shape ground, Shape drawn, float breadth, float halfWidth, float depth, float cell, float unrest) : Shape
{
    /// <summary>How broad the floor of a furrow is against its top.</summary>
    private const float Floor = 0.5f;

    /// <summary>Grown when it is first needed: most readers of the description never come here.</summary>
    private readonly Lazy<Shape> pattern = new(() => new Sampled(new FoldGrowth(ground, drawn, breadth, cell, unrest), cell));

    public override Bounds Bounds => ground.Bounds;

    /// <summary>Works out the pattern before somebody asks for it.</summary>
    public void Grow() => _ = pattern.Value;

    public override float Distance(Vector3 point)
    {
        var below = -ground.Distance(point);
        // The pattern is costly: it is worked out only where furrows are.
        if (below < -breadth / 4) return -below;
        if (below > depth + breadth / 4) return below - depth;
        var aside = MathF.Acos(Math.Clamp(pattern.Value.Distance(point), -1, 1)) * breadth / (2 * MathF.PI);
        // Walls that lean apart are cut cleanly by any mesh; of a slit, or of the tip of a wedge, a coarse one leaves teeth.
        var wall = (1 - Floor) * halfWidth / depth;
        return -Blend.SoftMin((halfWidth - aside - below * wall) / MathF.Sqrt(1 + wall * wall), depth - below, halfWidth);
    }
}
