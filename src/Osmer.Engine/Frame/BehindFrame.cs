using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>Work that nobody waits for yet, on threads that step back whenever the frame wants the processor. Where there is only one core, hands would feel it else.</summary>
internal static class BehindFrame
{
    /// <summary>The system's PRIO_PROCESS, which on Linux means one thread; beside the frame's own, one of this niceness gets a tenth of a core.</summary>
    private const int OfThread = 0, Niceness = 10;

    public static Task ForEach<T>(T[] items, Action<T> action)
    {
        var next = 0;
        return Task.WhenAll(Enumerable.Range(0, Math.Min(items.Length, Environment.ProcessorCount)).Select(_ => Run(Work)));

        void Work()
        {
            while (Interlocked.Increment(ref next) - 1 is var place && place < items.Length) action(items[place]);
        }
    }

    /// <summary>Makes this thread yield to others for the rest of its life. On Linux the runtime's own priorities mean nothing.</summary>
    public static void StepBack(int niceness)
    {
        if (OperatingSystem.IsLinux()) _ = SetPriority(OfThread, 0, niceness);
    }

    private static Task Run(Action work)
    {
        var done = new TaskCompletionSource();
        new Thread(Begin) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = nameof(BehindFrame) }.Start();
        return done.Task;

        void Begin()
        {
            try
            {
                StepBack(Niceness);
                work();
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        }
    }

    [DllImport("libc", EntryPoint = "setpriority")]
    private static extern int SetPriority(int which, int who, int niceness);
}
