namespace Osmer.Engine;

/// <summary>A claim on a part set, from the moment it was asked for until <see cref="Release"/>.</summary>
public sealed class PartSetHandle
{
    private readonly PartSetStore store;
    private readonly PartSetStore.Entry entry;
    private bool released;

    internal PartSetHandle(PartSetStore store, PartSetStore.Entry entry)
    {
        this.store = store;
        this.entry = entry;
    }

    /// <summary>The file that is read.</summary>
    public string Path => entry.Path;

    /// <summary>Ends when the set is there; a step routine waits for it with <see cref="Step.Of"/>.</summary>
    public Task<PartSet> Task => entry.Task;

    public bool IsDone => entry.Task.IsCompleted;

    /// <summary>The set once it is there; null before, and when it can't be loaded.</summary>
    public PartSet? Set => entry.Task.IsCompletedSuccessfully ? entry.Task.Result : null;

    /// <summary>Why the set can't be loaded.</summary>
    public Exception? Error => entry.Task.Exception?.InnerException;

    /// <summary>Gives the set free; what was made of it lives on. After the last handle the store forgets it, or gives up loading it.</summary>
    public void Release()
    {
        if (released) return;
        released = true;
        store.Release(entry);
    }
}
