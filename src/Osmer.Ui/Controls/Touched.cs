namespace Osmer.Ui;

/// <summary>How a pointer touches a control.</summary>
internal enum Touched
{
    No,
    Over,
    Held,
}
