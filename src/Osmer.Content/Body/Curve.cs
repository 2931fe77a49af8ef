using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A smooth curve through given rows of numbers: x y z and whatever else runs along it (radius, width, twist).</summary>
public static class Curve
{
    /// <summary>Rows at even steps along the curve, finer where it is thin.</summary>
    public static List<float[]> Through(IReadOnlyList<float[]> rows)
    {
        List<float[]> result = [rows[0]];
        for (var i = 0; i + 1 < rows.Count; i++)
        {
            var step = Math.Clamp(MathF.Min(rows[i][3], rows[i + 1][3]) * 0.35f, 1.2f, 4);
            var pieces = Math.Clamp((int)MathF.Ceiling(Vector3.Distance(Point(rows[i]), Point(rows[i + 1])) / step), 4, 60);
            for (var j = 1; j <= pieces; j++) result.Add(Between(rows, i, (float)j / pieces));
        }
        return result;
    }

    /// <summary>For each row the share of the curve's length that lies before it.</summary>
    public static float[] Shares(IReadOnlyList<float[]> rows)
    {
        var lengths = new float[rows.Count];
        for (var i = 1; i < rows.Count; i++) lengths[i] = lengths[i - 1] + Span(rows[i - 1], rows[i]);
        return Array.ConvertAll(lengths, length => length / MathF.Max(lengths[^1], 0.01f));
    }

    public static Vector3 Point(float[] row) => new(row[0], row[1], row[2]);

    /// <summary>A Catmull-Rom piece whose slopes heed the spacing of the points, so that uneven points make no loops.</summary>
    public static float[] Between(IReadOnlyList<float[]> rows, int i, float t)
    {
        float[] b = rows[i], c = rows[i + 1];
        float[]? a = i > 0 ? rows[i - 1] : null, d = i + 2 < rows.Count ? rows[i + 2] : null;
        float bc = Span(b, c), ab = a == null ? bc : Span(a, b), cd = d == null ? bc : Span(c, d);
        var result = new float[b.Length];
        float t2 = t * t, t3 = t2 * t;
        for (var k = 0; k < b.Length; k++)
        {
            var chord = c[k] - b[k];
            var start = a == null ? chord : ((b[k] - a[k]) / ab * bc + chord / bc * ab) * bc / (ab + bc);
            var end = d == null ? chord : ((d[k] - c[k]) / cd * bc + chord / bc * cd) * bc / (bc + cd);
            result[k] = (2 * t3 - 3 * t2 + 1) * b[k] + (t3 - 2 * t2 + t) * start + (3 * t2 - 2 * t3) * c[k] + (t3 - t2) * end;
        }
        return result;
    }

    private static float Span(float[] a, float[] b) => MathF.Max(Vector3.Distance(Point(a), Point(b)), 0.01f);
}
