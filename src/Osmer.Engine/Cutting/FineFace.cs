namespace Osmer.Engine;

/// <summary>Divides the triangles of a flat face until they are fine enough for its colours.</summary>
internal static class FineFace
{
    /// <param name="triangles">Numbers of corners.</param>
    /// <param name="isDivided">Whether the edge between two corners is still too long. It knows nothing but these, so both triangles beside an edge agree.</param>
    /// <param name="addMiddle">Makes the point between two others and gives its number.</param>
    public static List<int> Divide(List<int> triangles, Func<int, int, bool> isDivided, Func<int, int, int> addMiddle)
    {
        var middles = new Dictionary<(int, int), int>();
        var waiting = new Stack<(int A, int B, int C)>(triangles.Chunk(3).Select(corners => (corners[0], corners[1], corners[2])));
        var done = new List<int>(triangles.Count);
        while (waiting.TryPop(out var triangle))
        {
            var (a, b, c) = triangle;
            int ab = MiddleOf(a, b), bc = MiddleOf(b, c), ca = MiddleOf(c, a);
            while (ab < 0 && (bc >= 0 || ca >= 0)) (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab);
            if (ab < 0)
            {
                done.AddRange([a, b, c]);
            }
            else if (bc >= 0 && ca >= 0)
            {
                Wait((a, ab, ca), (ab, b, bc), (ca, bc, c), (ab, bc, ca));
            }
            else if (bc >= 0)
            {
                Wait((ab, b, bc), (a, ab, bc), (a, bc, c));
            }
            else if (ca >= 0)
            {
                Wait((a, ab, ca), (ab, b, c), (ab, c, ca));
            }
            else
            {
                Wait((a, ab, c), (ab, b, c));
            }
        }
        return done;

        void Wait(params ReadOnlySpan<(int, int, int)> parts)
        {
            foreach (var part in parts) waiting.Push(part);
        }

        int MiddleOf(int from, int to)
        {
            var edge = (Math.Min(from, to), Math.Max(from, to));
            if (middles.TryGetValue(edge, out var known)) return known;
            return middles[edge] = isDivided(edge.Item1, edge.Item2) ? addMiddle(edge.Item1, edge.Item2) : -1;
        }
    }
}
