using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Base of the handles at the corners of their grandparent, a rectangle that is stretched over the window.</summary>
public abstract class CornerHandle : DragHandle
{
    protected const float LeastSide = 100f;

    protected PanelRect rootRectTransform => PanelRect.Of(Entity.Parent!.Parent!);

    /// <summary>The pointer within the window, from its bottom left.</summary>
    protected Vector2 PointOf(UiEvent pointer) => Vector2.Clamp(pointer.Position with { Y = Window.Y - pointer.Position.Y }, Vector2.Zero, Window);
}
