using System.Runtime.CompilerServices;

namespace Osmer.Core;

/// <summary>Timed callbacks and step routines for code that is no component itself; they live as long as the program.</summary>
public static class Tick
{
    private const double Second = 1;

    private static State Now => ViewerContext.Current.Shared<State>();

    private static FrameClock Clock => ViewerContext.Current.World.Clock;

    /// <summary>Starts the service on the root object; once for a run.</summary>
    public static void Initialize(Entity root)
    {
        if (Now.Driver is { IsDestroyed: false }) return;
        Now.Driver = root.AddComponent<TickDriver>();
        Now.NextSecond = Clock.GameTime;
        Reset();
    }

    /// <summary>Called every frame.</summary>
    public static void AddFrameInvoke(Action method) => Now.Frame = DelegateUtil.AddOnce(Now.Frame, method);

    /// <summary>Called every frame after all updates.</summary>
    public static void AddFrameLateInvoke(Action method) => Now.LateFrame = DelegateUtil.AddOnce(Now.LateFrame, method);

    /// <summary>Called every second of game time.</summary>
    public static void AddSecondsInvoke(Action method) => Now.Seconds = DelegateUtil.AddOnce(Now.Seconds, method);

    /// <summary>Called when at least a real second has gone by, with the seconds since the last call.</summary>
    public static void AddFixedSecondsInvoke(Action<float> method) => Now.FixedSeconds = DelegateUtil.AddOnce(Now.FixedSeconds, method);

    public static void RemoveFrameInvoke(Action method) => Now.Frame -= method;

    public static void RemoveFrameLateInvoke(Action method) => Now.LateFrame -= method;

    public static void RemoveSecondsInvoke(Action method) => Now.Seconds -= method;

    public static void RemoveFixedSecondsInvoke(Action<float> method) => Now.FixedSeconds -= method;

    /// <summary>Calls once after real seconds; the answer names the time-out, 0 says that none was made.</summary>
    public static int AddTimeoutInvoke(Action? method, float delay)
    {
        if (method is null || !(delay > 0)) return 0;
        var timeout = new TickInfo(++Now.LastId, method, Clock.RealTime + delay);
        Now.Timeouts.Add(timeout);
        return timeout.Id;
    }

    public static void RemoveTimeoutInvoke(Action method) => Now.Timeouts.RemoveAll(timeout => timeout.Method == method);

    public static void RemoveTimeoutInvoke(int id) => Now.Timeouts.RemoveAll(timeout => timeout.Id == id);

    /// <summary>Counts the elapsed real seconds from now on.</summary>
    public static void Reset() => Now.SecondsTime = Clock.RealTime;

    /// <summary>Runs a step routine whatever happens to the scene; its first step runs at once.</summary>
    public static Routine StartTasklingInvoke(IEnumerator<Step?> steps)
    {
        var routine = ViewerContext.Current.World.Routines.Start(Now, steps);
        Now.Routines.AddOrUpdate(steps, routine);
        return routine;
    }

    [Offered]
    public static void StopTasklingInvoke(Routine? routine) => routine?.Stop();

    [Offered]
    public static void StopTasklingInvoke(IEnumerator<Step?> steps)
    {
        if (Now.Routines.TryGetValue(steps, out var routine)) routine.Stop();
    }

    internal static void RunFrame()
    {
        var state = Now;
        Guard.Raise(state.Frame, "a callback of the frame");
        if (Clock.GameTime >= state.NextSecond)
        {
            state.NextSecond += Second;
            Guard.Raise(state.Seconds, "a callback of the second");
        }

        var elapsed = Clock.RealTime - state.SecondsTime;
        if (elapsed >= Second)
        {
            Reset();
            Guard.Raise(state.FixedSeconds, (float)elapsed, "a callback of the real second");
        }

        RunTimeouts(state.Timeouts);
    }

    internal static void RunLateFrame() => Guard.Raise(Now.LateFrame, "a callback of the late frame");

    // Newest first. A callback may add and remove others: what it removed doesn't fire any more, what it added isn't due yet.
    private static void RunTimeouts(List<TickInfo> timeouts)
    {
        for (var i = timeouts.Count - 1; i >= 0; i--)
        {
            if (i >= timeouts.Count || timeouts[i].Time > Clock.RealTime) continue;
            var due = timeouts[i];
            timeouts.RemoveAt(i);
            Guard.Run(due.Method, "a time-out");
        }
    }

    private sealed class State
    {
        public Action? Frame;
        public Action? LateFrame;
        public Action? Seconds;
        public Action<float>? FixedSeconds;
        public TickDriver? Driver;
        public double NextSecond;
        public double SecondsTime;
        public int LastId;

        public List<TickInfo> Timeouts { get; } = [];

        public ConditionalWeakTable<IEnumerator<Step?>, Routine> Routines { get; } = [];
    }
}
