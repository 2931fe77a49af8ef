namespace Osmer.Teaching;

/// <summary>Writes pictures of one size as a GIF; of each picture only the pixels that changed.</summary>
public static class GifWriter
{
    /// <summary>The place in the palette that lets the picture before show through.</summary>
    private const byte Unchanged = 255;

    /// <param name="samples">The palette is made of these.</param>
    /// <param name="pictures">Read one by one, as they come.</param>
    /// <param name="colourCount">At most 255.</param>
    /// <param name="repeats">How often it plays; 0 means for ever.</param>
    public static void Write(BinaryWriter file, IReadOnlyList<Picture> samples, IEnumerable<Picture> pictures, int colourCount, int fps, int repeats = 0)
    {
        var palette = new GifPalette(samples, colourCount);
        WriteHead(file, samples[0], palette, (ushort)repeats);
        byte[]? before = null;
        foreach (var picture in pictures)
        {
            var places = palette.Map(picture);
            WritePictureHead(file, picture, fps);
            GifPacker.Write(file, before is null ? places : Changes(before, places));
            before = places;
        }
        file.Write((byte)';');
    }

    private static byte[] Changes(byte[] before, byte[] now)
    {
        var changes = new byte[now.Length];
        for (var i = 0; i < now.Length; i++) changes[i] = now[i] == before[i] ? Unchanged : now[i];
        return changes;
    }

    private static void WriteHead(BinaryWriter file, Picture size, GifPalette palette, ushort repeats)
    {
        const byte withFullPalette = 0xF7;
        file.Write("GIF89a"u8);
        WriteSize(file, size);
        file.Write([withFullPalette, 0, 0]);
        file.Write(palette.Table);
        // The format's block for repeats.
        file.Write([(byte)'!', 0xFF, 11, .. "NETSCAPE2.0"u8, 3, 1, (byte)repeats, (byte)(repeats >> 8), 0]);
    }

    private static void WritePictureHead(BinaryWriter file, Picture size, int fps)
    {
        const byte staysAndShowsThrough = 5;
        file.Write([(byte)'!', 0xF9, 4, staysAndShowsThrough]);
        file.Write((ushort)(100 / fps));
        file.Write([Unchanged, 0, (byte)',', 0, 0, 0, 0]);
        WriteSize(file, size);
        file.Write((byte)0);
    }

    private static void WriteSize(BinaryWriter file, Picture size)
    {
        file.Write((ushort)size.Width);
        file.Write((ushort)size.Height);
    }
}
