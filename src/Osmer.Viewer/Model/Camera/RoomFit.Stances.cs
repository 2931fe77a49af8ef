using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Tells how a body has to stand so that some of its parts are seen well; for whoever moves the body itself.</summary>
public sealed partial class RoomFit
{
    /// <summary>Metres; nothing is so small that it would have to be enlarged more.</summary>
    internal const float Smallest = 0.006f;

    /// <summary>Parts fill a share of the free room, in its middle. None when nothing of them is drawn.</summary>
    /// <returns>The stance, and the middle of the parts in the body's own space.</returns>
    public (BodyStance Stance, Vector3 Middle)? StanceFor(Transform body, IEnumerable<Entity> parts, Quaternion rotation, float share = 1f)
    {
        Vector3[] points = [.. Outline(body, parts).Select(point => Vector3.Transform(point, rotation))];
        if (points.Length == 0) return null;

        var free = FreeOf(body);
        var (middle, height) = (Bounds.Of(points).Centre, ViewHeight(-BodyMotion.StandardDepth));
        var (across, up) = (free.Width * share / 2, free.Height * share / 2);
        var scale = points.Min(point => MathF.Min(Largest(MathF.Abs(point.X - middle.X), across, point.Z), Largest(MathF.Abs(point.Y - middle.Y), up, point.Z)));
        return (new BodyStance(InWorld(PictureFit.Middle(free)) - middle * scale, rotation, scale), Vector3.Transform(middle, Quaternion.Inverse(rotation)));

        // What is nearer than the middle looks larger.
        float Largest(float distance, float wanted, float depth) => wanted * height / MathF.Max(distance + wanted * ViewHeight(depth - middle.Z), Smallest);
    }

    /// <summary>The stance itself if it shows parts in the free room, neither too small nor too large to be found; else one that brings them to a place there.</summary>
    /// <param name="least">The share of the room that the parts fill at least.</param>
    /// <param name="most">The share that they fill at most.</param>
    /// <param name="place">Where their middle comes to lie, from the middle of the room in shares of it.</param>
    public BodyStance StanceShowing(Transform body, IReadOnlyCollection<Entity> parts, BodyStance usual, float least, float most, Vector2 place)
    {
        if (StanceFor(body, parts, usual.Rotation, least) is not { } small || StanceFor(body, parts, usual.Rotation, most) is not { } large) return usual;
        var (free, scale) = (FreeOf(body), Math.Clamp(usual.Scale, small.Stance.Scale, large.Stance.Scale));
        var seen = camera.Project([.. Outline(body, parts)], usual.ToMatrix());
        if (scale == usual.Scale && seen.Min.X >= free.X && seen.Max.X <= free.Right && seen.Min.Y >= free.Y && seen.Max.Y <= free.Top) return usual;
        // Parts that fill the room can only lie in its middle.
        var farthest = MathF.Max(0, (1 - most * scale / large.Stance.Scale) / 2);
        var middle = InWorld(PictureFit.Middle(free) + Vector2.Clamp(place, new(-farthest), new(farthest)) * new Vector2(free.Width, free.Height));
        return new BodyStance(middle - Vector3.Transform(small.Middle * scale, usual.Rotation), usual.Rotation, scale);
    }

    /// <summary>A place of the body stands in the middle of the free room, which shows so many metres around it. What is open for a while may be on its way out.</summary>
    public BodyStance StanceAround(Transform body, Vector3 place, float across, Quaternion rotation)
    {
        var free = FittingOf(body).TakeBack(FindRoom(isLasting: true).For(Rect.Unit));
        var scale = MathF.Min(free.Width, free.Height) * ViewHeight(-BodyMotion.StandardDepth) / across;
        return new BodyStance(InWorld(PictureFit.Middle(free)) - Vector3.Transform(place * scale, rotation), rotation, scale);
    }

    private static IEnumerable<Vector3> Outline(Transform body, IEnumerable<Entity> parts) =>
        from part in parts
        from drawing in part.GetAllInChildren<MeshDrawing>()
        where drawing.IsActiveAndEnabled
        from point in SeenParts.Outline(drawing)
        select body.ToLocal(point);

    /// <summary>The free room in the plain picture. A page that lies there for a moment may leave none, and the body still stands so when it has gone.</summary>
    private Rect FreeOf(Transform body) => FittingOf(body).TakeBack(FindRoom(isLasting: Panels.HasGap).Wide);

    /// <summary>The point at the usual depth that is seen at a point of the plain picture. The screen's right is −x.</summary>
    private Vector3 InWorld(Vector2 point) => new(new Vector2(-point.X, point.Y) * ViewHeight(-BodyMotion.StandardDepth), BodyMotion.StandardDepth);

    private float ViewHeight(float depth) => 2 * depth * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
}
