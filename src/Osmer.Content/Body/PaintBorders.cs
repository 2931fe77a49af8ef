using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Lays edges of the mesh along the borders of its paints, so that an iris is round whatever the triangles were.</summary>
public static class PaintBorders
{
    /// <summary>A border wider than so many cells is smooth without help.</summary>
    private const float Widest = 2.2f;

    /// <summary>New vertices keep this share of an edge away from the old ones: slivers can't be simplified.</summary>
    private const float Margin = 0.04f;

    /// <summary>Changes the mesh and gives back the shapes for its vertices, old and new.</summary>
    public static Shape[] Lay(Mesh mesh, Shape[] shapes, IEnumerable<Paint> paints, float cell)
    {
        foreach (var paint in paints.Where(paint => paint.Edge < Widest * cell))
        {
            shapes = Split(mesh, shapes, new Grown(paint.Place, paint.Edge / 2));
            shapes = Split(mesh, shapes, new Grown(paint.Place, -paint.Edge / 2));
        }
        return shapes;
    }

    private static Shape[] Split(Mesh mesh, Shape[] shapes, Shape place)
    {
        var side = NearBlocks.Distances(place, mesh.Positions);
        if (Array.TrueForAll(side, distance => distance >= 0)) return shapes;
        List<Vector3> positions = [.. mesh.Positions], normals = [.. mesh.Normals];
        List<Shape> near = [.. shapes];
        var between = new Dictionary<(int, int), int>();
        var triangles = new List<int>(mesh.Triangles.Length);
        for (var t = 0; t < mesh.Triangles.Length; t += 3)
        {
            int a = mesh.Triangles[t], b = mesh.Triangles[t + 1], c = mesh.Triangles[t + 2];
            if (Inside(a) == Inside(b) && Inside(b) == Inside(c))
            {
                triangles.AddRange([a, b, c]);
                continue;
            }
            while (Inside(b) != Inside(c)) (a, b, c) = (b, c, a);
            int ab = Border(a, b), ac = Border(a, c);
            triangles.AddRange([a, ab, ac, ab, b, c, ab, c, ac]);
        }
        (mesh.Positions, mesh.Normals, mesh.Triangles) = ([.. positions], [.. normals], [.. triangles]);
        return [.. near];

        bool Inside(int vertex) => side[vertex] < 0;

        int Border(int a, int b)
        {
            (a, b) = (Math.Min(a, b), Math.Max(a, b));
            if (between.TryGetValue((a, b), out var known)) return known;
            var share = Math.Clamp(Crossing(place, positions[a], positions[b], Inside(a)), Margin, 1 - Margin);
            Vector3 point = Vector3.Lerp(positions[a], positions[b], share), normal = Vector3.Normalize(Vector3.Lerp(normals[a], normals[b], share));
            var across = Mesher.Slope(place, point, 0.1f).Slope;
            across -= normal * Vector3.Dot(across, normal);
            if (across.LengthSquared() > 1e-4f) mesh.Borders[positions.Count] = Vector3.Normalize(across);
            positions.Add(point);
            normals.Add(normal);
            near.Add(near[a]);
            return between[(a, b)] = positions.Count - 1;
        }
    }

    /// <summary>The share of the way at which the border passes. Found by halving, for a border may be narrower than a straight guess is off.</summary>
    private static float Crossing(Shape place, Vector3 from, Vector3 to, bool fromInside)
    {
        var share = 0.5f;
        for (var step = 0.25f; step > 0.002f; step /= 2)
            share += place.Distance(Vector3.Lerp(from, to, share)) < 0 == fromInside ? step : -step;
        return share;
    }
}
