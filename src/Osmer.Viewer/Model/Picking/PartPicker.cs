using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds what a tap means: thin vessels and nerves are hit also when the finger comes down beside them.</summary>
public static class PartPicker
{
    /// <summary>Where the rays go through, in pixels beside the tapped point.</summary>
    private static readonly Vector2[] Offsets = [new(0, 0), new(0, 3), new(0, -3), new(3, 0), new(-3, 0), new(6, 0), new(-6, 0)];

    /// <summary>How far beside something small a fingertip may come down, in pixels.</summary>
    private static readonly float[] Rings = [8, 15];

    private const int RaysOnRing = 12;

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

    /// <summary>What a fingertip means that comes down beside something small: the first thing that counts on rings around the point.</summary>
    public static Entity? FindBeside(Camera? camera, Vector3 position, Predicate<Entity> counts)
    {
        if (camera is null) return null;
        foreach (var radius in Rings)
        {
            for (var i = 0; i < RaysOnRing; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / RaysOnRing);
                var ray = camera.ScreenToRay(new Vector2(position.X, position.Y) + new Vector2(cosine, sine) * radius * camera.World.Screen.DisplayScale);
                if (camera.World.Rays.Cast(ray, out var hit, layerMask: BodyHits.Layers) && counts(hit.Entity)) return hit.Entity;
            }
        }

        return null;
    }
}
