namespace Osmer.Engine;

/// <summary>
/// A change that runs over some time: it may wait before, repeat, pause, and tells once when it is complete.
/// A step routine can wait for it. It dies with its target, without telling.
/// </summary>
public class Tween : Step
{
    private readonly Func<Action<float>>? prepare;
    private Action<float>? apply;
    private float delay;
    private int runs = 1;
    private bool turnsBack;
    private Ease ease = Ease.OutQuad;
    private Action? completed;
    private Action? updated;
    private float time;

    internal Tween(object target, float seconds, Func<Action<float>>? prepare)
    {
        Target = target;
        Duration = Math.Max(0f, seconds);
        this.prepare = prepare;
    }

    /// <summary>What the tween moves.</summary>
    public object Target { get; }

    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    internal bool UsesRealTime { get; private set; }

    /// <summary>The seconds of one run.</summary>
    internal float Duration { get; private protected set; }

    internal float WholeDuration => delay + Duration * runs;

    public Tween After(float seconds) => Chain(() => delay = seconds);

    public Tween With(Ease wanted) => Chain(() => ease = wanted);

    /// <summary>Runs so many times, -1 for ever; <paramref name="backAndForth"/> turns round after each, which sequences don't.</summary>
    public Tween Repeat(int times = -1, bool backAndForth = false) =>
        Chain(() => (runs, turnsBack) = (times < 0 ? int.MaxValue : Math.Max(1, times), backAndForth));

    /// <summary>Runs on while the game's time stands still.</summary>
    public Tween InRealTime() => Chain(() => UsesRealTime = true);

    /// <summary>Called once, when the tween has come to its end by itself.</summary>
    public Tween OnCompleted(Action action) => Chain(() => completed += action);

    public Tween OnUpdated(Action action) => Chain(() => updated += action);

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Ends the tween where it is, without telling anybody.</summary>
    public void Stop() => IsDone = true;

    internal override bool IsOver(FrameClock clock) => IsDone;

    internal void Advance(float seconds)
    {
        if (IsDone || IsPaused) return;
        if (IsGone)
        {
            IsDone = true;
            return;
        }

        MoveTo(time + seconds, false);
    }

    /// <summary>Lets a part of a sequence run once more.</summary>
    internal void Rewind() => IsDone = false;

    /// <summary>Goes to a time counted from the start, the wait included.</summary>
    internal void MoveTo(float to, bool end)
    {
        if (IsDone) return;
        time = to;
        if (time < delay && !end) return;
        if (apply is null) apply = Begin();
        var run = Duration <= 0f ? runs : (time - delay) / Duration;
        var isOver = end || run >= runs || Duration <= 0f;
        var share = isOver ? 1f : run - MathF.Floor(run);
        var round = isOver ? Math.Min(runs, int.MaxValue - 1) - 1 : (int)run;
        if (turnsBack && CanTurnBack && round % 2 == 1) share = 1f - share;
        apply(ease.At(share));
        updated?.Invoke();
        if (!isOver || IsDone) return;
        IsDone = true;
        completed?.Invoke();
    }

    private protected virtual Action<float> Begin() => prepare!();

    private protected virtual bool CanTurnBack => true;

    private bool IsGone => Target switch
    {
        Entity entity => entity.IsDestroyed,
        Component component => component.IsDestroyed,
        Transform transform => transform.Entity.IsDestroyed,
        IMortal mortal => mortal.IsGone,
        _ => false,
    };

    private Tween Chain(Action change)
    {
        change();
        return this;
    }
}
