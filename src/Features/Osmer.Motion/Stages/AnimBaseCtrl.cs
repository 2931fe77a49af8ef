namespace Osmer.Motion;

/// <summary>Plays a stretch of a timeline in a view without a scene, once or in a loop.</summary>
public abstract class AnimBaseCtrl
{
    private const string PollName = "AnimPlayEvent";
    private const float PollSeconds = 0.02f;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>Its timer ends with the play, at the latest when the player is gone.</summary>
    public static void AnimPlay(TimelinePlayer pad, float startTime, float endTime, bool isLoop, bool pauseAtEndFrame)
    {
        pad.Time = startTime;
        pad.Play();
        Timers.registerCycletimeTimer(PollName, PollSeconds, () =>
        {
            if (pad.IsDestroyed) Timers.cancelCycletimeTimer(PollName);
            if (pad.IsDestroyed || (pad.Time < endTime && pad.IsPlaying)) return;
            pad.Time = isLoop || !pauseAtEndFrame ? startTime : endTime;
            if (isLoop) pad.Play();
            else AnimPause(pad);
        });
    }

    public static void AnimPause(TimelinePlayer pad)
    {
        pad.Pause();
        Timers.cancelCycletimeTimer(PollName);
    }

    [Offered]
    public static void AnimStop(TimelinePlayer pad)
    {
        pad.Stop();
        Timers.cancelCycletimeTimer(PollName);
    }

    /// <summary>Shows the pose of a time, without playing.</summary>
    public static void AnimEvaluate(TimelinePlayer pad, float time)
    {
        pad.Time = time;
        pad.Evaluate();
    }
}
