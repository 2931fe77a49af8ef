using System.Globalization;
using System.Numerics;

namespace Osmer.Engine;

/// <summary>A colour as a screen shows it, each channel from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1f)
{
    public static readonly Colour White = new(1f, 1f, 1f);
    public static readonly Colour Black = new(0f, 0f, 0f);
    public static readonly Colour Clear = new(0f, 0f, 0f, 0f);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without a "#" before it.</summary>
    public static Colour FromHex(string text) =>
        TryFromHex(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour: RRGGBB or RRGGBBAA was expected.");

    public static bool TryFromHex(string? text, out Colour colour)
    {
        colour = default;
        var digits = (text ?? "").AsSpan().Trim().TrimStart('#');
        if (digits.Length is not (6 or 8)) return false;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;
        if (digits.Length == 6) value = (value << 8) | 0xFF;
        colour = new Colour((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>How bright it looks, from black (0) to white (1).</summary>
    public float Brightness => ((0.2126f * R) + (0.7152f * G) + (0.0722f * B)) * A;

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public static Colour Mix(Colour from, Colour to, float share) => new(
        from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);

    /// <summary>The channels as amounts of light, in which lighting is worked out; alpha stays as it is.</summary>
    internal Vector4 ToLight() => new(ToLight(R), ToLight(G), ToLight(B), A);

    private static float ToLight(float shown) =>
        shown <= 0.04045f ? shown / 12.92f : MathF.Pow((shown + 0.055f) / 1.055f, 2.4f);
}
