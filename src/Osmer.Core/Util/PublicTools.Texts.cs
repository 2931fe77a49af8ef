/*
 * Turns colours, versions and loosely typed values into texts or back, independently of the
 * system's culture. Both public version checks go through CompareVersions, which yields null for
 * an unreadable version, and a comparison with null is false. GetTypeValue matches type name and
 * text together, so empty text gets a default before any parsing.
 */
using System.Globalization;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    /// <summary>
    /// Alpha is dropped and shares outside 0 to 1 are clamped; 0.5 becomes 127.5, rounds to 128 and
    /// is written "80".
    /// </summary>
    [Offered]
    public static string Color2Color32(Colour colour) =>
        "#" + string.Concat(((float[])[colour.R, colour.G, colour.B]).Select(share => $"{(int)MathF.Round(Math.Clamp(share, 0, 1) * 255):X2}"));

    /// <summary>Reads a colour as HTML writes it; what can't be read is clear.</summary>
    [Offered]
    public static Colour Color322Color(string text)
    {
        if (text.StartsWith('#')) return Colour.TryFromHex(text[1..], out var colour) ? colour : Colour.Clear;
        // Text without "#" counts as a colour name; an unknown name gives zero for all four
        // shares.
        var named = System.Drawing.Color.FromName(text);
        return new Colour(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f);
    }

    [Offered]
    public static bool isNoLowerTargetVersion(string version, string target) => CompareVersions(version, target) >= 0;

    [Offered]
    public static bool version_is_larger(string version, string other) => CompareVersions(version, other) > 0;

    /// <summary>The value as a Boolean, Int32, Int64 or String.</summary>
    [Offered]
    public static object GetTypeValue(string typeName, object? value) => (typeName.Replace("System.", ""), $"{value}") switch
    {
        ("Boolean", var text) => text.Length > 0 && bool.Parse(text),
        ("Int64", "") => 0L,
        ("String", var text) => text,
        (_, "") => 0,
        ("Int32", var text) => int.Parse(text, CultureInfo.InvariantCulture),
        ("Int64", var text) => long.Parse(text, CultureInfo.InvariantCulture),
        _ => "",
    };

    /// <summary>Nothing unless both have three numbers.</summary>
    private static int? CompareVersions(string first, string second) => VersionOf(first) is { } one && VersionOf(second) is { } other ? one.CompareTo(other) : null;

    private static Version? VersionOf(string version) => Version.TryParse(string.Join('.', version.Split('.').Take(3)), out var read) && read.Build >= 0 ? read : null;
}
