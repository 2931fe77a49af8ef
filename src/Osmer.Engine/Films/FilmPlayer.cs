using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Plays a film in step with its sound. Pictures are decoded and scaled beside the frame, a few ahead; late ones are left out.</summary>
public sealed class FilmPlayer : Component
{
    /// <summary>Seconds by which the pictures may stray from the sound before they are pulled back.</summary>
    private const double Leeway = 0.02;

    /// <summary>So many seconds behind, a jump is quicker than decoding all between.</summary>
    private const double FarBehind = 1;

    private const double UsualRate = 25;
    private const int MostAhead = 4;

    private readonly Queue<Decoded> ahead = [];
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

    /// <summary>The pixels that the film itself has; none before it is open.</summary>
    public SKSizeI FilmSize => reader is null ? SKSizeI.Empty : new SKSizeI(reader.Width, reader.Height);

    /// <summary>The present picture; it lives until the next one comes.</summary>
    public SKImage? Image => shown?.Image;

    /// <summary>When the present picture begins.</summary>
    public double ImageTime => shown?.Time ?? 0;

    /// <summary>False without a film, and for one that can't be read.</summary>
    public bool HasFilm => opening is not null || reader is not null;

    /// <summary>Also while it still waits for its first picture.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The file has no more pictures, and the last one has had its time.</summary>
    public bool IsAtEnd => isUsedUp && ahead.Count == 0 && (shown is null || time >= ImageTime + 1 / Rate);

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
            FilmLibrary.Demand();
            var sound = withSound ? SoundClip.OfFilm(path) : null;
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
        Show(null);
        DropAhead();
        (opening, decoding, reader) = (null, null, null);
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
        if (mustJump) DropAhead();
        // A little early, for a picture takes a moment to reach the screen.
        while (IsPlaying && ahead.TryPeek(out var next) && next.Time <= time + Leeway / 2) Show(ahead.Dequeue());
        if (decoding is null && (mustJump || (!isUsedUp && ahead.Count < MostAhead))) DecodeNext(reader);
    }

    protected override void OnDisabled()
    {
        if (HasFilm) Close();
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
        decoding = null;
        if (next is null) isUsedUp = !mustJump;
        else if (next.IsJump) Show(next);
        else ahead.Enqueue(next);
    }

    private void Show(Decoded? picture)
    {
        shown?.Image.Dispose();
        shown = picture;
    }

    private void DropAhead()
    {
        while (ahead.TryDequeue(out var picture)) picture.Image.Dispose();
    }

    private void DecodeNext(FilmReader film)
    {
        var (at, jumps, size) = (time, mustJump || (ahead.Count == 0 && time - ImageTime > FarBehind), Size);
        (mustJump, isUsedUp) = (false, false);
        decoding = Task.Run(() => film.ReadScaled(at, jumps, size) is { } image ? new Decoded(image, film.Time, jumps) : null);
    }

    private sealed record Opened(FilmReader Reader, SoundClip? Sound);

    private sealed record Decoded(SKImage Image, double Time, bool IsJump);
}
