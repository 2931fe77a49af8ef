using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>A straight line through a place, towards somebody who looks at it.</summary>
public readonly record struct Sight(Vector3 Place, Vector3 Direction)
{
    /// <summary>How far from the place the line passes through a part, each time that it does.</summary>
    public IEnumerable<float> Crossings(BuiltPart part)
    {
        if (Vector3.Cross(part.Centre - Place, Direction).Length() > part.Size.Length() / 2 + 1) yield break;
        var (points, corners) = (part.Mesh.Positions, part.Mesh.Triangles);
        for (var t = 0; t < corners.Length; t += 3)
        {
            if (Crossing(points[corners[t]], points[corners[t + 1]], points[corners[t + 2]]) is { } distance) yield return distance;
        }
    }

    /// <summary>This line and four beside it.</summary>
    public IEnumerable<Sight> Widened(float by)
    {
        var across = Vector3.Normalize(Vector3.Cross(Direction, Vector3.UnitY)) * by;
        var up = Vector3.Cross(Direction, across);
        return [this, new(Place + across, Direction), new(Place - across, Direction), new(Place + up, Direction), new(Place - up, Direction)];
    }

    private float? Crossing(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a);
        var distance = Vector3.Dot(a - Place, normal) / Vector3.Dot(Direction, normal);
        var point = Place + Direction * distance;
        return IsInside(a, b) && IsInside(b, c) && IsInside(c, a) ? distance : null;

        bool IsInside(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal) >= 0;
    }
}
