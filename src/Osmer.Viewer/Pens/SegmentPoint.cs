using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>A point on the middle line of a ribbon, in the world.</summary>
public readonly record struct SegmentPoint(Vector3 pos, Vector3 normal);
