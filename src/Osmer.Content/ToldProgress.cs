using System.Globalization;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Hands on how far a build is, also to other starts that wait for it: they read it from a small file.</summary>
internal sealed class ToldProgress(string root, IProgress<BuildProgress>? next) : IProgress<BuildProgress>, IDisposable
{
    private readonly string file = Path.Combine(root, "build", "progress");
    private readonly Lock key = new();
    private int written = -1;
    private bool hasWaited;

    public void Report(BuildProgress value)
    {
        next?.Report(value);
        lock (key)
        {
            var percent = (int)(value.Fraction * 100);
            if (percent <= written) return;
            written = percent;
            Try(() => File.WriteAllText(file, percent.ToString(CultureInfo.InvariantCulture)));
        }
    }

    /// <summary>How far the build is for which this start waits.</summary>
    public double ReadOther()
    {
        if (!hasWaited) EngineLog.Write("Another start is building the content. This one goes on when that is done.");
        hasWaited = true;
        var percent = 0;
        Try(() => int.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out percent));
        return percent / 100.0;
    }

    public void Dispose()
    {
        if (written >= 0) Try(() => File.Delete(file));
    }

    /// <summary>Nobody's build shall fail because its progress can't be told.</summary>
    private static void Try(Action access)
    {
        try
        {
            access();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }
}
