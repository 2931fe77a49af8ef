using System.Numerics;

namespace Osmer.Marks;

/// <summary>Keeps the labels' lines on their points while the picture is fitted into the free room, which can end after the labels came.</summary>
internal sealed class LineKeeper(MarkViews views) : Component
{
    private (Framing Framing, Matrix4x4 Travel) drawn = (Framing.None, Matrix4x4.Identity);

    protected override void OnLateUpdate()
    {
        if (Camera.Main(World) is not { } camera || (camera.Framing, camera.Travel) == drawn) return;
        drawn = (camera.Framing, camera.Travel);
        views.Refresh();
    }
}
