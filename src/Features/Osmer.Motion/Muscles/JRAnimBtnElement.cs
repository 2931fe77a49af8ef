using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The button of a role: its spindle tells whether the muscles are plain, dyed or hidden. Its colours follow the theme by themselves.</summary>
public sealed class JRAnimBtnElement : Component
{
    public const int Plain = 0, Dyed = 1, Hidden = 2, LayerCount = 3;

    public int layer { get; private set; }

    public PanelButton Button => Entity.Get<PanelButton>()!;

    public void SetBtnSprite(int num) => Button.Drawn.RequireController("layer").SelectedIndex = layer = num;
}
