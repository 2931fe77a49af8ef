using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The parts of a row with a name in both languages and its speaker. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class ChineseEnglishAudio : Component
{
    public PanelText? Chinese { get; set; }

    public PanelText? English { get; set; }

    public PanelButton? Audio { get; set; }
}
