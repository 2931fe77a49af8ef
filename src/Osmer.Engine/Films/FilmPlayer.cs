using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Plays a film in step with its sound. Pictures are decoded and scaled beside the frame, one ahead; late ones are left out.</summary>
public sealed class FilmPlayer : Component
{
    /// <summary>Seconds by which the pictures may stray from the sound before they are pulled back.</summary>
    private const double Leeway = 0.02;

    /// <summary>So many seconds behind, a jump is quicker than decoding all between.</summary>
    private const double FarBehind = 1;

    private const double UsualRate = 25;

    private Task<Opened>? opening;
    private Task<Decoded?>? decoding;
    private FilmReader? reader;
    private Decoded? shown;
    private double time;
    private bool mustJump;
    private bool isUsedUp;

    /// <summary>The pixels in which the pictures are wanted.</summary>
    public SKSizeI Size
    {
        get;
        set
        {
            mustJump |= field != value;
            field = value;
        }
    } = new(1, 1);

    /// <summary>The present picture; it lives until the next one comes.</summary>
    public SKImage? Image => shown?.Image;

    /// <summary>When the present picture begins.</summary>
    public double ImageTime => shown?.Time ?? 0;

    /// <summary>False without a film, and for one that can't be read.</summary>
    public bool HasFilm => opening is not null || reader is not null;

    /// <summary>Also while it still waits for its first picture.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The file has no more pictures, and the last one has had its time.</summary>
    public bool IsAtEnd => isUsedUp && time >= ImageTime + 1 / Rate;

    public int FrameCount => (int)Math.Round((reader?.Seconds ?? 0) * Rate);

    /// <summary>Seconds into the film.</summary>
    public double Time
    {
        get => time;
        set
        {
            (time, mustJump, isUsedUp) = (Math.Max(value, 0), true, false);
            Sound.Time = time;
        }
    }

    /// <summary><see cref="Time"/>, counted in pictures.</summary>
    public int Frame
    {
        get => (int)(time * Rate + 0.001);
        set => Time = value / Rate;
    }

    private double Rate => reader is { Rate: > 0 } ? reader.Rate : UsualRate;

    private SoundSource Sound => field ??= Entity.AddComponent<SoundSource>();

    /// <summary>Begins to read a film in place of the one before; it stands at its first picture.</summary>
    public void Open(string path, bool withSound)
    {
        Close();
        opening = Task.Run(() =>
        {
            var sound = withSound ? FilmReader.ReadSound(path) : null;
            return new Opened(new FilmReader(path), sound);
        });
    }

    public void Play() => IsPlaying = HasFilm;

    public void Pause()
    {
        IsPlaying = false;
        Sound.Pause();
    }

    /// <summary>Pauses, and goes back to the beginning.</summary>
    public void Stop()
    {
        Pause();
        Time = 0;
    }

    /// <summary>Lets go of the file and the pictures, each as soon as no other thread works on it.</summary>
    public void Close()
    {
        Stop();
        Sound.Clip = null;
        var closed = reader;
        opening?.ContinueWith(task => task.Result.Reader.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        (decoding ?? Task.FromResult<Decoded?>(null)).ContinueWith(task =>
        {
            if (task.IsCompletedSuccessfully) task.Result?.Image.Dispose();
            closed?.Dispose();
        });
        shown?.Image.Dispose();
        (opening, decoding, reader, shown) = (null, null, null, null);
    }

    protected override void OnUpdate()
    {
        if ((opening?.Exception ?? decoding?.Exception) is { } failure)
        {
            EngineLog.Warn(failure.GetBaseException().Message);
            Close();
        }

        if (opening is { IsCompletedSuccessfully: true, Result: var film }) (reader, Sound.Clip, opening) = (film.Reader, film.Sound, null);
        if (reader is null) return;
        if (IsPlaying && shown is not null) Advance();
        if (decoding is { IsCompletedSuccessfully: true }) Take(decoding.Result);
        if (decoding is null && (mustJump || !isUsedUp)) DecodeNext(reader);
    }

    protected override void OnDisabled()
    {
        if (HasFilm) Close();
    }

    private static Decoded? Decode(FilmReader film, double time, double rate, bool jumps, SKSizeI size)
    {
        var picture = jumps ? film.ReadAt(time) : film.Read();
        while (!jumps && picture is not null && film.Time + 1 / rate < time) picture = film.Read(picture);
        if (picture is null) return null;
        using var whole = SKImage.FromPixelCopy(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Opaque), picture.Pixels);
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.DrawImage(whole, SKRect.Create(size.Width, size.Height), new SKSamplingOptions(SKFilterMode.Linear));
        return new Decoded(surface.Snapshot(), film.Time, jumps);
    }

    private void Advance()
    {
        time += World.Clock.RealFrameTime;
        if (Sound.HeardTime is { } heard && Math.Abs(heard - time) > Leeway) time = heard;
        if (Sound.IsPlaying || !(time + Leeway < Sound.Clip?.Seconds)) return;
        Sound.Time = time;
        Sound.Play();
    }

    /// <summary>The picture of a jump is shown even when the next jump is asked for, or a dragged slider would show none.</summary>
    private void Take(Decoded? next)
    {
        if (next is null)
        {
            (decoding, isUsedUp) = (null, !mustJump);
            // Beyond the end there is no first picture to wait for.
            if (isUsedUp && shown is null) time = Math.Max(time, 1 / Rate);
        }
        else if (next.IsJump || (!mustJump && next.Time <= time))
        {
            shown?.Image.Dispose();
            (shown, decoding) = (next, null);
        }
        else if (mustJump)
        {
            next.Image.Dispose();
            decoding = null;
        }
    }

    private void DecodeNext(FilmReader film)
    {
        var (at, rate, jumps, size) = (time, Rate, mustJump || time - ImageTime > FarBehind, Size);
        (mustJump, isUsedUp) = (false, false);
        decoding = Task.Run(() => Decode(film, at, rate, jumps, size));
    }

    private sealed record Opened(FilmReader Reader, SoundClip? Sound);

    private sealed record Decoded(SKImage Image, double Time, bool IsJump);
}
