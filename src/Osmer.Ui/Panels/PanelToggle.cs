namespace Osmer.Ui;

/// <summary>A button of a panel that is on or off.</summary>
public class PanelToggle : PanelSelectable
{
    /// <summary>Told when the toggle is turned, by a person or by the program.</summary>
    public event Action<bool>? ValueChanged;

    public UiButton Drawn => (UiButton)Node;

    public bool IsOn
    {
        get => Drawn.Selected;
        set
        {
            if (Drawn.Selected == value) return;
            Drawn.Selected = value;
            ValueChanged?.Invoke(value);
        }
    }

    /// <summary>Turns the toggle without telling anybody.</summary>
    public void SetQuietly(bool on) => Drawn.Selected = on;

    /// <summary>Forgets everybody who wanted to be told.</summary>
    public void ClearListeners() => ValueChanged = null;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Drawn.Kind == ButtonKind.Push) Drawn.Kind = ButtonKind.Toggle;
        Drawn.OnChanged.Add(() => ValueChanged?.Invoke(Drawn.Selected));
    }

    protected override UiObject MakeNode() => new UiButton { Kind = ButtonKind.Toggle };
}
