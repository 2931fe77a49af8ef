using System.Collections.Concurrent;

namespace Osmer.Content;

/// <summary>
/// Takes the place of the system's class of this name. That one always shares work out among the threads of the pool; here it stays
/// among those on which it was begun, so that a picture that is drawn for a running viewer doesn't hold its frames up.
/// </summary>
internal static class Parallel
{
    /// <summary>None stands for the scheduler of the task that is running.</summary>
    private static readonly ParallelOptions Here = new() { TaskScheduler = null };

    public static void For(int from, int end, Action<int> body) => System.Threading.Tasks.Parallel.For(from, end, Here, body);

    public static void ForEach<T>(IEnumerable<T> items, Action<T> body) => System.Threading.Tasks.Parallel.ForEach(items, Here, body);

    public static void ForEach<T>(OrderablePartitioner<T> items, ParallelOptions? options, Action<T> body) =>
        System.Threading.Tasks.Parallel.ForEach(items, options ?? Here, body);
}
