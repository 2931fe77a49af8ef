namespace Osmer.Engine;

/// <summary>
/// Runs long work, and whatever that shares out among the cores, on threads that step back when the frame wants the processor.
/// Where there is only one core, the pool's threads would make each frame take several times as long.
/// </summary>
/// <param name="isAwaited">Somebody may wait for the work: beside a busy frame its threads still get a quarter of a core, and else a tenth.</param>
public sealed class QuietScheduler(bool isAwaited = true) : TaskScheduler
{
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
        Niceness.Set(0, isAwaited ? Niceness.Quarter : Niceness.Tenth);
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
