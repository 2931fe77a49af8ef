using System.Numerics;

namespace Osmer.Core;

/// <summary>The named handlers of one kind of gesture: a raised gesture records their calls, and the end of the recognition runs them.</summary>
/// <typeparam name="T">The gesture's first value, which every handler gets.</typeparam>
/// <typeparam name="W">Its second value, for the handlers that take two.</typeparam>
public sealed class EventExeQueue<T, W>
{
    private readonly NamedSlots<Listener<Action<T>>> FunDic1 = new();
    private readonly NamedSlots<Listener<Action<T, W>>> FunDic2 = new();
    private readonly HandlerFilter filterNameQueue = new();
    private List<(Action<T> Handler, T First)> tcacheList = [];
    private List<(Action<T, W> Handler, T First, W Second)> twcacheList = [];
    private bool isPaused;

    /// <summary>Registers a handler that takes the first value only. The first registration of a name stays.</summary>
    public void addController(string ctrlName, Action<T> handler, WINDOWS_MODE mode, IModelViewWindow? modelview = null) =>
        Add(FunDic1, ctrlName, new(handler, mode, modelview));

    /// <summary>Registers a handler that takes both values. The first registration of a name stays.</summary>
    public void addController(string ctrlName, Action<T, W> handler, WINDOWS_MODE mode, IModelViewWindow? modelview = null) =>
        Add(FunDic2, ctrlName, new(handler, mode, modelview));

    [Offered]
    public void replaceController(string ctrlName, Action<T> handler, WINDOWS_MODE mode, IModelViewWindow? modelview = null) =>
        Replace(FunDic1, ctrlName, new(handler, mode, modelview));

    [Offered]
    public void replaceController(string ctrlName, Action<T, W> handler, WINDOWS_MODE mode, IModelViewWindow? modelview = null) =>
        Replace(FunDic2, ctrlName, new(handler, mode, modelview));

    /// <summary>Removes what is registered under the name; the handler only tells which kind is meant.</summary>
    public void removeController(string ctrlName, Action<T>? handler) => FunDic1.Remove(ctrlName);

    /// <inheritdoc cref="removeController(string, Action{T}?)"/>
    public void removeController(string ctrlName, Action<T, W>? handler) => FunDic2.Remove(ctrlName);

    /// <summary>Removes every handler that is bound to the view.</summary>
    [Offered]
    public void removeController(IModelViewWindow modelView)
    {
        RemoveBound(FunDic1, modelView);
        RemoveBound(FunDic2, modelView);
    }

    /// <summary>Gives the queue to this handler, and to the others that were added so, until the filter is removed.</summary>
    public void addFilter(string name) => filterNameQueue.Add(name);

    public void removeFilter(string name) => filterNameQueue.Remove(name);

    public void Pause() => isPaused = true;

    public void Play() => isPaused = false;

    [Offered]
    public bool isNULL() => FunDic1.Count == 0 && FunDic2.Count == 0;

    /// <summary>Whether there is a handler that the filter lets hear.</summary>
    public bool IsHeard => FunDic1.Any(entry => filterNameQueue.Lets(entry.Key)) || FunDic2.Any(entry => filterNameQueue.Lets(entry.Key));

    /// <summary>Raises the gesture for the handlers that take one value.</summary>
    public void Execute(T t, WINDOWS_MODE mode)
    {
        foreach (var handler in Select(FunDic1, t, mode)) tcacheList.Add((handler, t));
    }

    /// <summary>Raises the gesture for the handlers that take two values.</summary>
    public void Execute(T t1, W t2, WINDOWS_MODE mode)
    {
        foreach (var handler in Select(FunDic2, t1, mode)) twcacheList.Add((handler, t1, t2));
    }

    /// <summary>Runs what was recorded; a handler that fails costs the others nothing.</summary>
    public void finalEXEC()
    {
        if (tcacheList.Count > 0)
        {
            var calls = tcacheList;
            tcacheList = [];
            foreach (var (handler, first) in calls) Guard.Run(() => handler(first), "a gesture handler");
        }
        if (twcacheList.Count > 0)
        {
            var calls = twcacheList;
            twcacheList = [];
            foreach (var (handler, first, second) in calls) Guard.Run(() => handler(first, second), "a gesture handler");
        }
    }

    private static void Add<H>(NamedSlots<Listener<H>> handlers, string name, Listener<H> listener)
    {
        if (!handlers.Has(name)) handlers.Set(name, listener);
    }

    private static void Replace<H>(NamedSlots<Listener<H>> handlers, string name, Listener<H> listener)
    {
        if (handlers.Get(name) is not { } old)
            EngineLog.Error("not found event: " + name);
        else
            handlers.Set(name, listener with { View = listener.View ?? old.View });
    }

    private static void RemoveBound<H>(NamedSlots<Listener<H>> handlers, IModelViewWindow view)
    {
        foreach (var (name, _) in handlers.Where(entry => ReferenceEquals(entry.Value.View, view)).ToList())
            handlers.Remove(name);
    }

    private IEnumerable<H> Select<H>(NamedSlots<Listener<H>> handlers, T value, WINDOWS_MODE mode)
    {
        if (isPaused) yield break;
        foreach (var (name, listener) in handlers)
            if (filterNameQueue.Lets(name) && Hears(listener, value, mode)) yield return listener.Handler;
    }

    private static bool Hears<H>(Listener<H> listener, T value, WINDOWS_MODE mode) =>
        listener.View is { } view
            ? LiesIn(view, value)
            : listener.Mode == mode || listener.Mode == WINDOWS_MODE.FULLSCREEN || mode == WINDOWS_MODE.FULLSCREEN;

    private static bool LiesIn(IModelViewWindow view, T value) => value switch
    {
        Vector3 point => view.IsInModelViewWindow(point),
        MultifingersPosition fingers => fingers.PositionList.All(view.IsInModelViewWindow),
        _ => true,
    };

    private sealed record Listener<H>(H Handler, WINDOWS_MODE Mode, IModelViewWindow? View);
}
