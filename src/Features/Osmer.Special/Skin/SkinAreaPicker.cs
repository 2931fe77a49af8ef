using System.Globalization;
using System.Numerics;

namespace Osmer.Special;

/// <summary>Finds the area of the skin under a finger by the colour that the mask has there.</summary>
public sealed class SkinAreaPicker(IEnumerable<veva_bzjg> rows)
{
    private const float Tolerance = 4.5f;

    private readonly List<(veva_bzjg Row, vector3 Colour)> areas =
        [.. rows.Where(row => IsNumber(row.r) && IsNumber(row.g) && IsNumber(row.b)).Select(row => (row, new BoneMarkPoint(row).startCol))];

    /// <summary>Where the rays go through, in pixels beside the finger: a touch on a border picks a neighbour.</summary>
    public static IReadOnlyList<Vector2> Offsets { get; } = [new(0, 0), new(0, 2), new(0, -2), new(2, 0), new(-2, 0)];

    /// <summary>The first area that one of the hits lies in. Anything but skin with a mask ends the search.</summary>
    public (veva_bzjg Row, Colour Colour)? Pick(IEnumerable<(SkinMask? Mask, Vector2 Coordinate)> hits)
    {
        foreach (var (mask, coordinate) in hits)
        {
            if (mask?.At(coordinate) is not { } colour) return null;
            if (colour != Colour.Black && Find(colour) is { } row) return (row, colour);
        }

        return null;
    }

    /// <summary>The area that a colour of the mask stands for.</summary>
    public veva_bzjg? Find(Colour colour) =>
        areas.Find(area => IsNear(colour.R, area.Colour.x) && IsNear(colour.G, area.Colour.y) && IsNear(colour.B, area.Colour.z)).Row;

    private static bool IsNear(float sampled, double stored) => Math.Abs(MathF.Round(sampled * 255) - stored) <= Tolerance;

    private static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out _);
}
