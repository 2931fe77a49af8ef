namespace Osmer.Engine;

/// <summary>Runs step routines: work that goes on over many frames, written as one method.</summary>
public sealed class Routines(FrameClock clock)
{
    private readonly List<Routine> routines = [];

    /// <summary>Whether a routine waits for the picture of a frame, which is then drawn in any case.</summary>
    public bool WaitsForEndOfFrame => routines.Exists(routine => !routine.IsDone && ReferenceEquals(routine.Waiting, Step.EndOfFrame));

    /// <summary>Whether a routine waits for other threads, a server or a file.</summary>
    internal bool WaitsForOutside => routines.Exists(routine => routine is { IsDone: false, Waiting.IsOutside: true });

    /// <summary>Starts a routine; its first step runs before this call returns. It ends with its owner.</summary>
    public Routine Start(object owner, IEnumerator<Step?> steps)
    {
        var routine = new Routine(owner, steps);
        routine.Continue(clock);
        if (!routine.IsDone) routines.Add(routine);
        return routine;
    }

    public void StopAll(object owner)
    {
        for (var i = 0; i < routines.Count; i++)
            if (ReferenceEquals(routines[i].Owner, owner)) routines[i].Stop();
    }

    internal void Run() => Run(endOfFrame: false);

    internal void RunEndOfFrame() => Run(endOfFrame: true);

    private void Run(bool endOfFrame)
    {
        // Those started meanwhile have run their first step already and wait for the next frame.
        var count = routines.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = routines[i];
            if (routine.IsDone || (routine.Waiting?.IsLast ?? false) != endOfFrame) continue;
            if (IsReady(routine)) routine.Continue(clock);
        }

        routines.RemoveAll(routine => routine.IsDone);
    }

    private bool IsReady(Routine routine)
    {
        try
        {
            return routine.Waiting?.IsOver(clock) ?? true;
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception, $"what a routine of {routine.Owner.GetType().Name} waits for");
            routine.Stop();
            return false;
        }
    }
}
