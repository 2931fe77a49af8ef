using System.Collections.Concurrent;

namespace Osmer.Engine;

/// <summary>Brings results of other threads back: they run at the beginning of the next frame, in order.</summary>
public sealed class MainThreadQueue
{
    private readonly ConcurrentQueue<Action> actions = new();

    public void Post(Action action) => actions.Enqueue(action);

    internal void Run()
    {
        for (var count = actions.Count; count > 0 && actions.TryDequeue(out var action); count--)
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                EngineLog.Error(exception, "a result of another thread");
            }
        }
    }
}
