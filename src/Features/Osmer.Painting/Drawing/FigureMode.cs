namespace Osmer.Painting;

/// <summary>What a drag over a board draws.</summary>
public enum FigureMode
{
    Null,
    pen,
    arrow,
    circal,
    square,
    text,
    earser,
}
