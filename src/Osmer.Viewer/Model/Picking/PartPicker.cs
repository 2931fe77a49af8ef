using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds what a tap means: thin vessels and nerves are hit also when the finger comes down beside them.</summary>
public static class PartPicker
{
    /// <summary>Where the rays go through, in pixels beside the tapped point.</summary>
    private static readonly Vector2[] Offsets = [new(0, 0), new(0, 3), new(0, -3), new(3, 0), new(-3, 0), new(6, 0), new(-6, 0)];

    /// <summary>The first thing that one of the rays meets before the background; where only some things count, the first of those.</summary>
    public static Entity? Find(Camera? camera, Vector3 position, float reach = float.PositiveInfinity, int layers = BodyHits.Layers, Predicate<Entity>? counts = null)
    {
        if (camera is null) return null;
        foreach (var offset in Offsets)
        {
            var ray = camera.ScreenToRay(new Vector2(position.X, position.Y) + offset * camera.World.Screen.DisplayScale);
            if (camera.World.Rays.Cast(ray, out var hit, reach, layers) && hit.Entity.Tag != Background.Tag && counts?.Invoke(hit.Entity) != false) return hit.Entity;
        }

        return null;
    }
}
