namespace Osmer.Content.Challenge;

/// <summary>How a part is seen once what covers it is taken away.</summary>
/// <param name="Cells">How much of the picture it takes.</param>
/// <param name="Share">How much of it is seen, from 0 to 1.</param>
/// <param name="Hidden">The parts that are taken away for that.</param>
public sealed record Sighting(int Cells, float Share, IReadOnlyList<string> Hidden)
{
    private const int CellsToTap = 24, CellsToKnow = 80;
    private const float ShareToKnow = 0.4f;

    /// <summary>A finger can hit it, and enough is seen to know it: a good share, or a good piece of something that lies mostly within.</summary>
    public bool IsPlain => Cells >= CellsToTap && (Share >= ShareToKnow || Cells >= CellsToKnow);
}
