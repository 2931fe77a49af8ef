/*
 * Packs all values once on construction into an array of its own; the indexer and enumeration
 * unpack anew at each read, so they return rounded values, while Packed exposes the stored form
 * without a copy.
 */
using System.Collections;

namespace Osmer.Engine;

/// <summary>Values of a mesh's vertices in the form in which the graphics card gets them.</summary>
public sealed class PackedList<TPacked, TValue> : IReadOnlyList<TValue> where TPacked : struct, IPacked<TPacked, TValue>
{
    private readonly TPacked[] packed;

    /// <summary>
    /// Later changes to the source don't reach the list.
    /// </summary>
    public PackedList(ReadOnlySpan<TValue> values)
    {
        packed = new TPacked[values.Length];
        for (var i = 0; i < packed.Length; i++) packed[i] = TPacked.Pack(values[i]);
    }

    public int Length => packed.Length;

    int IReadOnlyCollection<TValue>.Count => Length;

    public ReadOnlySpan<TPacked> Packed => packed;

    public TValue this[int index] => packed[index].Unpack();

    public IEnumerator<TValue> GetEnumerator() => packed.Select(value => value.Unpack()).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
