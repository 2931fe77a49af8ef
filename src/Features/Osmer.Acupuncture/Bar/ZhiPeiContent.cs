using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The pane with the names and the note of a structure of the entrapment model. In portrait the bar itself shows them, and there is none.</summary>
public sealed class ZhiPeiContent
{
    private readonly PanelParts parts;
    private readonly UiComponent? pane;

    internal ZhiPeiContent(PanelParts parts, Action closed)
    {
        this.parts = parts;
        pane = parts.Find<UiComponent>("PanelB");
        parts.Find<UiButton>("CloseNote")?.OnClick.Add(() =>
        {
            close();
            closed();
        });
    }

    public bool active => pane is { Visible: true };

    public void initData(string chinese, string english, string note)
    {
        if (pane is null) return;
        parts.Require<UiText>("smChName").Text = chinese;
        parts.Require<UiText>("smEnName").Text = english == chinese ? "" : english;
        parts.Require<UiText>("Note").Text = note;
        pane.Visible = true;
    }

    public void close() => pane?.Visible = false;
}
