namespace Osmer.Viewer.Models;

/// <summary>
/// Puts off the switching of objects while many parts change at once: a part that its group shows and hides
/// again and again is switched once, to what came last.
/// </summary>
public sealed class PartBatch : IDisposable
{
    private static readonly HashSet<EntitaRenderer> Waiting = [];
    private static int depth;

    private PartBatch() => depth++;

    /// <summary>Begins a bulk change; it takes effect when the result is disposed.</summary>
    public static PartBatch Begin() => new();

    public void Dispose()
    {
        if (--depth > 0) return;
        foreach (var renderer in Waiting) renderer.Apply();
        Waiting.Clear();
    }

    internal static bool Defer(EntitaRenderer renderer)
    {
        if (depth == 0) return false;
        Waiting.Add(renderer);
        return true;
    }
}
