namespace Osmer.Core;

/// <summary>How far a press of one finger, or of a mouse button, has come.</summary>
public enum OneFingerState
{
    NULL = 0,
    FIRSTCLICKDOWN = 1,
    MOVING = 2,
    LONGTIMECLICK = 3,
    LONGTIMEMOVING = 4,
    FIRSTCLICKUP = 5,
    SECONDCLICKDOWN = 6,
    SECONDCLICKMOVING = 7,
}
