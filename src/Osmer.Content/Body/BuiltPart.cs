using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>One part of the body, ready to be stored: its mesh and what the tables tell about it.</summary>
public sealed record BuiltPart(PartNaming Naming, string Tissue, Mesh Mesh)
{
    /// <summary>The point of the description that model files have as their origin: the middle of the figure.</summary>
    public static readonly Vector3 Origin = new(0, 835, 40);

    /// <summary>The small figure that tells the side of the body is the body at this size, about the origin.</summary>
    public const float SmallFigure = 0.15f;

    /// <summary>The viewer knows by this tag what is thin enough to be seen through.</summary>
    private const string GlassTag = "Glass";

    public BuiltPart(PartNaming naming, Part part, Mesh mesh) : this(naming, part.Tissue, mesh) => Tag = part.Glass ? GlassTag : "";

    /// <summary>It helps to teach and is no part of the body: a collision box, a frame line, a painted copy.</summary>
    public bool IsAid { get; init; }

    /// <summary>By this the viewer's modules know their own objects.</summary>
    public string Tag { get; init; } = "";

    /// <summary>Of an aid on an area: the sum of its normals.</summary>
    public Vector3 Facing { get; init; }

    /// <summary>Of a marker: the parts that lie over it, seen from outside, parted by commas.</summary>
    public string Covers { get; init; } = "";

    /// <summary>A PNG file that goes into the model file with it and is multiplied with its colours.</summary>
    public byte[]? Picture { get; init; }

    /// <summary>Where the part began and ended in height as it was described, before the body stood.</summary>
    public (float Lowest, float Highest) Described { get; init; } = (Mesh.Bounds.Min.Y, Mesh.Bounds.Max.Y);

    public string Name => Naming.Name;

    public string Set => Naming.Set;

    /// <summary>The group of parts that are shown and hidden together, such as the heads of one muscle; null for a part on its own.</summary>
    public string? Group => Naming.Group;

    /// <summary>Middle of the part, in the description's millimetres. Whole numbers, so that both levels of detail agree.</summary>
    public Vector3 Centre { get; } = Rounded(Mesh.Bounds.Centre);

    public Vector3 Size { get; } = Mesh.Bounds.Size;

    /// <summary>Place of the part's node in its model file: metres from the middle of the figure, x to the body's own left, z to the front.</summary>
    public Vector3 Position => (Centre - Origin) / 1000;

    private static Vector3 Rounded(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));
}
