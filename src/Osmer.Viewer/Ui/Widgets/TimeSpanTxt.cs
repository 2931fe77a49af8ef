using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Counts up from a moment, at most until another. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class TimeSpanTxt : TimeText
{
    public DateTime startTime { get; set; }

    public DateTime maxTime { get; set; } = DateTime.MaxValue;

    public PanelText? timeTxt { get => field ??= Entity.Get<PanelText>(); set; }

    /// <summary>The pattern from one day on.</summary>
    public string dayModeString { get; set; } = "dd天hh:mm:ss";

    public override void UpdatePerTime()
    {
        var span = (Now < maxTime ? Now : maxTime) - startTime;
        timeTxt?.Text = Format(span, span.Days >= 1 ? LangDefined.GetText(dayModeString) : modeString);
        TellUpdate();
    }
}
