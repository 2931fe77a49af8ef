using System.Numerics;
using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Where a card lies in the viewer's world, whose camera stands at the origin and looks along −z.</summary>
/// <param name="Position">The middle of the card, in millimetres.</param>
/// <param name="Rotation">Turns "up" away from the paper, and "to the front" towards the foot of the page.</param>
public readonly record struct CardPose(Vector3 Position, Quaternion Rotation)
{
    /// <summary>Where a look from the camera meets the card's plane, in millimetres from its middle; nothing above the horizon.</summary>
    public Vector3? Meet(Vector3 direction)
    {
        var up = Vector3.Transform(Vector3.UnitY, Rotation);
        var reach = Vector3.Dot(Position, up) / Vector3.Dot(direction, up);
        return reach > 0 && float.IsFinite(reach) ? Vector3.Transform(direction * reach - Position, Quaternion.Inverse(Rotation)) with { Y = 0 } : null;
    }

    internal static CardPose Of(Homography place, Size frame, double focal)
    {
        var size = new Vector2(Card.Width, Card.Height) / 2;
        using var corners = Mat.FromArray<Point3f>(new(-size.X, -size.Y, 0), new(size.X, -size.Y, 0), new(size.X, size.Y, 0), new(-size.X, size.Y, 0));
        using var seen = Mat.FromArray(Card.Corners.Select(place.Apply).ToArray());
        using var lens = Mat.FromArray(new[,] { { focal, 0, frame.Width / 2.0 }, { 0, focal, frame.Height / 2.0 }, { 0, 0, 1 } });
        using Mat straight = new(), turn = new(), middle = new(), axes = new();
        Cv2.SolvePnP(corners, seen, lens, straight, turn, middle, false, SolvePnPMethod.IPPE);
        Cv2.Rodrigues(turn, axes);
        // There x runs right, y down and z away from the camera; in the viewer's world all three run the other way.
        var (x, y, z) = (Column(axes, 0), Column(axes, 2), -Column(axes, 1));
        var rotation = new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);
        return new CardPose(-Column(middle, 0), Quaternion.CreateFromRotationMatrix(rotation));
    }

    private static Vector3 Column(Mat matrix, int column) =>
        new((float)matrix.At<double>(0, column), (float)matrix.At<double>(1, column), (float)matrix.At<double>(2, column));
}
