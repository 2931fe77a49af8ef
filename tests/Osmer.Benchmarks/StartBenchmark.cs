using System.Diagnostics;
using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>The program as a person starts it: how soon the whole body stands, what it takes for that, and a frame with viewer and interface.</summary>
public static class StartBenchmark
{
    private const int Runs = 3;

    /// <summary>A message that never comes lets the program rest in real time.</summary>
    private const string Script = "expect vexaReady 120\nsend changeSubmodel JCMXST001M\nexpect title 120\nexpect nothing 4";

    /// <summary>A plain viewer's times for the same files, drawn by the processor, in milliseconds; memory in megabytes.</summary>
    private static readonly (string Level, double Time, double Memory)[] Limits = [("small", 1400, 350), ("full", 2700, 500)];

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-benchmark-").FullName;
        File.WriteAllText(Path.Combine(folder, "script.txt"), Script);
        foreach (var (level, time, memory) in Limits)
        {
            // The first one builds what is missing and warms the caches.
            var reports = Enumerable.Range(0, 1 + Runs).Select(_ => Start(folder, level)).ToList()[1..];
            Print("until the whole body stands in full sight", time, "wholeBodyInSight", "seconds", 1000);
            Print("processor time until then", double.PositiveInfinity, "wholeBodyInSight", "processorSeconds", 1000);
            Print("a frame with viewer and interface, at rest", 0.3, "frames", "median", 1);
            Print("megabytes of memory at rest", memory, "memory", "processMegabytes", 1);

            void Print(string what, double limit, string group, string figure, double factor) =>
                Measure.Print($"{level}: {what}", limit, [.. reports.Select(report => factor * report.GetProperty(group).GetProperty(figure).GetDouble())]);
        }

        Directory.Delete(folder, recursive: true);
    }

    private static JsonElement Start(string folder, string level)
    {
        var stats = Path.Combine(folder, "stats.json");
        string[] arguments = ["--offscreen", "--size", "1280x800", "--detail", level, "--data", folder, "--script", Path.Combine(folder, "script.txt"), "--stats", stats];
#pragma warning disable RS0030 // It measures the whole program.
        using var program = Process.Start(new ProcessStartInfo(Path.GetFullPath("../../run", UiFolder.Find()), arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
#pragma warning restore RS0030
        program.BeginOutputReadLine();
        var errors = program.StandardError.ReadToEnd();
        program.WaitForExit();
        if (!errors.Contains("expect nothing")) throw new InvalidOperationException($"The body didn't come: {errors}");
        return JsonDocument.Parse(File.ReadAllText(stats)).RootElement;
    }
}
