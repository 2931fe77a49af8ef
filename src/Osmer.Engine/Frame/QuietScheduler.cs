namespace Osmer.Engine;

/// <summary>
/// Runs long work, and whatever that shares out among the cores, on threads that step back when the frame wants the processor.
/// Where there is only one core, the pool's threads would make each frame take several times as long.
/// </summary>
public sealed class QuietScheduler : TaskScheduler
{
    /// <summary>Beside a busy frame such a thread still gets a quarter of a core: somebody may wait for it.</summary>
    private const int Niceness = 5;

    [ThreadStatic]
    private static bool isQuiet;

    private readonly Queue<Task> waiting = new();
    private int threads;

    public override int MaximumConcurrencyLevel => Environment.ProcessorCount;

    public Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.None, this);

    protected override void QueueTask(Task task)
    {
        lock (waiting)
        {
            waiting.Enqueue(task);
            if (threads == MaximumConcurrencyLevel) return;
            threads++;
        }

        new Thread(Work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = nameof(QuietScheduler) }.Start();
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => isQuiet && TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks()
    {
        lock (waiting) return [.. waiting];
    }

    private void Work()
    {
        isQuiet = true;
        BehindFrame.StepBack(Niceness);
        while (TakeNext() is { } task) TryExecuteTask(task);
    }

    /// <summary>None ends the thread.</summary>
    private Task? TakeNext()
    {
        lock (waiting)
        {
            if (waiting.TryDequeue(out var task)) return task;
            threads--;
            return null;
        }
    }
}
