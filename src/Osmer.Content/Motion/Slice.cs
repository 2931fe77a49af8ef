using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>A slice of a muscle: where it lies, how it is turned, and how much longer and thicker than at rest.</summary>
public readonly record struct Slice(Vector3 Place, Quaternion Turn, float Along, float Across)
{
    /// <summary>Takes a point from the slice's own space, whose z runs along the fibres.</summary>
    public Matrix4x4 Matrix => Matrix4x4.CreateScale(Across, Across, Along) * Matrix4x4.CreateFromQuaternion(Turn) * Matrix4x4.CreateTranslation(Place);
}
