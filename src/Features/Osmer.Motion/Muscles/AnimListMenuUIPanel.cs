using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>Stands on a panel with a list of animations, and gives that its first item. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class AnimListMenuUIPanel : Component
{
    private const string AnimLeftListPkg = "AnimLeftMenu";

    protected override void OnFirstFrame() =>
        (Entity.Get<PanelRect>()?.Node as UiComponent)?.GetChild<UiList>("list")?.AddChild(UIManager.Ui.Packages.Create(AnimLeftListPkg, "FirstNodeItem"));
}
