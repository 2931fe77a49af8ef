/*
 * Decodes blocks of floats and turns them into 16-bit samples, in two buffers that each call of
 * Next fills anew.
 */
using NVorbis;

namespace Osmer.Engine;

/// <summary>Reads an OGG Vorbis file.</summary>
internal sealed class VorbisSound : SoundReader
{
    private readonly VorbisReader reader;
    private readonly float[] decoded;
    private readonly short[] piece;

    public VorbisSound(string path)
    {
        reader = new VorbisReader(OrdinaryFile.OpenRead(path));
        (Channels, Rate, Seconds) = (reader.Channels, reader.SampleRate, (double)reader.TotalSamples / reader.SampleRate);
        // Room for 4096 samples of each channel: 8192 values for stereo.
        decoded = new float[Channels * 4096];
        piece = new short[decoded.Length];
    }

    public override void GoTo(double seconds) => reader.SeekTo(Math.Clamp((long)(seconds * Rate), 0, reader.TotalSamples));

    public override ReadOnlySpan<short> Next()
    {
        var count = reader.ReadSamples(decoded, 0, decoded.Length);
        // Decoded values can go beyond 1: without the clamp 1.2 would become 39320, which the cast
        // wraps to a negative number.
        for (var i = 0; i < count; i++) piece[i] = (short)(Math.Clamp(decoded[i], -1, 1) * short.MaxValue);
        return piece.AsSpan(0, count);
    }

    public override void Dispose() => reader.Dispose();
}
