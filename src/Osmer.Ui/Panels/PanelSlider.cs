namespace Osmer.Ui;

/// <summary>A slider of a panel.</summary>
public class PanelSlider : PanelSelectable
{
    public UiSlider Drawn => (UiSlider)Node;

    public float Value
    {
        get => Drawn.Value;
        set => Drawn.Value = value;
    }

    /// <summary>The knob was taken; it is let go with <see cref="OnPointerUp"/>.</summary>
    public Listeners OnPointerDown => Node.OnPress;

    public Listeners OnPointerUp => Node.OnRelease;

    protected override UiObject MakeNode() => new UiSlider { Most = 1f };
}
