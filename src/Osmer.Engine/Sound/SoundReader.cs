namespace Osmer.Engine;

/// <summary>Gives a sound's samples piece by piece. It is for one thread at a time, and belongs beside the frame.</summary>
public abstract class SoundReader : IDisposable
{
    public int Channels { get; protected init; }

    /// <summary>Samples of one channel in a second.</summary>
    public int Rate { get; protected init; }

    public double Seconds { get; protected init; }

    public abstract void GoTo(double seconds);

    /// <summary>The next samples, those of all channels in turn, good until the next call; none at the end.</summary>
    public abstract ReadOnlySpan<short> Next();

    public virtual void Dispose()
    {
    }
}
