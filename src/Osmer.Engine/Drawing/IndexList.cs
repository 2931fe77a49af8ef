using System.Collections;

namespace Osmer.Engine;

/// <summary>Places in a list, in two bytes each where none needs more.</summary>
public sealed class IndexList : IReadOnlyList<int>
{
    private readonly ushort[]? few;
    private readonly int[]? many;

    /// <param name="values">None is negative.</param>
    /// <param name="limit">None reaches it.</param>
    public IndexList(ReadOnlySpan<int> values, int limit)
    {
        Length = values.Length;
        if (limit > ushort.MaxValue + 1)
        {
            many = values.ToArray();
            return;
        }

        few = GC.AllocateUninitializedArray<ushort>(values.Length);
        for (var i = 0; i < few.Length; i++) few[i] = (ushort)values[i];
    }

    public int Length { get; }

    int IReadOnlyCollection<int>.Count => Length;

    /// <summary>The places in two bytes; null when some need four.</summary>
    internal ushort[]? Few => few;

    /// <summary>The places in four bytes; null when two are enough.</summary>
    internal int[]? Many => many;

    public int this[int index] => few is not null ? few[index] : many![index];

    public IEnumerator<int> GetEnumerator()
    {
        for (var i = 0; i < Length; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
