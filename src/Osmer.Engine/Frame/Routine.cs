namespace Osmer.Engine;

/// <summary>A running step routine; another routine can wait for it.</summary>
public sealed class Routine : Step
{
    private readonly IEnumerator<Step?> steps;
    private bool isStepping;

    internal Routine(object owner, IEnumerator<Step?> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    public bool IsDone { get; private set; }

    internal object Owner { get; }

    internal Step? Waiting { get; private set; }

    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        Waiting = null;
        // Stopped from within its own step, it is closed when that step returns.
        if (!isStepping) steps.Dispose();
    }

    internal override bool IsOver(FrameClock clock) => IsDone;

    /// <summary>Runs to the next wait; a routine that throws is logged and ends.</summary>
    internal void Continue(FrameClock clock)
    {
        if (IsDone) return;
        isStepping = true;
        try
        {
            if (steps.MoveNext() && !IsDone)
            {
                Waiting = steps.Current;
                Waiting?.Begin(clock);
                return;
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception, $"a routine of {Owner.GetType().Name}");
        }
        finally
        {
            isStepping = false;
        }

        IsDone = true;
        Waiting = null;
        steps.Dispose();
    }
}
