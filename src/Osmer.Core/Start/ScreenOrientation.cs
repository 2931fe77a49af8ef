namespace Osmer.Core;

/// <summary>Which way up the picture stands on the device.</summary>
public enum ScreenOrientation
{
    Portrait,
    LandscapeLeft,

    /// <summary>The device turns it between the sides that are allowed.</summary>
    AutoRotation,
}
