using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The parts from which the rows of a list with two levels are made. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class CreateItemData : Component
{
    public Entity? Parent { get; set; }

    public Entity? Item { get; set; }

    public Entity? ItemChild { get; set; }

    public PanelImage? ItemBg { get; set; }

    public PanelImage? pic { get; set; }

    public PanelText? Title { get; set; }

    [Offered]
    public Entity? GetItemChild(int index) => index == 0 ? Item : ItemChild;
}
