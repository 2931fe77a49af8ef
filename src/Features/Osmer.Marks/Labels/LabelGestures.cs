/*
 * Hooks three callbacks into the shared event queues. Presses and taps are first turned into a hit
 * on the body, while wheel, drags, pan and zoom only report that something moved. Listen adds or
 * removes the whole set under one name.
 */
using System.Numerics;

namespace Osmer.Marks;

/// <summary>Tells what hands do in the body's window: presses, taps, and all that moves the body.</summary>
internal sealed class LabelGestures(int indexNo, Action<RayHit?> pressed, Action<RayHit?> tapped, Action moved)
{
    private const WINDOWS_MODE Mode = WINDOWS_MODE.IN_MODEL_WIN;

    /// <summary>
    /// Adding and removing both use this name; index 2 gives Label2.
    /// </summary>
    private readonly string name = $"Label{indexNo}";

    public void Listen(bool isOn)
    {
        var events = EventController.Instance;
        Switch(events.onefingerDownEventQueue, point => pressed(Find(point)), isOn);
        Switch(events.oneClickEventQueue, point => tapped(Find(point)), isOn);
        Switch(events.MouseRollWheelQueue, _ => moved(), isOn);
        foreach (var queue in events.OneFingerDrags) SwitchMove(queue, isOn);
        SwitchMove(events.twofingerPanEventQueue, isOn);
        SwitchMove(events.twofingerZoomEventQueue, isOn);
    }

    /// <summary>
    /// A hit on the background counts as a miss, so the callbacks get null for both.
    /// </summary>
    private static RayHit? Find(Vector3 point) => BodyHits.Find(point) is { Entity.Tag: not Background.Tag } hit ? hit : null;

    private void Switch(EventExeQueue<Vector3, object> queue, Action<Vector3> handler, bool isOn)
    {
        if (isOn) queue.addController(name, handler, Mode);
        else queue.removeController(name, handler);
    }

    private void SwitchMove<T, W>(EventExeQueue<T, W> queue, bool isOn)
    {
        Action<T, W> handler = (_, _) => moved();
        if (isOn) queue.addController(name, handler, Mode);
        else queue.removeController(name, handler);
    }
}
