using System.Globalization;
using System.Text;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Hands on how far a build is, also to other starts that wait for it: they read it from a small file.</summary>
internal sealed class ToldProgress(string root, IProgress<BuildProgress>? next) : IProgress<BuildProgress>, IDisposable
{
    private readonly string file = Path.Combine(root, "build", "progress");
    private readonly Lock key = new();
    private int written = -1;
    private string? skeleton, toldSkeleton;
    private bool hasWaited, isElsewhere = true;

    /// <summary>The process for which this one builds: itself, unless a start had it begin ahead.</summary>
    public static int Start { get; set; } = Environment.ProcessId;

    public void Report(BuildProgress value)
    {
        next?.Report(value);
        lock (key)
        {
            var percent = (int)(value.Fraction * 100);
            if (percent <= written && value.Skeleton is null) return;
            (written, skeleton) = (Math.Max(percent, written), value.Skeleton ?? skeleton);
            var text = string.Create(CultureInfo.InvariantCulture, $"{written} {Start} {skeleton}");
            Try(() => SafeFile.Write(file, writer => writer.Write(Encoding.UTF8.GetBytes(text))));
        }
    }

    /// <summary>How far the build is for which this start waits.</summary>
    public BuildProgress ReadOther()
    {
        var (percent, bones) = (0, "");
        Try(() =>
        {
            if (OrdinaryFile.ReadAllText(file).Split(' ', 3) is not [var count, var start, var name]) return;
            _ = int.TryParse(count, CultureInfo.InvariantCulture, out percent);
            (isElsewhere, bones) = (start != Environment.ProcessId.ToString(CultureInfo.InvariantCulture), name);
        });
        if (isElsewhere && !hasWaited) EngineLog.Write("Another start is building the content. This one goes on when that is done.");
        hasWaited = true;
        var isNew = bones.Length > 0 && bones != toldSkeleton;
        return new BuildProgress(percent / 100.0, isElsewhere ? "by another start" : "") { Skeleton = isNew ? toldSkeleton = bones : null, IsElsewhere = isElsewhere };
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
