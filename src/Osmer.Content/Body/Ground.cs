using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Lays curves and sheets onto the surface of a shape, as the heart's vessels run on the heart.</summary>
public static class Ground
{
    private const float Spacing = 3;

    /// <summary>What is as near to the surface as this lies on it.</summary>
    private const float Near = 0.01f;

    /// <summary>Steps between two points of a sheet's row.</summary>
    private const int Between = 3;

    /// <summary>The curve through the rows, in short steps, each moved to the nearest place on the surface.</summary>
    public static List<float[]> Drape(IReadOnlyList<float[]> rows, Shape ground)
    {
        var draped = new List<float[]>();
        foreach (var (row, point) in Settled(Curve.Through(rows), ground))
        {
            if (draped.Count == 0 || Vector3.Distance(point, Curve.Point(draped[^1])) > Spacing)
                draped.Add([point.X, point.Y, point.Z, .. row[3..]]);
        }
        return draped;
    }

    /// <summary>A row of a sheet, with more points between its own, all moved to the surface.</summary>
    public static List<float[]> DrapeRow(IReadOnlyList<float[]> row, Shape ground)
    {
        var places = Enumerable.Range(0, (row.Count - 1) * Between + 1).Select(i => (i, Piece: Math.Min(i / Between, row.Count - 2)))
            .Select(at => Curve.Between(row, at.Piece, (float)at.i / Between - at.Piece));
        return [.. Settled(places, ground).Select(float[] (place) => [place.Point.X, place.Point.Y, place.Point.Z, .. place.Row[3..]])];
    }

    /// <summary>The nearest place on the surface.</summary>
    public static Vector3 Settled(Vector3 point, Shape ground, int steps = 6)
    {
        for (var i = 0; i < steps; i++)
        {
            var distance = ground.Distance(point);
            if (MathF.Abs(distance) < Near) break;
            (var slope, _) = Mesher.Slope(ground, point, 0.5f);
            point -= slope * (distance / MathF.Max(slope.LengthSquared(), 0.2f));
        }
        return point;
    }

    private static IEnumerable<(float[] Row, Vector3 Point)> Settled(IEnumerable<float[]> rows, Shape ground) =>
        rows.Select(row => (row, Settled(Curve.Point(row), ground)));
}
