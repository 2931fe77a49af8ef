namespace Osmer.Engine;

/// <summary>What a step routine waits for before it goes on; null stands for the next frame.</summary>
public abstract class Step
{
    /// <summary>The end of this frame, after it was drawn, whole and as finely as can be: for whoever reads the picture.</summary>
    public static readonly Step EndOfFrame = new EndOfFrameStep();

    /// <summary>The end of this frame, whether anything was drawn or not.</summary>
    public static readonly Step AfterFrame = new EndOfFrameStep();

    /// <summary>Asked once each frame, from the frame after the one that began to wait.</summary>
    internal abstract bool IsOver(FrameClock clock);

    internal virtual void Begin(FrameClock clock)
    {
    }

    /// <summary>Game seconds.</summary>
    public static Step Seconds(float seconds) => new TimeStep(seconds, false);

    /// <summary>Seconds of the wall clock.</summary>
    public static Step RealSeconds(float seconds) => new TimeStep(seconds, true);

    public static Step Until(Func<bool> condition) => new ConditionStep(condition);

    /// <summary>Waits for work on other threads; its failure is the task's to tell.</summary>
    public static Step Of(Task task) => new TaskStep(task);

    /// <summary>Whether it goes on when all else in a frame is done.</summary>
    internal virtual bool IsLast => false;

    /// <summary>Whether it waits for something that takes its own time, whatever the clock says.</summary>
    internal virtual bool IsOutside => false;

    private sealed class EndOfFrameStep : Step
    {
        internal override bool IsLast => true;

        internal override bool IsOver(FrameClock clock) => true;
    }

    private sealed class TimeStep(float seconds, bool real) : Step
    {
        private double end;

        internal override void Begin(FrameClock clock) => end = Now(clock) + seconds;

        internal override bool IsOver(FrameClock clock) => Now(clock) >= end;

        private double Now(FrameClock clock) => real ? clock.RealTime : clock.GameTime;
    }

    private sealed class TaskStep(Task task) : Step
    {
        internal override bool IsOutside => !task.IsCompleted;

        internal override bool IsOver(FrameClock clock) => task.IsCompleted;
    }

    private sealed class ConditionStep(Func<bool> condition) : Step
    {
        internal override bool IsOver(FrameClock clock) => condition();
    }
}
