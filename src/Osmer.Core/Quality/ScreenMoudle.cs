namespace Osmer.Core;

/// <summary>The two shapes of the screen.</summary>
public enum ScreenMoudle
{
    LanScaple = 0,
    Portrait = 1,
}
