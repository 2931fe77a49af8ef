namespace Osmer.Core;

/// <summary>Listeners by the name of what they wait for.</summary>
public sealed class CallDispatcher<T>
{
    private readonly Dictionary<string, List<Action<T>>> map = [];

    /// <summary>Adds a listener once. A lambda replaces an earlier one from the same place in the code, whatever it has captured.</summary>
    public void AddListener(string callId, Action<T> listener)
    {
        if (!map.TryGetValue(callId, out var listeners)) map[callId] = listeners = [];
        if (listeners.Contains(listener)) return;
        var same = IsAnonymous(listener) ? IndexOfSameMethod(listeners, listener) : -1;
        if (same >= 0) listeners[same] = listener;
        else listeners.Add(listener);
    }

    public void RemoveListener(string callId, Action<T> listener)
    {
        if (!map.TryGetValue(callId, out var listeners) || listeners.Remove(listener)) return;
        var same = IndexOfSameMethod(listeners, listener);
        if (same >= 0) listeners.RemoveAt(same);
    }

    /// <summary>Calls those who listen now; one that an earlier one removes is not called any more.</summary>
    public void Dispatch(string callId, T param)
    {
        if (!map.TryGetValue(callId, out var listeners)) return;
        foreach (var listener in listeners.ToArray())
        {
            if (listeners.Contains(listener)) Guard.Run(() => listener(param), $"a listener of '{callId}'");
        }
    }

    public void Clear() => map.Clear();

    private static int IndexOfSameMethod(List<Action<T>> listeners, Action<T> listener) =>
        listeners.FindIndex(known => known.Method == listener.Method);

    // The compiler gives lambdas names that no person can write.
    private static bool IsAnonymous(Action<T> listener) => listener.Method.Name.Contains(">b__", StringComparison.Ordinal);
}
