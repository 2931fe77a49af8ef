using System.Collections.Concurrent;

namespace Osmer.Viewer.Scene;

/// <summary>The files that a lesson has beside its list of steps: snapshots, cuts, boards. One for which the device has no room waits in the memory.</summary>
/// <param name="folder">It ends with a separator.</param>
public sealed class LessonFiles(string folder)
{
    private readonly ConcurrentDictionary<string, Action<string>> missing = new();

    public string Folder => folder;

    /// <summary>Ends when nothing is being written beside the frame.</summary>
    public Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Writes a small file at once; false when it has to wait.</summary>
    /// <param name="write">Writes it to a path, whole or not at all.</param>
    public bool Keep(string name, Action<string> write)
    {
        missing[name] = write;
        return TryWrite(name);
    }

    /// <summary>The same beside the frame, for a large one.</summary>
    public void KeepLarge(string name, Action<string> write)
    {
        missing[name] = write;
        Writing = Task.WhenAll(Writing, Task.Run(() => TryWrite(name)));
    }

    public bool Has(string name) => missing.ContainsKey(name) || File.Exists(folder + name);

    /// <summary>Writes what had to wait; whether all lies in its place now.</summary>
    public bool WriteRest()
    {
        foreach (var name in missing.Keys) TryWrite(name);
        return missing.IsEmpty;
    }

    private bool TryWrite(string name)
    {
        if (!missing.TryGetValue(name, out var write)) return true;
        try
        {
            write(folder + name);
            missing.TryRemove(name, out _);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"'{folder}{name}' of a lesson can't be written: {error.Message}");
            return false;
        }
    }
}
