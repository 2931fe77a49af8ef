using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>How far a thread steps back for others, as Linux counts; there the runtime's own priorities mean nothing.</summary>
internal static class Niceness
{
    /// <summary>Beside a busy frame its thread still gets a quarter of a core.</summary>
    public const int Quarter = 5;

    /// <summary>And a tenth.</summary>
    public const int Tenth = 10;

    /// <summary>The system's PRIO_PROCESS, which on Linux means one thread.</summary>
    private const int OfThread = 0;

    /// <param name="thread">Its number; 0 for the one that asks.</param>
    /// <param name="niceness">It can't be taken back.</param>
    public static void Set(int thread, int niceness)
    {
        if (OperatingSystem.IsLinux()) _ = SetPriority(OfThread, thread, niceness);
    }

    [DllImport("libc", EntryPoint = "setpriority")]
    private static extern int SetPriority(int which, int who, int niceness);
}
