namespace Osmer.Engine;

/// <summary>Plays one clip at a time. Its progress is that of the clock, so a clip takes its time on a machine without sound too.</summary>
public sealed class SoundSource : Component
{
    private Loudspeaker? loudspeaker;
    private double time;
    private bool isStarted;
    private bool isPaused;

    /// <summary>Another one stops the one before.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            Stop();
            field = value;
        }
    }

    public bool IsPlaying => isStarted && !isPaused;

    /// <summary>Seconds into the clip; 0 again when it has ended.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Clip?.Seconds ?? 0);
            if (isStarted) loudspeaker?.MoveTo(time);
        }
    }

    /// <summary>Where the sound card is, which starts late and has a clock of its own; nothing while none plays.</summary>
    internal double? HeardTime => IsPlaying ? loudspeaker?.Time : null;

    /// <summary>Plays a clip from its beginning.</summary>
    public void Play(SoundClip clip)
    {
        Stop();
        Clip = clip;
        Play();
    }

    /// <summary>Plays its clip from <see cref="Time"/> on.</summary>
    public void Play()
    {
        if (Clip is null) return;
        if (!isStarted)
        {
            loudspeaker?.Dispose();
            (loudspeaker, isStarted) = (Loudspeaker.Open(Clip, time), true);
        }

        Resume();
    }

    public void Pause() => SetPaused(true);

    /// <summary>Ends a pause; what was stopped stays so.</summary>
    public void Resume() => SetPaused(false);

    public void Stop()
    {
        loudspeaker?.Dispose();
        (loudspeaker, time, isStarted) = (null, 0, false);
    }

    protected override void OnUpdate()
    {
        loudspeaker?.Feed();
        if (!IsPlaying) return;
        // After a long halt, as of a computer that has slept, only the card knows how much was heard of it.
        if (World.Clock.RealFrameTime <= FrameClock.LongestFrame) time += World.Clock.RealFrameTime;
        else time = loudspeaker?.Reached ?? time + FrameClock.LongestFrame;
        // The loudspeaker stays, for the card is a little behind.
        if (time >= Clip!.Seconds) (time, isStarted) = (0, false);
    }

    protected override void OnDisabled() => Stop();

    private void SetPaused(bool paused)
    {
        isPaused = paused;
        loudspeaker?.Run(!paused);
    }
}
