using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Counts down to a moment. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class LeftTimeTxt : TimeText
{
    /// <summary>Raised at every update from the end on.</summary>
    public event Action? OnCompleteEvent;

    public DateTime endTime { get; set; }

    public PanelText? leftTxt { get => field ??= Entity.Get<PanelText>(); set; }

    /// <summary>Counts the days into the hours.</summary>
    public bool isDisplayAllHours { get; set; }

    public bool IsComplete() => Now >= endTime;

    public override void UpdatePerTime()
    {
        if (IsComplete())
        {
            leftTxt?.Text = Format(TimeSpan.Zero, modeString);
            OnCompleteEvent?.Invoke();
            return;
        }

        var left = endTime - Now;
        leftTxt?.Text = Format(left, isDisplayAllHours ? $"{(int)left.TotalHours:00}:mm:ss" : modeString);
        TellUpdate();
    }
}
