namespace Osmer.Viewer.Ui;

/// <summary>The part of the screen whose stack a component joins; Null joins none.</summary>
public enum UIDisplayArea
{
    Top,
    Bottom,
    Left,
    Right,
    Center,
    Null,
}
