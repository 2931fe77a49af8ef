/*
 * Sets the rectangle's lower left offset to the pointer while the upper right corner stays, then
 * fits the children of content to the new width.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Drags the lower left corner of a rectangle.</summary>
public sealed class LeftDownButton : CornerHandle
{
    private const float ContentMargin = 40f;
    private const float ContentHeight = 20f;

    /// <summary>Its children are kept as wide as the rectangle.</summary>
    public Entity? content { get; set; }

    protected override void OnBeginDrag(UiEvent pointer) => osmer_log.osmer_write_log("开始拖拽左下角锚点");

    protected override void OnEndDrag() => osmer_log.osmer_write_log("结束拖拽左下角锚点");

    protected override void OnDrag(UiEvent pointer)
    {
        var (root, point) = (rootRectTransform, PointOf(pointer));
        // Keeps both sides above LeastSide. In a window 1000 wide with OffsetMax.X at -200, a
        // point at 650 gives 850, below 900, and leaves a width of 150.
        if (!Vector2.LessThanAll(Vector2.Abs(point - root.OffsetMax), Window - new Vector2(LeastSide))) return;
        root.OffsetMin = point;
        // SizeDelta.X is what the rectangle lacks of the window's width: 1000 - 300 - 40 makes the
        // children 660 wide.
        foreach (var child in content?.Children ?? [])
            PanelRect.Of(child).SizeDelta = new Vector2(Window.X - Math.Abs(root.SizeDelta.X) - ContentMargin, ContentHeight);
    }
}
