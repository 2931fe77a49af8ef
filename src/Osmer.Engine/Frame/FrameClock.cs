namespace Osmer.Engine;

/// <summary>The program's only source of time: it stands still within a frame, and tests turn it by hand.</summary>
/// <param name="calendar">Tells the date, and follows when somebody sets the computer's clock right; without it the date goes on from that of the first frame.</param>
public sealed class FrameClock(Func<DateTime>? calendar = null)
{
    private static readonly DateTime Start = new(2026, 1, 1, 8, 0, 0);

    /// <summary>A longer pause (a breakpoint, a sleeping machine) counts as this much game time, so that nothing jumps.</summary>
    internal const double LongestFrame = 1.0 / 3.0;

    /// <summary>Game seconds that the last frame took.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Seconds that the last frame took by the wall clock.</summary>
    public float RealFrameTime { get; private set; }

    /// <summary>Game seconds since the start; a time scale of 0 halts them.</summary>
    public double GameTime { get; private set; }

    /// <summary>Seconds since the start by the wall clock.</summary>
    public double RealTime { get; private set; }

    public float TimeScale { get; set; } = 1f;

    public long Frame { get; private set; }

    /// <summary>The calendar, in local time.</summary>
    public DateTime Now { get; private set; } = calendar?.Invoke() ?? Start;

    public void Advance(double seconds)
    {
        Frame++;
        RealFrameTime = (float)seconds;
        RealTime += seconds;
        Now = calendar?.Invoke() ?? Start.AddSeconds(RealTime);
        FrameTime = (float)(Math.Min(seconds, LongestFrame) * TimeScale);
        GameTime += FrameTime;
    }
}
