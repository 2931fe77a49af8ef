using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The ultrasound panel in landscape: a column at the left, in which every position has a row.</summary>
public sealed class CommonLeftPanelH : CommonLeftPanel
{
    private readonly List<(PanelButton Row, JGCSTanTouDefinition Position)> entries = [];
    private bool isBesideSonogram;

    protected override (string Muscles, string Picture) Names => ("MusleBg", "Pic");

    protected override void BaseAwake()
    {
        base.BaseAwake();
        OnClick("BtnHome", GoHome);
        // The scan runs again beside its picture.
        Tabs.SonogramOpened += () =>
        {
            if (Module.jGCSTanToudef is { } position) Choose(position);
        };
    }

    protected override void BaseOnDisable()
    {
        SeeBeside(false);
        base.BaseOnDisable();
    }

    protected override void OnLateUpdate() => SeeBeside(PanelRect.Of(Part(Names.Picture)).Node.IsShown);

    protected override void ListPositions()
    {
        foreach (var (row, _) in entries) AssetManagerForUIPanel.Destroy(row.Entity);
        entries.Clear();
        var template = Part("ToggleGroup").Find("Default")!;
        foreach (var position in Positions)
        {
            var row = template.Clone(template.Parent).Get<PanelButton>()!;
            row.Entity.Name = row.Node.Name = position.jg_tantou_no;
            row.Entity.SiblingIndex = 0;
            row.Entity.SetActive(true);
            row.Drawn.Title = position.Caption;
            row.OnClick.Add(() => Choose(position));
            entries.Add((row, position));
        }
    }

    protected override void MarkPosition(JGCSTanTouDefinition position)
    {
        foreach (var (row, own) in entries) row.Drawn.Selected = own.jg_tantou_no == position.jg_tantou_no;
        Part("Text3").Get<PanelText>()!.Text = position.Caption;
    }

    protected override void ShowMode(bool isProbe)
    {
        Part("ToggleGroup").SetActive(isProbe);
        Part("TextLine").SetActive(isProbe);
        Part("BtnHome").SetActive(!isProbe);
    }

    /// <summary>The sonogram lies in a corner, beside which joint and probe are seen whole as long as it is open.</summary>
    private void SeeBeside(bool isOpen)
    {
        if (isOpen == isBesideSonogram) return;
        isBesideSonogram = isOpen;
        RoomFit.Of(World)?.IsBesidePanel = isOpen;
    }
}
