namespace Osmer.Tests;

/// <summary>How tests wait for what happens beside them: on other threads, in a server, in another program.</summary>
internal static class Waiting
{
    /// <summary>Only what never comes takes so long, however busy the machine is.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(30);

    /// <summary>Once something hasn't come, the run has failed, and whatever else is missing needn't hold it up as long.</summary>
    private static readonly TimeSpan AfterFailure = TimeSpan.FromSeconds(20);

    private static bool hasFailed;

    /// <summary>Waits until the condition holds. It is asked again and again, so it may turn the frames that it needs.</summary>
    public static void Until(Func<bool> condition, Func<string>? missing = null)
    {
        if (SpinWait.SpinUntil(condition, hasFailed ? AfterFailure : Limit)) return;
        hasFailed = true;
        throw new TimeoutException(missing?.Invoke() ?? "What the test waits for hasn't come.");
    }
}
