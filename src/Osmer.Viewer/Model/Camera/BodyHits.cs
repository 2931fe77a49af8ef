using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds the point of the body under a point of the screen, as the main camera sees it.</summary>
public static class BodyHits
{
    /// <summary>All layers but the one that no ray meets, and that of the small figure, which stands unseen before the camera.</summary>
    public const int Layers = ~((1 << LayerId.IgnoreRaycast) | (1 << LayerId.LittleMap));

    /// <summary>The middle of the body lies at most this share of the window's height behind its surface: the last part on a ray can be the other arm.</summary>
    private const float DeepestMiddle = 0.25f;

    private const int RaysOnRing = 16;
    private const float SmallestRing = 8f;
    private const float RingGrowth = 1.6f;

    /// <summary>The nearest hit. The background lies behind everything, so a hit without another one behind it is the background's own.</summary>
    public static RayHit? Find(Vector3 screenPoint) => Cast(screenPoint) is [var nearest, _, ..] ? nearest : null;

    /// <summary>The nearest hit, with its point moved halfway through the body: a turn about that keeps the distance.</summary>
    public static RayHit? FindMiddle(Vector3 screenPoint, string ignoredTag)
    {
        var hits = Cast(screenPoint);
        hits.RemoveAll(hit => hit.Entity.Tag == ignoredTag || hit.Entity.Tag == Background.Tag);
        if (hits is not [var first, ..] || Camera.Main(first.Entity.World) is not { } camera) return null;
        var depth = camera.WorldToScreen(first.Point).Z;
        var deepest = DeepestMiddle * Vector3.Distance(camera.ScreenToWorld(new(0, 0, depth)), camera.ScreenToWorld(new(0, camera.PixelRect.Height, depth)));
        var way = Vector3.Normalize(first.Point - camera.Transform.Position);
        var thickness = hits[^1].Distance - first.Distance;
        // Rays tell where they enter a part; where this one leaves the last is seen from behind.
        var behind = 2 * deepest;
        if (camera.World.Rays.Cast(new Ray(hits[^1].Point + way * behind, -way), out var exit, behind, Layers)) thickness += behind - exit.Distance;
        return first with { Point = first.Point + way * MathF.Min(thickness / 2, deepest) };
    }

    /// <summary>The body under a point of the screen, else the piece of it that is seen closest beside the point.</summary>
    public static RayHit? FindNear(Vector3 screenPoint)
    {
        var world = ViewerContext.Current.World;
        if (Camera.Main(world) is not { } camera) return null;
        foreach (var point in Around(new(screenPoint.X, screenPoint.Y), world.Screen.Size.Length()))
        {
            if (!camera.PixelRect.Contains(point.X, point.Y)) continue;
            if (world.Rays.Cast(camera.ScreenToRay(point), out var hit, layerMask: Layers) && hit.Entity.Tag != Background.Tag) return hit;
        }
        return null;
    }

    /// <summary>The point to zoom at: on the body, or beside it the background's point at the standard depth. Stored lessons are replayed by this rule.</summary>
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

    /// <summary>A point, then rings around it that grow.</summary>
    private static IEnumerable<Vector2> Around(Vector2 centre, float reach)
    {
        yield return centre;
        for (var radius = SmallestRing; radius < reach; radius *= RingGrowth)
        {
            for (var i = 0; i < RaysOnRing; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / RaysOnRing);
                yield return centre + new Vector2(cosine, sine) * radius;
            }
        }
    }

    private static List<RayHit> Cast(Vector3 screenPoint)
    {
        var world = ViewerContext.Current.World;
        var hits = new List<RayHit>();
        if (Camera.Main(world) is { } camera) world.Rays.CastAll(camera.ScreenToRay(new(screenPoint.X, screenPoint.Y)), hits, layerMask: Layers);
        return hits;
    }
}
