using System.Globalization;

namespace Osmer.Engine;

/// <summary>
/// Has the runtime's own threads step back when the frame wants the processor: its pool, which reads parts, and the compiler that makes
/// often used code faster. Where cores are few, each would make a frame take twice as long. On Linux only: elsewhere the system does that.
/// </summary>
public sealed class RuntimeThreads : IDisposable
{
    private const int MostCores = 2;

    /// <summary>New threads come at any time.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    /// <summary>By how their names begin.</summary>
    private static readonly (string Name, int Steps)[] Kinds = [(".NET TP", Niceness.Quarter), (".NET Tiered", Niceness.Tenth)];

    private readonly HashSet<string> known = [];
    private readonly ManualResetEventSlim ended = new();

    public RuntimeThreads()
    {
        if (OperatingSystem.IsLinux() && Environment.ProcessorCount <= MostCores) new Thread(Run) { IsBackground = true, Name = "Priorities" }.Start();
    }

    public void Dispose() => ended.Set();

    /// <summary>Not on the pool: while that is busy, two turns could begin at once.</summary>
    private void Run()
    {
        Niceness.Set(0, Niceness.Quarter);
        while (!ended.Wait(Pause)) StepBack();
    }

    private void StepBack()
    {
        try
        {
            var all = Directory.GetDirectories("/proc/self/task");
            // Numbers are given out again.
            known.IntersectWith(all);
            foreach (var thread in all)
            {
                if (known.Contains(thread)) continue;
#pragma warning disable RS0030 // What the system tells has no length.
                var name = File.ReadAllText(thread + "/comm");
#pragma warning restore RS0030
                if (Array.Find(Kinds, kind => name.StartsWith(kind.Name, StringComparison.Ordinal)) is not { Name: not null } kind) continue;
                Niceness.Set(int.Parse(Path.GetFileName(thread), CultureInfo.InvariantCulture), kind.Steps);
                known.Add(thread);
            }
        }
        catch (IOException)
        {
            // One has ended meanwhile.
        }
    }
}
