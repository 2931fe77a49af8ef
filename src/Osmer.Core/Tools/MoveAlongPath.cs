namespace Osmer.Core.Tools;

/// <summary>Carries an object along a path, and hides it at the end. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class MoveAlongPath(TransPath path, Transform target, float duration)
{
    private Tween? tween;

    /// <summary>The share of the path's length at which the object stands.</summary>
    public float progress
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            target.Position = path.GetPosition(field);
        }
    }

    public static MoveAlongPath Create(TransPath path, Transform target, float duration) => new(path, target, duration);

    public void StartPath() => Move(progress, 1);

    public void StartRevertPath() => Move(1, progress);

    /// <summary>Pauses it, or lets it go on.</summary>
    public void Pause()
    {
        if (tween is { IsPaused: true }) tween.Resume();
        else tween?.Pause();
    }

    public void Finish()
    {
        tween?.Stop();
        target.Entity.SetActive(false);
    }

    private void Move(float from, float to)
    {
        target.Entity.SetActive(true);
        tween?.Stop();
        progress = from;
        tween = path.World.Tweens.Value(target.Entity, from, to, duration, share => progress = share).OnCompleted(Finish);
    }
}
