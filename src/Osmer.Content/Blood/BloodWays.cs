using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Blood;

/// <summary>
/// Finds from which end blood enters each vessel. It takes the way of least resistance, which falls with the fourth power of a vessel's width;
/// so it never runs backwards into a great vessel through the thin arches that join it to its neighbours.
/// </summary>
internal sealed class BloodWays
{
    /// <summary>A vessel begins in another one when it ends within so many millimetres of that one's blood.</summary>
    private const float Touching = 1.5f;

    private readonly IReadOnlyList<IReadOnlyList<float[]>> courses;
    private readonly int[] first;
    private readonly Node[] nodes;
    private readonly PriorityQueue<int, float> open = new();

    /// <param name="courses">Rows of place and radius.</param>
    /// <param name="roots">Places beside the ends where the tree begins.</param>
    public BloodWays(IReadOnlyList<IReadOnlyList<float[]>> courses, IEnumerable<Vector3> roots)
    {
        this.courses = courses;
        first = new int[courses.Count + 1];
        for (var i = 0; i < courses.Count; i++) first[i + 1] = first[i] + courses[i].Count;
        nodes = [.. courses.SelectMany((course, number) => course.Select(row => new Node(Curve.Point(row), row[3], number)))];
        for (var i = 1; i < nodes.Length; i++)
        {
            if (nodes[i].Course == nodes[i - 1].Course) Join(i - 1, i, (nodes[i - 1].Resistance + nodes[i].Resistance) / 2);
        }

        foreach (var root in roots)
        {
            var start = Ends.MinBy(end => Vector3.DistanceSquared(nodes[end].Place, root));
            (nodes[start].Effort, nodes[start].Way) = (0, 0);
            open.Enqueue(start, 0);
        }

        JoinAll();
    }

    private IEnumerable<int> Ends => Enumerable.Range(0, courses.Count).SelectMany(course => new[] { first[course], first[course + 1] - 1 });

    /// <summary>The courses, each turned to begin where it is nearer to the root.</summary>
    public IEnumerable<BloodVessel> Vessels => courses.Select((course, number) =>
    {
        var (start, last) = (first[number], first[number + 1] - 1);
        var isTurned = nodes[last].Effort < nodes[start].Effort;
        List<float[]> rows = [.. isTurned ? course.Reverse() : course];
        var entry = isTurned ? last : start;
        var ways = new float[rows.Count];
        ways[0] = nodes[entry].Way;
        for (var i = 1; i < ways.Length; i++) ways[i] = ways[i - 1] + Vector3.Distance(Curve.Point(rows[i - 1]), Curve.Point(rows[i]));
        return new BloodVessel(number, rows, ways, Before(entry));
    });

    /// <summary>Joins what touches. Of what is left, always the piece that is nearest to the tree comes next.</summary>
    private void JoinAll()
    {
        List<(int End, int Other, float Gap)> links = [.. SideBySide.Select([.. Ends], LinksOf).SelectMany(found => found)];
        foreach (var link in links.Where(link => link.Gap <= Touching)) Join(link);
        Spread();
        while (links.FindAll(link => nodes[link.End].IsReached != nodes[link.Other].IsReached) is { Count: > 0 } loose)
        {
            var nearest = loose.MinBy(link => link.Gap);
            Join(nearest);
            var reached = nodes[nearest.End].IsReached ? nearest.End : nearest.Other;
            open.Enqueue(reached, nodes[reached].Effort);
            Spread();
        }

        void Join((int End, int Other, float Gap) link) => this.Join(link.End, link.Other, MathF.Max(nodes[link.End].Resistance, nodes[link.Other].Resistance));
    }

    /// <summary>From an end to the nearest place of each other course, with the millimetres that part it from the blood there.</summary>
    private List<(int End, int Other, float Gap)> LinksOf(int end)
    {
        var links = new List<(int End, int Other, float Gap)>();
        for (var course = 0; course < courses.Count; course++)
        {
            if (course == nodes[end].Course) continue;
            var (nearest, least) = (0, float.MaxValue);
            for (var i = first[course]; i < first[course + 1]; i++)
            {
                if (Vector3.DistanceSquared(nodes[i].Place, nodes[end].Place) is var distance && distance < least) (nearest, least) = (i, distance);
            }

            links.Add((end, nearest, MathF.Max(0, MathF.Sqrt(least) - nodes[nearest].Radius)));
        }

        return links;
    }

    private void Join(int one, int other, float resistance)
    {
        var way = Vector3.Distance(nodes[one].Place, nodes[other].Place);
        nodes[one].Next.Add((other, resistance * way, way));
        nodes[other].Next.Add((one, resistance * way, way));
    }

    private void Spread()
    {
        while (open.TryDequeue(out var number, out var effort))
        {
            var node = nodes[number];
            if (effort > node.Effort) continue;
            foreach (var (next, resistance, way) in node.Next)
            {
                if (effort + resistance >= nodes[next].Effort) continue;
                (nodes[next].Effort, nodes[next].Way, nodes[next].Before) = (effort + resistance, node.Way + way, number);
                open.Enqueue(next, effort + resistance);
            }
        }
    }

    /// <summary>The course that the blood comes from, or -1 at a root.</summary>
    private int Before(int entry)
    {
        var before = nodes[entry].Before;
        while (before >= 0 && nodes[before].Course == nodes[entry].Course) before = nodes[before].Before;
        return before < 0 ? -1 : nodes[before].Course;
    }

    /// <summary>A row of a course.</summary>
    private sealed class Node(Vector3 place, float radius, int course)
    {
        public Vector3 Place => place;

        public float Radius => radius;

        public int Course => course;

        /// <summary>Of a millimetre of this width.</summary>
        public float Resistance => 1 / (radius * radius * radius * radius);

        public List<(int Node, float Resistance, float Way)> Next { get; } = [];

        /// <summary>The resistance from the root to here.</summary>
        public float Effort { get; set; } = float.MaxValue;

        public float Way { get; set; }

        public int Before { get; set; } = -1;

        public bool IsReached => Effort < float.MaxValue;
    }
}
