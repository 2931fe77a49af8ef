namespace Osmer.Core;

/// <summary>Due timer actions and triggered key handlers, kept until the recognition of the frame is over.</summary>
public sealed class ExeCache
{
    private List<Action> exeCacheNULL = [];
    private List<(Action<KeyboardKeys> Handler, KeyboardKeys Keys)> exeCacheKEY = [];

    public void push(Action action) => exeCacheNULL.Add(action);

    public void push(Action<KeyboardKeys> handler, KeyboardKeys keys) => exeCacheKEY.Add((handler, keys));

    /// <summary>Runs the timer actions, then the key handlers, each in the order in which it came.</summary>
    public void finalExec()
    {
        if (exeCacheNULL.Count > 0)
        {
            var actions = exeCacheNULL;
            exeCacheNULL = [];
            foreach (var action in actions) Guard.Run(action, "a timer action");
        }
        if (exeCacheKEY.Count > 0)
        {
            var calls = exeCacheKEY;
            exeCacheKEY = [];
            foreach (var (handler, keys) in calls) Guard.Run(() => handler(keys), "a key handler");
        }
    }
}
