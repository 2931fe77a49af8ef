using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>One body system in the bar: a ring at n of m, and what its own button, its plus and its minus do.</summary>
public sealed class LayerItem(UiButton button)
{
    private readonly UiRing ring = button.Require<UiRing>("BG2");

    public UiButton Button => button;

    public bool CanRaise { get; private set; }

    public bool CanLower { get; private set; }

    public Action? Clicked { get; set; }

    /// <summary>Gets 1 for the plus and -1 for the minus, unless the item is at that end.</summary>
    public Action<int>? Stepped { get; set; }

    public void Show(int level, int layers) => Show(level, layers, level < layers, level > 0);

    /// <summary>Without layers the ring is empty.</summary>
    public void Show(int level, int layers, bool canRaise, bool canLower)
    {
        ring.Value = layers > 0 ? (float)level / layers : 0;
        (button.Selected, CanRaise, CanLower) = (ring.Value > 0, canRaise, canLower);
    }
}
