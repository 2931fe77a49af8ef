using System.Collections.Concurrent;

namespace Osmer.Engine;

/// <summary>Brings results of other threads back: they run at the beginning of the next frame, in order.</summary>
public sealed class MainThreadQueue
{
    private readonly ConcurrentQueue<Action> actions = new();
    private volatile int thread = Environment.CurrentManagedThreadId;
    private int awaited;

    /// <summary>The caller is on the thread that turns the frames.</summary>
    public bool IsCurrent => thread == Environment.CurrentManagedThreadId;

    /// <summary>Whether work is under way beside the frame whose result somebody here waits for.</summary>
    public bool AwaitsResult => Volatile.Read(ref awaited) > 0;

    public void Post(Action action) => actions.Enqueue(action);

    /// <summary>Runs an action here once the work is over, however it ends.</summary>
    public void PostAfter(Task work, Action action)
    {
        Interlocked.Increment(ref awaited);
        work.ContinueWith(_ => Post(() =>
        {
            Interlocked.Decrement(ref awaited);
            action();
        }), TaskScheduler.Default);
    }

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
