namespace Osmer.Ui;

/// <summary>What an object takes over when another one moves or grows.</summary>
public enum RelationKind
{
    /// <summary>Grows as the other one grows.</summary>
    Size,
    Width,
    Height,

    /// <summary>Keeps the distance from the other one's edge or middle.</summary>
    Left,
    Right,
    Top,
    Bottom,
    Centre,
    Middle,
}
