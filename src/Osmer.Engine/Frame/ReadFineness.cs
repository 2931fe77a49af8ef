namespace Osmer.Engine;

/// <summary>How much work goes into a picture that somebody reads from the screen.</summary>
public enum ReadFineness
{
    /// <summary>As while things move, for many pictures in a row.</summary>
    Quick,

    /// <summary>As the screen shows it once nothing has moved for a while.</summary>
    Finest,
}
