using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>How a body stands in front of the camera; its models keep their place in it.</summary>
public readonly record struct BodyStance(Vector3 Position, Quaternion Rotation, float Scale)
{
    /// <summary>Less can't be seen.</summary>
    private const float LeastGrowth = 0.01f;

    public static BodyStance Of(Transform body) => new(body.Position, body.Rotation, body.LocalScale.X);

    /// <summary>Where a point of the body's own comes to lie in the world.</summary>
    public Vector3 Place(Vector3 point) => Position + Vector3.Transform(point * Scale, Rotation);

    public void ApplyTo(Transform body) => (body.Position, body.Rotation, body.LocalScale) = (Position, Rotation, new Vector3(Scale));

    public Matrix4x4 ToMatrix() => Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    /// <summary>A share of the way to another stance. A point of the body goes straight, and what is in sight at both ends stays so: nothing goes farther than it grows.</summary>
    public BodyStance Towards(in BodyStance other, Vector3 point, float share)
    {
        var (rotation, scale) = (Quaternion.Slerp(Rotation, other.Rotation, share), Scale * MathF.Pow(other.Scale / Scale, share));
        var growth = other.Scale - Scale;
        var place = Vector3.Lerp(Place(point), other.Place(point), MathF.Abs(growth) < Scale * LeastGrowth ? share : (scale - Scale) / growth);
        return new BodyStance(place - Vector3.Transform(point * scale, rotation), rotation, scale);
    }
}
