using System.Numerics;

namespace Osmer.Motion;

/// <summary>Tells short taps in one place from turns of the body, long presses and whatever begins on a panel.</summary>
internal sealed class ShortTaps(World world)
{
    private const double LongestSeconds = 0.3;
    private const float FarthestPixels = 12;

    private Vector2? pressed;
    private double pressedAt;

    /// <summary>To be asked once a frame: where a tap has ended in it.</summary>
    public Vector2? Poll()
    {
        var input = world.Input;
        var (isPress, isRelease, place) = input.Touches is [var touch, ..]
            ? (touch.Phase == TouchPhase.Began, touch is { Phase: TouchPhase.Ended, IsCancelled: false }, touch.Position)
            : (input.MousePressed(MouseButton.Left), input.MouseReleased(MouseButton.Left), input.MousePosition);
        if (isPress) (pressed, pressedAt) = (EventController.Instance.isUiCover() ? null : place, input.Time);
        if (pressed is not { } begin) return null;
        if (input.Touches.Count > 1 || input.Time - pressedAt >= LongestSeconds || Vector2.Distance(begin, place) > FarthestPixels * world.Screen.DisplayScale) pressed = null;
        if (!isRelease) return null;
        (var tap, pressed) = (pressed, null);
        return tap;
    }
}
