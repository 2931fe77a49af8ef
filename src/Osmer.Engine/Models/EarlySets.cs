namespace Osmer.Engine;

/// <summary>Reads the sets of the last start's first view again before anybody asks for them: while the window opens, most of the processor has nothing to do.</summary>
public sealed class EarlySets
{
    private readonly string list;
    private readonly string[] last;
    private readonly Dictionary<string, Early> read = [];
    private readonly List<string> asked = [];
    private bool isOver;

    /// <param name="list">The file that keeps their names between starts; without it nothing is read.</param>
    public EarlySets(string list)
    {
        this.list = list;
        last = ReadList();
        foreach (var path in last.Where(File.Exists)) read[path] = new Early(File.GetLastWriteTimeUtc(path));
        if (read.Count > 0) _ = Task.Run(ReadInTurn);
    }

    /// <summary>The set of a file, there or on its way; none when it wasn't its turn yet, couldn't be read, or has changed since.</summary>
    public Task<PartSet>? Take(string path)
    {
        if (isOver || !path.EndsWith(".glb", StringComparison.OrdinalIgnoreCase)) return null;
        if (!asked.Contains(path)) asked.Add(path);
        lock (read)
            return read.Remove(path, out var early) && early.Reading is { IsFaulted: false } reading && early.Written == File.GetLastWriteTimeUtc(path) ? reading : null;
    }

    /// <summary>The first view stands: what it asked for is kept for the next start, and what nobody asked for is forgotten.</summary>
    public void End()
    {
        if (isOver) return;
        isOver = true;
        lock (read) read.Clear();
        if (!asked.SequenceEqual(last)) _ = Task.Run(WriteList);
    }

    /// <summary>One after another: what else gets ready now needs threads too, and those that are asked for first come first.</summary>
    private void ReadInTurn()
    {
        foreach (var path in last)
        {
            Task<PartSet> reading;
            lock (read)
            {
                // Who wants it before its turn reads it himself.
                if (!read.TryGetValue(path, out var early)) continue;
                early.Reading = reading = new Task<PartSet>(() => PartSet.Load(path));
            }

            reading.RunSynchronously(TaskScheduler.Default);
        }
    }

    private string[] ReadList()
    {
        try
        {
            return File.Exists(list) ? OrdinaryFile.ReadAllLines(list) : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    private void WriteList()
    {
        try
        {
            SafeFile.Write(list, string.Join('\n', asked));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"The next start won't be quicker: {error.Message}");
        }
    }

    private sealed class Early(DateTime written)
    {
        public DateTime Written => written;

        public Task<PartSet>? Reading { get; set; }
    }
}
