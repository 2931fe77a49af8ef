using Osmer.Ui;

namespace Osmer.Teaching;

/// <summary>Shows on its panel how far a recording is, in a ring whose halo pulses.</summary>
public sealed class RampControlUI : Component
{
    private readonly PanelImage apertureCircle;
    private readonly PanelText textTip;
    private readonly PanelText textProcess;
    private readonly UiRing ring;
    private float time;

    public RampControlUI(Entity panel)
    {
        var circle = panel.FindDeep("ApertureCircle")!;
        apertureCircle = circle.GetOrAdd<PanelImage>();
        (textTip, textProcess) = (circle.Find("Text-tips")!.Get<PanelText>()!, circle.Find("Text-precent")!.Get<PanelText>()!);
        ring = ((UiComponent)apertureCircle.Node).Require<UiRing>("Ring");
    }

    /// <summary>The two colours of the halo; without them it doesn't pulse.</summary>
    public Colour[]? Colours { get; set; }

    /// <param name="tipText">The number of a text.</param>
    public void Show(int tipText, float progress)
    {
        textTip.Text = MultiLanguageSystem.Instance.GetTxtContent(tipText);
        ring.Value = progress;
        if (progress < 1) textProcess.Text = $"{MathF.Ceiling(progress * 100)}%";
    }

    protected override void OnUpdate()
    {
        if (Colours is not [var first, var second, ..]) return;
        time = (time + World.Clock.FrameTime) % 2;
        apertureCircle.Colour = Colour.Mix(first, second, 1 - MathF.Abs(1 - time));
    }
}
