using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds the point of the body under a point of the screen, as the main camera sees it.</summary>
public static class BodyHits
{
    /// <summary>All layers but the one that no ray meets.</summary>
    public const int Layers = ~(1 << LayerId.IgnoreRaycast);

    /// <summary>The nearest hit. The background lies behind everything, so a hit without another one behind it is the background's own.</summary>
    /// <param name="ignoredTag">Objects with this tag let the ray through.</param>
    public static RayHit? Find(Vector3 screenPoint, string? ignoredTag = null)
    {
        var hits = Cast(screenPoint);
        if (ignoredTag is not null) hits.RemoveAll(hit => hit.Entity.Tag == ignoredTag);
        return hits.Count > 1 ? hits[0] : null;
    }

    /// <summary>The point to zoom at: on the body, or beside it the background's point, brought to the depth of the body.</summary>
    public static Vector3? FindZoomCentre(Vector3 screenPoint)
    {
        var hits = Cast(screenPoint);
        if (hits.Count > 1) return hits[0].Point;
        if (hits.Count == 0 || hits[0].Entity.Tag != Background.Tag) return null;
        osmer_log.osmer_write_log($"-hits[0].point {hits[0].Point}");
        return hits[0].Point / -Background.Depth * -BodyMotion.StandardDepth;
    }

    /// <summary>The point at which two fingers pinch, else the mouse.</summary>
    public static Vector3 PinchPoint()
    {
        var input = ViewerContext.Current.World.Input;
        return new(input.Touches is [var first, var second] ? (first.Position + second.Position) / 2 : input.MousePosition, 0);
    }

    private static List<RayHit> Cast(Vector3 screenPoint)
    {
        var world = ViewerContext.Current.World;
        var hits = new List<RayHit>();
        if (Camera.Main(world) is { } camera) world.Rays.CastAll(camera.ScreenToRay(new(screenPoint.X, screenPoint.Y)), hits, layerMask: Layers);
        return hits;
    }
}
