using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>Colours as texts of hexadecimal digits, two for each channel.</summary>
public static class HexConverter
{
    public static string ColorToHex(Colour color) => string.Concat(
        new[] { color.R, color.G, color.B, color.A }.Select(channel => ((int)MathF.Round(Math.Clamp(channel, 0f, 1f) * 255)).ToString("X2", CultureInfo.InvariantCulture)));

    /// <summary>Reads "#RRGGBB" or "0xRRGGBBAA", with any of the signs or none.</summary>
    [Offered]
    public static Colour HexToColor(string hex) => Colour.FromHex(hex.Replace("0x", "").Replace("#", ""));
}
