using System.Numerics;

namespace Osmer.Core;

/// <summary>Four fingers that spread or close; told when one of them lifts.</summary>
internal sealed class FourFingerGesture(EventController controller)
{
    private float oldSpread;

    public void Recognise(IReadOnlyList<Touch> touches)
    {
        if (touches.Any(touch => touch.Phase == TouchPhase.Began)) oldSpread = Spread(touches);
        if (!touches.Any(touch => touch.Phase == TouchPhase.Ended)) return;
        var fingers = touches.Select(touch => new Vector3(touch.Position, 0)).ToList();
        controller.fourfingerBoomEventQueue.Execute(new(Spread(touches) > oldSpread, fingers), controller.isInModelWin);
    }

    private static float Spread(IReadOnlyList<Touch> touches) =>
        Vector2.Distance(touches[0].Position, touches[1].Position) + Vector2.Distance(touches[2].Position, touches[3].Position);
}
