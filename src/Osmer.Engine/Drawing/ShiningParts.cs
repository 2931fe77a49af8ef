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

    /// <summary>Of more triangles than this all is seen equally plainly, or a whole system would come out in patches.</summary>
    private const int MostCountedApart = 250_000;

    /// <summary>For a part outside of the picture, which counts like the others: else their light would jump as it leaves.</summary>
    public const float Unseen = float.PositiveInfinity;

    /// <summary>In metres: all of a body lies within it.</summary>
    private const float Room = 2.56f;

    private const int RoomBits = 10;

    private readonly List<Entry> parts = [];
    private byte[] counts = [];

    /// <summary>How many have no inner sides to be seen.</summary>
    public int Closed { get; private set; }

    public int Triangles { get; private set; }

    /// <summary>One can look into some of them.</summary>
    public bool HasOpen => Closed < parts.Count;

    public bool AreCountedTogether => Triangles > MostCountedApart;

    /// <summary>The number of the count that a part shares, by its slot.</summary>
    public ReadOnlySpan<byte> Counts => counts;

    public void Clear()
    {
        parts.Clear();
        (Closed, Triangles) = (0, 0);
    }

    /// <param name="slot">By which the part is known.</param>
    /// <param name="place">The same.</param>
    /// <param name="distance">That of its middle, or <see cref="Unseen"/>.</param>
    /// <param name="isClosed">It has no inner sides to be seen.</param>
    public void Add(int slot, in PartPlace place, float distance, bool isClosed)
    {
        var triangles = place.IndexCount / 3;
        parts.Add(new(slot, triangles, distance, RegionOf(place)));
        Triangles += triangles;
        if (isClosed) Closed++;
    }

    /// <param name="places">Those of all parts, by their slots.</param>
    /// <param name="counted">Gets a piece for each count.</param>
    /// <param name="veiled">Gets the nearest first.</param>
    public void HandOn(Span<PartPlace> places, DrawCalls counted, DrawCalls veiled)
    {
        if (counts.Length < places.Length) counts = new byte[places.Length];
        if (parts.Count == 0) return;
        ShareCounts();
        var last = -1;
        foreach (var part in parts)
        {
            if (part.Distance == Unseen) continue;
            if (part.Count != last) counted.BeginPiece();
            last = part.Count;
            counted.Add(places[part.Slot], null);
            counts[part.Slot] = (byte)(AreCountedTogether ? 0 : counted.RunCount - 1);
        }

        parts.Sort(static (one, other) => (one.Distance, one.Region).CompareTo((other.Distance, other.Region)));
        foreach (var part in parts)
            if (part.Distance != Unseen) veiled.Add(places[part.Slot], null);
    }

    /// <summary>Parts that lie close together have numbers that do so too: the bits of the three ways take turns. Those that can't be drawn in one piece with the others come last.</summary>
    private static int RegionOf(in PartPlace part)
    {
        var region = part.HasManyVertices ? 1 : 0;
        var place = Vector3.Clamp(part.Centre / Room + new Vector3(0.5f), Vector3.Zero, new Vector3(0.999f)) * (1 << RoomBits);
        for (var bit = RoomBits - 1; bit >= 0; bit--) region = (region << 3) | (BitOf(place.X, bit) << 2) | (BitOf(place.Y, bit) << 1) | BitOf(place.Z, bit);
        return region;

        static int BitOf(float way, int bit) => ((int)way >> bit) & 1;
    }

    /// <summary>Neighbours share one: who does follows from the parts alone, not from where one stands, nor from which of them came first.</summary>
    private void ShareCounts()
    {
        parts.Sort(static (one, other) => (one.Region, one.Triangles).CompareTo((other.Region, other.Triangles)));
        var least = AreCountedTogether ? Triangles : parts.Count <= MostCounts ? 0 : Triangles / MostCounts;
        var (count, triangles) = (0, 0);
        foreach (ref var part in CollectionsMarshal.AsSpan(parts))
        {
            part.Count = count;
            triangles += part.Triangles;
            if (triangles < least) continue;
            (count, triangles) = (count + 1, 0);
        }
    }

    private record struct Entry(int Slot, int Triangles, float Distance, int Region)
    {
        /// <summary>The number of the count that it shares.</summary>
        public int Count { get; set; }
    }
}
