using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>The point of a body that a person last zoomed at, held with two fingers or brought to the middle.</summary>
public sealed class LookedAtPoint(Transform body, Transform models)
{
    /// <summary>Among the models, so that it goes wherever the body goes.</summary>
    private Vector3? point;

    /// <summary>Takes a point of the world.</summary>
    public void Set(Vector3 seen) => point = models.ToLocal(seen);

    public void Forget() => point = null;

    /// <summary>The point in the world; none before somebody looked closely, and when it has left the window but the body's own middle is seen.</summary>
    public Vector3? Find()
    {
        if (point is not { } known || Camera.Main(body.Entity.World) is not { } camera) return null;
        var place = models.ToWorld(known);
        if (IsInWindow(camera, place)) return place;
        if (IsInWindow(camera, body.Position)) return null;
        // A turn about a middle that is out of sight would throw away what is seen.
        point = BodyHits.FindNear(new(body.Entity.World.Screen.Size / 2, 0)) is { } hit ? models.ToLocal(hit.Point) : null;
        return point is { } found ? models.ToWorld(found) : null;
    }

    private static bool IsInWindow(Camera camera, Vector3 place) =>
        camera.WorldToScreen(place) is var seen && seen.Z > camera.Near && camera.PixelRect.Contains(seen.X, seen.Y);
}
