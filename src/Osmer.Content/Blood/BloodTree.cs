using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;

namespace Osmer.Content.Blood;

/// <summary>Joins centre lines into a tree, to learn how far along the vessels each place is from where they begin.</summary>
public static class BloodTree
{
    /// <summary>Millimetres from one pulse to the next.</summary>
    public const float PulseLength = 48;

    /// <summary>Blood fills this share of a vessel's radius, but is never too thin to be seen.</summary>
    private const float Filling = 0.62f, Thinnest = 0.45f;

    /// <summary>Only every so many rows of a course are tried as a place to branch off.</summary>
    private const int Stride = 4;

    /// <summary>The blood in the courses. The first texture coordinate counts pulses, and grows the way that it runs.</summary>
    public static Mesh Fill(IEnumerable<IReadOnlyList<float[]>> courses, IEnumerable<Vector3> roots, bool runsOut, Vector3 colour) =>
        Mesh.Joined(Grow(courses, roots).Select(branch =>
        {
            var mesh = AidBuilder.Tubes([[.. branch.Rows.Select(float[] (row) => [row[0], row[1], row[2], MathF.Max(row[3] * Filling, Thinnest)])]], colour);
            mesh.Textures = Array.ConvertAll(mesh.Positions, point => new Vector2(branch.Ways[Nearest(branch.Rows, point)] / (runsOut ? PulseLength : -PulseLength), 0.5f));
            return mesh;
        }));

    /// <summary>Always takes the course with the end that is nearest to what is joined already, and turns it to begin there.</summary>
    private static IEnumerable<(List<float[]> Rows, float[] Ways)> Grow(IEnumerable<IReadOnlyList<float[]>> courses, IEnumerable<Vector3> roots)
    {
        List<LooseEnd> ends = [.. courses.SelectMany(course => new LooseEnd[] { new(course, false), new(course, true) })];
        foreach (var root in roots) Offer(root, 0);
        while (ends.MinBy(end => end.Gap) is { } next)
        {
            ends.RemoveAll(end => ReferenceEquals(end.Course, next.Course));
            List<float[]> rows = [.. next.IsLast ? next.Course.Reverse() : next.Course];
            var ways = new float[rows.Count];
            for (var i = 0; i < rows.Count; i++)
            {
                ways[i] = i == 0 ? next.Way : ways[i - 1] + Vector3.Distance(Curve.Point(rows[i - 1]), Curve.Point(rows[i]));
                if (i % Stride == 0 || i == rows.Count - 1) Offer(Curve.Point(rows[i]), ways[i]);
            }

            yield return (rows, ways);
        }

        void Offer(Vector3 place, float way)
        {
            foreach (var end in ends)
            {
                if (Vector3.Distance(place, end.Place) is var gap && gap < end.Gap) (end.Gap, end.Way) = (gap, way + gap);
            }
        }
    }

    private static int Nearest(List<float[]> rows, Vector3 point)
    {
        var (nearest, least) = (0, float.MaxValue);
        for (var i = 0; i < rows.Count; i++)
        {
            if (Vector3.DistanceSquared(Curve.Point(rows[i]), point) is var distance && distance < least) (nearest, least) = (i, distance);
        }

        return nearest;
    }

    private sealed class LooseEnd(IReadOnlyList<float[]> course, bool isLast)
    {
        public IReadOnlyList<float[]> Course => course;

        public bool IsLast => isLast;

        public Vector3 Place { get; } = Curve.Point(isLast ? course[^1] : course[0]);

        public float Gap { get; set; } = float.MaxValue;

        public float Way { get; set; }
    }
}
