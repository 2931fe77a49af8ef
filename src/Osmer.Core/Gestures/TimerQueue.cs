namespace Osmer.Core;

/// <summary>Named timers that count down by the frame time; due actions wait in the cache until the recognition of the frame is over.</summary>
public sealed class TimerQueue(FrameClock clock, ExeCache cache)
{
    private readonly List<Timer> oneTimeQueue = [];
    private readonly List<Timer> cycleTimeQueue = [];

    /// <summary>Runs the action once, <paramref name="t1"/> seconds from now; a pending timer of that name is replaced.</summary>
    public void registerOnetimeTimer(string name, float t1, Action f1) => Register(oneTimeQueue, name, t1, f1);

    public void cancelOnetimeTimer(string name) => Cancel(oneTimeQueue, name);

    /// <summary>Runs the action every <paramref name="t1"/> seconds, at most once a frame.</summary>
    public void registerCycletimeTimer(string name, float t1, Action f1) => Register(cycleTimeQueue, name, t1, f1);

    public void cancelCycletimeTimer(string name) => Cancel(cycleTimeQueue, name);

    /// <summary>Counts one frame down. The newest timers come first, the one-time ones before the cyclic ones.</summary>
    public void updateCount()
    {
        for (var i = oneTimeQueue.Count - 1; i >= 0; i--)
        {
            var timer = oneTimeQueue[i];
            if (!timer.CountDown(clock.FrameTime)) continue;
            oneTimeQueue.RemoveAt(i);
            cache.push(timer.Action);
        }
        for (var i = cycleTimeQueue.Count - 1; i >= 0; i--)
            if (cycleTimeQueue[i].CountDown(clock.FrameTime)) cache.push(cycleTimeQueue[i].Action);
    }

    private static void Register(List<Timer> queue, string name, float seconds, Action action)
    {
        Cancel(queue, name);
        queue.Add(new Timer(name, seconds, action));
    }

    private static void Cancel(List<Timer> queue, string name) => queue.RemoveAll(timer => timer.Name == name);

    private sealed class Timer(string name, float seconds, Action action)
    {
        private float elapsed;

        public string Name => name;
        public Action Action => action;

        /// <summary>Whether the timer is due; it then starts again with its full time.</summary>
        public bool CountDown(float frameTime)
        {
            elapsed += frameTime;
            if (elapsed < seconds) return false;
            elapsed = 0;
            return true;
        }
    }
}
