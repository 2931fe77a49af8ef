namespace Osmer.Viewer.Pens;

/// <summary>The pens, by the numbers that commands and recorded lessons hold.</summary>
public enum PenMode
{
    LightPen = 0,

    /// <summary>The line pen.</summary>
    print = 1,
    ThreeDimensionPen = 2,
}
