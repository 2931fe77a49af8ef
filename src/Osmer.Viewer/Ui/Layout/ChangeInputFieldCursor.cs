using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Lets Tab go from this field to the next one of its column or row, and round.</summary>
public sealed class ChangeInputFieldCursor : Component
{
    /// <summary>1 goes across, any other number down.</summary>
    public int direction { get; set; }

    private PanelInput Field => Entity.Get<PanelInput>()!;

    protected override void OnEnabled() => Field.Node.On(EventKind.Key).Add(OnKey);

    protected override void OnDisabled() => Field.Node.On(EventKind.Key).Remove(OnKey);

    protected override void CopyFrom(Component source) => direction = ((ChangeInputFieldCursor)source).direction;

    private void OnKey(UiEvent pressed)
    {
        if (pressed.Key != Key.Tab) return;
        pressed.Stop();
        var step = direction == 1 ? Vector2.UnitX : -Vector2.UnitY;
        if (World.Input.KeyHeld(Key.LeftShift) || World.Input.KeyHeld(Key.RightShift)) step = -step;
        (Field.FindNext(step) ?? Develop.FindLoopSelectable(Field, -step)).Entity.Get<PanelInput>()?.Select();
    }
}
