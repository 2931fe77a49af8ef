using System.Numerics;

namespace Osmer.Engine;

/// <summary>How a camera sees when its picture begins. That may take several frames, and what moves the camera meanwhile belongs to the next one.</summary>
/// <param name="Rect">The drawn-on rectangle in pixels of the screen or texture.</param>
/// <param name="Projection">How the view space becomes the picture.</param>
/// <param name="Shift">How far the picture is moved.</param>
/// <param name="Near">What lies nearer isn't drawn.</param>
/// <param name="Up">The world's upward direction in the view space.</param>
/// <param name="Ground">How bright it is behind all parts.</param>
internal readonly record struct Sight(Rect Rect, Vector4 Projection, Vector2 Shift, float Near, Vector3 Up, float Ground)
{
    public static Sight Of(Camera camera) => new(
        camera.PixelRect, camera.Projection, camera.Shift, camera.Near,
        Vector3.Transform(Vector3.UnitY, Quaternion.Conjugate(camera.Transform.Rotation)), camera.ClearColour.Brightness);
}
