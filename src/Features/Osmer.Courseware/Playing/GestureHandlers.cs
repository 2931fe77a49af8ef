using System.Numerics;

namespace Osmer.Courseware;

/// <summary>Adds and removes a gesture's handler together with its filter.</summary>
internal static class GestureHandlers
{
    /// <param name="isAlone">The handlers without a filter rest meanwhile.</param>
    public static void Hear(this EventExeQueue<Vector3, object> queue, bool isOn, string name, Action<Vector3> handler, WINDOWS_MODE mode, bool isAlone)
    {
        queue.removeController(name, handler);
        queue.removeFilter(name);
        if (isOn) queue.addController(name, handler, mode);
        if (isOn && isAlone) queue.addFilter(name);
    }
}
