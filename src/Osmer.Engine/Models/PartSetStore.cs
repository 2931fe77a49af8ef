namespace Osmer.Engine;

/// <summary>Loads part sets once and keeps them as long as somebody holds a handle of them.</summary>
/// <param name="early">What was read before anybody asked.</param>
public sealed class PartSetStore(EarlySets? early = null)
{
    private readonly Dictionary<(string Path, Physique? Build, Excerpt? Excerpt), Entry> entries = [];

    /// <summary>Asks for the set of a GLB file; a set that is there or on its way isn't read again, unless another file has come into its place.</summary>
    /// <param name="path">The file.</param>
    /// <param name="build">Whose body the set becomes a part of; null leaves it as its file has it.</param>
    /// <param name="excerpt">What is shown of that body; null for all of it.</param>
    public PartSetHandle Load(string path, Physique? build = null, Excerpt? excerpt = null)
    {
        path = Path.GetFullPath(path);
        if (!entries.TryGetValue((path, build, excerpt), out var entry) || entry.Task.IsFaulted || entry.IsReplaced)
            entries[(path, build, excerpt)] = entry = new Entry(path, build, excerpt, FindPlain(path) ?? early?.Take(path));
        entry.Users++;
        return new PartSetHandle(this, entry);
    }

    private Task<PartSet>? FindPlain(string path) =>
        entries.GetValueOrDefault((path, null, null)) is { Task: { IsCompletedSuccessfully: true } plain } entry && !entry.IsReplaced ? plain : null;

    internal void Release(Entry entry)
    {
        if (--entry.Users > 0) return;
        entry.Cancel.Cancel();
        if (entries.GetValueOrDefault(entry.Key) == entry) entries.Remove(entry.Key);
    }

    /// <summary>A set with those who use it.</summary>
    internal sealed class Entry
    {
        private readonly DateTime written;

        /// <param name="path">The file.</param>
        /// <param name="build">Whose body it becomes a part of.</param>
        /// <param name="excerpt">What is shown of that.</param>
        /// <param name="plain">The same set as its file has it, if somebody has read that or is about to.</param>
        public Entry(string path, Physique? build, Excerpt? excerpt, Task<PartSet>? plain)
        {
            (Key, written) = ((path, build, excerpt), File.GetLastWriteTimeUtc(path));
            var read = plain ?? PartSet.LoadAsync(path, Cancel.Token);
            Task = build is null && excerpt is null ? read : FitAsync(read, build, excerpt, path);
        }

        public (string Path, Physique? Build, Excerpt? Excerpt) Key { get; }

        public string Path => Key.Path;

        /// <summary>Another file has come into its place; one that is gone was read in time.</summary>
        public bool IsReplaced => File.Exists(Path) && File.GetLastWriteTimeUtc(Path) != written;

        public CancellationTokenSource Cancel { get; } = new();

        public Task<PartSet> Task { get; }

        public int Users { get; set; }

        private static async Task<PartSet> FitAsync(Task<PartSet> read, Physique? build, Excerpt? excerpt, string path)
        {
            var set = await read.ConfigureAwait(false);
            return await System.Threading.Tasks.Task.Run(() =>
            {
                var body = build?.Fit(set, path) ?? set;
                return excerpt?.Of(body) ?? body;
            }).ConfigureAwait(false);
        }
    }
}
