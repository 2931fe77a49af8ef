using System.Globalization;
using System.Text;

namespace Osmer.Core.Util;

/// <summary>Codes a text for the host as the hexadecimal values of its UTF-16 units joined by "_", and reads it back.</summary>
public static class HexText
{
    private const char Separator = '_';
    private const char Unreadable = '?';

    public static string Encode(string text) =>
        string.Join(Separator, text.Select(unit => ((int)unit).ToString("X", CultureInfo.InvariantCulture)));

    /// <summary>Reads a coded text; a part that is no character becomes "?".</summary>
    public static string Decode(string coded)
    {
        var text = new StringBuilder();
        foreach (var part in coded.Split(Separator)) AppendPart(text, part);
        return ReplaceLoneSurrogates(text);
    }

    private static void AppendPart(StringBuilder text, string part)
    {
        if (!int.TryParse(part, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code)
            || code is < 0 or > 0x10FFFF)
        {
            text.Append(Unreadable);
        }
        else if (code <= char.MaxValue)
        {
            text.Append((char)code);
        }
        else
        {
            text.Append(char.ConvertFromUtf32(code));
        }
    }

    // Both halves of a character beyond the basic plane come as parts of their own, so only a half alone is bad.
    private static string ReplaceLoneSurrogates(StringBuilder text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                i++;
            else if (char.IsSurrogate(text[i]))
                text[i] = Unreadable;
        }
        return text.ToString();
    }
}
