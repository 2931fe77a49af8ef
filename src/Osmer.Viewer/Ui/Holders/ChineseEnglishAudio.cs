using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The parts of a row with a name in both languages and its speaker.</summary>
public sealed class ChineseEnglishAudio : Component
{
    public PanelText? Chinese { get; set; }

    public PanelText? English { get; set; }

    public PanelButton? Audio { get; set; }
}
