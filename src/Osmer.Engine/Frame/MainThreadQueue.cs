using System.Collections.Concurrent;

namespace Osmer.Engine;

/// <summary>Brings results of other threads back: they run at the beginning of the next frame, in order.</summary>
public sealed class MainThreadQueue
{
    private readonly ConcurrentQueue<Action> actions = new();
    private volatile int thread = Environment.CurrentManagedThreadId;

    /// <summary>The caller is on the thread that turns the frames.</summary>
    public bool IsCurrent => thread == Environment.CurrentManagedThreadId;

    public void Post(Action action) => actions.Enqueue(action);

    internal void Run()
    {
        thread = Environment.CurrentManagedThreadId;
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
