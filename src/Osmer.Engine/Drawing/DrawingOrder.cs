using System.Numerics;

namespace Osmer.Engine;

/// <summary>The order of a mesh in which triangles that follow each other lie close together. Whoever draws can then leave out the pieces that are covered.</summary>
public static class DrawingOrder
{
    /// <summary>The same triangles in that order.</summary>
    public static int[] Of(Vector3[] positions, int[] triangles)
    {
        var middles = new Vector3[triangles.Length / 3];
        for (var t = 0; t < middles.Length; t++) middles[t] = (positions[triangles[t * 3]] + positions[triangles[t * 3 + 1]] + positions[triangles[t * 3 + 2]]) / 3;
        int[] order = [.. Enumerable.Range(0, middles.Length)];
        Halve(order, middles, new float[order.Length]);
        var ordered = new int[triangles.Length];
        for (var t = 0; t < order.Length; t++) triangles.AsSpan(order[t] * 3, 3).CopyTo(ordered.AsSpan(t * 3));
        return ordered;
    }

    /// <summary>Parts what is larger than a piece across its longest side, at the border of two pieces, and so on in both halves.</summary>
    private static void Halve(Span<int> order, Vector3[] middles, Span<float> keys)
    {
        const int piece = Patch.Corners / 3;
        if (order.Length <= piece) return;
        Vector3 least = middles[order[0]], most = least;
        foreach (var t in order) (least, most) = (Vector3.Min(least, middles[t]), Vector3.Max(most, middles[t]));
        var size = most - least;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        for (var i = 0; i < order.Length; i++) keys[i] = middles[order[i]][axis];
        keys.Sort(order);
        var half = (order.Length / piece + 1) / 2 * piece;
        Halve(order[..half], middles, keys[..half]);
        Halve(order[half..], middles, keys[half..]);
    }
}
