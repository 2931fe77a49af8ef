namespace Osmer.Viewer.Ui;

/// <summary>
/// The point of an object that stands at its position, in reading order.
/// Nothing in this program reads them; they are words shared with servers, deliveries and hosts.
/// </summary>
public enum PivotPresets
{
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
}
