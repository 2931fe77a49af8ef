using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>Reads values from texts; what can't be read is 0 or false.</summary>
public static class StringExtend
{
    public static bool ToBool(this string? text) =>
        bool.TryParse(text, out var flag) ? flag : uint.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) && number != 0;

    public static float ToFloat(this string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static int ToInt32(this string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    [Offered]
    public static long ToLong(this string? text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The items between the separators, empty ones too; nothing for an empty text.</summary>
    public static string[]? ToStringArray(this string? text, char separator) => string.IsNullOrEmpty(text) ? null : text.Split(separator);

    public static int[]? ToIntArray(this string? text, char separator) =>
        text.ToStringArray(separator) is { } items ? Array.ConvertAll(items, item => item.ToInt32()) : null;
}
