using System.Numerics;

namespace Osmer.Marks;

/// <summary>Keeps the labels' lines on their points while the picture is fitted into the free room, which can end after the labels came.</summary>
internal sealed class LineKeeper(MarkViews views) : Component
{
    private (Framing, Matrix4x4, Rect) drawn;

    protected override void OnLateUpdate()
    {
        if (Camera.Main(World) is not { } camera || camera.Placing == drawn) return;
        drawn = camera.Placing;
        views.Refresh();
    }
}
