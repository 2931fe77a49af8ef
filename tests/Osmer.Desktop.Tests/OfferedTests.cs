namespace Osmer.Desktop.Tests;

/// <summary>What only hosts and later modules call is marked, so that nobody looks for its callers, or takes it for dead.</summary>
public sealed class OfferedTests
{
    /// <summary>The tools below and the builder beside them offer nothing to others.</summary>
    private static readonly string[] Others = ["Osmer.Engine", "Osmer.Ui", "Osmer.Content", "Osmer.ContentServer", "Osmer.Desktop"];

    [Fact]
    public void Methods_without_a_caller_are_marked_and_no_others()
    {
        var files = Directory.GetFiles(AppContext.BaseDirectory, "Osmer.*.dll").Where(file => !file.EndsWith(".Tests.dll", StringComparison.Ordinal)).ToList();
        var calls = new Calls(files);
        Assert.True(!calls.Forgotten.Any(IsOffering), $"Nobody calls these, and nothing says so: {string.Join(", ", calls.Forgotten.Where(IsOffering))}");
        Assert.True(!calls.InVain.Any(IsOffering), $"These are called after all: {string.Join(", ", calls.InVain.Where(IsOffering))}");
    }

    private static bool IsOffering(string method) => !Others.Any(other => method.StartsWith(other + ".", StringComparison.Ordinal));
}
