using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>
/// Looks through the memory before the runtime does it by itself. The runtime's helper for that ends when it has had nothing to do for 20 seconds,
/// and where it isn't there in time when it is wanted again, everything stops until all memory is looked through. Whoever asks from a thread
/// that lets new ones go first always gets it in time. On Linux only: elsewhere it is the runtime's own affair.
/// </summary>
public sealed class BackgroundCollector : IDisposable
{
    /// <summary>The system's SCHED_BATCH, which runs no sooner when it is woken, and SCHED_RESET_ON_FORK, by which that doesn't hold for threads that it begins.</summary>
    private const int LetsOthersGoFirst = 3 | 0x40000000;

    /// <summary>So much more than after the last time is worth a look; the runtime itself waits for more.</summary>
    private const long Growth = 24 << 20;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.25);

    /// <summary>While the runtime's helper is there, it can be left to itself.</summary>
    private static readonly TimeSpan HelperStays = TimeSpan.FromSeconds(16);

    private readonly ManualResetEventSlim ended = new();

    public BackgroundCollector()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        if (OperatingSystem.IsLinux()) new Thread(Run) { IsBackground = true, Name = "Memory" }.Start();
    }

    public void Dispose() => ended.Set();

    private void Run()
    {
        var priority = 0;
        if (SetScheduler(0, LetsOthersGoFirst, ref priority) != 0) return;
        var (least, counted, since) = (0L, -1, 0L);
        while (!ended.Wait(Pause))
        {
            var (now, count) = (GC.GetTotalMemory(forceFullCollection: false), GC.CollectionCount(GC.MaxGeneration));
            if (count != counted) (counted, since, least) = (count, Stopwatch.GetTimestamp(), now);
            least = Math.Min(least, now);
            if (now < least + Growth || Stopwatch.GetElapsedTime(since) < HelperStays) continue;
#pragma warning disable RS0030 // It holds up no frame, but prevents what would.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
#pragma warning restore RS0030
        }
    }

    [DllImport("libc", EntryPoint = "sched_setscheduler")]
    private static extern int SetScheduler(int thread, int policy, ref int priority);
}
