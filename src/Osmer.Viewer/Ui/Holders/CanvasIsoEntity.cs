using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The buttons that take isolated parts apart and gather them. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class CanvasIsoEntity : CanvasHolder
{
    public Entity? buttonBoom { get; set; }

    public Entity? buttonClearboom { get; set; }

    [Offered]
    public void SetButtonBoomActive(bool active)
    {
        if (buttonBoom is null) return;
        foreach (var child in buttonBoom.Children.Take(2)) child.SetActive(active);
        PanelRect.Of(buttonBoom).Node.Visible = active;
    }
}
