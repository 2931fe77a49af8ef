namespace Osmer.Engine;

/// <summary>How much work goes into a picture that somebody reads from the screen.</summary>
public enum ReadFineness
{
    /// <summary>As while things move, for many pictures in a row.</summary>
    Quick,

    /// <summary>As the screen shows it once nothing moves.</summary>
    Shown,

    /// <summary>As finely as it can be drawn, for pictures that are kept; a machine without a graphics card never shows one like it.</summary>
    Finest,
}
