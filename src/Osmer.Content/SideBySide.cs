using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Osmer.Content;

/// <summary>Shares out jobs among the cores, and works on them itself meanwhile.</summary>
internal static class SideBySide
{
    /// <summary>Jobs of very different sizes, one at a time and in their order, as are the results. A fault is thrown as it is; of several, one.</summary>
    public static TResult[] Select<T, TResult>(IEnumerable<T> items, Func<T, TResult> job, ParallelOptions? options = null)
    {
        T[] all = [.. items];
        var results = new TResult[all.Length];
        try
        {
            Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, all.Length), EnumerablePartitionerOptions.NoBuffering), options, i => results[i] = job(all[i]));
        }
        catch (AggregateException faults)
        {
            ExceptionDispatchInfo.Throw(faults.Flatten().InnerExceptions[0]);
        }
        return results;
    }

    /// <summary>Many small jobs of about one size, by their number.</summary>
    public static TResult[] Each<TResult>(int count, Func<int, TResult> job)
    {
        var results = new TResult[count];
        Parallel.For(0, count, i => results[i] = job(i));
        return results;
    }
}
