using System.Numerics;

namespace Osmer.Motion;

/// <summary>Tells short taps in one place from turns of the body, long presses and whatever begins on a panel.</summary>
internal sealed class ShortTaps(World world)
{
    private const float LongestSeconds = 0.3f, FarthestPixels = 12;

    private Vector2? pressed;
    private float seconds;

    /// <summary>To be asked once a frame: where a tap has ended in it.</summary>
    public Vector2? Poll()
    {
        var input = world.Input;
        var (isPress, isRelease, place) = input.Touches is [var touch, ..]
            ? (touch.Phase == TouchPhase.Began, touch is { Phase: TouchPhase.Ended, IsCancelled: false }, touch.Position)
            : (input.MousePressed(MouseButton.Left), input.MouseReleased(MouseButton.Left), input.MousePosition);
        seconds += world.Clock.FrameTime;
        if (isPress) (pressed, seconds) = (EventController.Instance.isUiCover() ? null : place, 0);
        if (pressed is not { } begin) return null;
        if (input.Touches.Count > 1 || seconds >= LongestSeconds || Vector2.Distance(begin, place) > FarthestPixels * world.Screen.DisplayScale) pressed = null;
        if (!isRelease) return null;
        (var tap, pressed) = (pressed, null);
        return tap;
    }
}
