using System.Numerics;

namespace Osmer.Engine;

/// <summary>Joins loose edges into closed rings.</summary>
internal static class Rings
{
    /// <summary>Fills <paramref name="positions"/> with the corners and returns the rings as numbers of corners; null when an end stays open.</summary>
    public static List<List<int>>? Join(List<CutEdge> edges, List<Vector3> positions)
    {
        var numbers = new Dictionary<Vector3, int>(edges.Count);
        var ways = new List<Stack<int>>(edges.Count);
        foreach (var edge in edges)
            if (edge.From != edge.To) ways[NumberOf(edge.From)].Push(NumberOf(edge.To));

        var rings = new List<List<int>>();
        var path = new List<int>();
        var placeInPath = Enumerable.Repeat(-1, positions.Count).ToArray();
        for (var start = 0; start < positions.Count; start++)
        {
            for (var at = start; ways[at].Count > 0 || path.Count > 0;)
            {
                if (placeInPath[at] is var first and >= 0)
                {
                    // Where solids touch themselves several rings meet in a corner: each is taken off as soon as it is complete.
                    var ring = path[first..];
                    path.RemoveRange(first, ring.Count);
                    foreach (var corner in ring) placeInPath[corner] = -1;
                    rings.Add(ring);
                }

                if (!ways[at].TryPop(out var next))
                {
                    if (path.Count > 0) return null;
                    break;
                }

                placeInPath[at] = path.Count;
                path.Add(at);
                at = next;
            }
        }

        return rings;

        int NumberOf(Vector3 position)
        {
            if (numbers.TryGetValue(position, out var number)) return number;
            numbers[position] = number = positions.Count;
            positions.Add(position);
            ways.Add(new Stack<int>(1));
            return number;
        }
    }
}
