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

    /// <summary>The part that it tells about.</summary>
    internal string ModelName { get; set; } = "";

    public void initData(string chinese, string english, string note)
    {
        if (pane is null) return;
        parts.Require<UiText>("smChName").Text = chinese;
        parts.Require<UiText>("smEnName").Text = english == chinese ? "" : english;
        parts.Require<UiText>("Note").Text = note;
        pane.Visible = true;
    }

    public void close() => pane?.Visible = false;

    /// <summary>The names and the note of a part, in the present language.</summary>
    internal static (string Chinese, string English, string Note) Describe(string modelName) =>
        SubmodelDefined.GetInstance().GetDefByName(modelName) is { } part
            ? (part.sm_ch_name ?? "", part.sm_en_name ?? "", TextMarkup.Strip(part.sm_description, UIManager.Ui.Theme))
            : ("", "", "");

    internal void ReadAgain()
    {
        if (!active) return;
        var (chinese, english, note) = Describe(ModelName);
        initData(chinese, english, note);
    }
}
