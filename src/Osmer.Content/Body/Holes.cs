namespace Osmer.Content.Body;

/// <summary>Closes the small holes that are left where neighbouring cubes of the mesher see a shape differently: a cut needs closed parts.</summary>
public static class Holes
{
    /// <summary>The triangles with a fan more over each hole.</summary>
    public static int[] Closed(int[] triangles, int vertices)
    {
        var rims = Rims(triangles, vertices);
        if (rims.Count == 0) return triangles;
        List<int> closed = [.. triangles];
        foreach (var (start, onward) in rims)
        {
            while (onward.TryPop(out var at))
            {
                while (at != start)
                {
                    var next = rims[at].Pop();
                    if (next != start) closed.AddRange([start, next, at]);
                    at = next;
                }
            }
        }
        return [.. closed];
    }

    /// <summary>For each vertex the ends of its edges that have no partner running the other way.</summary>
    private static Dictionary<int, Stack<int>> Rims(int[] triangles, int vertices)
    {
        // Around a closed vertex each neighbour is left once and reached once, which rules out nearly all without a table of edges.
        var balance = new long[vertices];
        for (var e = 0; e < triangles.Length; e++)
        {
            var (from, to) = Edge(triangles, e);
            balance[from] += Scattered(to);
            balance[to] -= Scattered(from);
        }
        var rims = new Dictionary<int, Stack<int>>();
        var surplus = new Dictionary<(int From, int To), int>();
        for (var e = 0; e < triangles.Length; e++)
        {
            var (from, to) = Edge(triangles, e);
            if (balance[from] == 0 || balance[to] == 0) continue;
            surplus[(from, to)] = surplus.GetValueOrDefault((from, to)) + 1;
            surplus[(to, from)] = surplus.GetValueOrDefault((to, from)) - 1;
        }
        foreach (var ((from, to), count) in surplus)
        {
            for (var i = 0; i < count; i++) (rims.TryGetValue(from, out var onward) ? onward : rims[from] = []).Push(to);
        }
        return rims;
    }

    private static (int From, int To) Edge(int[] triangles, int e) => (triangles[e], triangles[e % 3 == 2 ? e - 2 : e + 1]);

    private static long Scattered(int vertex)
    {
        var mixed = (vertex + 1L) * 0x2545F4914F6CDD1D;
        return (mixed ^ (mixed >>> 29)) * 0x1B03738712FAD5C9;
    }
}
