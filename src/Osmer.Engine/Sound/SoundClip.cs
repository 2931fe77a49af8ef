using NVorbis;

namespace Osmer.Engine;

/// <summary>A sound in memory.</summary>
/// <param name="Samples">Those of all channels in turn.</param>
/// <param name="Rate">Samples of one channel in a second.</param>
public sealed record SoundClip(short[] Samples, int Channels, int Rate)
{
    public double Seconds => (double)Samples.Length / Channels / Rate;

    /// <summary>Reads a sound of any usual kind, beside the frame. OGG needs none of the large decoders of films.</summary>
    /// <exception cref="InvalidDataException">The file holds no sound.</exception>
    public static SoundClip Read(string path) => Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase)
        ? ReadVorbis(path)
        : FilmReader.ReadSound(path) ?? throw new InvalidDataException($"'{path}' holds no sound.");

    /// <summary>Reads an OGG Vorbis file whole, which takes long enough to be done beside the frame.</summary>
    public static SoundClip ReadVorbis(string path)
    {
        using var file = File.OpenRead(path);
        using var reader = new VorbisReader(file, closeOnDispose: false);
        List<short> samples = [];
        var piece = new float[reader.Channels * 4096];
        while (reader.ReadSamples(piece, 0, piece.Length) is var count and > 0)
            foreach (var sample in piece.AsSpan(0, count)) samples.Add((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        return new SoundClip([.. samples], reader.Channels, reader.SampleRate);
    }
}
