namespace Osmer.Core;

/// <summary>Messages whose sender waits for a reply; the oldest are forgotten, for most hosts answer few of them.</summary>
internal sealed class WaitingCallbacks
{
    private const int Limit = 1000;
    private readonly Dictionary<int, Action<object?>> callbacks = [];
    private readonly Queue<int> order = [];

    public void Add(int id, Action<object?> callback)
    {
        callbacks[id] = callback;
        order.Enqueue(id);
        if (order.Count > Limit) callbacks.Remove(order.Dequeue());
    }

    /// <summary>Hands out a callback once.</summary>
    public Action<object?>? Take(int id) => callbacks.Remove(id, out var callback) ? callback : null;
}
