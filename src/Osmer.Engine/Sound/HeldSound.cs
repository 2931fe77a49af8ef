/*
 * Serves samples from an array in pieces of at most one second; an empty piece marks the end.
 */
namespace Osmer.Engine;

/// <summary>Gives samples that are in memory.</summary>
internal sealed class HeldSound : SoundReader
{
    private readonly short[] samples;
    private int next;

    public HeldSound(short[] samples, int channels, int rate)
    {
        this.samples = samples;
        (Channels, Rate, Seconds) = (channels, rate, (double)samples.Length / channels / rate);
    }

    /// <summary>
    /// Cutting to whole frames before multiplying by the channels keeps them in step; a time past
    /// the end stops at the end.
    /// </summary>
    public override void GoTo(double seconds) => next = (int)Math.Min((long)(seconds * Rate) * Channels, samples.Length);

    public override ReadOnlySpan<short> Next()
    {
        var piece = samples.AsSpan(next, Math.Min(Rate * Channels, samples.Length - next));
        next += piece.Length;
        return piece;
    }
}
