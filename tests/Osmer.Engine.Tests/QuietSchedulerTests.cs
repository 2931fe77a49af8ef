using System.Collections.Concurrent;

namespace Osmer.Engine.Tests;

public sealed class QuietSchedulerTests
{
    /// <summary>On the pool's threads it would compete with the frame; and with all of its own waiting for each other it would never end.</summary>
    [Fact]
    public async Task Whatever_its_work_shares_out_ends_and_stays_on_its_own_threads()
    {
        var (threads, here) = (new ConcurrentBag<string?>(), new ParallelOptions { TaskScheduler = null });

        var work = new QuietScheduler().Run(() =>
        {
            Parallel.For(0, 50, here, _ => Parallel.For(0, 20, here, _ => threads.Add(Thread.CurrentThread.Name)));
            return threads.Count;
        });

        Waiting.Until(() => work.IsCompleted);
        Assert.Equal(1000, await work);
        Assert.Equal([nameof(QuietScheduler)], threads.Distinct());
    }
}
