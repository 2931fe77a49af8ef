/*
 * Builds the JSON description first and then writes it with the binary data behind it, in one
 * pass. The binary chunk holds one run per stream, each with the data of all parts in turn, and
 * after these the pictures. Json fills in the Start and Length of the streams, on which the sizes
 * in the file's header rest, so it has to run before anything is written. Accessors are numbered
 * by stream and then by part, and MeshOf counts on that order to find them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Writes parts as one binary glTF file: each a named node at its own centre, in metres, with colours at the vertices.</summary>
public static class GlbWriter
{
    private const uint Magic = 0x46546C67, Version = 2, JsonChunk = 0x4E4F534A, BinaryChunk = 0x004E4942;
    private const int Float = 5126, Byte = 5121, Integer = 5125, VertexTarget = 34962, IndexTarget = 34963;

    /// <summary>One kind of data at the vertices, or the triangles; each has its own run of bytes in the file.</summary>
    private sealed record Stream(string Name, string Type, int Component, int Target, Func<BuiltPart, byte[]> Bytes, int Size)
    {
        /// <summary>
        /// Both in bytes. Length grows while Json goes through the parts and serves meanwhile as
        /// the offset of the next part's data; Start is known only when all lengths are final.
        /// </summary>
        public long Start, Length;
    }

    public static void Write(string path, IReadOnlyCollection<BuiltPart> parts)
    {
        // Parts without triangles go before anything is numbered, so node i shows mesh i, and each
        // node is a root.
        BuiltPart[] solid = [.. parts.Where(part => part.Mesh.Triangles.Length > 0)];
        Write(path, solid, List(solid.Select(Node)), Enumerable.Range(0, solid.Length));
    }

    /// <summary>With nodes of the caller's own, which name the meshes of the parts by their index.</summary>
    public static void Write(string path, IReadOnlyList<BuiltPart> solid, JsonArray nodes, IEnumerable<int> roots)
    {
        // Made anew for each file, because Json adds to their lengths.
        var streams = Streams();
        // Must come before the sum below, which reads the lengths that this call fills in.
        var json = Json([.. solid], streams, nodes, roots);
        var length = streams.Sum(stream => stream.Length) + solid.Sum(PictureRoom);
        SafeFile.Write(path, file =>
        {
            file.Write(Magic);
            file.Write(Version);
            // The file's header takes 12 bytes and that of each chunk 8. The format keeps the size
            // in 32 bits, so a larger file throws here instead of getting a wrong size.
            file.Write(checked((uint)(12 + 8 + json.Length + 8 + length)));
            file.Write(json.Length);
            file.Write(JsonChunk);
            file.Write(json);
            file.Write((uint)length);
            file.Write(BinaryChunk);
            // Streams outside and parts inside, as in Json: the offsets there hold only for this
            // order.
            foreach (var stream in streams)
            {
                foreach (var part in solid) file.Write(stream.Bytes(part));
            }

            // Zeros fill each picture up to its room; a part without one writes nothing.
            foreach (var part in solid) file.Write([.. part.Picture ?? [], .. new byte[PictureRoom(part) - (part.Picture?.Length ?? 0)]]);
        });
    }

    /// <summary>
    /// The indices must stay last, since MeshOf takes all streams before them for attributes. Each
    /// size must be the bytes that one element really yields, such as 12 for three floats, or all
    /// later offsets are wrong.
    /// </summary>
    private static Stream[] Streams() =>
    [
        new("POSITION", "VEC3", Float, VertexTarget, part => Bytes(Array.ConvertAll(part.Mesh.Positions, p => Local(part, p))), 12),
        new("NORMAL", "VEC3", Float, VertexTarget, part => Bytes(part.Mesh.Normals), 12),
        new("TEXCOORD_0", "VEC2", Float, VertexTarget, part => Bytes(part.Mesh.Textures), 8),
        new("COLOR_0", "VEC4", Byte, VertexTarget, part => Bytes(part.Mesh.Colours.Zip(part.Mesh.Openness, Colour).ToArray()), 4),
        new("indices", "SCALAR", Integer, IndexTarget, part => Bytes(part.Mesh.Triangles), 4),
    ];

    /// <summary>
    /// Copies the values as they lie in memory, so their fields must be in the file's order; the
    /// format wants the low byte first.
    /// </summary>
    private static byte[] Bytes<T>(T[] values) where T : unmanaged => MemoryMarshal.AsBytes<T>(values).ToArray();

    /// <summary>
    /// The bounds in Accessor go through this too, so they fit the positions written.
    /// </summary>
    private static Vector3 Local(BuiltPart part, Vector3 point) => (point - part.Centre) / 1000;

    /// <summary>Vertex colours of this format are linear light, the kit's are as a screen shows them.
    /// The fourth value is free on opaque surfaces; the viewer takes it as the light that gets into hollows.</summary>
    internal static uint Colour(Vector3 shown, float openness)
    {
        // Openness needs to be from 0 to 1, as only the colours are clamped. It takes the highest
        // byte, which comes last in the file.
        var colour = (uint)MathF.Round(openness * 255) << 24;
        // Red goes into the lowest byte and so comes first. A shown value of 0.5 becomes 0.5^2.2 *
        // 255, rounded to 55.
        for (var i = 0; i < 3; i++)
            colour |= (uint)MathF.Round(MathF.Pow(Math.Clamp(shown[i], 0, 1), 2.2f) * 255) << (8 * i);
        return colour;
    }

    /// <summary>
    /// Besides giving the text, it sets Start and Length of the streams. It also takes the nodes
    /// into its own tree, and as a JSON node can have only one parent, a caller can't use the same
    /// array for a second file.
    /// </summary>
    private static byte[] Json(BuiltPart[] parts, Stream[] streams, JsonArray nodes, IEnumerable<int> roots)
    {
        var accessors = new JsonArray();
        foreach (var stream in streams)
        {
            foreach (var part in parts)
            {
                var count = stream.Target == IndexTarget ? part.Mesh.Triangles.Length : part.Mesh.Positions.Length;
                accessors.Add(Accessor(part, stream, Array.IndexOf(streams, stream), count));
                // Only after Accessor has read the old length as its offset: if the first part has
                // 100 vertices, the positions of the second begin at 1200.
                stream.Length += count * stream.Size;
            }
        }
        for (var i = 1; i < streams.Length; i++) streams[i].Start = streams[i - 1].Start + streams[i - 1].Length;

        // One material for each tissue, however many parts share it.
        Finish[] finishes = [.. parts.Select(part => part.Tissue).Distinct().Select(Finish.Of)];
        var root = new JsonObject
        {
            ["asset"] = new JsonObject { ["version"] = "2.0", ["generator"] = "Osmer.Content" },
            ["scene"] = 0,
            ["scenes"] = new JsonArray(new JsonObject { ["nodes"] = List(roots.Select(root => JsonValue.Create(root))) }),
            ["nodes"] = nodes,
            ["materials"] = List(finishes.Select(Material)),
            ["meshes"] = List(parts.Select((part, i) => MeshOf(part, i, parts.Length, streams, Array.FindIndex(finishes, finish => finish.Tissue == part.Tissue)))),
            ["accessors"] = accessors,
            ["bufferViews"] = List(streams.Select(stream =>
                new JsonObject { ["buffer"] = 0, ["byteOffset"] = stream.Start, ["byteLength"] = stream.Length, ["target"] = stream.Target })),
            ["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = streams.Sum(stream => stream.Length) }),
        };
        // Needs the finished tree, because it changes meshes and adds to the materials and views
        // already there.
        AddPictures(root, parts, streams.Sum(stream => stream.Length));
        var text = JsonSerializer.SerializeToUtf8Bytes(root);
        // The format wants every chunk to fill whole words.
        return [.. text, .. Enumerable.Repeat((byte)' ', -text.Length & 3)];
    }

    /// <summary>
    /// Rounds up to whole words: 10 bytes take 12, 12 stay 12, and no picture takes 0.
    /// </summary>
    private static int PictureRoom(BuiltPart part) => ((part.Picture?.Length ?? 0) + 3) & ~3;

    /// <summary>A part with a picture has a material of its own; the pictures lie behind all meshes.</summary>
    private static void AddPictures(JsonObject root, BuiltPart[] parts, long start)
    {
        JsonArray materials = root["materials"]!.AsArray(), views = root["bufferViews"]!.AsArray(), images = [], textures = [];
        // Numbered before the filter, so the index is still that of the part's mesh.
        foreach (var (index, part) in parts.Index().Where(entry => entry.Item.Picture is not null))
        {
            var material = Material(Finish.Of(part.Tissue));
            material["pbrMetallicRoughness"]!["baseColorTexture"] = new JsonObject { ["index"] = textures.Count };
            // Takes the place of the tissue's shared material; the count is read before the new
            // one is added, and so is its index.
            root["meshes"]![index]!["primitives"]![0]!["material"] = materials.Count;
            materials.Add(material);
            textures.Add(new JsonObject { ["source"] = images.Count });
            images.Add(new JsonObject { ["bufferView"] = views.Count, ["mimeType"] = "image/png" });
            // The view has the picture's true length, while the next start goes by the padded
            // room.
            views.Add(new JsonObject { ["buffer"] = 0, ["byteOffset"] = start, ["byteLength"] = part.Picture!.Length });
            start += PictureRoom(part);
        }

        // Without pictures the keys stay away, since the format allows no empty lists; with them
        // the buffer grows to the end of the last one.
        if (images.Count > 0) (root["images"], root["textures"], root["buffers"]![0]!["byteLength"]) = (images, textures, start);
    }

    private static JsonObject Accessor(BuiltPart part, Stream stream, int view, int count)
    {
        var accessor = new JsonObject { ["bufferView"] = view, ["byteOffset"] = stream.Length, ["componentType"] = stream.Component, ["count"] = count, ["type"] = stream.Type };
        // Makes readers take the bytes 0 to 255 as 0 to 1.
        if (stream.Component == Byte) accessor["normalized"] = true;
        // The format demands bounds for positions.
        if (stream.Name == "POSITION")
        {
            var box = part.Mesh.Bounds;
            accessor["min"] = Numbers(Local(part, box.Min));
            accessor["max"] = Numbers(Local(part, box.Max));
        }
        return accessor;
    }

    private static JsonObject Node(BuiltPart part, int index) => new()
    {
        ["name"] = part.Name,
        ["mesh"] = index,
        ["translation"] = Numbers(part.Position),
        ["extras"] = new JsonObject { ["tissue"] = part.Tissue, ["tag"] = part.Tag },
    };

    /// <summary>
    /// Makes a new object each time, so AddPictures can add a texture to its own without changing
    /// the shared one.
    /// </summary>
    internal static JsonObject Material(Finish finish) => new()
    {
        ["name"] = finish.Tissue,
        ["pbrMetallicRoughness"] = new JsonObject { ["metallicFactor"] = 0, ["roughnessFactor"] = finish.Roughness },
        ["extras"] = new JsonObject { ["fibrous"] = finish.Fibrous, ["relief"] = finish.Relief.ToString(), ["slender"] = finish.Slender },
    };

    private static JsonObject MeshOf(BuiltPart part, int index, int parts, Stream[] streams, int material)
    {
        var attributes = new JsonObject();
        // With 3 parts, the normals (stream 1) of part 2 are accessor 1 * 3 + 2 = 5.
        for (var i = 0; i < streams.Length - 1; i++) attributes[streams[i].Name] = i * parts + index;
        return new JsonObject
        {
            ["name"] = part.Name,
            ["primitives"] = new JsonArray(new JsonObject { ["attributes"] = attributes, ["indices"] = (streams.Length - 1) * parts + index, ["material"] = material }),
        };
    }

    private static JsonArray List(IEnumerable<JsonNode> nodes) => new([.. nodes]);

    private static JsonArray Numbers(Vector3 v) => new(v.X, v.Y, v.Z);
}
