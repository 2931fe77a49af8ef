using SDL;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>One clip's way to the sound card; the system mixes all that are open.</summary>
internal sealed unsafe class Loudspeaker : IDisposable
{
    private readonly SDL_AudioStream* stream;
    private readonly SoundClip clip;

    private Loudspeaker(SDL_AudioStream* stream, SoundClip clip)
    {
        this.stream = stream;
        this.clip = clip;
    }

    /// <summary>How far into the clip the card has come; nothing once it has taken all.</summary>
    public double? Time => SDL_GetAudioStreamQueued(stream) is > 0 and var bytes ? clip.Seconds - (double)bytes / sizeof(short) / clip.Channels / clip.Rate : null;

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
        var rest = clip.Samples.AsSpan(Math.Min((int)(seconds * clip.Rate) * clip.Channels, clip.Samples.Length));
        SDL_ClearAudioStream(stream);
        fixed (short* samples = rest) SDL_PutAudioStreamData(stream, (nint)samples, rest.Length * sizeof(short));
        // Or the last samples would wait for more.
        SDL_FlushAudioStream(stream);
    }

    public void Run(bool isOn) => _ = isOn ? SDL_ResumeAudioStreamDevice(stream) : SDL_PauseAudioStreamDevice(stream);

    public void Dispose()
    {
        // The window takes all streams along when it closes.
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0) SDL_DestroyAudioStream(stream);
    }

    private static Loudspeaker? Silence()
    {
        EngineLog.Warn($"There is no loudspeaker: {SDL_GetError()}");
        return null;
    }
}
