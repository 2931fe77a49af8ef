using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Tells by which of the builder's code a part is made, for the key of what is kept: after a change of that code, just what it makes is made anew.</summary>
public sealed class MeshCode
{
    /// <summary>Only what is made ring by ring needs them, only pieces of a surface, and only muscles.</summary>
    private static readonly string[] Rings = [nameof(Sweep), nameof(VesselTree)], Pieces = [nameof(Hem), nameof(Stitches)], Muscles = [nameof(MuscleTone)];

    /// <summary>What they give to a part stands in its key itself.</summary>
    private static readonly string[] Told = [nameof(Tissue), nameof(Posture), nameof(Bar), nameof(Area), nameof(BuiltPart)];

    private static readonly string[] All = [nameof(Description), nameof(MeshBuilder)];

    private readonly Lazy<string> forAll, forRings, forPieces, forMuscles;

    public MeshCode(BuilderCode code)
    {
        forAll = new(() => code.KeyOf(All, [.. Told, .. Rings, .. Pieces, .. Muscles]));
        (forRings, forPieces, forMuscles) = (Only(Rings), Only(Pieces), Only(Muscles));

        Lazy<string> Only(string[] types) => new(() => code.KeyOf(types, [.. Told, .. All]));
    }

    public static MeshCode Own { get; } = new(BuilderCode.Own);

    public string Of(Part part) => string.Concat([
        forAll.Value,
        part.Swept || part.Tails is not null || MeshBuilder.IsSwept(part) ? forRings.Value : "",
        part.Region is null ? "" : forPieces.Value,
        part.Tissue == "muscle" ? forMuscles.Value : "",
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
