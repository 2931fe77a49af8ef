namespace Osmer.Ui;

/// <summary>A part of a panel whose content scrolls.</summary>
public class PanelScroll : PanelPart
{
    public Scroller Scroller => ((UiComponent)Node).Scroller ?? ((UiComponent)Node).MakeScrollable(false, true);
}
