using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>A line on the screen, and the plane through it and the eye.</summary>
public sealed class CutLine
{
    private readonly Plane afterStart;
    private readonly Plane beforeEnd;

    /// <summary>Points of the world behind both ends of the line.</summary>
    private readonly Vector3 behindStart, behindEnd;

    /// <summary>The points are pixels from the bottom left, and differ.</summary>
    public CutLine(Camera camera, Vector2 start, Vector2 end)
    {
        (Camera, this.start, this.end) = (camera, start, end);
        var way = Vector2.Normalize(end - start);
        Below = new Vector2(way.Y, -way.X) * CutForWorad();
        splitPlane = Through(start, end, start + Below * 100);
        afterStart = Through(start, start + Below * 100, end);
        beforeEnd = Through(end, end + Below * 100, start);
        (behindStart, behindEnd) = (camera.ScreenToRay(start).At(1), camera.ScreenToRay(end).At(1));
    }

    public Camera Camera { get; }

    public Vector2 start { get; }

    public Vector2 end { get; }

    /// <summary>The direction on the screen from the line to its lower side, whichever way it was drawn.</summary>
    public Vector2 Below { get; }

    /// <summary>They are cut along with the parts behind the line if its plane reaches them.</summary>
    public HashSet<Model> AddedParts { get; private init; } = [];

    /// <summary>In the world; its normal points to the lower side.</summary>
    public Plane splitPlane { get; }

    /// <summary>The same cut through the world, where the picture shows it now.</summary>
    public CutLine InPicture()
    {
        var (first, last) = (Camera.WorldToScreen(behindStart), Camera.WorldToScreen(behindEnd));
        var (newStart, newEnd) = (new Vector2(first.X, first.Y), new Vector2(last.X, last.Y));
        return Vector2.Distance(newStart, start) + Vector2.Distance(newEnd, end) < 1 ? this : new CutLine(Camera, newStart, newEnd) { AddedParts = AddedParts };
    }

    public int CutForWorad() => end.X >= start.X ? 1 : -1;

    /// <summary>The line's direction in degrees, counterclockwise from the screen's x axis, from −90 to 270.</summary>
    public float SetRot() => float.RadiansToDegrees(MathF.Atan2(end.Y - start.Y, end.X - start.X)) is var angle && angle < -90.001f ? angle + 360 : angle;

    /// <summary>A plane of the world in a part's own space.</summary>
    public static Plane Into(Transform part, Plane plane) =>
        Plane.Normalize(new Plane(Vector4.Transform(new Vector4(plane.Normal, plane.D), Matrix4x4.Transpose(part.LocalToWorld))));

    /// <summary>Whether the plane goes through a part between the lines of sight through the line's ends.</summary>
    public bool Crosses(Transform part, Mesh mesh)
    {
        var plane = Into(part, splitPlane);
        if (!Meets(plane, mesh.Bounds)) return false;
        var (first, last) = (Into(part, afterStart), Into(part, beforeEnd));
        bool reachesStart = false, reachesEnd = false;
        for (var i = 0; i < mesh.Indices.Length; i++)
        {
            Vector3 a = mesh.Positions[mesh.Indices[i]], b = mesh.Positions[mesh.Indices[i % 3 == 2 ? i - 2 : i + 1]];
            float heightA = Plane.DotCoordinate(plane, a), heightB = Plane.DotCoordinate(plane, b);
            if (heightA >= 0 == heightB >= 0) continue;
            var point = Vector3.Lerp(a, b, heightA / (heightA - heightB));
            reachesStart |= Plane.DotCoordinate(first, point) >= 0;
            reachesEnd |= Plane.DotCoordinate(last, point) >= 0;
            if (reachesStart && reachesEnd) return true;
        }

        return false;
    }

    /// <summary>Whether a part lies on both sides of the plane, however far from the line. Of several pieces, as ganglia or muscles between vertebrae are, the plane may meet none.</summary>
    public bool Divides(Transform part, Mesh mesh)
    {
        var plane = Into(part, splitPlane);
        if (!Meets(plane, mesh.Bounds)) return false;
        bool isAbove = false, isBelow = false;
        foreach (var corner in mesh.Indices)
        {
            var above = Plane.DotCoordinate(plane, mesh.Positions[corner]) >= 0;
            isAbove |= above;
            isBelow |= !above;
            if (isAbove && isBelow) return true;
        }

        return false;
    }

    private static bool Meets(Plane plane, Bounds box) => MathF.Abs(Plane.DotCoordinate(plane, box.Centre)) <= Vector3.Dot(box.HalfSize, Vector3.Abs(plane.Normal));

    /// <summary>The plane through the eye and two points of the screen that faces a third one.</summary>
    private Plane Through(Vector2 a, Vector2 b, Vector2 faced)
    {
        var normal = Vector3.Normalize(Vector3.Cross(Camera.ScreenToRay(a).Direction, Camera.ScreenToRay(b).Direction));
        if (Vector3.Dot(normal, Camera.ScreenToRay(faced).Direction) < 0) normal = -normal;
        return new Plane(normal, -Vector3.Dot(normal, Camera.Transform.Position));
    }
}
