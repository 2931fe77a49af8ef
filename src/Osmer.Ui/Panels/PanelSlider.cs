namespace Osmer.Ui;

/// <summary>A slider of a panel.</summary>
public class PanelSlider : PanelSelectable
{
    /// <summary>Told when a person or the program has chosen another number.</summary>
    public event Action<float>? ValueChanged;

    public UiSlider Drawn => (UiSlider)Node;

    public float Least
    {
        get => Drawn.Least;
        set => Drawn.Least = value;
    }

    public float Most
    {
        get => Drawn.Most;
        set => Drawn.Most = value;
    }

    public float Value
    {
        get => Drawn.Value;
        set
        {
            var before = Drawn.Value;
            Drawn.Value = value;
            if (before != Drawn.Value) ValueChanged?.Invoke(Drawn.Value);
        }
    }

    /// <summary>The knob was taken; it is let go with <see cref="OnPointerUp"/>.</summary>
    public Listeners OnPointerDown => Node.OnPress;

    public Listeners OnPointerUp => Node.OnRelease;

    public void SetQuietly(float value) => Drawn.Value = value;

    protected override void OnCreated()
    {
        base.OnCreated();
        Drawn.OnChanged.Add(() => ValueChanged?.Invoke(Drawn.Value));
    }

    protected override UiObject MakeNode() => new UiSlider { Most = 1f };
}
