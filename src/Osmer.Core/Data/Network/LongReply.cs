using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A successful answer with a long list, of which only one object at a time stands in memory.</summary>
internal sealed class LongReply
{
    private const string List = "list";

    private readonly string text;

    private LongReply(string text, int count) => (this.text, Count) = (text, count);

    public int Count { get; }

    /// <summary>The same answers as <see cref="ServerReply.Successful"/> takes; a text that breaks off is none of them.</summary>
    public static LongReply? Successful(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try
        {
            var (isSuccess, count) = (false, 0);
            foreach (var reader in Members(text))
            {
                if ((string)reader.Value! == "code")
                    isSuccess = reader.Read() && reader is { TokenType: JsonToken.Integer, Value: 0L };
                else if ((string)reader.Value! != List)
                    reader.Skip();
                else if (reader.Read() && reader.TokenType == JsonToken.StartArray)
                    count = CountObjects(reader);
            }

            return isSuccess ? new LongReply(text, count) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The list's objects, read anew each time.</summary>
    public IEnumerable<JObject> Objects()
    {
        foreach (var reader in Members(text))
        {
            if ((string)reader.Value! != List)
            {
                reader.Skip();
                continue;
            }

            if (!reader.Read() || reader.TokenType != JsonToken.StartArray) continue;
            while (reader.Read() && reader.TokenType != JsonToken.EndArray)
            {
                if (reader.TokenType == JsonToken.StartObject) yield return JObject.Load(reader);
                else reader.Skip();
            }
        }
    }

    private static int CountObjects(JsonReader reader)
    {
        var count = 0;
        while (reader.Read() && reader.TokenType != JsonToken.EndArray)
        {
            if (reader.TokenType == JsonToken.StartObject) count++;
            reader.Skip();
        }

        return count;
    }

    /// <summary>Stops at the name of each member; whoever gets it reads on to the end of the member's value.</summary>
    private static IEnumerable<JsonTextReader> Members(string text)
    {
        using var reader = Json.Open(text);
        if (!reader.Read() || reader.TokenType != JsonToken.StartObject) yield break;
        while (reader.Read() && reader.TokenType != JsonToken.EndObject)
            if (reader.TokenType == JsonToken.PropertyName) yield return reader;
        if (reader.TokenType != JsonToken.EndObject) throw new JsonReaderException("The text breaks off.");
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("There is more text after the JSON value.");
    }
}
