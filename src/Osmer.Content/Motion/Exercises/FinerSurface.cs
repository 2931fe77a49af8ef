using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The same surface in smaller triangles: each side that is too long gets a vertex in its middle, until none is.</summary>
public sealed class FinerSurface
{
    /// <summary>For each new vertex the two between which it lies.</summary>
    private readonly List<(int A, int B)> added = [];

    private readonly float[] areas;
    private readonly Mesh surface;

    public FinerSurface(Mesh surface, float longestSide)
    {
        this.surface = surface;
        Mesh = new Mesh { Positions = surface.Positions, Normals = surface.Normals, Triangles = surface.Triangles };
        while (Split(longestSide))
        {
        }

        areas = new float[Mesh.Positions.Length];
        foreach (var corners in Mesh.Triangles.Chunk(3))
        {
            Vector3 a = Mesh.Positions[corners[0]], b = Mesh.Positions[corners[1]], c = Mesh.Positions[corners[2]];
            foreach (var corner in corners) areas[corner] += Vector3.Cross(b - a, c - a).Length();
        }
    }

    public Mesh Mesh { get; private set; }

    /// <summary>It with the colours and all else of the coarse one.</summary>
    public Mesh Coloured => new()
    {
        Positions = Mesh.Positions,
        Normals = Mesh.Normals,
        Triangles = Mesh.Triangles,
        Colours = Between(surface.Colours),
        Openness = With(surface.Openness, (a, b) => (a + b) / 2),
        Textures = With(surface.Textures, (a, b) => (a + b) / 2),
        Fibrous = surface.Fibrous,
    };

    /// <summary>What is known of the vertices of the coarse surface, for those of the finer one.</summary>
    public Vector3[] Between(Vector3[] values) => With(values, (a, b) => (a + b) / 2);

    public T[] Nearest<T>(T[] values) => With(values, (a, _) => a);

    /// <summary>The mean of the values within so many millimetres, of what faces the same way. Far from all that are above zero they stay.</summary>
    public float[] Evened(float[] values, float around)
    {
        var above = Mesh.Positions.Where((_, v) => values[v] > 0).Aggregate(Bounds.Empty, (box, place) => box.With(place));
        var near = Enumerable.Range(0, values.Length).Where(v => above.Away(Mesh.Positions[v]) < around).ToLookup(v => Vector3.Round(Mesh.Positions[v] / around));
        return SideBySide.Each(values.Length, v => above.Away(Mesh.Positions[v]) < around ? Mean(v) : values[v]);

        float Mean(int vertex)
        {
            var (place, normal, sum, weights) = (Mesh.Positions[vertex], Mesh.Normals[vertex], 0f, 0f);
            for (var i = 0; i < 27; i++)
            {
                foreach (var other in near[Vector3.Round(place / around) + new Vector3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)])
                {
                    var share = 1 - Vector3.DistanceSquared(Mesh.Positions[other], place) / (around * around);
                    if (share <= 0 || Vector3.Dot(Mesh.Normals[other], normal) <= 0) continue;
                    var weight = share * share * areas[other];
                    (sum, weights) = (sum + values[other] * weight, weights + weight);
                }
            }

            return weights > 0 ? sum / weights : values[vertex];
        }
    }

    private T[] With<T>(T[] values, Func<T, T, T> between)
    {
        var all = new List<T>(values);
        foreach (var (a, b) in added) all.Add(between(all[a], all[b]));
        return [.. all];
    }

    private bool Split(float longestSide)
    {
        var (positions, normals) = (Mesh.Positions.ToList(), Mesh.Normals.ToList());
        var middles = new Dictionary<(int A, int B), int>();
        var triangles = new List<int>(Mesh.Triangles.Length * 2);
        foreach (var corners in Mesh.Triangles.Chunk(3))
        {
            // Begins at the longest side, so that no thin triangles arise.
            var first = Enumerable.Range(0, 3).MaxBy(i => Vector3.DistanceSquared(positions[corners[i]], positions[corners[(i + 1) % 3]]));
            int a = corners[first], b = corners[(first + 1) % 3], c = corners[(first + 2) % 3];
            var (ab, bc, ca) = (Middle(a, b), Middle(b, c), Middle(c, a));
            if (ab < 0)
            {
                triangles.AddRange(a, b, c);
                continue;
            }

            triangles.AddRange(bc < 0 ? [ab, b, c] : [ab, b, bc, ab, bc, c]);
            triangles.AddRange(ca < 0 ? [ab, c, a] : [ab, c, ca, ab, ca, a]);
        }

        Mesh = new Mesh { Positions = [.. positions], Normals = [.. normals], Triangles = [.. triangles] };
        return middles.Count > 0;

        int Middle(int from, int to)
        {
            if (Vector3.Distance(positions[from], positions[to]) <= longestSide) return -1;
            var side = (Math.Min(from, to), Math.Max(from, to));
            if (middles.TryGetValue(side, out var middle)) return middle;
            positions.Add((positions[from] + positions[to]) / 2);
            normals.Add(Vector3.Normalize(normals[from] + normals[to]));
            added.Add(side);
            return middles[side] = positions.Count - 1;
        }
    }
}
