using System.Diagnostics;
using System.Globalization;

namespace Osmer.Tests;

/// <summary>How tests wait for what happens beside them: on other threads, in a server, in another program.</summary>
internal static class Waiting
{
    /// <summary>A file, such as the terminal that ./test runs in, that is told of long waits at once; the runner of tests keeps their words to itself.</summary>
    private const string Told = "OSMER_TEST_TOLD";

    /// <summary>What a wait takes that is worth a word.</summary>
    private static readonly TimeSpan Notice = TimeSpan.FromSeconds(20);

    /// <summary>Once something hasn't come, the run has failed, and whatever else is missing needn't hold it up as long.</summary>
    private static readonly TimeSpan AfterFailure = TimeSpan.FromSeconds(20);

    private static bool hasFailed;

    /// <summary>How many times as long as usual everything may take: slow and busy machines name it in OSMER_TEST_PATIENCE.</summary>
    public static double Patience { get; } =
        double.TryParse(Environment.GetEnvironmentVariable("OSMER_TEST_PATIENCE"), CultureInfo.InvariantCulture, out var times) && times > 1 ? times : 1;

    /// <summary>Only what never comes takes so long.</summary>
    public static TimeSpan Limit => TimeSpan.FromMinutes(5) * Patience;

    /// <summary>Waits until the condition holds. It is asked again and again, so it may turn the frames that it needs.</summary>
    public static void Until(Func<bool> condition, Func<string>? missing = null)
    {
        if (SpinWait.SpinUntil(condition, Notice)) return;
        var place = $"{Place()}{(missing is null ? "" : " " + missing())}";
        Tell($"A test waits for this: {place}");
        if (SpinWait.SpinUntil(condition, hasFailed ? AfterFailure : Limit - Notice)) return;
        hasFailed = true;
        throw new TimeoutException($"This hasn't come: {place}");
    }

    /// <summary>The lines of the test and its helpers that wait, the innermost first.</summary>
    private static string Place() => string.Join(" < ", new StackTrace(2, fNeedFileInfo: true).GetFrames()
        .Where(frame => frame.GetFileName() is { } file && File.Exists(file))
        .Select(frame => $"{Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()} {File.ReadLines(frame.GetFileName()!).ElementAtOrDefault(frame.GetFileLineNumber() - 1)?.Trim()}")
        .Take(3));

    private static void Tell(string words)
    {
        if (Environment.GetEnvironmentVariable(Told) is not { Length: > 0 } path) return;
        try
        {
            using var screen = new StreamWriter(new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.ReadWrite));
            screen.WriteLine(words);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            // Nobody watches.
        }
    }
}
