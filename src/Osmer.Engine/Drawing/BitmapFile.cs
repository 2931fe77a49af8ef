using System.Buffers.Binary;

namespace Osmer.Engine;

/// <summary>The form of pictures that every program on Windows reads; it knows no alpha.</summary>
public static class BitmapFile
{
    private const int Header = 14, Information = 40;

    public static byte[] Of(Picture picture)
    {
        var (width, height, pixels) = (picture.Width, picture.Height, picture.Pixels);
        const int start = Header + Information;
        var file = new byte[start + pixels.Length];
        "BM"u8.CopyTo(file);
        foreach (var (at, number) in new[] { (2, file.Length), (10, start), (14, Information), (18, width), (22, height), (34, pixels.Length) })
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), number);
        // One layer, of 32 bits.
        (file[26], file[28]) = (1, 32);
        var to = start;
        // It begins with the lowest row, and each point with its blue.
        for (var y = height - 1; y >= 0; y--)
        {
            for (var from = y * width * 4; from < (y + 1) * width * 4; from += 4, to += 4)
                (file[to], file[to + 1], file[to + 2], file[to + 3]) = (pixels[from + 2], pixels[from + 1], pixels[from], byte.MaxValue);
        }

        return file;
    }
}
