using System.Numerics;

namespace Osmer.Core;

/// <summary>Reads this frame's touches and mouse as one pointer: the first finger, or the mouse while nothing touches.</summary>
internal sealed class PointerInput(InputState input, ScreenInfo screen)
{
    public IReadOnlyList<Touch> Touches => input.Touches;

    public bool IsOneTouch => input.Touches.Count == 1;

    /// <summary>Pixels of this screen for one of usual density.</summary>
    public float Scale => screen.DisplayScale;

    /// <summary>Whether there are fingers, and all of them lift in this frame.</summary>
    public bool AreAllLifted => input.Touches.Count > 0 && input.Touches.All(touch => touch.Phase == TouchPhase.Ended);

    public Vector3 Position => new(input.Touches.Count > 0 ? input.Touches[0].Position : input.MousePosition, 0);

    /// <summary>How far the single finger moved since the frame before; none with the mouse.</summary>
    public Vector3? TouchMovement => IsOneTouch ? new Vector3(input.Touches[0].Delta, 0) : null;

    public PointerAction Action
    {
        get
        {
            if (IsOneTouch && input.Touches[0].IsCancelled) return PointerAction.Cancel;
            if (input.MousePressed(MouseButton.Left) || IsOneTouchIn(TouchPhase.Began)) return PointerAction.Press;
            if (input.MouseReleased(MouseButton.Left) || IsOneTouchIn(TouchPhase.Ended)) return PointerAction.Release;
            if (input.MouseHeld(MouseButton.Left) || IsOneTouchIn(TouchPhase.Moved)) return PointerAction.Move;
            return PointerAction.None;
        }
    }

    /// <summary>Whether the button is pressed, held or let go in this frame.</summary>
    public bool IsActive(MouseButton button) =>
        input.MousePressed(button) || input.MouseHeld(button) || input.MouseReleased(button);

    /// <summary>Whether neither a finger nor one of the two buttons does anything.</summary>
    public bool IsIdle => input.Touches.Count == 0 && !IsActive(MouseButton.Left) && !IsActive(MouseButton.Right);

    public bool IsAnythingHeld =>
        input.Touches.Count > 0 || input.KeysHeld.Count > 0
        || input.MouseHeld(MouseButton.Left) || input.MouseHeld(MouseButton.Right) || input.MouseHeld(MouseButton.Middle);

    /// <summary>Whether the left button alone serves as the finger.</summary>
    public bool IsLeftButtonAlone => IsActive(MouseButton.Left) && !input.MouseHeld(MouseButton.Right);

    private bool IsOneTouchIn(TouchPhase phase) => IsOneTouch && input.Touches[0].Phase == phase;
}
