namespace Osmer.Ui;

/// <summary>A field of a panel to type in.</summary>
public class PanelInput : PanelSelectable
{
    public event Action<string>? TextChanged;

    /// <summary>Enter was pressed, or the field has lost the focus.</summary>
    public event Action<string>? EditEnded;

    public UiInput Drawn => (UiInput)Node;

    public string Text
    {
        get => Drawn.Text;
        set => Drawn.Text = value;
    }

    public bool IsFocused => Drawn.IsFocused;

    protected override void OnCreated()
    {
        base.OnCreated();
        Drawn.OnChanged.Add(() => TextChanged?.Invoke(Text));
        Drawn.OnSubmit.Add(() => EditEnded?.Invoke(Text));
        Drawn.On(EventKind.FocusOut).Add(() => EditEnded?.Invoke(Text));
    }

    protected override UiObject MakeNode() => new UiInput();
}
