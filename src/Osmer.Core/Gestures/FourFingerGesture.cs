using System.Numerics;

namespace Osmer.Core;

/// <summary>Four fingers that spread or close; told when one of them lifts.</summary>
internal sealed class FourFingerGesture(EventController controller)
{
    private float oldSpread;

    /// <param name="touches">The four fingers.</param>
    /// <param name="areOthers">They aren't those of the frame before.</param>
    public void Recognise(IReadOnlyList<Touch> touches, bool areOthers)
    {
        if (areOthers) oldSpread = Spread(touches);
        if (areOthers || !touches.Any(touch => touch is { Phase: TouchPhase.Ended, IsCancelled: false })) return;
        var fingers = touches.Select(touch => new Vector3(touch.Position, 0)).ToList();
        controller.fourfingerBoomEventQueue.Execute(new(Spread(touches) > oldSpread, fingers), controller.isInModelWin);
    }

    private static float Spread(IReadOnlyList<Touch> touches) =>
        Vector2.Distance(touches[0].Position, touches[1].Position) + Vector2.Distance(touches[2].Position, touches[3].Position);
}
