using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Viewer.Models;

/// <summary>Finds where parts lie in the plain picture of a camera, before it is moved or enlarged: in shares of its height, counted from its middle.</summary>
public static class SeenParts
{
    /// <summary>So many points of a mesh tell its outline among many others; where there are few, each takes a larger share of all.</summary>
    public const int UsualPoints = 128;

    private const int MostPoints = 4096, AllPoints = 200_000;

    /// <summary>So many points of each mesh do where only the reach of all together counts.</summary>
    private const int FewPoints = 32;

    private const float Unseen = 0.01f, Solid = 0.5f;

    /// <summary>What is long is no broader than this share of its length.</summary>
    private const float Slender = 0.5f;

    /// <summary>
    /// The rectangles around the solid parts on an entity and below it, and around the faded ones too.
    /// Where nothing is solid both are the same; none when nothing is seen.
    /// </summary>
    public static (Rect? Solid, Rect? All) Find(Camera camera, Entity root)
    {
        var (solid, all) = (Bounds.Empty, Bounds.Empty);
        foreach (var (drawing, seen) in FindEach(camera, root))
        {
            all = all.Including(seen);
            if (drawing.Look.Alpha >= Solid) solid = solid.Including(seen);
        }

        return (RectOf(solid.IsEmpty ? all : solid), RectOf(all));
    }

    /// <summary>The rectangle around the solid parts without those that lead on through the body; none when there are no others.</summary>
    public static Rect? FindEnding(Camera camera, Entity root) => RectOf(FindEach(camera, root)
        .Where(part => part.Drawing.Look.Alpha >= Solid && !PartSystems.HasLeadOn(part.Drawing.Entity.Name))
        .Aggregate(Bounds.Empty, (all, part) => all.Including(part.Seen)));

    /// <summary>The square in which something long stays while it turns about its pivot, also towards the eye; none for what is about as broad as long.</summary>
    public static Rect? FindTurned(Camera camera, Transform body)
    {
        List<Vector3> outline = [.. FindEach(camera, body.Entity).SelectMany(part => Outline(part.Drawing))];
        var size = Bounds.Of(CollectionsMarshal.AsSpan(outline)).Size;
        float[] sides = [size.X, size.Y, size.Z];
        Array.Sort(sides);
        if (sides[1] > sides[2] * Slender) return null;
        var (pivot, eye) = (body.Position, camera.Transform.Position - body.Position);
        var radius = outline.Max(point => Vector3.Distance(point, pivot));
        var nearer = radius / eye.Length();
        if (nearer >= 1) return null;
        // Where the line of sight touches the ball in which it turns.
        var edge = pivot + radius * (camera.Transform.Up * MathF.Sqrt(1 - nearer * nearer) + Vector3.Normalize(eye) * nearer);
        var (centre, half) = (PlaceOf(camera, pivot), Vector2.Distance(PlaceOf(camera, pivot), PlaceOf(camera, edge)));
        return new Rect(centre.X - half, centre.Y - half, 2 * half, 2 * half);
    }

    /// <summary>The same room of a body that has got another shape since: what was in its middle stays there.</summary>
    /// <param name="seen">The room.</param>
    /// <param name="change">What has moved since.</param>
    /// <param name="models">What holds the parts; it stands as it did then.</param>
    public static SeenRoom Follow(SeenRoom seen, BodyChange change, Transform models)
    {
        if (change.IsNone || Camera.Main(models.Entity.World) is not { } camera) return seen;
        return seen.MovedBy(change.At(PictureFit.Middle(seen.Plain), place => PlaceOf(camera, models.ToWorld(place))));
    }

    /// <summary>Where a point of the world lies.</summary>
    public static Vector2 PlaceOf(Camera camera, Vector3 point) => camera.Project([point], Matrix4x4.Identity).Min.AsVector2();

    public static Rect? RectOf(Bounds seen) => seen.IsEmpty ? null : new Rect(seen.Min.X, seen.Min.Y, seen.Size.X, seen.Size.Y);

    /// <summary>Points of the world that tell well enough how far a drawing reaches.</summary>
    public static IEnumerable<Vector3> Outline(MeshDrawing drawing, int most = UsualPoints)
    {
        var step = StepFor(drawing, most);
        if (drawing is SkinnedDrawing bent)
        {
            foreach (var point in bent.Points(step)) yield return point;
            yield break;
        }

        var (points, toWorld) = (drawing.Mesh?.Positions ?? [], drawing.Transform.LocalToWorld);
        for (var i = 0; i < points.Length; i += step) yield return Vector3.Transform(points[i], toWorld);
    }

    /// <summary>The box around a drawing in the plain picture; empty when it lies behind the camera.</summary>
    public static Bounds Find(Camera camera, MeshDrawing drawing, int points = UsualPoints) => drawing is SkinnedDrawing bent
        ? camera.Project(bent.Points(StepFor(drawing, points)), Matrix4x4.Identity)
        : camera.Project(drawing.Mesh?.Positions, drawing.Transform.LocalToWorld, StepFor(drawing, points));

    /// <summary>Points of the world all over what is seen of an entity and below it.</summary>
    public static IEnumerable<Vector3> FindPoints(Camera camera, Entity root)
    {
        var drawings = FindDrawings(camera, root);
        var points = Math.Max(FewPoints, MostPoints / Math.Max(1, drawings.Count));
        return drawings.SelectMany(drawing => Outline(drawing, points));
    }

    private static IEnumerable<(MeshDrawing Drawing, Bounds Seen)> FindEach(Camera camera, Entity root)
    {
        var drawings = FindDrawings(camera, root);
        var points = Math.Clamp(AllPoints / Math.Max(1, drawings.Count), UsualPoints, MostPoints);
        return drawings.Select(drawing => (drawing, Find(camera, drawing, points)));
    }

    private static List<MeshDrawing> FindDrawings(Camera camera, Entity root) => [.. root.GetAllInChildren<MeshDrawing>()
        .Where(drawing => drawing.IsActiveAndEnabled && drawing.Look.Alpha >= Unseen && (camera.LayerMask & (1 << drawing.Entity.Layer)) != 0)];

    private static int StepFor(MeshDrawing drawing, int most) => 1 + (drawing.Mesh?.Positions.Length ?? 0) / most;
}
