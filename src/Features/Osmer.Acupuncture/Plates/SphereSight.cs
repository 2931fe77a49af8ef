using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Knows where the spheres are on the screen, and which of them can be seen.</summary>
internal sealed class SphereSight(IEnumerable<ACUPointInfo> points, Transform set, UiSystem ui, Func<bool> isSkinClear)
{
    /// <summary>Below this cosine even the ball of a point is hidden behind the outline of the body.</summary>
    private const float Grazing = -0.2f;

    /// <summary>What a ray meets this close before a sphere is its own skin; in metres of the body.</summary>
    private const float OwnSkin = 0.02f;

    /// <summary>How far below its top a hollow may open, how closely that is looked for, and how far its wall may bulge before the place; in metres of the body.</summary>
    private const float DeepestHollow = 0.12f, HollowStep = 0.005f, HollowWall = 0.045f;

    /// <summary>The way out of a hollow leads down, and by one part in so many away from its wall.</summary>
    private const float Steepness = 4;

    /// <summary>So far behind a part that is seen through a ray goes on.</summary>
    private const float Behind = 0.001f;

    /// <summary>A slow computer has few frames, so it tries more in each: a round takes as long everywhere.</summary>
    private const float RaysInASecond = 480;

    /// <summary>Points of both sides are often as far from their names. What is lost when a pose is stored must not decide between them.</summary>
    private const float Step = 0.25f;

    private int nextRay;
    private int untried;
    private bool hasChanged;

    /// <summary>The spheres of each point.</summary>
    public SeenSphere[][] Points { get; } = [.. points.Select(point => point.parentCtrl.qiu.Select(sphere => new SeenSphere(point, sphere, set)).ToArray())];

    /// <summary>How far the body reaches to the left and right, as far as its points tell.</summary>
    public (float Left, float Right) Outline { get; private set; }

    /// <summary>How far the points that are shown reach to the right.</summary>
    public float ShownRight { get; private set; }

    public void Look(Camera camera, Rect tallRoom, Rect wideRoom)
    {
        var (toWorld, eye) = (set.LocalToWorld, set.ToLocal(camera.Transform.Position));
        var (left, right) = (float.MaxValue, float.MinValue);
        var (shownRight, isClear) = (right, isSkinClear());
        foreach (var spheres in Points)
        {
            foreach (var seen in spheres)
            {
                var pixel = camera.WorldToScreen(Vector3.Transform(seen.Entrance ?? seen.Local, toWorld));
                var place = seen.Place = InSteps(ui.FromScreen(new(pixel.X, pixel.Y)));
                var isInRoom = pixel.Z > 0 && (tallRoom.Contains(place.X, place.Y) || wideRoom.Contains(place.X, place.Y));
                // Lines end at fingertips, so their points are named from all sides.
                seen.IsFacing = isInRoom && seen.Sphere.ActiveSelf
                    && (isClear || seen.Point.IsOnFingertip || Vector3.Dot(seen.Outward, Vector3.Normalize(eye - seen.Local)) > Grazing);
                if (!isInRoom) continue;
                (left, right) = (MathF.Min(left, place.X), MathF.Max(right, place.X));
                if (seen.Sphere.ActiveSelf) shownRight = MathF.Max(shownRight, place.X);
            }
        }
        (Outline, ShownRight) = ((left, right), shownRight);
        (untried, hasChanged) = (Points.Length, true);
    }

    /// <summary>Whether the body stands behind most of an upright line of the screen.</summary>
    public bool IsOnBody(Camera camera, float x, Rect room)
    {
        const int Tries = 5;
        const float Farthest = 100;
        var hits = 0;
        for (var i = 0; i < Tries; i++)
            if (camera.World.Rays.Cast(camera.ScreenToRay(ui.ToScreen(new(x, room.Y + room.Height * (i + 0.5f) / Tries))), out _, Farthest, BodyHits.Layers)) hits++;
        return hits > Tries / 2;
    }

    /// <summary>
    /// Tries a few more spheres with a ray, for all at once would take many frames' time. True when all are tried and something is new since they
    /// were last: names that move again and again can't be read.
    /// </summary>
    public bool TryRays(Camera camera)
    {
        if (untried == 0) return false;
        var most = MathF.Max(1, RaysInASecond * camera.World.Clock.FrameTime);
        for (var rays = 0; rays < most && untried > 0; untried--)
        {
            nextRay = (nextRay + 1) % Points.Length;
            foreach (var seen in Points[nextRay])
            {
                if (!seen.IsFacing) continue;
                rays++;
                hasChanged |= Try(seen, camera);
            }
        }

        if (untried > 0 || !hasChanged) return false;
        hasChanged = false;
        return true;
    }

    /// <summary>Whether something is new.</summary>
    private bool Try(SeenSphere seen, Camera camera)
    {
        var before = (seen.IsCovered, seen.Entrance);
        // Of the points under the arm only the chosen one is named: the names of others would seem to mean what lies before them.
        seen.IsCovered = !seen.Point.IsLit && IsCovered(seen.Local, OwnSkin, camera);
        if (seen.IsInHollow) LookIntoHollow(seen, camera);
        return before != (seen.IsCovered, seen.Entrance);
    }

    /// <summary>A name that points into the hollow means nothing else.</summary>
    private void LookIntoHollow(SeenSphere seen, Camera camera)
    {
        seen.Entrance = seen.IsCovered ? FindEntrance(seen, camera) : null;
        seen.Place = PlaceOf(seen.Entrance ?? seen.Local, camera);
        seen.IntoHollow = seen.Entrance is null ? null : Vector2.Normalize(PlaceOf(seen.Local, camera) - seen.Place);
        seen.IsCovered &= seen.Entrance is null;
    }

    /// <summary>The highest place below the sphere that one sees.</summary>
    private Vector3? FindEntrance(SeenSphere seen, Camera camera)
    {
        var way = Vector3.Normalize(seen.Outward - Vector3.UnitY * Steepness);
        for (var depth = HollowStep; depth < DeepestHollow; depth += HollowStep)
            if (seen.Local + way * depth is var place && !IsCovered(place, HollowWall, camera)) return place;
        return null;
    }

    private Vector2 PlaceOf(Vector3 local, Camera camera) => camera.WorldToScreen(set.ToWorld(local)) is var pixel ? InSteps(ui.FromScreen(new(pixel.X, pixel.Y))) : default;

    private static Vector2 InSteps(Vector2 place) => Vector2.Round(place / Step) * Step;

    private bool IsCovered(Vector3 local, float ownSkin, Camera camera)
    {
        var place = set.ToWorld(local);
        var pixel = camera.WorldToScreen(place);
        var ray = camera.ScreenToRay(new(pixel.X, pixel.Y));
        while (camera.World.Rays.Cast(ray, out var hit, Vector3.Distance(ray.Origin, place) - ownSkin * set.WorldScale.X, BodyHits.Layers))
        {
            if (hit.Entity.Get<MeshDrawing>() is not { Look.Alpha: < 1 }) return hit.Entity.Tag != ACUData.SphereTag;
            ray = new(hit.Point + ray.Direction * Behind, ray.Direction);
        }
        return false;
    }
}
