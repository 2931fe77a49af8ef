using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>
/// Puts the parts that are seen through others in order, the nearest first, for each hides those behind it. How plainly a part shines follows
/// from how much of it is covered, and of many parts the small ones share a count of that.
/// </summary>
internal sealed class ShiningParts
{
    /// <summary>More would take too long.</summary>
    private const int MostCounts = 32;

    /// <summary>For a part outside of the picture, which keeps its place among those that share a count: else their light would jump as it leaves.</summary>
    public const float Unseen = float.PositiveInfinity;

    /// <summary>In metres: all of a body lies within it.</summary>
    private const float Room = 2.56f;

    private const int RoomBits = 10;

    private readonly List<Entry> parts = [];
    private int open;

    /// <summary>How many of those in the picture have no inner sides to be seen.</summary>
    public int Closed { get; private set; }

    public void Clear()
    {
        parts.Clear();
        (Closed, open) = (0, 0);
    }

    /// <param name="slot">By which the part is known.</param>
    /// <param name="place">The same.</param>
    /// <param name="distance">That of its middle, or <see cref="Unseen"/>.</param>
    /// <param name="isClosed">It has no inner sides to be seen.</param>
    public void Add(int slot, in PartPlace place, float distance, bool isClosed)
    {
        parts.Add(new(slot, place.IndexCount / 3, distance, RegionOf(place.Centre)));
        if (distance == Unseen) return;
        if (isClosed) Closed++;
        else open++;
    }

    /// <summary>Those that share a count become one piece. One way of drawing has to do for all, or those of the other would come behind.</summary>
    public void HandOn(Span<PartPlace> places, DrawCalls toClosed, DrawCalls toOpen)
    {
        if (Closed + open == 0) return;
        ShareCounts();
        parts.Sort(static (one, other) => (one.Nearest, one.Count, one.Distance).CompareTo((other.Nearest, other.Count, other.Distance)));
        var calls = open == 0 ? toClosed : toOpen;
        var count = -1;
        foreach (var part in parts)
        {
            if (part.Distance == Unseen) continue;
            if (part.Count != count) calls.BeginPiece();
            count = part.Count;
            calls.Add(places[part.Slot], null);
        }
    }

    /// <summary>Parts that lie close together have numbers that do so too: the bits of the three ways take turns.</summary>
    private static int RegionOf(Vector3 centre)
    {
        var region = 0;
        var place = Vector3.Clamp(centre / Room + new Vector3(0.5f), Vector3.Zero, new Vector3(0.999f)) * (1 << RoomBits);
        for (var bit = RoomBits - 1; bit >= 0; bit--) region = (region << 3) | (BitOf(place.X, bit) << 2) | (BitOf(place.Y, bit) << 1) | BitOf(place.Z, bit);
        return region;

        static int BitOf(float way, int bit) => ((int)way >> bit) & 1;
    }

    /// <summary>Neighbours share one: who does follows from the parts alone, not from where one stands, nor from which of them came first.</summary>
    private void ShareCounts()
    {
        if (parts.Count > MostCounts) parts.Sort(static (one, other) => (one.Region, one.Triangles).CompareTo((other.Region, other.Triangles)));
        var all = CollectionsMarshal.AsSpan(parts);
        var total = 0L;
        foreach (ref readonly var part in all) total += part.Triangles;
        var least = all.Length <= MostCounts ? 0 : total / MostCounts;
        for (int start = 0, count = 0, end; start < all.Length; start = end, count++)
        {
            var (triangles, nearest) = (0L, Unseen);
            for (end = start; end < all.Length && (end == start || triangles < least); end++) (triangles, nearest) = (triangles + all[end].Triangles, MathF.Min(nearest, all[end].Distance));
            foreach (ref var part in all[start..end]) (part.Count, part.Nearest) = (count, nearest);
        }
    }

    private record struct Entry(int Slot, int Triangles, float Distance, int Region)
    {
        /// <summary>The number of the count that it shares.</summary>
        public int Count { get; set; }

        /// <summary>The distance of the nearest of those that share it.</summary>
        public float Nearest { get; set; }
    }
}
