using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>A place where the body bends: its centre at rest, and for each movement the axis about which that turns it.</summary>
public sealed record Joint(string Name, int Parent, Vector3 Centre, IReadOnlyDictionary<string, Vector3> Axes, string[] Carries)
{
    /// <summary>L or R; none in the middle of the body.</summary>
    public char? Side { get; init; }

    /// <summary>The only parts and files that hold on to its bones, for a limb that hangs beside others; empty for all.</summary>
    public string[] Holds { get; init; } = [];

    /// <summary>It doesn't turn: its axes are the ways that it goes, and their degrees millimetres.</summary>
    public bool Slides { get; init; }

    /// <summary>Bands around it hold long tendons down, so these bend close to it.</summary>
    public bool HasBands { get; init; }

    /// <summary>
    /// How thick its bones are, in millimetres from the axis, for the tendons that are drawn over them;
    /// by default a tendon keeps the distance that it has at rest.
    /// </summary>
    public float Round { get; init; } = float.MaxValue;

    /// <summary>So far from the joint, in millimetres, a muscle may leave the bone along which it lies, to run straight over the bent joint.</summary>
    public float Free { get; init; }

    /// <summary>How the skin behind it folds when it bends far; none where that is no matter.</summary>
    public SkinFold? Fold { get; init; }

    /// <summary>As it turns it also goes this way, by so many millimetres for each degree.</summary>
    public Vector3 Yields { get; init; }

    /// <summary>The points with which its bones touch the ground.</summary>
    public Vector3[] Sole { get; init; } = [];

    /// <summary>Ligaments and cartilage lie right on their bones, so no other limb can be taken for theirs.</summary>
    public bool MayHold(Part part) => !IsNamed(part, "!") && (part.Tissue is "ligament" or "cartilage" || IsOnLimb(part));

    /// <summary>Whether a part lies on the same limb rather than on one that only hangs beside it.</summary>
    public bool IsOnLimb(Part part) => Array.TrueForAll(Holds, name => name[0] == '!') || IsNamed(part, "");

    /// <summary>Whether the part or its file stands behind this mark.</summary>
    private bool IsNamed(Part part, string mark) => part.Groups.Prepend(part.Name).Any(name => Holds.Contains(mark + name));

    /// <summary>The same joint on the right. Turns are mirrored too: what bends the left arm forward bends the right one forward.</summary>
    public Joint Mirrored(string name, int parent) => this with
    {
        Name = name,
        Parent = parent,
        Side = 'R',
        Carries = [],
        Centre = Centre with { X = -Centre.X },
        Sole = Array.ConvertAll(Sole, point => point with { X = -point.X }),
        Axes = Axes.ToDictionary(axis => axis.Key, axis => new Vector3(axis.Value.X, -axis.Value.Y, -axis.Value.Z)),
    };
}
