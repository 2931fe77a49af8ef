namespace Osmer.Courseware;

/// <summary>Remembers where the last press began, which decides whose gesture it is: a control's, the body's or the page's.</summary>
public sealed class PressOrigin
{
    private bool isOnControl;
    private bool isOnBody;
    private bool isHeld;

    /// <summary>Pictures let a press through to the page; controls and the living body keep it.</summary>
    public bool IsOnPage => !isOnControl && !isOnBody;

    public bool IsHeldBesideBody => isHeld && !isOnBody;

    /// <summary>Each frame, before the gestures.</summary>
    public void Read(InputState input, ModelFrame frame)
    {
        var wasHeld = isHeld;
        isHeld = input.Touches.Count > 0 || IsActive(MouseButton.Left) || IsActive(MouseButton.Right);
        var begins = input.MousePressed(MouseButton.Left) || input.Touches is [{ Phase: TouchPhase.Began }];
        if (!isHeld || (wasHeld && !begins)) return;

        var at = input.Touches.Count > 0 ? input.Touches[0].Position : input.MousePosition;
        isOnControl = EventController.Instance.isUiCover();
        isOnBody = frame.IsModelFullScreen || frame.WindowRect?.Contains(at.X, at.Y) == true;

        bool IsActive(MouseButton button) => input.MouseHeld(button) || input.MouseReleased(button);
    }
}
