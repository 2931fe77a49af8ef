namespace Osmer.Viewer.Models;

/// <summary>The pictures of the areas on parts. They are read on other threads, shared among their users, and the last ones are kept.</summary>
public sealed class AreaPictures
{
    /// <summary>In pixels: enough for those between which somebody taps back and forth. Each takes as much again where it is drawn.</summary>
    private const long MostUnused = 2 << 20;

    private readonly Dictionary<string, Entry> entries = [];
    private readonly List<string> unused = [];

    public AreaPictures() => ViewerContext.Current.World.Resting += () => ForgetAllBut(0);

    public static AreaPictures Current => ViewerContext.Current.Shared<AreaPictures>();

    /// <summary>Some picture is still being read.</summary>
    public bool IsBusy => entries.Values.Any(entry => entry.Waiting is not null);

    /// <summary>Calls back with the picture, or with nothing when it can't be had; at once when it is kept. It counts as used until <see cref="Release"/>.</summary>
    public void Take(string name, Action<Texture?> done)
    {
        if (!entries.TryGetValue(name, out var entry)) Read(name, entries[name] = entry = new Entry());
        entry.Users++;
        unused.Remove(name);
        if (entry.Waiting is { } waiting) waiting.Add(done);
        else done(entry.Texture);
    }

    public void Release(string name)
    {
        if (--entries[name].Users > 0) return;
        unused.Add(name);
        if (unused.Sum(kept => entries[kept].Pixels) > MostUnused) ForgetAllBut(1);
    }

    private void ForgetAllBut(int last)
    {
        foreach (var name in unused.SkipLast(last))
        {
            entries.Remove(name, out var entry);
            entry!.Texture?.Dispose();
        }

        unused.RemoveRange(0, Math.Max(0, unused.Count - last));
    }

    private static void Read(string name, Entry entry)
    {
        var context = ViewerContext.Current;
        // Names come with the content from a server: they must not lead out of the folder.
        var path = Path.Combine(context.Files.Packaged, "BZJG", context.Detail, Path.GetFileName(name) + ".png");
        context.Painting.ContinueWith(_ => Decode(path), TaskScheduler.Default).OnMainThread(read =>
        {
            if (read.Picture is null) osmer_log.error_log("error while reading files : " + read.Error);
            else entry.Texture = new Texture(read.Picture);
            var waiting = entry.Waiting!;
            entry.Waiting = null;
            Guard.Each(waiting, done => done(entry.Texture), "showing an area");
            return true;
        });
    }

    private static (Picture? Picture, string Error) Decode(string path)
    {
        try
        {
            return (Picture.Decode(OrdinaryFile.ReadAllBytes(path)), "");
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            return (null, error.Message);
        }
    }

    private sealed class Entry
    {
        public Texture? Texture { get; set; }

        public long Pixels => Texture is { } texture ? (long)texture.Width * texture.Height : 0;

        public int Users { get; set; }

        /// <summary>Nothing once the picture has been read.</summary>
        public List<Action<Texture?>>? Waiting { get; set; } = [];
    }
}
