namespace Osmer.Core.Util;

/// <summary>Small text tools that the data layer and the features share.</summary>
public static class StringUtils
{
    /// <summary>Reads a hex-coded text of the host; a part that is no character becomes "?".</summary>
    public static string HexStringToString(string? hs)
    {
        osmer_log.osmer_write_log($"16 to str---{hs}");
        return string.IsNullOrEmpty(hs) ? "" : HexText.Decode(hs);
    }

    public static string StringToHexString(string? input) => Osmer_DirFiles.ToSixteen(input) ?? "";

    /// <summary>The value's text without any double quote.</summary>
    public static string ToStr(object? value) => value?.ToString()?.Replace("\"", "") ?? "";

    /// <summary>True for nothing, for blanks and for the word "null", by which servers mean nothing.</summary>
    public static bool isNull(object? value) => value?.ToString()?.Trim() is null or "" or "null";

    /// <summary>Shortens a title to <paramref name="length"/> units, the last three of them dots.</summary>
    public static string TransBref(int length, string text) =>
        text.Length > length ? text[..Math.Max(0, length - 3)] + "..." : text;

    /// <summary>The pairs as the tail of a query, each with a leading "&amp;".</summary>
    [Offered]
    public static string parseParams(IReadOnlyDictionary<string, string> pairs) =>
        string.Concat(pairs.Select(pair => $"&{pair.Key}={pair.Value}"));

    [Offered]
    public static string GetPlatform() => "android";

    [Offered]
    public static string ToSixteen(string input, bool ignoreEditor = false) => StringToHexString(input);
}
