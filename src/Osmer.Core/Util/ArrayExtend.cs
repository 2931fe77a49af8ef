namespace Osmer.Core.Util;

/// <summary>Finds texts in lists.</summary>
[Offered]
public static class ArrayExtend
{
    /// <summary>The first item that contains the value anywhere, or -1.</summary>
    public static int IndexOfFromItemIndexOf(this string[] texts, string value) =>
        Array.FindIndex(texts, text => text.Contains(value, StringComparison.Ordinal));
}
