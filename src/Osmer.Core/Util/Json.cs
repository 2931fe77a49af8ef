using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Util;

/// <summary>The one way to read and write JSON: dates stay texts, and every value can be bound to a text field.</summary>
public static class Json
{
    // When reading, a JSON null leaves the field at its default.
    private static readonly JsonSerializer Lenient = Create(NullValueHandling.Ignore, new JsonTextConverter());
    private static readonly JsonSerializer Exact = Create(NullValueHandling.Ignore, new JsonTextConverter(), new JsonExactNamesConverter());
    private static readonly JsonSerializer Writer = Create(NullValueHandling.Include);

    /// <summary>Reads a text into a token tree; throws <see cref="JsonException"/> when it is no JSON.</summary>
    public static JToken Parse(string text)
    {
        using var reader = Open(text);
        var token = JToken.ReadFrom(reader);
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException("There is more text after the JSON value.");
        }
        return token;
    }

    /// <summary>Reads a text into an object, or nothing when it holds none.</summary>
    public static JObject? ParseObject(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try { return Parse(text) as JObject; }
        catch (JsonException) { return null; }
    }

    /// <summary>Reads a record; member names may differ in letter case.</summary>
    public static T? Read<T>(string text) => Read<T>(text, Lenient);

    /// <summary>Reads a record whose members must be spelled exactly as its fields.</summary>
    public static T? ReadExact<T>(string text) => Read<T>(text, Exact);

    public static string Write(object? value, bool indented = false)
    {
        using var text = new StringWriter { NewLine = "\n" };
        using (var writer = new JsonTextWriter(text) { Formatting = indented ? Formatting.Indented : Formatting.None })
            Writer.Serialize(writer, value);
        return text.ToString();
    }

    /// <summary>The text of one value: a string without quotes, anything else as it stands in JSON.</summary>
    public static string TextOf(JToken? token) => token switch
    {
        null => "null",
        JValue { Type: JTokenType.String } value => (string)value!,
        _ => token.ToString(Formatting.None),
    };

    private static T? Read<T>(string text, JsonSerializer serializer)
    {
        using var reader = Open(text);
        return serializer.Deserialize<T>(reader);
    }

    internal static JsonTextReader Open(string text) =>
        new(new StringReader(text)) { DateParseHandling = DateParseHandling.None };

    private static JsonSerializer Create(NullValueHandling nulls, params JsonConverter[] converters) =>
        JsonSerializer.Create(new JsonSerializerSettings
        {
            DateParseHandling = DateParseHandling.None,
            NullValueHandling = nulls,
            ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
            Converters = converters,
        });
}
