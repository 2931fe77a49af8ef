namespace Osmer.Engine;

/// <summary>Loads part sets once and keeps them as long as somebody holds a handle of them.</summary>
public sealed class PartSetStore
{
    private readonly Dictionary<(string Path, Reshaping? Measures), Entry> entries = [];

    /// <summary>Asks for the set of a GLB file; a set that is there or on its way isn't read again.</summary>
    /// <param name="path">The file.</param>
    /// <param name="measures">Gives the set other measures than its file has.</param>
    public PartSetHandle Load(string path, Reshaping? measures = null)
    {
        path = Path.GetFullPath(path);
        if (!entries.TryGetValue((path, measures), out var entry) || entry.Task.IsFaulted)
            entries[(path, measures)] = entry = new Entry(path, measures, measures is null ? null : entries.GetValueOrDefault((path, null))?.Task);
        entry.Users++;
        return new PartSetHandle(this, entry);
    }

    internal void Release(Entry entry)
    {
        if (--entry.Users > 0) return;
        entry.Cancel.Cancel();
        if (entries.GetValueOrDefault(entry.Key) == entry) entries.Remove(entry.Key);
    }

    /// <summary>A set with those who use it.</summary>
    internal sealed class Entry : IProgress<float>
    {
        private float progress;

        /// <param name="path">The file.</param>
        /// <param name="measures">Those that the set gets.</param>
        /// <param name="plain">The same set as its file has it, if somebody has read that.</param>
        public Entry(string path, Reshaping? measures, Task<PartSet>? plain)
        {
            Key = (path, measures);
            var read = plain is { IsCompletedSuccessfully: true } ? plain : PartSet.LoadAsync(path, this, Cancel.Token);
            Task = measures is null ? read : ReshapeAsync(read, measures);
        }

        public (string Path, Reshaping? Measures) Key { get; }

        public string Path => Key.Path;

        public CancellationTokenSource Cancel { get; } = new();

        public Task<PartSet> Task { get; }

        public int Users { get; set; }

        public float Progress => Task.IsCompletedSuccessfully ? 1f : Volatile.Read(ref progress);

        private static async Task<PartSet> ReshapeAsync(Task<PartSet> read, Reshaping measures)
        {
            var set = await read.ConfigureAwait(false);
            return await System.Threading.Tasks.Task.Run(() => set.Reshaped(measures)).ConfigureAwait(false);
        }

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
