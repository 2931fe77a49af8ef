using System.Numerics;

namespace Osmer.Engine;

/// <summary>A half line: from a point on in a direction of length 1.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 Origin { get; } = origin;

    public Vector3 Direction { get; } = Vector3.Normalize(direction);

    public Vector3 At(float distance) => Origin + Direction * distance;
}
