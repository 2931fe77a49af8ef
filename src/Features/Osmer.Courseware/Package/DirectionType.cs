namespace Osmer.Courseware;

/// <summary>The side from which a shape flies in.</summary>
public enum DirectionType
{
    NONE,
    TOP,
    BOTTOM,
    RIGHT,
    LEFT,
}
