using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Lets a picture be dragged, but never so far that it can't be fetched back; the body rests meanwhile.</summary>
public sealed class UIDrag : DragHandle
{
    /// <summary>So much of the picture stays in the window.</summary>
    public const float EdgeDistance = 200f;

    private Vector2 m_offset;

    /// <summary>The function that owns the picture; none in the views without a scene.</summary>
    public BaseModelFunction? importImageFunction { get; set; }

    protected override void OnBeginDrag(UiEvent pointer)
    {
        m_offset = Node.ToRoot(Vector2.Zero) - (pointer.Position - pointer.Movement);
        SetModelOperator(false);
    }

    protected override void OnDrag(UiEvent pointer)
    {
        var corner = Node.ToRoot(Vector2.Zero);
        var size = Node.ToRoot(Node.Size) - corner;
        var kept = Vector2.Min(size, new Vector2(EdgeDistance));
        var wanted = Vector2.Clamp(pointer.Position + m_offset, kept - size, Window - kept);
        var way = Node.Parent!.FromRoot(wanted) - Node.Parent.FromRoot(corner);
        Rect.AnchoredPosition += way with { Y = -way.Y };
    }

    protected override void OnEndDrag() => SetModelOperator(true);

    private void SetModelOperator(bool isOn)
    {
        if (importImageFunction?.ModelView is IPartsView view) view.SetModelOperator(isOn);
        else TouchController.instance.SetModelOperator(isOn);
    }
}
