using System.Numerics;

namespace Osmer.Ui;

/// <summary>A part of a panel whose content scrolls.</summary>
public class PanelScroll : PanelPart
{
    public Scroller Scroller => ((UiComponent)Node).Scroller ?? ((UiComponent)Node).MakeScrollable(false, true);

    /// <summary>From (0, 0), the lower left end of the content, to (1, 1), its upper right.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(Scroller.PercentAcross, 1f - Scroller.PercentDown);
        set => (Scroller.PercentAcross, Scroller.PercentDown) = (value.X, 1f - value.Y);
    }

    public float VerticalPosition
    {
        get => 1f - Scroller.PercentDown;
        set => Scroller.PercentDown = 1f - value;
    }
}
