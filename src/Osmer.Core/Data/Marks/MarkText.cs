using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Reads every text of a mark, whether it comes from the host, the server or a local row.</summary>
public static class MarkText
{
    /// <summary>The JSON in a text, or nothing. In stored marks backslashes may stand for quotes, or quotes are still escaped.</summary>
    public static JToken? Read(string? text) => string.IsNullOrWhiteSpace(text)
        ? null
        : TryParse(text) ?? TryParse(text.Replace('\\', '"')) ?? TryParse(text.Replace("\\\"", "\""));

    /// <summary>A member that holds JSON either as it is or as a text.</summary>
    public static JToken? Open(JToken? member) => member is JValue value ? Read(value.Value as string) : member;

    /// <summary>A member as a text: strings as they are, what is missing empty.</summary>
    public static string Of(JToken? member) => member is null or { Type: JTokenType.Null } ? "" : Json.TextOf(member);

    private static JToken? TryParse(string text)
    {
        try { return Json.Parse(text); }
        catch (Newtonsoft.Json.JsonException) { return null; }
    }
}
