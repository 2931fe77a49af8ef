using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Reads a list of records of which some may be damaged, or made to harm: whatever is wrong with one costs no other.</summary>
/// <param name="text">JSON.</param>
/// <param name="most">So many names, values and brackets are read: each takes many times the memory of its letter.</param>
internal sealed class RecordList(string text, int most = int.MaxValue)
{
    /// <summary>Files and replies hold a record some levels deep, and no reader follows more than 64.</summary>
    public const int MostLevels = 32;

    /// <summary>What is deeper would take more memory than the text itself.</summary>
    private const int DeepestRead = 10_000;

    private int left = most;

    /// <summary>A member as a text, whatever somebody has written there.</summary>
    public static string? TextOf(JToken? member) => (member as JValue)?.Value?.ToString();

    /// <summary>The records that can be read, and whether that is all there is.</summary>
    public (List<JObject> Records, bool IsAll) Read()
    {
        try
        {
            using var reader = Open(text);
            if (!reader.Read() || reader.TokenType != JsonToken.StartArray) return ([], false);
            var (records, isAll) = (new List<JObject>(), true);
            while (ReadOn(reader) != JsonToken.EndArray)
            {
                if (ReadRecord(reader) is { } record) records.Add(record);
                else isAll = false;
            }

            return (records, isAll);
        }
        catch (JsonException)
        {
            return ([.. Pieces().Select(ReadPiece).OfType<JObject>()], false);
        }
    }

    private static JsonTextReader Open(string text) => new(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = DeepestRead };

    /// <summary>Each record begins with a line of its own, as the server lays it, so one damaged byte costs one record.</summary>
    private IEnumerable<string> Pieces() => text.ReplaceLineEndings("\n").Split("\n  {\n").Skip(1).Select(record => "{\n" + record);

    private JObject? ReadPiece(string piece)
    {
        try
        {
            using var reader = Open(piece);
            ReadOn(reader);
            return ReadRecord(reader);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private JsonToken ReadOn(JsonTextReader reader) =>
        left-- > 0 && reader.Read() ? reader.TokenType : throw new JsonReaderException("The text breaks off, or is too long.");

    /// <summary>Nothing for what is no object, or too deep; the reader stands at its end in any case.</summary>
    private JObject? ReadRecord(JsonTextReader reader)
    {
        if (reader.TokenType != JsonToken.StartObject)
        {
            reader.Skip();
            return null;
        }

        using var record = new JTokenWriter();
        record.WriteToken(reader, writeChildren: false);
        var (top, isTooDeep) = (reader.Depth, false);
        do
        {
            ReadOn(reader);
            isTooDeep |= reader.Depth - top > MostLevels;
            if (!isTooDeep && reader.TokenType != JsonToken.Comment) record.WriteToken(reader, writeChildren: false);
        }
        while (reader.Depth > top);
        return isTooDeep ? null : (JObject?)record.Token;
    }
}
