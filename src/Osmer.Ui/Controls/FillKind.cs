namespace Osmer.Ui;

/// <summary>How much of a picture shows when its fill amount is below 1.</summary>
public enum FillKind
{
    None,
    Across,
    Down,

    /// <summary>From the top, clockwise.</summary>
    Ring,
}
