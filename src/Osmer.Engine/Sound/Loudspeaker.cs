using SDL;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>One clip's way to the sound card; the system mixes all that are open. It reads ahead beside the frame.</summary>
internal sealed unsafe class Loudspeaker : IDisposable
{
    /// <summary>So many seconds wait for the card, so that a frame that takes long isn't heard.</summary>
    private const double Ahead = 20;

    /// <summary>Seconds that are read at once: few, for the first must come soon.</summary>
    private const double Portion = 1;

    private readonly SDL_AudioStream* stream;
    private readonly SoundClip clip;
    private SoundReader? reader;
    private Task<short[]>? reading;

    /// <summary>Where to read on, after a jump.</summary>
    private double? jump;

    /// <summary>Seconds into the clip up to which the stream has it.</summary>
    private double given;

    private bool hasAll;

    private Loudspeaker(SDL_AudioStream* stream, SoundClip clip)
    {
        this.stream = stream;
        this.clip = clip;
    }

    /// <summary>How far into the clip the card has come; nothing while it has nothing to play.</summary>
    public double? Time => Waiting is > 0 and var seconds ? given - seconds : null;

    /// <summary>The same, but for what it will go on with when it has nothing to play.</summary>
    public double Reached => jump ?? given - Waiting;

    private double Waiting => SecondsOf(SDL_GetAudioStreamQueued(stream) / sizeof(short));

    /// <summary>It begins paused. Nothing on a machine without sound.</summary>
    public static Loudspeaker? Open(SoundClip clip, double seconds)
    {
        if (!SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO).HasFlag(SDL_InitFlags.SDL_INIT_AUDIO) && !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return Silence();
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = clip.Channels, freq = clip.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream is null) return Silence();
        var opened = new Loudspeaker(stream, clip);
        opened.MoveTo(seconds);
        return opened;
    }

    public void MoveTo(double seconds)
    {
        SDL_ClearAudioStream(stream);
        (jump, hasAll) = (seconds, false);
        Feed();
    }

    /// <summary>Each frame: hands over what has been read, and reads on.</summary>
    public void Feed()
    {
        if (reading is { IsCompleted: true })
        {
            if (jump is null) Give(reading);
            reading = null;
        }

        if (reading is not null || hasAll || (jump is null && Waiting > Ahead)) return;
        var start = jump;
        (given, jump) = (start ?? given, null);
        reading = Task.Run(() => Read(start));
    }

    public void Run(bool isOn) => _ = isOn ? SDL_ResumeAudioStreamDevice(stream) : SDL_PauseAudioStreamDevice(stream);

    public void Dispose()
    {
        // The window takes all streams along when it closes.
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0) SDL_DestroyAudioStream(stream);
        (reading ?? Task.FromResult<short[]>([])).ContinueWith(_ => reader?.Dispose());
    }

    private static Loudspeaker? Silence()
    {
        EngineLog.Warn($"There is no loudspeaker: {SDL_GetError()}");
        return null;
    }

    private double SecondsOf(int samples) => (double)samples / clip.Channels / clip.Rate;

    private short[] Read(double? start)
    {
        reader ??= clip.Open();
        if (start is { } seconds) reader.GoTo(seconds);
        List<short> samples = [];
        while (SecondsOf(samples.Count) < Portion && reader.Next() is { Length: > 0 } piece) samples.AddRange(piece);
        return [.. samples];
    }

    private void Give(Task<short[]> read)
    {
        if (read.Exception is { } failure) EngineLog.Warn($"A sound broke off: {failure.GetBaseException().Message}");
        var portion = read.IsCompletedSuccessfully ? read.Result : [];
        fixed (short* samples = portion) SDL_PutAudioStreamData(stream, (nint)samples, portion.Length * sizeof(short));
        given += SecondsOf(portion.Length);
        hasAll = portion.Length == 0;
        // Or the last samples would wait for more.
        if (hasAll) SDL_FlushAudioStream(stream);
    }
}
