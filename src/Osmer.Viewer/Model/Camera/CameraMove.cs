namespace Osmer.Viewer.Models;

/// <summary>The ways in which a person moves the body; each is a step of its own for undo.</summary>
public enum CameraMove
{
    Turn,
    TwoFingers,
    Wheel,
    Flight,
}
