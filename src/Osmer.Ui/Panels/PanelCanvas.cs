namespace Osmer.Ui;

/// <summary>The top of a panel: its order among all panels, and the switches for the whole of it.</summary>
public class PanelCanvas : PanelPart
{
    /// <summary>Above module panels.</summary>
    public const int AlertOrder = 9000;

    public const int LoadingCoverOrder = 20000;

    public const int ToastOrder = 30000;

    private PanelSpace space;

    public int SortingOrder
    {
        get => Node.SortingOrder;
        set => Node.SortingOrder = value;
    }

    /// <summary>Where the panel stands; one that stands in the scene isn't drawn over the picture.</summary>
    public PanelSpace Space
    {
        get => space;
        set
        {
            space = value;
            Node.Scale = value == PanelSpace.Scene ? System.Numerics.Vector2.Zero : System.Numerics.Vector2.One;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Entity.Parent?.GetInParents<PanelRect>() is null && !Node.HasPlace) Node.Stretch();
    }
}
