using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>A toggle that writes its clicks into the log. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class ToggleAssist : PanelToggle
{
    protected override void OnPointerClick(UiEvent click)
    {
        base.OnPointerClick(click);
        osmer_log.osmer_write_log("OnPointerClick");
    }
}
