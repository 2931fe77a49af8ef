using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Makes a thin tube along the border of an area.</summary>
public static class FrameLine
{
    private const float Radius = 0.7f, Tolerance = 0.2f;

    /// <summary>Millimetres between the points of the line, and the widest break in the border that it bridges.</summary>
    private const float Spacing = 1.5f, Break = 3;

    public static Mesh Along(IReadOnlyList<(Vector3 From, Vector3 To)> border)
    {
        List<(Vector3 From, Vector3 To)> left = [.. border];
        var courses = new List<IReadOnlyList<float[]>>();
        while (left.Count > 0)
        {
            if (TakeLoop(left) is { Count: > 3 } loop && Onward(Smoothed(loop)) is { Count: > 5 } course)
                courses.Add([.. course.Select(point => new[] { point.X, point.Y, point.Z, Radius })]);
        }
        return Sweep.Build(courses, Tolerance);
    }

    private static List<Vector3> TakeLoop(List<(Vector3 From, Vector3 To)> left)
    {
        var end = left[^1].From;
        List<Vector3> loop = [end];
        while (left.Count > 0)
        {
            var next = Enumerable.Range(0, left.Count).MinBy(i => Vector3.DistanceSquared(left[i].From, end));
            if (Vector3.Distance(left[next].From, end) > Break) break;
            end = left[next].To;
            left.RemoveAt(next);
            if (Vector3.Distance(end, loop[^1]) >= Spacing) loop.Add(end);
        }
        return loop;
    }

    /// <summary>A tube can neither stand still nor turn on the spot, as the border of a sliver does.</summary>
    private static List<Vector3> Onward(IEnumerable<Vector3> points)
    {
        var course = new List<Vector3>();
        foreach (var point in points)
        {
            if (course is [.., var near] && Vector3.Distance(point, near) < Radius) continue;
            if (course is [.., var before, var last] && Vector3.Dot(Vector3.Normalize(last - before), Vector3.Normalize(point - last)) < -0.95f) course.RemoveAt(course.Count - 1);
            if (course is not [.., var end] || Vector3.Distance(point, end) >= Radius) course.Add(point);
        }
        return course;
    }

    /// <summary>A loop that comes back to its start is closed; an open one keeps its ends.</summary>
    private static IEnumerable<Vector3> Smoothed(List<Vector3> loop)
    {
        var isClosed = Vector3.Distance(loop[0], loop[^1]) < Break + Spacing;
        return Enumerable.Range(0, isClosed ? loop.Count + 1 : loop.Count).Select(i => (At(i - 1) + 2 * At(i) + At(i + 1)) / 4);

        Vector3 At(int i) => loop[isClosed ? (i + loop.Count) % loop.Count : Math.Clamp(i, 0, loop.Count - 1)];
    }
}
