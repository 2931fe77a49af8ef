using System.Numerics;
using Osmer.Content.Parts;

namespace Osmer.Content.Motion;

/// <summary>A stretch of a clip that the viewer opens by its number: a movement of one joint, or an analysis, a stage of it, or a joint in that stage.</summary>
public sealed record Animation(string Number, Naming Name, Clip Clip)
{
    /// <summary>The part set that holds the clip.</summary>
    public string ClipSet { get; init; } = Number;

    public float Start { get; init; }

    public float End { get; init; } = Clip.Length;

    /// <summary>The angles from which it is seen.</summary>
    public Vector3 Seen { get; init; }

    public Naming Text { get; init; } = new("", "");

    /// <summary>What is measured in it.</summary>
    public Angle? Angle { get; init; }

    /// <summary>The range to tell in place of the one that the clip shows.</summary>
    public Naming? FullRange { get; init; }

    /// <summary>Prime movers, synergists and antagonists, by the viewer's names.</summary>
    public IReadOnlyList<List<string>> Roles { get; init; } = [];

    public IReadOnlyList<Animation> Children { get; init; } = [];
}
