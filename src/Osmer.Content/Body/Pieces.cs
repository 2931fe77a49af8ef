using System.Buffers;

namespace Osmer.Content.Body;

/// <summary>Picks the pieces of a long shape that matter in one place. Returns the same array while few would drop out: copies cost more than they save.</summary>
public static class Pieces
{
    public delegate bool Test<T>(in T piece);

    public static T[] Pick<T>(T[] all, Test<T> test)
    {
        var kept = ArrayPool<int>.Shared.Rent(all.Length);
        var count = 0;
        for (var i = 0; i < all.Length; i++)
        {
            if (test(all[i])) kept[count++] = i;
        }
        var result = all;
        if (count < all.Length * 0.6f)
        {
            result = new T[count];
            for (var i = 0; i < count; i++) result[i] = all[kept[i]];
        }
        ArrayPool<int>.Shared.Return(kept);
        return result;
    }
}
