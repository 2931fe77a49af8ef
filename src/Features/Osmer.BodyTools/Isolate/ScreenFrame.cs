using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>A rectangle of the screen as four walls that run out from the camera, in its plain picture: how large the body before stood in it has no say.</summary>
internal sealed class ScreenFrame
{
    private readonly Plane[] walls;

    public ScreenFrame(Camera camera, Rect rect)
    {
        var (picture, framing) = (camera.PixelRect, camera.Framing);
        var middle = new Vector2(picture.X + picture.Width / 2, picture.Y + picture.Height / 2);
        Vector3 At(float x, float y) => camera.ScreenToWorld(new Vector3(middle + framing.Apply((new Vector2(x, y) - middle) / picture.Height) * picture.Height, 1));
        Vector3[] corners = [At(rect.X, rect.Y), At(rect.Right, rect.Y), At(rect.Right, rect.Top), At(rect.X, rect.Top)];
        var inside = (corners[0] + corners[2]) / 2;
        walls = [.. corners.Select((corner, i) => Facing(Plane.CreateFromVertices(camera.Transform.Position, corner, corners[(i + 1) % corners.Length]), inside))];
    }

    /// <summary>Whether a shown part below the object reaches the frame, or lies beyond it.</summary>
    public bool IsTouchedBy(Entity body) => body.GetAllInChildren<MeshDrawing>().Any(IsTouchedBy);

    private bool IsTouchedBy(MeshDrawing part)
    {
        if (part.Mesh is not { } mesh) return false;
        var toPart = Matrix4x4.Transpose(part.Transform.LocalToWorld);
        foreach (var wall in walls)
        {
            var own = new Plane(Vector4.Transform(new Vector4(wall.Normal, wall.D), toPart));
            // Few boxes come near a wall; only their parts are looked at point by point.
            if (Plane.DotCoordinate(own, mesh.Bounds.Centre) > Vector3.Dot(Vector3.Abs(own.Normal), mesh.Bounds.HalfSize)) continue;
            foreach (var point in mesh.Positions)
                if (Plane.DotCoordinate(own, point) <= 0) return true;
        }

        return false;
    }

    private static Plane Facing(Plane wall, Vector3 point) => Plane.DotCoordinate(wall, point) > 0 ? wall : new Plane(-wall.Normal, -wall.D);
}
