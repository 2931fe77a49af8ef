namespace Osmer.Core;

/// <summary>Calls for another attempt after a wait that grows with each one, until it is reset.</summary>
public sealed class TimeRetry<T>(int delay, Action<int, T> actionFunc, Func<int, int, T, float>? getNextTimeFunc = null)
{
    private const float ExtraSeconds = 5;
    private int times;
    private float currentSecond;
    private float maxSecond;
    private T passData = default!;

    [Offered]
    public void Start(T data)
    {
        passData = data;
        currentSecond = 0;
        maxSecond = getNextTimeFunc?.Invoke(delay, times, data) ?? delay + times * ExtraSeconds;
        Tick.AddFixedSecondsInvoke(OnSeconds);
    }

    public void Reset()
    {
        Tick.RemoveFixedSecondsInvoke(OnSeconds);
        times = 0;
    }

    /// <summary>Ends it for good, and lets go of whoever waited.</summary>
    [Offered]
    public void Destroy()
    {
        Reset();
        (actionFunc, getNextTimeFunc) = ((_, _) => { }, null);
    }

    private void OnSeconds(float elapsed)
    {
        currentSecond += elapsed;
        if (currentSecond > maxSecond) actionFunc(++times, passData);
    }
}
