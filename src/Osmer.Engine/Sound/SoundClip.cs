namespace Osmer.Engine;

/// <summary>A sound, which is read from its file piece by piece as it plays: that of a long film would fill the memory.</summary>
public sealed class SoundClip
{
    private readonly Func<SoundReader> open;

    private SoundClip(SoundReader measured, Func<SoundReader> open)
    {
        (Channels, Rate, Seconds) = (measured.Channels, measured.Rate, measured.Seconds);
        this.open = open;
    }

    public int Channels { get; }

    /// <summary>Samples of one channel in a second.</summary>
    public int Rate { get; }

    public double Seconds { get; }

    /// <summary>A sound of any usual kind, to be opened beside the frame. OGG needs none of the large decoders of films.</summary>
    /// <exception cref="InvalidDataException">The file holds no sound.</exception>
    public static SoundClip Read(string path) => Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase)
        ? ReadVorbis(path)
        : OfFilm(path) ?? throw new InvalidDataException($"'{path}' holds no sound.");

    /// <summary>That of an OGG Vorbis file.</summary>
    public static SoundClip ReadVorbis(string path)
    {
        using var sound = new VorbisSound(path);
        return new SoundClip(sound, () => new VorbisSound(path));
    }

    /// <summary>Nothing for a silent film.</summary>
    /// <exception cref="InvalidDataException">The file is missing, or can't be read.</exception>
    public static SoundClip? OfFilm(string path)
    {
        FilmLibrary.Demand();
        using var sound = new FilmSound(path);
        return sound.Exists ? new SoundClip(sound, () => new FilmSound(path)) : null;
    }

    /// <summary>The same in memory, for a file that won't stay. It takes long enough to be done beside the frame.</summary>
    public SoundClip Held()
    {
        List<short> samples = [];
        using var reader = Open();
        while (reader.Next() is { Length: > 0 } piece) samples.AddRange(piece);
        var held = samples.ToArray();
        return new SoundClip(Reader(), Reader);

        SoundReader Reader() => new HeldSound(held, Channels, Rate);
    }

    /// <summary>Begins to read it.</summary>
    public SoundReader Open() => open();
}
