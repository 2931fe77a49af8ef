using SDL;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>One clip's way to the sound card; the system mixes all that are open.</summary>
internal sealed unsafe class Loudspeaker : IDisposable
{
    private readonly SDL_AudioStream* stream;

    private Loudspeaker(SDL_AudioStream* stream) => this.stream = stream;

    /// <summary>It begins paused. Nothing on a machine without sound.</summary>
    public static Loudspeaker? Open(SoundClip clip)
    {
        if (!SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO).HasFlag(SDL_InitFlags.SDL_INIT_AUDIO) && !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return Silence();
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = clip.Channels, freq = clip.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream is null) return Silence();
        fixed (short* samples = clip.Samples) SDL_PutAudioStreamData(stream, (nint)samples, clip.Samples.Length * sizeof(short));
        // Or the last samples would wait for more.
        SDL_FlushAudioStream(stream);
        return new Loudspeaker(stream);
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
