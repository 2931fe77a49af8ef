using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Base of the components that stand for one kind of drawn object.</summary>
public abstract class PanelPart : Component
{
    private PanelRect? rect;

    public PanelRect Rect => rect ??= PanelRect.Of(Entity, MakeNode);

    public UiObject Node => Rect.Node;

    /// <summary>What is drawn when the component is added to an entity that has no place yet.</summary>
    protected virtual UiObject MakeNode() => new UiComponent();

    protected override void OnCreated() => _ = Rect;
}
