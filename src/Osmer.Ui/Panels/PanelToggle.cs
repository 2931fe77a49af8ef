namespace Osmer.Ui;

/// <summary>A button of a panel that is on or off.</summary>
public class PanelToggle : PanelSelectable
{
    /// <summary>Told when a person turns the toggle.</summary>
    public event Action<bool>? ValueChanged;

    public UiButton Drawn => (UiButton)Node;

    /// <summary>Turns the toggle without telling anybody.</summary>
    public void SetQuietly(bool on) => Drawn.Selected = on;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Drawn.Kind == ButtonKind.Push) Drawn.Kind = ButtonKind.Toggle;
        Drawn.OnChanged.Add(() => ValueChanged?.Invoke(Drawn.Selected));
    }

    protected override UiObject MakeNode() => new UiButton { Kind = ButtonKind.Toggle };
}
