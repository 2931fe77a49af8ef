namespace Osmer.Teaching;

/// <summary>Packs the pixels of one picture as a GIF holds them: runs that came before become codes of growing length.</summary>
internal sealed class GifPacker
{
    private const byte PixelBits = 8;
    private const int ClearCode = 1 << PixelBits;
    private const int EndCode = ClearCode + 1;
    private const int MostCodes = 4096;

    private readonly List<byte> packed = [];
    private readonly Dictionary<int, int> runs = [];
    private int codeBits = PixelBits + 1;
    private int waiting;
    private int waitingBits;

    private int NextCode => EndCode + 1 + runs.Count;

    public static void Write(BinaryWriter file, byte[] pixels)
    {
        file.Write(PixelBits);
        foreach (var block in new GifPacker().Pack(pixels).Chunk(byte.MaxValue))
        {
            file.Write((byte)block.Length);
            file.Write(block);
        }
        file.Write((byte)0);
    }

    private List<byte> Pack(byte[] pixels)
    {
        Put(ClearCode);
        int run = pixels[0];
        foreach (var pixel in pixels.AsSpan(1))
        {
            var longer = (run << PixelBits) | pixel;
            if (runs.TryGetValue(longer, out var code))
            {
                run = code;
                continue;
            }
            Put(run);
            Learn(longer);
            run = pixel;
        }
        Put(run);
        // A reader learns from the last run too, and expects the end in the length that follows from it.
        Learn(-1);
        Put(EndCode);
        if (waitingBits > 0) packed.Add((byte)waiting);
        return packed;
    }

    private void Learn(int run)
    {
        if (NextCode < MostCodes)
        {
            runs.Add(run, NextCode);
            if (NextCode > 1 << codeBits) codeBits++;
            return;
        }
        Put(ClearCode);
        runs.Clear();
        codeBits = PixelBits + 1;
    }

    private void Put(int code)
    {
        waiting |= code << waitingBits;
        for (waitingBits += codeBits; waitingBits >= 8; waitingBits -= 8, waiting >>= 8) packed.Add((byte)waiting);
    }
}
