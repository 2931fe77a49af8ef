namespace Osmer.Core;

/// <summary>How far a display is turned; the values count quarter turns to the left.</summary>
public enum Orientations
{
    DEGREES_CW_0,
    DEGREES_CW_270,
    DEGREES_CW_180,
    DEGREES_CW_90,
}
