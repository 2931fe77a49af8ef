namespace Osmer.Engine;

/// <summary>How a movement spreads over its time.</summary>
public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InSine,
    OutSine,
    InOutSine,

    /// <summary>A little too far and back.</summary>
    OutBack,
}
