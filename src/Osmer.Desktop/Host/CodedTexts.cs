using Newtonsoft.Json.Linq;
using Osmer.Core.Util;

namespace Osmer.Desktop.Host;

/// <summary>Finds the hex-coded texts in a message and decodes them, for people who read along.</summary>
public static class CodedTexts
{
    public static JToken? Decode(JToken? data)
    {
        switch (data)
        {
            case JObject members:
                return new JObject(members.Properties().Select(member => new JProperty(member.Name, Decode(member.Value))));
            case JArray items:
                return new JArray(items.Select(Decode));
            case JValue { Type: JTokenType.String } text:
                return Decode((string)text!);
            default:
                return data;
        }
    }

    /// <summary>Decodes a text that is surely coded; a plain number or word stays as it is.</summary>
    private static string Decode(string text)
    {
        var looksCoded = text.Length >= 4 && text.Split('_').All(part => part.Length is >= 1 and <= 4 && part.All(char.IsAsciiHexDigitUpper));
        if (!looksCoded) return text;
        var decoded = HexText.Decode(text);
        return text.Contains('_') || IsChinese(decoded[0]) && !text.All(char.IsAsciiDigit) ? decoded : text;
    }

    private static bool IsChinese(char character) => character is >= '\u2E80' and <= '\u9FFF';
}
