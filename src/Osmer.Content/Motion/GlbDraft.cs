using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Osmer.Content.Motion;

/// <summary>A binary glTF file while it is put together: numbers go in one after another, the description last.</summary>
public sealed class GlbDraft
{
    public const int Float = 5126, Byte = 5121, Short = 5123, Integer = 5125;

    private const uint Magic = 0x46546C67, Version = 2, JsonChunk = 0x4E4F534A, BinaryChunk = 0x004E4942;

    private readonly List<byte> data = [];
    private readonly JsonArray accessors = [], views = [];

    public static JsonArray List(IEnumerable<JsonNode> nodes) => new([.. nodes]);

    public static JsonArray List(IEnumerable<int> numbers) => List(numbers.Select(number => JsonValue.Create(number)));

    public static JsonArray List(Vector3 v) => new(v.X, v.Y, v.Z);

    /// <summary>Adds so many items, and tells the number of their accessor.</summary>
    /// <param name="values">The items, each of one or several values.</param>
    /// <param name="type">What the format calls one item.</param>
    /// <param name="component">The kind of its numbers.</param>
    /// <param name="count">How many items there are.</param>
    /// <param name="span">The least and the greatest item, where the format wants them.</param>
    public int Put<T>(T[] values, string type, int component, int count, (JsonArray Least, JsonArray Most)? span = null) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes<T>(values);
        views.Add(new JsonObject { ["buffer"] = 0, ["byteOffset"] = data.Count, ["byteLength"] = bytes.Length });
        data.AddRange(bytes);
        var accessor = new JsonObject { ["bufferView"] = views.Count - 1, ["componentType"] = component, ["count"] = count, ["type"] = type };
        if (component == Byte) accessor["normalized"] = true;
        if (span is var (least, most)) (accessor["min"], accessor["max"]) = (least, most);
        accessors.Add(accessor);
        return accessors.Count - 1;
    }

    /// <summary>Writes the file; its scene consists of the roots.</summary>
    public void Write(string path, JsonObject description, IEnumerable<int> roots)
    {
        description["asset"] = new JsonObject { ["version"] = "2.0", ["generator"] = "Osmer.Content" };
        description["scene"] = 0;
        description["scenes"] = new JsonArray(List(roots) is { Count: > 0 } nodes ? new JsonObject { ["nodes"] = nodes } : new JsonObject());
        (description["accessors"], description["bufferViews"]) = (accessors, views);
        description["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = data.Count });
        var json = JsonSerializer.SerializeToUtf8Bytes(description);
        json = [.. json, .. Enumerable.Repeat((byte)' ', -json.Length & 3)];
        Engine.SafeFile.Write(path, file =>
        {
            foreach (var word in (uint[])[Magic, Version, (uint)(28 + json.Length + data.Count), (uint)json.Length, JsonChunk]) file.Write(word);
            file.Write(json);
            file.Write(data.Count);
            file.Write(BinaryChunk);
            file.Write(CollectionsMarshal.AsSpan(data));
        });
    }
}
