namespace Osmer.Engine;

/// <summary>Hands out stretches of a long row of places and takes them back.</summary>
internal sealed class RangeStore
{
    private readonly List<(int Start, int Length)> free = [];

    /// <summary>How many places there are.</summary>
    public int Length { get; private set; }

    /// <summary>How many places behind the last one in use are free.</summary>
    public int FreeAtEnd => free.Count > 0 && free[^1].Start + free[^1].Length == Length ? free[^1].Length : 0;

    /// <summary>Finds room; -1 when the row has to grow first.</summary>
    public int Take(int length)
    {
        for (var i = 0; i < free.Count; i++)
        {
            var (start, room) = free[i];
            if (room < length) continue;
            if (room == length) free.RemoveAt(i);
            else free[i] = (start + length, room - length);
            return start;
        }

        return -1;
    }

    public void Give(int start, int length)
    {
        if (length == 0) return;
        var next = free.BinarySearch((start, 0));
        if (next < 0) next = ~next;
        free.Insert(next, (start, length));
        Join(next);
        if (next > 0) Join(next - 1);
    }

    public void Grow(int length)
    {
        Give(Length, length - Length);
        Length = length;
    }

    /// <summary>Gives up the free places at the end but so many.</summary>
    public void Shrink(int spare)
    {
        var unused = FreeAtEnd - spare;
        if (unused <= 0) return;
        if (spare == 0) free.RemoveAt(free.Count - 1);
        else free[^1] = (free[^1].Start, spare);
        Length -= unused;
    }

    private void Join(int index)
    {
        if (index + 1 >= free.Count || free[index].Start + free[index].Length != free[index + 1].Start) return;
        free[index] = (free[index].Start, free[index].Length + free[index + 1].Length);
        free.RemoveAt(index + 1);
    }
}
