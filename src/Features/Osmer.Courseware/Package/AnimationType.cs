namespace Osmer.Courseware;

/// <summary>How a shape comes or goes.</summary>
public enum AnimationType
{
    NONE,
    APPEAR,
    FLY,
    FADE,
    FADEDZOOM,
    WIPE,
}
