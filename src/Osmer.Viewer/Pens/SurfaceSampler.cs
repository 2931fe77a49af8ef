using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Pens;

/// <summary>Finds the points of the body below one stroke of the finger, a ray every two pixels.</summary>
public sealed class SurfaceSampler(Camera camera)
{
    private const int SampleDistance = 2;

    /// <summary>A surface that rises more steeply towards the camera is no longer the same one.</summary>
    private const float SteepestRise = 2;

    private readonly List<HitPoitInof> points = [];
    private Vector2? lastMousePosition;
    private int serialNo;
    private int adjustNo = 1;

    /// <summary>The last one isn't judged yet: that takes its successor.</summary>
    public IReadOnlyList<HitPoitInof> Points => points;

    public void MoveTo(Vector2 position)
    {
        GetPoints(position);
        adjustPoints();
    }

    private void GetPoints(Vector2 position)
    {
        var from = lastMousePosition ?? position;
        var count = lastMousePosition is null ? 1 : (int)Vector2.Distance(from, position) / SampleDistance;
        for (var i = 1; i <= count; i++) Sample(Vector2.Lerp(from, position, (float)i / count));
        if (count > 0) lastMousePosition = position;
    }

    private void Sample(Vector2 screenPoint)
    {
        var ray = camera.ScreenToRay(screenPoint);
        if (camera.World.Rays.Cast(ray, out var hit, layerMask: BodyHits.Layers) && hit.Entity.Tag is not ("RightMenu" or Background.Tag))
        {
            // Thin sheets are met from their inner side too.
            points.Add(new HitPoitInof(serialNo, hit.Point, Vector3.Dot(hit.Normal, ray.Direction) > 0 ? -hit.Normal : hit.Normal));
        }
        serialNo++;
    }

    private void adjustPoints()
    {
        for (; adjustNo < points.Count - 1; adjustNo++)
        {
            var point = points[adjustNo].hitPosition;
            var (back, forth) = (point - points[adjustNo - 1].hitPosition, point - points[adjustNo + 1].hitPosition);
            if (back.Z > 0 && (IsSteep(back) || IsSteep(forth))) points[adjustNo] = points[adjustNo] with { abnormalPoint = true };
        }
    }

    private static bool IsSteep(Vector3 way) => new Vector2(way.X, way.Y).Length() is var across and > 0 && MathF.Abs(way.Z) / across > SteepestRise;
}
