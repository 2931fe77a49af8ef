using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>A part that moves: as a whole with one joint, or each vertex with up to four bones, by shares that make one.</summary>
public sealed record RiggedPart(BuiltPart Built)
{
    /// <summary>No vertex follows more bones than this.</summary>
    public const int MostBones = 4;

    /// <summary>The only joint that the part follows, as bones do; -1 for those that bend.</summary>
    public int Carrier { get; init; } = -1;

    /// <summary>
    /// For each vertex the slices of its strands and, counted on behind them, joints; without a strand joints alone.
    /// A part without these and without a carrier stands still.
    /// </summary>
    public (int Bone, float Share)[][] Follows { get; init; } = [];

    /// <summary>One along its middle, behind it perhaps that of the muscle whose tendon it ends in; or one along either edge; none for what follows joints alone.</summary>
    public Strand[] Strands { get; init; } = [];
}
