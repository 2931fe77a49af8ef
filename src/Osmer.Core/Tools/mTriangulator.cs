using System.Numerics;

namespace Osmer.Core.Tools;

/// <summary>Fills a simple polygon with triangles, each of them clockwise.</summary>
public sealed class mTriangulator(IEnumerable<Vector2> points)
{
    private readonly Vector2[] m_points = [.. points];

    /// <summary>Positive when the corners run counterclockwise.</summary>
    public float Area() => m_points.Zip([.. m_points.Skip(1), .. m_points.Take(1)], (p, q) => p.X * q.Y - q.X * p.Y).Sum() / 2;

    public int[] Triangulate()
    {
        if (Area() is var area && area == 0) return [];
        List<int> ring = [.. Enumerable.Range(0, m_points.Length)];
        if (area < 0) ring.Reverse();
        var corners = FlatFiller.Fill(m_points, [ring]);
        Array.Reverse(corners);
        return corners;
    }
}
