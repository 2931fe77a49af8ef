namespace Osmer.Ui;

/// <summary>A field of a panel to type in.</summary>
public class PanelInput : PanelSelectable
{
    /// <summary>Enter was pressed, or the field has lost the focus.</summary>
    public event Action<string>? EditEnded;

    public UiInput Drawn => (UiInput)Node;

    public string Text
    {
        get => Drawn.Text;
        set => Drawn.Text = value;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Drawn.OnSubmit.Add(() => EditEnded?.Invoke(Text));
        Drawn.On(EventKind.FocusOut).Add(() => EditEnded?.Invoke(Text));
    }

    protected override UiObject MakeNode() => new UiInput();
}
