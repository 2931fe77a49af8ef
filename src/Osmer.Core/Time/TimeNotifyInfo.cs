namespace Osmer.Core.Time;

/// <summary>A moment at which somebody wants to be called.</summary>
public sealed class TimeNotifyInfo
{
    public DateTime Date { get; set; }

    /// <summary>After so many minutes it comes again; with 0 it comes once.</summary>
    public int needResetMinutes { get; set; }

    /// <summary>Anything by which it can be found.</summary>
    public object? passData { get; set; }

    public long Id => Date.Ticks / TimeSpan.TicksPerSecond;
}
