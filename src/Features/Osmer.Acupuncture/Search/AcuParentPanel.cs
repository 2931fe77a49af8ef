using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Names an acupoint and the meridian that it belongs to.</summary>
public sealed class AcuParentPanel : Viewer.Ui.BasePanel
{
    public override void Init(object? obj, bool isResume)
    {
        Entity.Find("Card/Text")!.Get<PanelText>()!.Text = JLSearchControler.Instance.AcuParent is { } point ? $"{point.acuName} · {point.jmName}" : "";
        Entity.Find("Card/Close")!.Get<PanelButton>()!.OnClick.Set(JLSearchControler.Instance.HideAcuParentPanel);
    }
}
