namespace Osmer.Core;

/// <summary>The named keyboard handlers, each with the key combinations that trigger it.</summary>
public sealed class KeyEventExeQueue(InputState input, ExeCache cache)
{
    private readonly NamedSlots<KeyHandler> FunDic1 = new();
    private readonly HandlerFilter filterNameQueue = new();
    private bool isPaused;

    /// <summary>Registers a handler; the last registration of a name wins. Keys are heard wherever the pointer is.</summary>
    public void addController(string ctrlName, Action<KeyboardKeys> fun, TriggerKeys triggerKeys, WINDOWS_MODE mode) =>
        FunDic1.Set(ctrlName, new(fun, triggerKeys));

    public void removeController(string ctrlName) => FunDic1.Remove(ctrlName);

    public void addFilter(string filterName) => filterNameQueue.Add(filterName);

    public void removeFilter(string filterName) => filterNameQueue.Remove(filterName);

    [Offered]
    public void Pause() => isPaused = true;

    [Offered]
    public void Play() => isPaused = false;

    [Offered]
    public bool isNULL() => FunDic1.Count == 0;

    /// <summary>Records the handlers whose keys are held now; called only in frames in which a key went down.</summary>
    public void Execute()
    {
        if (isPaused) return;
        foreach (var (name, handler) in FunDic1)
        {
            if (!filterNameQueue.Lets(name)) continue;
            if (handler.Trigger.conditionOR.Find(IsHeld) is { } any) cache.push(handler.Fun, any);
            if (handler.Trigger.conditionAND is { Count: > 0 } all && all.TrueForAll(IsHeld))
                cache.push(handler.Fun, all[^1]);
        }
    }

    private bool IsHeld(KeyboardKeys keys) => keys.andKeys.TrueForAll(input.KeyHeld);

    private sealed record KeyHandler(Action<KeyboardKeys> Fun, TriggerKeys Trigger);
}
