namespace Osmer.Viewer.Loader;

/// <summary>One wish for models: the files that it lacks, and how its items join those that wait.</summary>
internal abstract class LoadRequest(Action? completed)
{
    /// <summary>It opens a view behind the cover; else it adds to a running one.</summary>
    public virtual bool ChangesView => true;

    /// <summary>The host hears when its last item is in.</summary>
    public virtual bool TellsAllLoaded => false;

    /// <summary>Puts its items into the queues; false when nothing has to be waited for.</summary>
    /// <param name="queues">What waits already goes on behind them.</param>
    /// <param name="inFlight">The item that is being loaded just now.</param>
    public abstract bool Enqueue(LoadQueues queues, LoadListItem? inFlight);

    /// <summary>What it can't begin without is there.</summary>
    public void Complete()
    {
        if (completed is not null) Guard.Run(completed, "the start of a view after its loads");
    }
}
