namespace Osmer.Engine;

/// <summary>Loads part sets once and keeps them as long as somebody holds a handle of them.</summary>
public sealed class PartSetStore
{
    private readonly Dictionary<string, Entry> entries = [];

    /// <summary>Asks for the set of a GLB file; a set that is there or on its way isn't read again.</summary>
    public PartSetHandle Load(string path)
    {
        path = Path.GetFullPath(path);
        if (!entries.TryGetValue(path, out var entry) || entry.Task.IsFaulted) entries[path] = entry = new Entry(path);
        entry.Users++;
        return new PartSetHandle(this, entry);
    }

    internal void Release(Entry entry)
    {
        if (--entry.Users > 0) return;
        entry.Cancel.Cancel();
        if (entries.GetValueOrDefault(entry.Path) == entry) entries.Remove(entry.Path);
    }

    /// <summary>A set with those who use it.</summary>
    internal sealed class Entry : IProgress<float>
    {
        private float progress;

        public Entry(string path)
        {
            Path = path;
            Task = PartSet.LoadAsync(path, this, Cancel.Token);
        }

        public string Path { get; }

        public CancellationTokenSource Cancel { get; } = new();

        public Task<PartSet> Task { get; }

        public int Users { get; set; }

        public float Progress => Task.IsCompletedSuccessfully ? 1f : Volatile.Read(ref progress);

        // Reports come from several threads and may overtake each other.
        public void Report(float value)
        {
            var known = Volatile.Read(ref progress);
            while (value > known)
            {
                var seen = Interlocked.CompareExchange(ref progress, value, known);
                if (seen == known) return;
                known = seen;
            }
        }
    }
}
