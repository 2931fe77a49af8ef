namespace Osmer.Ui;

/// <summary>The three looks of the design: for a dark hall, for a room between, for a bright room.</summary>
public enum UiLook
{
    Black,
    Grey,
    White,
}
