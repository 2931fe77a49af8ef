using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Tells by which of the builder's code a part is made, for the key of what is kept: after a change of that code, just what it makes is made anew.</summary>
public sealed class MeshCode
{
    /// <summary>Only what is made ring by ring needs them, only pieces of a surface, and only muscles.</summary>
    private static readonly string[] Rings = [nameof(Sweep), nameof(VesselTree)], Pieces = [nameof(Hem), nameof(Stitches)], Muscles = [nameof(MuscleTone)];

    /// <summary>What they give to a part stands in its key itself.</summary>
    private static readonly string[] Told = [nameof(Tissue), nameof(Finish), nameof(Posture), nameof(Bar), nameof(Area), nameof(BuiltPart)];

    private static readonly string[] All = [nameof(Description), nameof(MeshBuilder)];

    private readonly Lazy<string> forAll, forRings, forPieces, forMuscles, forPlacing;

    public MeshCode(BuilderCode code)
    {
        forAll = new(() => code.KeyOf(All, [.. Told, .. Rings, .. Pieces, .. Muscles]));
        (forRings, forPieces, forMuscles, forPlacing) = (Only(Rings), Only(Pieces), Only(Muscles), Only(nameof(Posture), nameof(Bar)));

        Lazy<string> Only(params string[] types) => new(() => code.KeyOf(types, [.. Told, .. All]));
    }

    public static MeshCode Own { get; } = new(BuilderCode.Own);

    /// <summary>For what is made in the place that the posture gives it; all else is made where it is described, and moved.</summary>
    public string Placing => forPlacing.Value;

    public string Of(Part part) => string.Concat([
        forAll.Value,
        part.Swept || part.Tails is not null || MeshBuilder.IsSwept(part) ? forRings.Value : "",
        part.Region is null ? "" : forPieces.Value,
        part.Tissue == "muscle" ? forMuscles.Value : "",
        part.Fibrous ? "fibrous" : "",
        .. ColoursOf(part).Select(colour => $"{colour}"),
    ]);

    private static IEnumerable<Vector3> ColoursOf(Part part)
    {
        yield return Tissue.Colour(part.Tissue);
        if (part.Fibrous) yield return Tissue.Tendon;
        foreach (var paint in part.Paints) yield return paint.Colour;
        if (part.Wall is { } wall) yield return wall.Colour;
    }
}
