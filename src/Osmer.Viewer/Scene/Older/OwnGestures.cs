using System.Numerics;

namespace Osmer.Viewer.Scene;

/// <summary>
/// How the module of a view without a scene takes all taps or presses on the body for itself.
/// While that view lies below something else, such as slides or the search, they go where they would without the module.
/// </summary>
public sealed class OwnGestures
{
    private readonly Dictionary<string, (EventExeQueue<Vector3, object> Queue, Action<Vector3> Handler)> taken = [];
    private bool areHeard = !AreResting;

    public OwnGestures() => SystemManager.Instance.OnUpdate += Follow;

    /// <summary>A scene is in front, or a page of slides on which no body is seen.</summary>
    public static bool AreResting => FrontView.OwnScene is not null || ViewerContext.Current.Neighbours.Slides.HidesBody;

    private static OwnGestures Current => ViewerContext.Current.Shared<OwnGestures>();

    public static void Switch(EventExeQueue<Vector3, object> queue, string name, Action<Vector3> handler, bool isOn)
    {
        if (isOn) Current.taken[name] = (queue, handler);
        else Current.taken.Remove(name);
        Hear(queue, name, handler, isOn && Current.areHeard);
    }

    private static void Hear(EventExeQueue<Vector3, object> queue, string name, Action<Vector3> handler, bool isOn)
    {
        queue.removeFilter(name);
        queue.removeController(name, handler);
        if (!isOn) return;
        queue.addController(name, handler, WINDOWS_MODE.IN_MODEL_WIN);
        queue.addFilter(name);
    }

    private void Follow()
    {
        if (areHeard != AreResting) return;
        areHeard = !areHeard;
        foreach (var (name, (queue, handler)) in taken) Hear(queue, name, handler, areHeard);
    }
}
