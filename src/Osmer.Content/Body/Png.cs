/*
 * Builds a PNG in memory: the signature, then the chunks IHDR, IDAT and IEND. Both kinds of
 * picture share this frame and differ in the callback that writes their rows into the zlib stream.
 * Opaque rows are filtered for the smallest size, rows with alpha go in unfiltered for speed.
 * Either way each row must begin with the number of its filter.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Writes pictures with a byte for each channel as PNG.</summary>
public static class Png
{
    private const byte Opaque = 2, WithAlpha = 6;

    public static void Write(string path, int width, int height, byte[] rgb) => SafeFile.Write(path, Encode(width, height, rgb));

    private static byte[] Encode(int width, int height, byte[] rgb) => Encode(width, height, Opaque, CompressionLevel.SmallestSize, zip =>
    {
        // The row above the first one counts as zeros.
        var above = new byte[width * 3];
        foreach (var row in rgb.Chunk(width * 3))
        {
            // The filter with the smallest sum of sizes wins, the lowest number on a tie. Bytes
            // count as signed, so 255 is a step of 1; the widening to int keeps Math.Abs from
            // overflowing at -128.
            zip.Write(Enumerable.Range(1, 4).Select(filter => Filtered(row, above, filter)).MinBy(line => line.Sum(value => Math.Abs((int)(sbyte)value))));
            above = row;
        }
    });

    /// <summary>For pictures of a few flat colours, which pack well as they are.</summary>
    public static void WriteWithAlpha(string path, int width, int height, byte[] rgba) => SafeFile.Write(path, EncodeWithAlpha(width, height, rgba));

    public static byte[] EncodeWithAlpha(int width, int height, byte[] rgba) => Encode(width, height, WithAlpha, CompressionLevel.Fastest, zip =>
    {
        for (var y = 0; y < height; y++)
        {
            // Filter 0: the row follows as it is.
            zip.WriteByte(0);
            zip.Write(rgba, y * width * 4, width * 4);
        }
    });

    private static byte[] Encode(int width, int height, byte channels, CompressionLevel level, Action<Stream> writeRows)
    {
        using var file = new MemoryStream();
        file.Write([0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, channels);
        Chunk(file, "IHDR"u8, header);

        using var packed = new MemoryStream();
        // The zlib stream must be closed before the packed bytes are read, for only then is its
        // end written; the last argument keeps the memory stream open.
        using (var zip = new ZLibStream(packed, level, true)) writeRows(zip);
        Chunk(file, "IDAT"u8, packed.ToArray());
        Chunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    /// <summary>Each byte less what its neighbours foretell: the left one, the upper one, their mean, or the nearest of three. Small numbers pack well.</summary>
    private static byte[] Filtered(byte[] row, byte[] above, int filter)
    {
        var line = new byte[row.Length + 1];
        line[0] = (byte)filter;
        for (var i = 0; i < row.Length; i++)
        {
            // Left means the same channel one pixel back, hence three bytes; before the first
            // pixel it is 0.
            int left = i < 3 ? 0 : row[i - 3], up = above[i], corner = i < 3 ? 0 : above[i - 3];
            // The difference wraps at 256, and so does the reader's sum: 5 less 10 is stored as
            // 251.
            line[i + 1] = (byte)(row[i] - filter switch { 1 => left, 2 => up, 3 => (left + up) / 2, _ => Nearest(left, up, corner) });
        }
        return line;
    }

    private static int Nearest(int left, int up, int corner)
    {
        // Distances from the estimate left + up - corner. With 10, 20 and 12 it is 18, the
        // distances are 8, 2 and 6, and up is taken. Ties go to left, then up, as readers do it.
        int byLeft = Math.Abs(up - corner), byUp = Math.Abs(left - corner), byCorner = Math.Abs(left + up - 2 * corner);
        return byLeft <= byUp && byLeft <= byCorner ? left : byUp <= byCorner ? up : corner;
    }

    /// <summary>
    /// The length counts the data alone, while the checksum covers name and data.
    /// </summary>
    private static void Chunk(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        byte[] body = [.. name, .. data];
        file.Write(body);
        var crc = uint.MaxValue;
        foreach (var value in body)
        {
            crc ^= value;
            for (var bit = 0; bit < 8; bit++) crc = (crc >> 1) ^ ((crc & 1) * 0xedb88320);
        }
        BinaryPrimitives.WriteUInt32BigEndian(number, ~crc);
        file.Write(number);
    }
}
