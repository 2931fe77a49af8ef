/*
 * Moves the upper right corner to the pointer while the lower left one stays; a move that would
 * leave a side of LeastSide or less is ignored.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Drags the upper right corner of a rectangle.</summary>
public sealed class RightUpButton : CornerHandle
{
    protected override void OnBeginDrag(UiEvent pointer) => osmer_log.osmer_write_log("开始拖拽右上角锚点");

    protected override void OnEndDrag() => osmer_log.osmer_write_log("结束拖拽右上角锚点");

    protected override void OnDrag(UiEvent pointer)
    {
        var (root, point) = (rootRectTransform, PointOf(pointer));
        // OffsetMax counts from the window's upper right corner, so 900 in a window of 1000
        // becomes -100.
        if (Vector2.GreaterThanAll(point - root.OffsetMin, new Vector2(LeastSide))) root.OffsetMax = point - Window;
    }
}
