using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Base of what is dragged about on a panel; a drag ends also when its object goes away under the finger.</summary>
public abstract class DragHandle : PanelPart
{
    private bool isDragged;

    /// <summary>The window in design units.</summary>
    protected Vector2 Window => UiSystem.Of(World).Size;

    protected abstract void OnBeginDrag(UiEvent pointer);

    protected abstract void OnDrag(UiEvent pointer);

    protected abstract void OnEndDrag();

    protected override void OnEnabled()
    {
        Node.OnDragStart.Add(Begin);
        Node.OnDragMove.Add(OnDrag);
        Node.OnDragEnd.Add(End);
    }

    protected override void OnDisabled()
    {
        Node.OnDragStart.Remove(Begin);
        Node.OnDragMove.Remove(OnDrag);
        Node.OnDragEnd.Remove(End);
        End();
    }

    private void Begin(UiEvent pointer)
    {
        isDragged = true;
        OnBeginDrag(pointer);
    }

    private void End()
    {
        if (!isDragged) return;
        isDragged = false;
        OnEndDrag();
    }
}
