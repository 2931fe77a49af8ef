namespace Osmer.Ui;

/// <summary>A button of a panel.</summary>
public class PanelButton : PanelSelectable
{
    /// <summary>Who is told of a click: add, remove, replace (Set) and clear them here.</summary>
    public Listeners OnClick { get; } = new();

    public UiButton Drawn => (UiButton)Node;

    public void Click() => Drawn.Click();

    protected override void OnPointerClick(UiEvent click) => OnClick.Call(click);

    protected override UiObject MakeNode() => new UiButton();
}
