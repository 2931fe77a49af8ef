using System.Numerics;

namespace Osmer.Core;

/// <summary>Registers gesture handlers without inventing names for them, and keys by their codes.</summary>
public class ConcreteEventController : EventControllerOpera
{
    /// <summary>Seconds for which a removed handler still hears its gesture, and still has the queue to itself.</summary>
    private const float RemovalDelay = 0.5f;

    private readonly List<string> KeyEventNameList = [];

    /// <summary>The one that features share.</summary>
    public static ConcreteEventController Instance
    {
        get => ViewerContext.Current.Shared<State>().Controller;
        set => ViewerContext.Current.Shared<State>().Controller = value;
    }

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    private static KeyEventExeQueue Keys => EventController.Instance.systemKeyEventQueue;

    public override void AddController(EventExeQueue<Vector3, object> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
        FinishRemoval(queue, handler.Method.Name);
        queue.addController(handler.Method.Name, handler, mode);
    }

    public override void AddController(EventExeQueue<Vector3, Vector3> queue, Action<Vector3> handler, WINDOWS_MODE mode) =>
        queue.addController(handler.Method.Name, handler, mode);

    /// <summary>Registers the handler and gives it the queue to itself.</summary>
    public override void AddControllerWithFilter(EventExeQueue<Vector3, object> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
        AddController(queue, handler, mode);
        queue.addFilter(handler.Method.Name);
    }

    public override void RemoveController(EventExeQueue<Vector3, object> queue, Action<Vector3> handler)
    {
        var name = handler.Method.Name;
        var state = ViewerContext.Current.Shared<State>();
        var timerName = $"RemoveFilter{++state.Removals}";
        if (!state.Pending.TryAdd((queue, name), timerName)) return;
        Timers.registerOnetimeTimer(timerName, RemovalDelay, () => FinishRemoval(queue, name));
    }

    /// <summary>Calls the handler when the key goes down.</summary>
    public void RegisterKeyCodeEvent(Key keyKode, Action<KeyboardKeys> fun, bool isStartAdd, bool isAddFilter) =>
        RegisterKeyCodeEvent([keyKode], fun, isStartAdd, isAddFilter);

    /// <summary>Calls the handler when any of the keys goes down.</summary>
    /// <param name="isStartAdd">Removes the keys that were registered here before.</param>
    /// <param name="isAddFilter">Silences all other keys.</param>
    public void RegisterKeyCodeEvent(Key[] keyKodes, Action<KeyboardKeys> fun, bool isStartAdd, bool isAddFilter)
    {
        if (isStartAdd) RemoveAllKeyEvent();
        var trigger = new TriggerKeys();
        var name = "RegistKeyWithName_";
        foreach (var key in keyKodes)
        {
            trigger.addOR(new KeyboardKeys(key));
            name += "_" + key;
        }
        Keys.addController(name, fun, trigger, WINDOWS_MODE.IN_MODEL_WIN);
        if (isAddFilter) Keys.addFilter(name);
        KeyEventNameList.Add(name);
    }

    public void RemoveAllKeyEvent()
    {
        foreach (var name in KeyEventNameList)
        {
            Keys.removeFilter(name);
            Keys.removeController(name);
        }
    }

    /// <summary>Removes what waits for it; a handler that comes back earlier thus takes the place of its former self.</summary>
    private static void FinishRemoval(EventExeQueue<Vector3, object> queue, string name)
    {
        if (!ViewerContext.Current.Shared<State>().Pending.Remove((queue, name), out var timerName)) return;
        Timers.cancelOnetimeTimer(timerName);
        queue.removeFilter(name);
        queue.removeController(name, (Action<Vector3>?)null);
        osmer_log.error_log("RemoveFilter ------------- ");
    }

    private sealed class State
    {
        public ConcreteEventController Controller = new();
        public readonly Dictionary<(object Queue, string Name), string> Pending = [];
        public int Removals;
    }
}
