namespace Osmer.Acupuncture;

/// <summary>Finds places one below the other for plates that each want to be level with their point.</summary>
public static class PlateColumn
{
    /// <summary>
    /// Turns the wanted middles, given from the top down, into the nearest ones that keep apart and lie between two ends.
    /// The steps tell how far each lies below the first when all stand close together.
    /// </summary>
    public static void Spread(Span<float> middles, ReadOnlySpan<float> steps, float top, float bottom)
    {
        // Plates that would touch form a block, which stands where its members want it on average.
        Span<(int Count, float Sum)> blocks = stackalloc (int, float)[middles.Length];
        var count = 0;
        for (var i = 0; i < middles.Length; i++)
        {
            blocks[count++] = (1, middles[i] - steps[i]);
            for (; count > 1 && blocks[count - 2].Sum / blocks[count - 2].Count > blocks[count - 1].Sum / blocks[count - 1].Count; count--)
                blocks[count - 2] = (blocks[count - 2].Count + blocks[count - 1].Count, blocks[count - 2].Sum + blocks[count - 1].Sum);
        }
        var lowest = MathF.Max(top, bottom - (steps.IsEmpty ? 0 : steps[^1]));
        var next = 0;
        foreach (var (members, sum) in blocks[..count])
        {
            for (var end = next + members; next < end; next++) middles[next] = Math.Clamp(sum / members, top, lowest) + steps[next];
        }
    }
}
