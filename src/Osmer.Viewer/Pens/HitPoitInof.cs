using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>Where a sample of a stroke met the body, in the world.</summary>
/// <param name="SerNo">Counts the samples of the stroke, also those that missed.</param>
public readonly record struct HitPoitInof(int SerNo, Vector3 hitPosition, Vector3 normal)
{
    /// <summary>It stands out towards the camera, as on the edge of a part that lies before another.</summary>
    public bool abnormalPoint { get; init; }
}
