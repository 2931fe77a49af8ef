using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>How the body follows the hand: the camera stands still, the object that carries the models turns, grows and moves.</summary>
public static class BodyMotion
{
    /// <summary>Where the body stands when nothing has moved it.</summary>
    public const float StandardDepth = -4.5f;

    private const float AcrossFactor = 1f / 2;
    private const float UpFactor = 1f / 3;

    /// <summary>A drag goes straight when one direction is so many times stronger than the other.</summary>
    private const float AxisLock = 8f;

    private const float PitchFactor = 5f / 3;
    private const float TouchFactor = 20f / 11;
    private const float MouseFactor = 10f / 7;
    private const float CentreYawFactor = 1f / 2;
    private const float CentrePitchFactor = 0.6f;

    /// <summary>One step never does more than halve or double the body, however fast the fingers are.</summary>
    internal const float MostZoom = 2f;

    private const float BackStep = 0.03f;

    /// <summary>A part in focus stays at least so far in front of the camera.</summary>
    private const float FocusDistance = 2f;

    private const float FreePanGrowth = 0.05f;

    /// <summary>Turns the body as a drag in pixels asks.</summary>
    /// <param name="speed">Degrees for a pixel, before the factors of the directions.</param>
    /// <param name="centre">The point of the world that stays where it is; without one the body turns about its own origin.</param>
    /// <param name="isTouch">A finger drags, not the mouse.</param>
    public static void Drag(Transform body, Vector3 drag, float speed, Vector3? centre, bool isTouch)
    {
        var (across, up) = Weigh(drag.X, drag.Y);
        var yaw = -across * speed;
        var pitch = -up * PitchFactor * speed;
        if (centre is not { } point)
        {
            Turn(body, body.Position, yaw, pitch);
            return;
        }
        var factor = isTouch ? TouchFactor : MouseFactor;
        Turn(body, point, yaw * factor * CentreYawFactor, pitch * factor * CentrePitchFactor);
    }

    /// <summary>What a drag in pixels counts in each direction; one that is much weaker than the other counts nothing.</summary>
    public static (float Across, float Up) Weigh(float x, float y)
    {
        var across = x * AcrossFactor;
        var up = y * UpFactor;
        if (MathF.Abs(up) > AxisLock * MathF.Abs(across)) across = 0;
        if (MathF.Abs(across) > AxisLock * MathF.Abs(up)) up = 0;
        return (across, up);
    }

    /// <summary>Turns by degrees about a point of the world: first about the body's own upright axis, then about the world's x axis.</summary>
    public static void Turn(Transform body, Vector3 centre, float yaw, float pitch)
    {
        body.RotateAround(centre, body.Up, yaw);
        body.RotateAround(centre, Vector3.UnitX, pitch);
    }

    /// <summary>Turns about the body's own origin, up and down half as fast as across.</summary>
    [Offered]
    public static void RotateAround3D(Transform body, float OffsetX, float OffsetY, float speed) => Turn(body, body.Position, -OffsetX * speed, -OffsetY * speed / 2);

    /// <summary>Turns about a point of the world as on a screen that lies on its side: the two directions of the drag change places.</summary>
    [Offered]
    public static void RotateAround90(Transform body, Vector3 centre, float OffsetX, float OffsetY, float speed) =>
        Turn(body, centre, -OffsetY * speed, OffsetX * speed * PitchFactor);

    /// <summary>Makes the body larger or smaller around a point of the world, which stays where it is.</summary>
    public static void Zoom(Transform body, Vector3 centre, float factor)
    {
        factor = Math.Clamp(factor, 1 / MostZoom, MostZoom);
        body.Position = centre + (body.Position - centre) * factor;
        body.LocalScale *= factor;
    }

    /// <summary>Zooms at what lies under a point of the screen; false when that is nothing.</summary>
    public static bool ZoomAt(Transform body, Vector3 screenPoint, float factor)
    {
        if (BodyHits.FindZoomCentre(screenPoint) is not { } centre) return false;
        osmer_log.osmer_write_log($"choosePoint  {centre} ");
        var start = body.Position;
        Zoom(body, centre, factor);
        osmer_log.osmer_write_log(
            $"dir {centre - start} delta {start - body.Position}  mMoveObject.pos {body.Position} mMoveObject.Scale.z {body.LocalScale.Z}");
        return true;
    }

    /// <summary>Whether the body may still grow, or shrink.</summary>
    public static bool CanZoom(Transform body, bool larger, float smallest, float largest) =>
        larger ? MathF.Abs(body.LocalScale.Z) < largest : MathF.Abs(body.LocalScale.Z) > smallest;

    /// <summary>At its smallest size the body still goes back a little with each step, until it has its standard depth.</summary>
    public static bool StepBack(Transform body)
    {
        var position = body.Position;
        if (position.Z <= StandardDepth) return false;
        body.Position = position with { Z = MathF.Max(position.Z - BackStep, StandardDepth) };
        return true;
    }

    /// <summary>Where the body has to go so that a point among its models stands in the middle of the screen.</summary>
    public static Vector3 FocusPosition(Transform body, Transform models, Vector3 point)
    {
        var way = models.ToWorld(point) - body.Position;
        return new(-way.X, -way.Y, MathF.Min(StandardDepth, -FocusDistance - way.Z));
    }

    /// <summary>The factor of a pinch by so many pixels.</summary>
    public static float PinchFactor(bool larger, float pixels, float speed) =>
        1 + MathF.Abs(pixels * speed) * (larger ? 1 : -1);

    /// <summary>The factor of a turn of the wheel; touchpads turn it by fractions of a step.</summary>
    public static float WheelFactor(float turn, float percent) =>
        MathF.Pow(MathF.Max(1 + MathF.Abs(percent) / 100 * MathF.Sign(turn), 1 / MostZoom), MathF.Abs(turn));

    /// <summary>Moves the body along from one point of the screen to another, so that the touched point of it stays under the pointer.</summary>
    /// <returns>The way between the two points in the world.</returns>
    public static Vector3 Pan(Transform body, Camera camera, Vector3 start, Vector3 end)
    {
        var held = BodyHits.Find(end) ?? BodyHits.Find(start);
        var depth = MathF.Abs(camera.WorldToScreen(held?.Point ?? body.Position).Z);
        var way = camera.ScreenToWorld(end with { Z = depth }) - camera.ScreenToWorld(start with { Z = depth });
        // Beside the body a larger one goes further.
        body.Position += held is null ? way * (1 + FreePanGrowth * body.LocalScale.Z) : way;
        return way;
    }
}
