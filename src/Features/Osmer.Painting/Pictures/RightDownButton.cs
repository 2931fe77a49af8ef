/*
 * Scales a picture by the sideways movement of its corner. The shape is measured once when a drag
 * begins, so that rounding does not add up from step to step. The view's model operation is off
 * from the beginning of the drag to its end.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>Resizes a picture from its lower right corner, in its shape; the body rests meanwhile.</summary>
internal sealed class RightDownButton(PanelRect rootRectTransform, IPartsView? view) : DragHandle
{
    private const float LeastWidth = 220;

    private float rate;

    protected override void OnBeginDrag(UiEvent pointer)
    {
        rate = rootRectTransform.SizeDelta.Y / rootRectTransform.SizeDelta.X;
        view?.SetModelOperator(false);
    }

    protected override void OnDrag(UiEvent pointer)
    {
        var width = rootRectTransform.SizeDelta.X + pointer.Movement.X;
        // A picture of 512 by 256 has the rate 0.5, so 100 to the right makes it 612 by 306. A
        // step that would end at 220 or less is dropped.
        if (width > LeastWidth) rootRectTransform.SizeDelta = new Vector2(width, width * rate);
    }

    protected override void OnEndDrag() => view?.SetModelOperator(true);
}
