using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds where parts lie in the plain picture of a camera, before it is moved or enlarged: in shares of its height, counted from its middle.</summary>
public static class SeenParts
{
    /// <summary>So many points of a mesh tell its outline well enough.</summary>
    private const int MostPoints = 128;

    private const float Unseen = 0.01f, Solid = 0.5f;

    /// <summary>The rectangle around the solid parts on an entity and below it, else around the faded ones; none when nothing of it is seen.</summary>
    public static Rect? Find(Camera camera, Entity root)
    {
        var (solid, faded) = (Bounds.Empty, Bounds.Empty);
        foreach (var drawing in root.GetAllInChildren<MeshDrawing>())
        {
            if (!drawing.IsActiveAndEnabled || drawing.Look.Alpha < Unseen || (camera.LayerMask & (1 << drawing.Entity.Layer)) == 0) continue;
            if (drawing.Look.Alpha >= Solid) solid = solid.Including(Find(camera, drawing));
            else if (solid.IsEmpty) faded = faded.Including(Find(camera, drawing));
        }

        var all = solid.IsEmpty ? faded : solid;
        return all.IsEmpty ? null : new Rect(all.Min.X, all.Min.Y, all.Size.X, all.Size.Y);
    }

    private static Bounds Find(Camera camera, MeshDrawing drawing)
    {
        var (toWorld, seen) = (drawing.Transform.LocalToWorld, Bounds.Empty);
        // A bent mesh is known only by its box.
        if (drawing is SkinnedDrawing)
        {
            var box = drawing.WorldBounds;
            for (var i = 0; i < 8 && !box.IsEmpty; i++) Include(new((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z));
            return seen;
        }

        var points = drawing.Mesh?.Positions ?? [];
        var step = 1 + points.Length / MostPoints;
        for (var i = 0; i < points.Length; i += step) Include(Vector3.Transform(points[i], toWorld));
        return seen;

        void Include(Vector3 point)
        {
            var place = camera.WorldToScreen(point);
            if (place.Z <= camera.Near) return;
            var rect = camera.PixelRect;
            var share = new Vector2(place.X - rect.X - rect.Width / 2, place.Y - rect.Y - rect.Height / 2) / rect.Height;
            seen = seen.Including(new Vector3(camera.Framing.TakeBack(share), 0));
        }
    }
}
