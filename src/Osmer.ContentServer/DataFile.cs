using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Reads a JSON file of the server's folder at each request, so that it can be edited while the server runs.</summary>
internal sealed class DataFile(string folder, string name)
{
    private readonly string path = Path.Combine(folder, name);

    /// <summary>The objects of the file's list; none when there is no file.</summary>
    public IReadOnlyList<JObject> Items()
    {
        if (!File.Exists(path)) return [];
        using var reader = new JsonTextReader(File.OpenText(path)) { DateParseHandling = DateParseHandling.None };
        try { return [.. JArray.Load(reader).OfType<JObject>()]; }
        catch (JsonException error) { throw new InvalidDataException($"{path} holds no list of objects: {error.Message}"); }
    }
}
