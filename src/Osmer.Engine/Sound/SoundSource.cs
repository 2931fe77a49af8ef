namespace Osmer.Engine;

/// <summary>Plays one clip at a time. Its progress is that of the clock, so a clip takes its time on a machine without sound too.</summary>
public sealed class SoundSource : Component
{
    private Loudspeaker? loudspeaker;
    private double secondsLeft;
    private bool isPaused;

    public bool IsPlaying => secondsLeft > 0 && !isPaused;

    public void Play(SoundClip clip)
    {
        Stop();
        (loudspeaker, secondsLeft) = (Loudspeaker.Open(clip), clip.Seconds);
        Resume();
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    public void Stop()
    {
        loudspeaker?.Dispose();
        (loudspeaker, secondsLeft) = (null, 0);
    }

    protected override void OnUpdate()
    {
        if (IsPlaying) secondsLeft -= World.Clock.RealFrameTime;
    }

    protected override void OnDisabled() => Stop();

    private void SetPaused(bool paused)
    {
        isPaused = paused;
        loudspeaker?.Run(!paused);
    }
}
