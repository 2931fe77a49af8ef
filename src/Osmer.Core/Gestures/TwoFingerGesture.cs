/*
 * Follows two touches from frame to frame and tells the controller's queues of their beginning,
 * pans, zooms and end. Recognise hands exactly two touches to Follow, which either begins the
 * gesture or lets Move choose between pan and zoom, and then looks for the end itself. The state
 * kept between calls is isDown, which pairs each beginning with one end, and oldTwoFingerLoc,
 * where the next pan starts.
 */
using System.Numerics;

namespace Osmer.Core;

/// <summary>Tells two fingers that move together (a pan) from two that move against each other (a zoom).</summary>
internal sealed class TwoFingerGesture(EventController controller)
{
    private twoFingerLocation? oldTwoFingerLoc;

    /// <summary>The beginning was told, and the end not yet; further fingers only pause the gesture.</summary>
    private bool isDown;

    /// <param name="touches">Two fingers or more.</param>
    /// <param name="areOthers">They aren't those of the frame before.</param>
    public void Recognise(IReadOnlyList<Touch> touches, bool areOthers)
    {
        if (areOthers) oldTwoFingerLoc = null;
        var (first, second) = (touches[0], touches[1]);
        if (touches.Count == 2) Follow(first, second);
        // Ends once fewer than two fingers stay down: if one of three lifts, two are left and the
        // gesture goes on; if one of two lifts, it ends.
        if (!isDown || touches.Count(touch => touch.Phase != TouchPhase.Ended) > 1) return;
        isDown = false;
        controller.twofingerUpEventQueue.Execute(Flat(first.Position), Flat(second.Position), controller.isInModelWin);
    }

    private void Follow(Touch first, Touch second)
    {
        var begins = first.Phase == TouchPhase.Began || second.Phase == TouchPhase.Began;
        var moves = first.Phase == TouchPhase.Moved && second.Phase == TouchPhase.Moved;
        // When only one finger moves, the old location stays, so the next pan also covers this
        // movement.
        if (!begins && !moves) return;
        var now = new twoFingerLocation { fignger0Position = first.Position, fignger1Position = second.Position };
        var isCovered = controller.isMultiFingerUiCover();
        if (!isDown && !isCovered)
        {
            // Also for two that are left of three, or that slide off a panel.
            isDown = true;
            controller.twofingerDownEventQueue.Execute(Flat(first.Position), Flat(second.Position), controller.isInModelWin);
        }
        else if (moves)
        {
            Move(first, second, now, isCovered);
        }
        // Also kept while a panel covers the fingers, so that the way made there isn't panned
        // afterwards.
        oldTwoFingerLoc = now;
    }

    private void Move(Touch first, Touch second, twoFingerLocation now, bool isCovered)
    {
        // Positive when the fingers part: 100 pixels apart before and 120 now gives 20.
        var change = Vector2.Distance(first.Position, second.Position)
            - Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        var old = oldTwoFingerLoc ?? new twoFingerLocation
        {
            fignger0Position = first.Position - first.Delta,
            fignger1Position = second.Position - second.Delta,
        };
        // The sign of the dot product decides: (5,0) and (-4,0) give -20, a zoom; (5,0) and (3,1)
        // give 15, a pan. Zero, as when one moves at right angles to the other, counts as a pan.
        if (Vector2.Dot(first.Delta, second.Delta) < 0)
        {
            var larger = controller.IsEnlarge(old.fignger0Position, old.fignger1Position, now.fignger0Position, now.fignger1Position);
            var fingers = new MultifingersPosition(larger, [Flat(first.Position), Flat(second.Position)]);
            if (!isCovered) controller.twofingerZoomEventQueue.Execute(fingers, change, controller.isInModelWin);
        }
        else
        {
            osmer_log.osmer_write_log($"-------Move -----{change}{controller.isInModelWin}");
            if (!isCovered) controller.twofingerPanEventQueue.Execute(Centre(old), Centre(now), controller.isInModelWin);
        }
        osmer_log.error_log($" ComponentConfig.TouchZoomSpeed :{ComponentConfig.TouchZoomSpeed}");
    }

    private static Vector3 Centre(twoFingerLocation fingers) => Flat((fingers.fignger0Position + fingers.fignger1Position) / 2);

    private static Vector3 Flat(Vector2 position) => new(position, 0);
}
