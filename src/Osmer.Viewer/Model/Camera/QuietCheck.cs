namespace Osmer.Viewer.Models;

/// <summary>Tells when a movement has come to rest: its last step is still the same a moment later.</summary>
internal sealed class QuietCheck<T>(string timerName, Action finished)
    where T : struct, IEquatable<T>
{
    private const float Period = 0.1f;

    private T last;
    private T seen;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>Starts to watch.</summary>
    public void Start() => Timers.registerCycletimeTimer(timerName, Period, Check);

    public void Note(T step) => last = step;

    public void Reset()
    {
        last = seen = default;
        Timers.cancelCycletimeTimer(timerName);
    }

    private void Check()
    {
        if (!last.Equals(seen))
        {
            seen = last;
            return;
        }
        Timers.cancelCycletimeTimer(timerName);
        finished();
    }
}
