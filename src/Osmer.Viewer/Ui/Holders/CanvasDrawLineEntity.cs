using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The parts of the pens' canvas.</summary>
public sealed class CanvasDrawLineEntity : CanvasHolder
{
    public List<PanelImage> colorBtnImages { get; } = [];

    public List<PanelImage> thicknessBtnImages { get; } = [];

    public List<PanelImage> thicknessNoselectImages { get; } = [];

    public List<PanelImage> modeBtnImages { get; } = [];

    public Entity? undoBtn { get; set; }

    public PanelImage? lockBtnImage { get; set; }

    public List<UiPicture> lockSprites { get; } = [];

    public Entity? shareBtn { get; set; }

    public Entity? ThreeDimensionBtn { get; set; }

    public Entity? buttonClear { get; set; }

    public PanelButton? buttonShut { get; set; }

    protected override void Adapt()
    {
        foreach (var bar in Entity.Children.Take(1).SelectMany(first => first.Children.Take(2..4))) PublicTools.SetBottomAdapter(bar);
    }
}
