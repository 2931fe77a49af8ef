using System.Numerics;

namespace Osmer.Ui;

/// <summary>Base of the components that a person presses, turns or types in.</summary>
public abstract class PanelSelectable : PanelPart
{
    /// <summary>Whether the control can be used; otherwise it is drawn pale.</summary>
    public bool Interactable
    {
        get => Node.Enabled;
        set => Node.Enabled = value;
    }

    /// <summary>The nearest control in a direction (y up) that the keys would move to.</summary>
    public PanelSelectable? FindNext(Vector2 direction)
    {
        var ui = UiSystem.Of(World);
        var next = UiKeys.FindNext(ui, Node, direction * new Vector2(1f, -1f));
        return next is null ? null : ui.Panels.EntityOf(next)?.Get<PanelSelectable>();
    }

    /// <summary>Gives the control the focus.</summary>
    public void Select() => UiSystem.Of(World).Focus.Set(Node);

    protected override void OnCreated()
    {
        base.OnCreated();
        Node.OnClick.Add(Clicked);
    }

    /// <summary>The control was clicked; its own listeners have heard of it.</summary>
    protected virtual void OnPointerClick(UiEvent click)
    {
    }

    private void Clicked(UiEvent click)
    {
        // A control inside another one keeps its clicks for itself.
        click.Stop();
        OnPointerClick(click);
    }
}
