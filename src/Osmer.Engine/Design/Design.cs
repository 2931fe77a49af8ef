using System.Text.Json;

namespace Osmer.Engine;

/// <summary>What the design's file says for the whole program, whatever the look: colours on the body, pens, fonts, times of motion.</summary>
public static class Design
{
    private static readonly JsonElement Values = DesignFile.Read(Path.Combine(UiFolder.Find(), "theme.json"));

    /// <summary>How much of a faded part is left to see.</summary>
    public static float FadedAlpha { get; } = Values.GetProperty("model").GetProperty("fadedAlpha").GetSingle();

    /// <summary>The colours of the pens.</summary>
    public static IReadOnlyList<Colour> Pens { get; } = [.. Values.GetProperty("pens").EnumerateArray().Select(pen => Colour.FromHex(pen.GetString()!))];

    /// <summary>Names the body: headings and questions. The first family that the system has counts.</summary>
    public static IReadOnlyList<string> SerifFonts { get; } = Families("body");

    /// <summary>Everything that one presses or reads at length.</summary>
    public static IReadOnlyList<string> SansFonts { get; } = Families("tool");

    /// <summary>The colour that parts take in a role, such as "selected" or "primeMover"; null when the design has no such role.</summary>
    public static Colour? PartColour(string role) =>
        Values.GetProperty("model").TryGetProperty(role, out var colour) && colour.ValueKind == JsonValueKind.String ? Colour.FromHex(colour.GetString()!) : null;

    /// <summary>How long a motion takes: "quick", "move", "leave", "page" or "cover".</summary>
    public static float Seconds(string motion) => Values.GetProperty("motion").GetProperty(motion).GetProperty("seconds").GetSingle();

    private static string[] Families(string font) => [.. Values.GetProperty("fonts").GetProperty(font).EnumerateArray().Select(family => family.GetString()!)];
}
