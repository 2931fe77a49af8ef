using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>Which label is chosen, and what a tap on a box does to that.</summary>
internal sealed class LabelChoice(LabelFunction function, AnatomyModelView body)
{
    private string? litPart;

    /// <summary>The last tap on the chosen label opened its texts, so the next one releases it.</summary>
    private bool wasOpened;

    public MarkLabelItem? Current { get; private set; }

    private bool IsShowing => function.CurrentLabelMode == LabelMode.ShowLabelMode;

    /// <summary>Brings the pose of its view back. In a shown mark, and wherever there are no boxes, its part is lit too.</summary>
    public void Choose(MarkLabelItem label)
    {
        Release();
        (Current, wasOpened) = (label, false);
        TellHost(label);
        function.Views.Show(label.View);
        label.IsChosen = true;
        label.markLabelUi?.Raise();
        if (IsShowing) label.currentLabelType = LabelType.ShowLabelTypeOne;
        if ((IsShowing || !function.IsH) && body.GetModelByName(label.smName) is { isActive: true }) body.SetModelSelected(litPart = label.smName, true);
    }

    /// <summary>Makes a label the chosen one again. The body and its parts are already as they were then.</summary>
    public void Take(MarkLabelItem label, bool isOpen)
    {
        (Current, label.IsChosen, litPart) = (label, true, label.smName);
        TellHost(label);
        if (IsShowing) label.currentLabelType = isOpen ? LabelType.ShowLabelTypeThree : LabelType.ShowLabelTypeOne;
    }

    public void Release()
    {
        if (litPart is not null) body.SetModelSelected(litPart, false);
        if (Current is { currentLabelType: not LabelType.EditLabelTypeFour }) Current.currentLabelType = LabelType.ShowLabelTypeTwo;
        Current?.IsChosen = false;
        (Current, litPart) = (null, null);
    }

    /// <summary>True when the label's texts are to be edited now.</summary>
    public bool Tap(MarkLabelItem label)
    {
        if (label != Current) Choose(label);
        else if (IsShowing) label.currentLabelType = label.currentLabelType == LabelType.ShowLabelTypeOne ? LabelType.ShowLabelTypeThree : LabelType.ShowLabelTypeOne;
        else if (wasOpened) Release();
        else return wasOpened = true;
        return false;
    }

    /// <summary>Where labels have no boxes, their texts are the host's to show.</summary>
    private void TellHost(MarkLabelItem label)
    {
        if (IsShowing && !function.IsH) VexaMessageManager.Instance?.SendMessageToRN("ClickMark", new JObject { ["ClickMark"] = label.mvlId }, label.mvlId);
    }
}
