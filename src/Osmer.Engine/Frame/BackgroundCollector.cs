using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>
/// Looks through the memory before the runtime does it by itself. The runtime's helper for that ends when it has had nothing to do for 20 seconds,
/// and where it isn't there in time when it is wanted again, everything stops until all memory is looked through. Whoever asks from a thread
/// that lets new ones go first always gets it in time. On Linux only: elsewhere that is the runtime's own affair.
/// </summary>
/// <remarks>
/// After a large view the runtime would also keep what that has left, for hours: it gives back only a little with each look, and seldom looks.
/// So there are more looks for as long as much lies unused.
/// </remarks>
public sealed class BackgroundCollector : IDisposable
{
    /// <summary>The system's SCHED_BATCH, which runs no sooner when it is woken, and SCHED_RESET_ON_FORK, by which that doesn't hold for threads that it begins.</summary>
    private const int LetsOthersGoFirst = 3 | 0x40000000;

    /// <summary>So much more than after the last time is worth a look; the runtime itself waits for more.</summary>
    private const long Growth = 24 << 20;

    /// <summary>The next view will need it again.</summary>
    private const long MostUnused = 32 << 20;

    /// <summary>Nearly all has gone back by then, or lies between what is still used.</summary>
    private const int LooksToGiveBack = 24;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.25);

    /// <summary>While the runtime's helper is there, it can be left to itself.</summary>
    private static readonly TimeSpan HelperStays = TimeSpan.FromSeconds(16);

    private static volatile bool hasLost;

    /// <summary>What the runtime held after the last time that all unused memory went back.</summary>
    private static long kept;

    private readonly ManualResetEventSlim ended = new();
    private int looks;

    public BackgroundCollector()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        new Thread(Run) { IsBackground = true, Name = "Memory" }.Start();
    }

    /// <summary>To be told when something large has gone, for the runtime only counts what comes.</summary>
    public static void GiveBack() => hasLost = true;

    /// <summary>Gives back all that lies unused, also between what isn't. That stops everything for a moment, so it is for when nobody works.</summary>
    public static void Compact()
    {
        if (GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes > kept + MostUnused) _ = Task.Run(CompactNow);

        static void CompactNow()
        {
#pragma warning disable RS0030 // Nobody waits for a frame.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
#pragma warning restore RS0030
            kept = GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes;
        }
    }

    public void Dispose() => ended.Set();

    private void Run()
    {
        var priority = 0;
        if (OperatingSystem.IsLinux() && SetScheduler(0, LetsOthersGoFirst, ref priority) != 0) return;
        var (least, counted, since) = (0L, -1, 0L);
        while (!ended.Wait(Pause))
        {
            var (now, count) = (GC.GetTotalMemory(forceFullCollection: false), GC.CollectionCount(GC.MaxGeneration));
            if (count != counted) (counted, since, least) = (count, Stopwatch.GetTimestamp(), now);
            least = Math.Min(least, now);
            var hasGrown = OperatingSystem.IsLinux() && now >= least + Growth && Stopwatch.GetElapsedTime(since) >= HelperStays;
            if (hasLost || hasGrown) (hasLost, looks) = (false, 0);
            else if (!MayGiveBack()) continue;
#pragma warning disable RS0030 // It holds up no frame, but prevents what would.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
#pragma warning restore RS0030
        }
    }

    private bool MayGiveBack()
    {
        var last = GC.GetGCMemoryInfo(GCKind.Any);
        if (last.TotalCommittedBytes - last.HeapSizeBytes <= MostUnused) looks = 0;
        else if (looks < LooksToGiveBack) looks++;
        else return false;
        return looks > 0;
    }

    [DllImport("libc", EntryPoint = "sched_setscheduler")]
    private static extern int SetScheduler(int thread, int policy, ref int priority);
}
