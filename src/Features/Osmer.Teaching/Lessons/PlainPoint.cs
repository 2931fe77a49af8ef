using System.Numerics;
using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>
/// Tells where a point of the window lies in the plain picture, which no panel has moved, and back; so a stroke stays on what it points at.
/// Over a section, that is the plain picture.
/// </summary>
internal static class PlainPoint
{
    /// <summary>Strokes lie on a section or another picture, not on the body.</summary>
    public static bool IsOnGround => Ground is not null;

    private static Rect? Ground => LoadMarker.Instance.Props.Select(prop => prop.Ground).FirstOrDefault(place => place is not null);

    public static Vector3 Of(Vector3 point) => Change(point, (framing, place) => framing.TakeBack(place));

    public static Vector3 ToScreen(Vector3 point) => Change(point, (framing, place) => framing.Apply(place));

    private static Vector3 Change(Vector3 point, Func<Framing, Vector2, Vector2> change)
    {
        var world = ViewerContext.Current.World;
        var (middle, height) = (world.Screen.Size / 2, world.Screen.Height);
        var framing = Ground is { } drawnOn
            ? new Framing(drawnOn.Height / height, (new Vector2(drawnOn.X + drawnOn.Width / 2, drawnOn.Y + drawnOn.Height / 2) - middle) / height)
            : Camera.Main(world)?.Framing ?? Framing.None;
        if (framing == Framing.None) return point;
        return new Vector3(change(framing, (new Vector2(point.X, point.Y) - middle) / height) * height + middle, point.Z);
    }
}
