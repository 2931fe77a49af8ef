namespace Osmer.Engine;

/// <summary>Tweens that run one after another, or at set times, as one.</summary>
public sealed class TweenSequence : Tween
{
    private readonly List<(float At, Tween Tween)> parts = [];
    private readonly Tweens owner;

    internal TweenSequence(Tweens owner, object target) : base(target, 0f, null)
    {
        this.owner = owner;
        With(Ease.Linear);
    }

    /// <summary>Runs when all before it are over.</summary>
    public TweenSequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Runs from a time on, in seconds from the sequence's start.</summary>
    public TweenSequence Insert(float at, Tween tween)
    {
        owner.Release(tween);
        parts.Add((at, tween));
        Duration = Math.Max(Duration, at + tween.WholeDuration);
        return this;
    }

    public TweenSequence Call(Action action) => Append(new Tween(Target, 0f, () => _ => action()));

    private protected override bool CanTurnBack => false;

    private protected override Action<float> Begin()
    {
        parts.Sort((a, b) => a.At.CompareTo(b.At));
        var reached = 0f;
        return share =>
        {
            if (share < reached) EndRound();
            reached = share;
            foreach (var (at, tween) in parts)
                if (share >= 1f || share * Duration >= at) tween.MoveTo(share * Duration - at, share >= 1f);
        };
    }

    private void EndRound()
    {
        foreach (var (_, tween) in parts) tween.MoveTo(tween.WholeDuration, true);
        foreach (var (_, tween) in parts) tween.Rewind();
    }
}
