/*
 * Turns presses, holds and releases of the right button into calls of the controller's event
 * queues, one step for each call of Recognise. Press arms the gesture, Drag sends pans once the
 * pointer has gone far enough, and Release ends a pan or reports a click. They share state, which
 * tells a click from a drag, and lastPosition, where the next pan starts.
 */
using System.Numerics;

namespace Osmer.Core;

/// <summary>The right mouse button: a click of its own, or a drag that pans as two fingers do.</summary>
internal sealed class RightButtonGesture(InputState input, EventController controller)
{
    private OneFingerState state;
    private Vector3 lastPosition;
    private bool hasPanned;

    public void Recognise(Vector3 position)
    {
        if (input.MousePressed(MouseButton.Right))
            Press(position);
        else if (input.MouseReleased(MouseButton.Right))
            Release(position);
        else if (input.MouseHeld(MouseButton.Right))
            Drag(position);
    }

    /// <summary>
    /// Leaves hasPanned as it is, so the release after an interrupted pan still tells its end.
    /// </summary>
    public void ReturnToRest() => state = OneFingerState.NULL;

    /// <summary>The drag goes on from here, without what the pointer did meanwhile.</summary>
    public void SkipMovement(Vector3 position) => lastPosition = position;

    private void Press(Vector3 position)
    {
        hasPanned = false;
        controller.twofingerDownEventQueue.Execute(position, position, controller.isInModelWin);
        if (state != OneFingerState.NULL) return;
        lastPosition = position;
        // Otherwise state stays NULL, and neither a pan nor a click follows this press.
        if (controller.isInModelWin == WINDOWS_MODE.OUT_MODEL_WIN || !controller.isUiCover()) state = OneFingerState.FIRSTCLICKDOWN;
    }

    private void Release(Vector3 position)
    {
        if (hasPanned) controller.twofingerUpEventQueue.Execute(position, position, controller.isInModelWin);
        if (state == OneFingerState.FIRSTCLICKDOWN) controller.mouseRightKeyDownEventQueue.Execute(position, controller.isInModelWin);
        state = OneFingerState.NULL;
    }

    private void Drag(Vector3 position)
    {
        if (state == OneFingerState.NULL) return;
        var way = position - lastPosition;
        var isFar = MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) > OneFingerController.movedStandard * controller.Pointer.Scale;
        // lastPosition stays, so small steps add up: with a limit of 10, two steps of 6 pan by 12
        // at the second.
        if (state == OneFingerState.FIRSTCLICKDOWN && !isFar) return;
        controller.twofingerPanEventQueue.Execute(lastPosition, position, controller.isInModelWin);
        lastPosition = position;
        state = OneFingerState.MOVING;
        hasPanned = true;
    }
}
