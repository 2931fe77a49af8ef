using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>The point of a body that a person last zoomed at, held with two fingers or brought to the middle.</summary>
public sealed class LookedAtPoint(Transform body, Transform models)
{
    /// <summary>Among the models, so that it goes wherever the body goes.</summary>
    private Vector3? point;

    /// <summary>Takes a point of the world.</summary>
    public void Set(Vector3 seen) => point = models.ToLocal(seen);

    public void Forget() => point = null;

    /// <summary>The point in the world. When it isn't in the window, and the body's own middle neither, the middle of what is seen counts; none when that middle will do.</summary>
    public Vector3? Find() => Find(SeenMiddle);

    /// <summary>The rule by which drags turned the body in lessons that tell no poses: none before somebody looked closely.</summary>
    public Vector3? FindAgain() => point is null ? null : Find(camera => BodyHits.FindNear(new(camera.World.Screen.Size / 2, 0))?.Point);

    private Vector3? Find(Func<Camera, Vector3?> inSight)
    {
        if (Camera.Main(body.Entity.World) is not { } camera) return null;
        if (point is { } known && models.ToWorld(known) is var place && IsInWindow(camera, place)) return place;
        if (IsInWindow(camera, body.Position)) return null;
        // A turn about a middle that is out of sight would throw away what is seen.
        var found = inSight(camera);
        point = found is { } seen ? models.ToLocal(seen) : null;
        return found;
    }

    /// <summary>Halfway through the body, or it would come nearer as it turns.</summary>
    private static Vector3? SeenMiddle(Camera camera)
    {
        var ui = UiSystem.Of(camera.World);
        if (BodyHits.FindNear(new(PictureFit.Middle(ui.ToScreen(ui.Room.AroundMiddle(keepsHeight: true))), 0)) is not { } near) return null;
        return BodyHits.FindMiddle(camera.WorldToScreen(near.Point), RotationFunction.AcupointTag)?.Point ?? near.Point;
    }

    private static bool IsInWindow(Camera camera, Vector3 place) =>
        camera.WorldToScreen(place) is var seen && seen.Z > camera.Near && camera.PixelRect.Contains(seen.X, seen.Y);
}
