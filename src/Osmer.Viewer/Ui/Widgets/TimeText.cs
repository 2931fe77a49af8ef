using Osmer.Core.Time;

namespace Osmer.Viewer.Ui;

/// <summary>Base of the texts that show a running time. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public abstract class TimeText : Component
{
    private double due;

    public event Action? OnUpdateEvent;

    /// <summary>0 writes the time each second, any other number each minute.</summary>
    public int mode { get; set; }

    /// <summary>"dd", "hh", "mm" and "ss" stand for two digits each.</summary>
    public string modeString { get; set; } = "hh:mm:ss";

    /// <summary>By the server's clock, since it sets the moments that are counted from and to.</summary>
    protected static DateTime Now => TimeManager.GetServerLocalDateTime();

    public abstract void UpdatePerTime();

    protected static string Format(TimeSpan span, string pattern) => pattern
        .Replace("dd", $"{span.Days:00}").Replace("hh", $"{span.Hours:00}").Replace("mm", $"{span.Minutes:00}").Replace("ss", $"{span.Seconds:00}");

    protected void TellUpdate() => OnUpdateEvent?.Invoke();

    protected override void OnEnabled()
    {
        due = World.Clock.RealTime;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (World.Clock.RealTime < due) return;
        due = Math.Max(World.Clock.RealTime, due + (mode == 0 ? 1 : 60));
        UpdatePerTime();
    }
}
