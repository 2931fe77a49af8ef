using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Makes vessels and nerves ring by ring along their course: closed however thin they grow, and much quicker than by cells.</summary>
public static class Sweep
{
    private const int FewestCorners = 4, MostCorners = 20;

    /// <summary>Rings stand no further apart than this, so that light and paint have vertices to go by.</summary>
    private const float LongestStep = 24;

    /// <summary>Each course is a list of rows x y z radius; <paramref name="tolerance"/> is how far the mesh may be off, in millimetres.</summary>
    public static Mesh Build(IEnumerable<IReadOnlyList<float[]>> courses, float tolerance)
    {
        List<Vector3> positions = [], normals = [];
        List<int> triangles = [];
        foreach (var course in courses)
        {
            var widest = course.Max(row => row[3]);
            var corners = Math.Clamp((int)MathF.Ceiling(MathF.PI * MathF.Sqrt(widest / tolerance / 1.2f)), FewestCorners, MostCorners);
            var first = positions.Count;
            var rings = AddRings(Thinned(course, MathF.Min(tolerance, widest / 4)), corners, positions, normals);
            Connect(first, rings, corners, triangles);
        }
        return new Mesh { Positions = [.. positions], Normals = [.. normals], Triangles = [.. triangles] };
    }

    /// <summary>The course without the rows that lie on the straight way between their neighbours.</summary>
    private static List<float[]> Thinned(IReadOnlyList<float[]> course, float tolerance)
    {
        List<float[]> kept = [course[0]];
        for (int from = 0, to = 2; to < course.Count; to++)
        {
            if (IsStraight(course, from, to, tolerance)) continue;
            from = to - 1;
            kept.Add(course[from]);
        }
        kept.Add(course[^1]);
        return kept;
    }

    private static bool IsStraight(IReadOnlyList<float[]> course, int from, int to, float tolerance)
    {
        Vector3 start = Curve.Point(course[from]), run = Curve.Point(course[to]) - start;
        for (var i = from + 1; i < to; i++)
        {
            var offset = Curve.Point(course[i]) - start;
            var share = Vector3.Dot(offset, run) / run.LengthSquared();
            if ((offset - run * share).Length() + MathF.Abs(course[i][3] - float.Lerp(course[from][3], course[to][3], share)) > tolerance) return false;
        }
        // A closed course must not shrink to its start.
        return run.Length() is > 0 and < LongestStep;
    }

    /// <summary>Adds a tip, the rings with one more at each end that rounds it off, and the other tip. Tells the number of rings.</summary>
    private static int AddRings(List<float[]> rows, int corners, List<Vector3> positions, List<Vector3> normals)
    {
        var side = Vector3.Normalize(new Vector3(0.71f, 0.13f, 0.59f));
        for (var i = 0; i < rows.Count; i++)
        {
            Vector3 centre = Curve.Point(rows[i]), ahead = Vector3.Normalize(Direction(i - 1, i) + Direction(i, i + 1));
            side = Vector3.Normalize(side - ahead * Vector3.Dot(side, ahead));
            if (i == 0)
            {
                Add(-ahead);
                Ring(-MathF.PI / 4);
            }
            Ring(0);
            if (i == rows.Count - 1)
            {
                Ring(MathF.PI / 4);
                Add(ahead);
            }

            void Ring(float lean)
            {
                for (var corner = 0; corner < corners; corner++)
                {
                    var (sin, cos) = MathF.SinCos(corner * MathF.Tau / corners);
                    Add((side * cos + Vector3.Cross(ahead, side) * sin) * MathF.Cos(lean) + ahead * MathF.Sin(lean));
                }
            }

            void Add(Vector3 outward)
            {
                positions.Add(centre + outward * rows[i][3]);
                normals.Add(outward);
            }
        }
        return rows.Count + 2;

        Vector3 Direction(int from, int to) => from < 0 || to == rows.Count ? default : Vector3.Normalize(Curve.Point(rows[to]) - Curve.Point(rows[from]));
    }

    private static void Connect(int tip, int rings, int corners, List<int> triangles)
    {
        for (var corner = 0; corner < corners; corner++)
        {
            triangles.AddRange([tip, At(0, corner + 1), At(0, corner)]);
            for (var ring = 1; ring < rings; ring++)
                triangles.AddRange([At(ring - 1, corner), At(ring - 1, corner + 1), At(ring, corner), At(ring - 1, corner + 1), At(ring, corner + 1), At(ring, corner)]);
            triangles.AddRange([At(rings, 0), At(rings - 1, corner), At(rings - 1, corner + 1)]);
        }

        int At(int ring, int corner) => tip + 1 + ring * corners + corner % corners;
    }
}
