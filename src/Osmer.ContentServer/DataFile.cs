using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>Reads a JSON file of the server's folder at each request, so that it can be edited while the server runs.</summary>
internal sealed class DataFile(string folder, string name)
{
    private readonly string path = Path.Combine(folder, name);

    /// <summary>The objects of the file's list, each read when it is asked for; none when there is no file.</summary>
    public IEnumerable<JObject> Items()
    {
        if (!File.Exists(path)) yield break;
        using var reader = new JsonTextReader(new StreamReader(OrdinaryFile.OpenRead(path))) { DateParseHandling = DateParseHandling.None };
        if (Next(reader) != JsonToken.StartArray) throw Broken("it doesn't begin with one");
        while (Next(reader) != JsonToken.EndArray)
        {
            if (reader.TokenType == JsonToken.None) throw Broken("it breaks off");
            if (reader.TokenType == JsonToken.StartObject) yield return Load(reader);
            else reader.Skip();
        }
    }

    private JsonToken Next(JsonTextReader reader)
    {
        try { return reader.Read() ? reader.TokenType : JsonToken.None; }
        catch (JsonException error) { throw Broken(error.Message); }
    }

    private JObject Load(JsonTextReader reader)
    {
        try { return JObject.Load(reader); }
        catch (JsonException error) { throw Broken(error.Message); }
    }

    private InvalidDataException Broken(string reason) => new($"{path} holds no list of objects: {reason}");
}
