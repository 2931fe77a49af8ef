namespace Osmer.Core;

/// <summary>The size of a display's picture and how the display is turned.</summary>
public readonly record struct DisplaySettings(int Width, int Height, Orientations Orientation);
