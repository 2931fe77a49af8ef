/*
 * Walks the chunks of the file once, parses the JSON description and keeps a slice of the binary
 * data, from which arrays are copied out on request. An accessor's number leads through Open,
 * which finds its view, checks the sizes and returns a Source; the typed readers then copy tightly
 * packed numbers in one go, or else fetch them one by one. The slice still lies in the caller's
 * memory, so that memory must outlive the last read, while the description and the returned arrays
 * stand on their own.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Reads a binary glTF file: its description and the numbers that it points to.</summary>
internal sealed class GlbFile
{
    private const uint Magic = 0x46546C67, JsonChunk = 0x4E4F534A, BinaryChunk = 0x004E4942;
    private const int SignedByte = 5120, UnsignedByte = 5121, SignedShort = 5122, UnsignedShort = 5123, UnsignedInt = 5125, Float = 5126;

    /// <summary>
    /// Stays empty when the file has no binary chunk; Slice then refuses whatever asks for at least
    /// one byte.
    /// </summary>
    private readonly ReadOnlyMemory<byte> binary;

    // Finding an item of a JSON list by its number would walk all those before it.
    private readonly Dictionary<string, JsonElement[]> lists = [];

    public GlbFile(ReadOnlyMemory<byte> file)
    {
        var bytes = file.Span;
        // Twenty bytes are the header of 12 and the 8 that open the first chunk.
        if (bytes.Length < 20 || BinaryPrimitives.ReadUInt32LittleEndian(bytes) != Magic) throw new InvalidDataException("The file is no binary glTF.");
        ReadOnlyMemory<byte> description = default;
        for (var at = 12; at + 8 <= bytes.Length;)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(bytes[at..]);
            var kind = BinaryPrimitives.ReadUInt32LittleEndian(bytes[(at + 4)..]);
            at += 8;
            // The length is still unsigned here, so one beyond the range of int is refused before
            // the casts below could turn it negative.
            if (length > bytes.Length - at) throw new InvalidDataException("The file ends in the middle of a chunk.");
            var chunk = file.Slice(at, (int)length);
            // The first filled chunk of either kind counts; later ones and unknown kinds are
            // stepped over.
            if (kind == JsonChunk && description.IsEmpty) description = chunk;
            else if (kind == BinaryChunk && binary.IsEmpty) binary = chunk;
            at += (int)length;
        }

        // A copy, so that nothing points to the bytes of the file once they are given back.
        Root = JsonDocument.Parse(description.ToArray()).RootElement;
        foreach (var member in Root.EnumerateObject())
            if (member.Value.ValueKind == JsonValueKind.Array) lists[member.Name] = [.. member.Value.EnumerateArray()];
    }

    public JsonElement Root { get; }

    public static JsonElement? Find(JsonElement element, string name) =>
        element.ValueKind == JsonValueKind.Object && element.TryGetProperty(name, out var value) ? value : null;

    public static int? FindInt(JsonElement element, string name) => Find(element, name)?.GetInt32();

    public static string FindText(JsonElement element, string name) =>
        Find(element, name) is { ValueKind: JsonValueKind.String } text ? text.GetString()! : "";

    public JsonElement[] All(string list) => lists.GetValueOrDefault(list, []);

    public JsonElement Item(string list, int index)
    {
        // As an unsigned number -1 becomes 4294967295, so one comparison refuses negative numbers
        // too.
        if (!lists.TryGetValue(list, out var items) || (uint)index >= (uint)items.Length)
            throw new InvalidDataException($"There is no number {index} in {list}.");
        return items[index];
    }

    public ReadOnlyMemory<byte> View(int index)
    {
        var view = Item("bufferViews", index);
        return Slice(binary, FindInt(view, "byteOffset") ?? 0, view.GetProperty("byteLength").GetInt32());
    }

    public Vector3[] Vectors3(int accessor) => Read<Vector3>(accessor, 3);

    public Vector2[] Vectors2(int accessor) => Read<Vector2>(accessor, 2);

    /// <summary>Colours with three or four channels as four bytes.</summary>
    public uint[] Colours(int accessor)
    {
        var channels = Item("accessors", accessor).GetProperty("type").GetString() == "VEC4" ? 4 : 3;
        // Packed bytes already lie as the loop below would build them, the first channel lowest.
        // Three channels with a stride of 4 must not come this way: their fourth byte is padding,
        // not opacity.
        if (Open(accessor, channels) is { Kind: UnsignedByte, Stride: 4 } packed && channels == 4 && BitConverter.IsLittleEndian)
            return MemoryMarshal.Cast<byte, uint>(packed.Bytes.Span).ToArray();
        var values = Floats(accessor, channels);
        var colours = new uint[values.Length / channels];
        for (var i = 0; i < colours.Length; i++)
        {
            var colour = channels == 4 ? 0u : 0xFF000000u;
            // Channel c fills the bits from 8 * c on: 0.5 in the second channel becomes 128 << 8.
            // Without a fourth channel the top byte stays 255, which is opaque.
            for (var c = 0; c < channels; c++) colour |= (uint)MathF.Round(Math.Clamp(values[i * channels + c], 0f, 1f) * 255f) << (8 * c);
            colours[i] = colour;
        }

        return colours;
    }

    public int[] Indices(int accessor, int width = 1)
    {
        var source = Open(accessor, width);
        var values = new int[source.Count * width];
        var size = SizeOf(source.Kind);
        var all = source.Bytes.Span;
        for (var i = 0; i < values.Length; i++)
        {
            // The first term finds the element, the second the number within it: with width 4,
            // stride 12 and shorts, i = 6 is element 1, number 2, at byte 12 + 4 = 16.
            var bytes = all[(i / width * source.Stride + i % width * size)..];
            values[i] = source.Kind switch
            {
                UnsignedInt => checked((int)BinaryPrimitives.ReadUInt32LittleEndian(bytes)),
                UnsignedShort => BinaryPrimitives.ReadUInt16LittleEndian(bytes),
                UnsignedByte => bytes[0],
                _ => throw new InvalidDataException($"Indices can't be of kind {source.Kind}."),
            };
        }

        return values;
    }

    public float[] Floats(int accessor, int width)
    {
        var source = Open(accessor, width);
        var values = new float[source.Count * width];
        if (source.Kind == Float && source.Stride == width * sizeof(float) && BitConverter.IsLittleEndian)
        {
            MemoryMarshal.Cast<byte, float>(source.Bytes.Span)[..values.Length].CopyTo(values);
            return values;
        }

        var size = SizeOf(source.Kind);
        for (var i = 0; i < source.Count; i++)
        {
            for (var part = 0; part < width; part++)
                values[i * width + part] = ReadOne(source.Bytes.Span[(i * source.Stride + part * size)..], source.Kind);
        }
        return values;
    }

    private static int SizeOf(int kind) => kind switch
    {
        SignedByte or UnsignedByte => 1,
        SignedShort or UnsignedShort => 2,
        UnsignedInt or Float => 4,
        _ => throw new InvalidDataException($"Numbers of kind {kind} are unknown."),
    };

    private static ReadOnlyMemory<byte> Slice(ReadOnlyMemory<byte> bytes, int start, int length)
    {
        // Subtracting the length, not adding it to the start, keeps huge values from overflowing;
        // a length beyond the data makes the right side negative, and any start exceeds that.
        if (start < 0 || length < 0 || start > bytes.Length - length) throw new InvalidDataException("The description points behind the end of the data.");
        return bytes.Slice(start, length);
    }

    /// <summary>
    /// Whole numbers become shares of their greatest value: an unsigned byte of 255 gives 1. Signed
    /// ones reach one step further down, so -128 / 127 is held at -1.
    /// </summary>
    private static float ReadOne(ReadOnlySpan<byte> bytes, int kind) => kind switch
    {
        Float => BinaryPrimitives.ReadSingleLittleEndian(bytes),
        UnsignedByte => bytes[0] / 255f,
        SignedByte => MathF.Max((sbyte)bytes[0] / 127f, -1f),
        UnsignedShort => BinaryPrimitives.ReadUInt16LittleEndian(bytes) / 65535f,
        SignedShort => MathF.Max(BinaryPrimitives.ReadInt16LittleEndian(bytes) / 32767f, -1f),
        _ => throw new InvalidDataException($"Numbers of kind {kind} can't be places or colours."),
    };

    /// <summary>
    /// T must consist of exactly width floats, as Vector3 does with 3, because the cast only
    /// regroups the numbers.
    /// </summary>
    private T[] Read<T>(int accessor, int width) where T : unmanaged
    {
        var source = Open(accessor, width);
        return source.Kind == Float && source.Stride == width * sizeof(float) && BitConverter.IsLittleEndian
            ? MemoryMarshal.Cast<byte, T>(source.Bytes.Span).ToArray()
            : MemoryMarshal.Cast<float, T>(Floats(accessor, width)).ToArray();
    }

    private Source Open(int accessor, int width)
    {
        var item = Item("accessors", accessor);
        if (Find(item, "sparse") is not null) throw new InvalidDataException("Sparse accessors are not read.");
        var kind = item.GetProperty("componentType").GetInt32();
        var count = item.GetProperty("count").GetInt32();
        var view = item.GetProperty("bufferView").GetInt32();
        var start = FindInt(item, "byteOffset") ?? 0;
        var size = SizeOf(kind) * width;
        // Without a stride the elements follow each other directly; a stride leaves room for other
        // data between them.
        var stride = FindInt(Item("bufferViews", view), "byteStride") ?? size;
        if (count < 0 || stride < size) throw new InvalidDataException($"Accessor {accessor} has an impossible size.");
        // The last element needs no gap behind it: 3 elements of 12 bytes with stride 16 take 2 *
        // 16 + 12 = 44 bytes, and demanding 48 could refuse a view that ends right there.
        var length = count == 0 ? 0 : checked((count - 1) * stride + size);
        return new Source(Slice(View(view), start, length), kind, count, stride);
    }

    private readonly record struct Source(ReadOnlyMemory<byte> Bytes, int Kind, int Count, int Stride);
}
