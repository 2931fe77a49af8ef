/*
 * Builds a tree of records and writes it depth first. Each record is its end offset, number of
 * values, length of values, name, values and children, and a closing empty record where one is
 * needed. FbxWriter fills the tree with Add, which steps down to the child, and With, which stays,
 * and then writes it. End offsets are stream positions, so the stream must be seekable and the
 * file must begin at its position 0.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;

namespace Osmer.Viewer.Models;

/// <summary>A record of a binary FBX file: a name, values, and records below it.</summary>
internal sealed class FbxNode(string name, params object[] values)
{
    /// <summary>The empty record that ends a list of records.</summary>
    public const int EndLength = 13;

    /// <summary>
    /// In bytes, not elements: 16 doubles or 32 ints are the shortest arrays that get compressed.
    /// </summary>
    private const int ShortestPacked = 128;

    public List<FbxNode> Children { get; } = [];

    /// <summary>Returns the new record.</summary>
    public FbxNode Add(string childName, params object[] childValues)
    {
        // An int[], double[] or byte[] passed alone stays one value, because it doesn't convert to
        // object[]; a string[] would be spread into several.
        Children.Add(new FbxNode(childName, childValues));
        return Children[^1];
    }

    /// <summary>Adds a record and returns this one.</summary>
    public FbxNode With(string childName, params object[] childValues)
    {
        Add(childName, childValues);
        return this;
    }

    public void Write(BinaryWriter writer)
    {
        var stream = writer.BaseStream;
        var start = stream.Position;
        // Holds the place of the end offset, as the second zero below does for the length of the
        // values. A record "Count" with the int 1 takes 13 bytes of header, 5 of name and 5 of
        // value, so its end becomes start + 23 and its values' length 5.
        writer.Write(0);
        writer.Write(values.Length);
        writer.Write(0);
        // The length has one byte, so a name may have at most 255 characters.
        writer.Write((byte)name.Length);
        writer.Write(Encoding.ASCII.GetBytes(name));
        var valuesStart = stream.Position;
        foreach (var value in values) Write(writer, value);
        var valuesLength = stream.Position - valuesStart;
        foreach (var child in Children) child.Write(writer);
        // A record with values and no children goes without this end; one with neither, such as
        // "References", needs it.
        if (Children.Count > 0 || values.Length == 0) writer.Write(new byte[EndLength]);

        // Its lengths stand at its start, and are known only now.
        var end = stream.Position;
        stream.Position = start;
        // The offset has 32 bits; past 4 GiB this throws instead of writing a wrapped number.
        writer.Write(checked((uint)end));
        stream.Position = start + 2 * sizeof(uint);
        writer.Write((uint)valuesLength);
        // Without the return to the end, the next record would overwrite this one.
        stream.Position = end;
    }

    private static void Write(BinaryWriter writer, object value)
    {
        // The runtime type picks the tag, so callers must write 0, 0L or 0.0 as the field demands;
        // a float is refused.
        switch (value)
        {
            case int number:
                Tagged(writer, 'I').Write(number);
                break;
            case long number:
                Tagged(writer, 'L').Write(number);
                break;
            case double number:
                Tagged(writer, 'D').Write(number);
                break;
            case string text:
                WriteBytes(Tagged(writer, 'S'), Encoding.UTF8.GetBytes(text));
                break;
            case byte[] bytes:
                WriteBytes(Tagged(writer, 'R'), bytes);
                break;
            case int[] numbers:
                WriteArray(Tagged(writer, 'i'), numbers.Length, MemoryMarshal.AsBytes(numbers.AsSpan()));
                break;
            case double[] numbers:
                WriteArray(Tagged(writer, 'd'), numbers.Length, MemoryMarshal.AsBytes(numbers.AsSpan()));
                break;
            default:
                throw new NotSupportedException($"An FBX record can't hold a {value.GetType().Name}.");
        }
    }

    private static BinaryWriter Tagged(BinaryWriter writer, char tag)
    {
        writer.Write((byte)tag);
        return writer;
    }

    private static void WriteBytes(BinaryWriter writer, ReadOnlySpan<byte> bytes)
    {
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static void WriteArray(BinaryWriter writer, int count, ReadOnlySpan<byte> bytes)
    {
        var isPacked = bytes.Length >= ShortestPacked;
        // An array's header is its element count, a flag for compression and the number of bytes
        // that really follow, which WriteBytes adds.
        writer.Write(count);
        writer.Write(isPacked ? 1 : 0);
        if (isPacked)
        {
            using var packed = new MemoryStream();
            // The packer is disposed on this line, since only then has it put its last bytes into
            // the buffer that is copied next.
            using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true)) packer.Write(bytes);
            bytes = packed.ToArray();
        }

        WriteBytes(writer, bytes);
    }
}
