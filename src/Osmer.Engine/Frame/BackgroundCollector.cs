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
/// The runtime would also keep what a large view has left, for hours. With each look it gives back a little of it, so there are more looks for as long
/// as much lies unused. What lies between things that are still needed goes only while everything stands still, so that waits until nobody works.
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

    /// <summary>So many times it is seen whether all can go back. A look takes a moment to tell what has become unused.</summary>
    private const int Chances = 12;

    private static volatile bool hasLost;

    private readonly ManualResetEventSlim ended = new();
    private readonly World world;
    private volatile int chances;
    private int looks;

    /// <summary>What the runtime held after all had gone back, and how much of that lay unused even so.</summary>
    private (long Held, long Unused) least;

    public BackgroundCollector(World world)
    {
        this.world = world;
        world.Resting += () => chances = Chances;
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        new Thread(Run) { IsBackground = true, Name = "Memory" }.Start();
    }

    /// <summary>To be told when something large has gone, for the runtime only counts what comes.</summary>
    public static void GiveBack() => hasLost = true;

    public void Dispose() => ended.Set();

    private void Run()
    {
        var priority = 0;
        if (OperatingSystem.IsLinux() && SetScheduler(0, LetsOthersGoFirst, ref priority) != 0) return;
        var (lowest, counted, since) = (0L, -1, 0L);
        while (!ended.Wait(Pause))
        {
            var (now, count) = (GC.GetTotalMemory(forceFullCollection: false), GC.CollectionCount(GC.MaxGeneration));
            if (count != counted) (counted, since, lowest) = (count, Stopwatch.GetTimestamp(), now);
            lowest = Math.Min(lowest, now);
            var hasGrown = OperatingSystem.IsLinux() && now >= lowest + Growth && Stopwatch.GetElapsedTime(since) >= HelperStays;
            if (hasLost) chances = Chances;
            if (hasLost || hasGrown) (hasLost, looks) = (false, 0);
            else if (GivesAllBack(now) || !MayGiveBack()) continue;
#pragma warning disable RS0030 // It holds up no frame, but prevents what would.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
#pragma warning restore RS0030
        }
    }

    private bool GivesAllBack(long used)
    {
        if (!world.IsResting || chances == 0) return false;
        chances--;
        var held = GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes;
        if (held <= least.Held + MostUnused && held - used <= least.Unused + MostUnused) return false;
#pragma warning disable RS0030 // Nobody waits for a frame.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
#pragma warning restore RS0030
        held = GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes;
        (least, chances) = ((held, held - GC.GetTotalMemory(forceFullCollection: false)), 0);
        return true;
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
