namespace Osmer.Viewer.Models;

/// <summary>The looks that the parts of a template can take; a missing one can't be put on.</summary>
public sealed record PartMaterials
{
    public static readonly PartMaterials Standard = new()
    {
        Normal = PartLook.Own,
        Translucent = PartLook.Own.Faded(),
        Highlight = PartLook.Own.Highlighted(Colour("selected")),
        PrimeMover = PartLook.Own.Dyed(Colour("primeMover")),
        Synergist = PartLook.Own.Dyed(Colour("synergist")),
        Antagonist = PartLook.Own.Dyed(Colour("antagonist")),
        Stabiliser = PartLook.Own.Dyed(Colour("stabiliser")),
        Lengthening = PartLook.Own.Dyed(Colour("lengthening")),
        Shortening = PartLook.Own.Dyed(Colour("shortening")),
    };

    /// <summary>The box of a landmark is tinted and see-through: it shows where to tap, and what is painted below it.</summary>
    private static readonly PartMaterials Box = Standard with { Normal = PartLook.Own.Faded(0.82f) };

    /// <summary>The pain area of a trigger point often lies over its own muscle.</summary>
    private static readonly PartMaterials Pain = Standard with { Normal = PartLook.Own.Faded(0.6f) };

    /// <summary>A sac is thin: one sees what it holds, and alone both of its walls.</summary>
    private static readonly PartMaterials Glass = Standard with { Normal = PartLook.Own.Faded(0.5f), Highlight = Standard.Highlight!.Value.Faded(0.5f) with { ShinesThrough = false } };

    public PartLook? Normal { get; init; }

    public PartLook? Translucent { get; init; }

    public PartLook? Highlight { get; init; }

    public PartLook? PrimeMover { get; init; }

    public PartLook? Synergist { get; init; }

    public PartLook? Antagonist { get; init; }

    public PartLook? Stabiliser { get; init; }

    public PartLook? Lengthening { get; init; }

    public PartLook? Shortening { get; init; }

    /// <summary>The looks of a part that its file has tagged so.</summary>
    public static PartMaterials Of(string tag) => tag switch { SceneTYPE.ALL_BONE_Form => Box, "CfdPain" => Pain, "Glass" => Glass, _ => Standard };

    private static Colour Colour(string role) => Design.PartColour(role) ?? throw new KeyNotFoundException($"The design has no colour '{role}' for parts.");
}
