using System.Diagnostics;
using System.Runtime;
using System.Text.Json;
using Osmer.Desktop.Host;
using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>Counts what a run costs: when it got how far, the times of its frames, what it draws and its memory.</summary>
public sealed class RunStatistics
{
    /// <summary>So many times the parts of the picture before make a new picture of the body; the orientation figure, which comes later, doesn't.</summary>
    private const double MoreBody = 1.03;

    /// <summary>A frame of so many milliseconds is felt as a halt.</summary>
    private const double HaltMilliseconds = 300;

    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true, PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    private readonly World world;
    private readonly Renderer renderer;
    private readonly Func<bool> isCovered;
#pragma warning disable RS0030 // What came before the frame clock is measured too.
    private readonly TimeSpan beforeClock = DateTime.Now - Process.GetCurrentProcess().StartTime;
#pragma warning restore RS0030
    private readonly long clock = Stopwatch.GetTimestamp();
    private readonly List<Moment> timeline = [];
    private readonly List<float> frames = [], drawnFrames = [];
    private readonly List<Halt> halts = [];

    /// <summary>When this frame's input was known, its updates were done and its picture stood.</summary>
    private long knowsInput, isInOrder, isDrawn;
    private double processorBefore;
    private TimeSpan collectedBefore, compiledBefore;
    private Drawn most = new(0, 0, 0, 0, 0), whole = new(0, 0, 0, 0, 0);
    private Drawn? free;

    /// <param name="isCovered">Whether the loading cover still lies over the picture, if only as a breath.</param>
    public RunStatistics(World world, Renderer renderer, MessageLog messages, Func<bool> isCovered)
    {
        (this.world, this.renderer, this.isCovered) = (world, renderer, isCovered);
        world.InputReady += () => knowsInput = isInOrder = isDrawn = Stopwatch.GetTimestamp();
        world.Layout += () => isInOrder = isDrawn = Stopwatch.GetTimestamp();
        world.Draw += () => isDrawn = Stopwatch.GetTimestamp();
        messages.Added += message => Note((message.FromViewer ? "<- " : "-> ") + message.Name);
    }

    /// <summary>Seconds since the process began.</summary>
    private double Now => Math.Round((beforeClock + Stopwatch.GetElapsedTime(clock)).TotalSeconds, 3);

    private Drawn LastPicture => new(Now, ProcessorSeconds, renderer.DrawCallCount, renderer.PartCount, renderer.TriangleCount);

    private static double ProcessorSeconds => Math.Round(Environment.CpuUsage.TotalTime.TotalSeconds, 3);

    /// <summary>Takes in a frame that just ended.</summary>
    /// <param name="work">How long it took, without the wait for the next one.</param>
    /// <param name="drew">Whether it brought a new picture.</param>
    public void Add(TimeSpan work, bool drew)
    {
        frames.Add((float)work.TotalMilliseconds);
        var processor = ProcessorSeconds;
        if (work.TotalMilliseconds >= HaltMilliseconds) NoteHalt(work, processor - processorBefore);
        processorBefore = processor;
        (collectedBefore, compiledBefore) = (GC.GetTotalPauseDuration(), JitInfo.GetCompilationTime(currentThread: true));
        if (!drew) return;
        if (drawnFrames.Count == 0) Note("first frame");
        drawnFrames.Add((float)work.TotalMilliseconds);
        if (world.AwaitsPicture) return;
        if (renderer.PartCount > most.Parts) most = LastPicture;
        if (renderer.PartCount > whole.Parts * MoreBody) (whole, free) = (most, null);
        if (free is null && !isCovered()) free = LastPicture;
    }

    public void Write(string path)
    {
        var report = new
        {
            Timeline = timeline,
            Frames = Times.Of(frames),
            DrawnFrames = Times.Of(drawnFrames),
            Halts = halts,
            OwnMillisecondsOfLastPicture = Math.Round(renderer.OwnTime.TotalMilliseconds, 3),
            LastPicture,
            WholeBody = whole,
            WholeBodyInSight = free,
            FullestPicture = most,
            Memory = new
            {
                ProcessMegabytes = Environment.WorkingSet >> 20,
                ManagedMegabytes = GC.GetTotalMemory(forceFullCollection: false) >> 20,
                ManagedCommittedMegabytes = GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes >> 20,
            },
            ProcessorSeconds,
        };
        var text = JsonSerializer.SerializeToUtf8Bytes(report, Format);
        if (IsDevice(path))
        {
            using var device = new FileStream(path, FileMode.Append);
            device.Write(text);
        }
        else
        {
            SafeFile.Write(path, text);
        }
    }

    /// <summary>
    /// Whether somebody has named a device or a pipe, such as /dev/null, or one of the links to open files that stand among them.
    /// A new file in its place would take it away from all programs. None of them has a length.
    /// </summary>
    private static bool IsDevice(string path) => File.Exists(path) && new FileInfo(path) is var there
        && (there.LinkTarget is null ? there.Length == 0 : Path.GetFullPath(path).StartsWith("/dev/", StringComparison.Ordinal));

    /// <summary>Told at once too, so that the log shows what led to it.</summary>
    private void NoteHalt(TimeSpan work, double processorSeconds)
    {
        var end = Stopwatch.GetTimestamp();
        var halt = new Halt(Now, Whole(work), Math.Round(processorSeconds * 1000),
            Whole(work - Stopwatch.GetElapsedTime(knowsInput, end)), Between(knowsInput, isInOrder), Between(isInOrder, isDrawn), Between(isDrawn, end),
            Whole(GC.GetTotalPauseDuration() - collectedBefore), Whole(JitInfo.GetCompilationTime(currentThread: true) - compiledBefore));
        halts.Add(halt);
        EngineLog.Write(halt.ToString());

        static double Whole(TimeSpan time) => Math.Round(time.TotalMilliseconds);

        static double Between(long from, long to) => Whole(Stopwatch.GetElapsedTime(from, to));
    }

    private void Note(string what) => timeline.Add(new Moment(Now, what));

    private sealed record Moment(double Seconds, string What);

    private sealed record Drawn(double Seconds, double ProcessorSeconds, int DrawCalls, int Parts, int Triangles);

    /// <summary>A frame that was felt: when it ended, its milliseconds, those of all processors, and what they went to. The collector and the compiler have their share in all of it.</summary>
    private sealed record Halt(double Seconds, double Milliseconds, double OfProcessors, double Input, double Updates, double Drawing, double Rest, double Collector, double Compiler);

    /// <summary>How long frames took, in milliseconds.</summary>
    private sealed record Times(int Count, double Median, double NinetyNinePercent, double Longest)
    {
        public static Times Of(List<float> times)
        {
            if (times.Count == 0) return new Times(0, 0, 0, 0);
            float[] sorted = [.. times.Order()];
            return new Times(sorted.Length, At(0.5), At(0.99), At(1));

            double At(double share) => Math.Round(sorted[(int)(share * (sorted.Length - 1))], 3);
        }
    }
}
