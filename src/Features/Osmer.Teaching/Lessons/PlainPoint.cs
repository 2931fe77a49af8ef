using System.Numerics;

namespace Osmer.Teaching;

/// <summary>Tells where a point of the window lies in the plain picture, which no panel has moved, and back; so a stroke stays on what it points at.</summary>
internal static class PlainPoint
{
    public static Vector3 Of(Vector3 point) => Change(point, (framing, place) => framing.TakeBack(place));

    public static Vector3 ToScreen(Vector3 point) => Change(point, (framing, place) => framing.Apply(place));

    private static Vector3 Change(Vector3 point, Func<Framing, Vector2, Vector2> change)
    {
        var world = ViewerContext.Current.World;
        if (Camera.Main(world)?.Framing is not { } framing || framing == Framing.None) return point;
        var (middle, height) = (world.Screen.Size / 2, world.Screen.Height);
        return new Vector3(change(framing, (new Vector2(point.X, point.Y) - middle) / height) * height + middle, point.Z);
    }
}
