using System.Diagnostics;

namespace Osmer.Benchmarks;

/// <summary>Runs something many times and prints how long it took, beside what it may take.</summary>
public static class Measure
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    public static void Print(string what, int runs, double limit, Action action) =>
        Print(what, runs, limit, () =>
        {
            var start = Stopwatch.GetTimestamp();
            action();
            return Stopwatch.GetElapsedTime(start);
        });

    public static void Print(string what, int runs, double limit, Func<TimeSpan> run)
    {
        // The runtime first compiles quickly and makes the code fast once it has seen it run for a while.
        var start = Stopwatch.GetTimestamp();
        if (runs > 1)
            while (Stopwatch.GetElapsedTime(start) < WarmUp) run();
        var times = new double[runs];
        for (var i = 0; i < runs; i++) times[i] = run().TotalMilliseconds;
        Print(what, limit, times);
    }

    /// <summary>Prints the median and the best of some figures.</summary>
    public static void Print(string what, double limit, double[] times)
    {
        var runs = times.Length;
        Array.Sort(times);
        var allowed = double.IsFinite(limit) ? $"  (limit {limit}){(times[runs / 2] > limit ? "  MISSED" : "")}" : "";
        Console.WriteLine($"{times[runs / 2],9:F3} {times[0],9:F3}  {what}{allowed}");
    }
}
