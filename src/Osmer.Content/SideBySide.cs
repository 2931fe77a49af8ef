using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Osmer.Content;

/// <summary>Shares out jobs of very different sizes among the cores, one at a time and in their order.</summary>
internal static class SideBySide
{
    /// <summary>The results keep the order of the items. A fault is thrown as it is; of several, one.</summary>
    public static TResult[] Select<T, TResult>(IEnumerable<T> items, Func<T, TResult> job)
    {
        T[] all = [.. items];
        var results = new TResult[all.Length];
        try
        {
            Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, all.Length), EnumerablePartitionerOptions.NoBuffering), i => results[i] = job(all[i]));
        }
        catch (AggregateException faults)
        {
            ExceptionDispatchInfo.Throw(faults.Flatten().InnerExceptions[0]);
        }
        return results;
    }
}
