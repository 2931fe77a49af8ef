using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Lays curves onto the surface of a shape, as the heart's vessels run on the heart.</summary>
public static class Ground
{
    private const float Spacing = 3;

    /// <summary>The curve through the rows, in short steps, each moved to the nearest place on the surface.</summary>
    public static List<float[]> Drape(IReadOnlyList<float[]> rows, Shape ground)
    {
        var draped = new List<float[]>();
        foreach (var row in Curve.Through(rows))
        {
            var point = Curve.Point(row);
            for (var i = 0; i < 6; i++)
            {
                (var slope, _) = Mesher.Slope(ground, point, 0.5f);
                point -= slope * (ground.Distance(point) / MathF.Max(slope.LengthSquared(), 0.2f));
            }
            if (draped.Count == 0 || Vector3.Distance(point, Curve.Point(draped[^1])) > Spacing)
                draped.Add([point.X, point.Y, point.Z, .. row[3..]]);
        }
        return draped;
    }
}
