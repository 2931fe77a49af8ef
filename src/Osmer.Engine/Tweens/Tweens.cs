using System.Numerics;

namespace Osmer.Engine;

/// <summary>Runs all changes that take time, for objects of the scene as for the 2D interface.</summary>
public sealed class Tweens(FrameClock clock)
{
    private readonly List<Tween> running = [];

    /// <summary>Changes a number; the action is told each new value, the last one exactly.</summary>
    public Tween Value(object target, float from, float to, float seconds, Action<float> apply) =>
        Start(target, seconds, () => share => apply(from + (to - from) * share));

    public Tween Value(object target, Vector3 from, Vector3 to, float seconds, Action<Vector3> apply) =>
        Start(target, seconds, () => share => apply(Vector3.Lerp(from, to, share)));

    public Tween Value(object target, Colour from, Colour to, float seconds, Action<Colour> apply) =>
        Start(target, seconds, () => share => apply(Colour.Mix(from, to, share)));

    /// <summary>Moves from where the object is when the tween begins.</summary>
    public Tween Move(Transform transform, Vector3 to, float seconds) =>
        Start(transform, seconds, () => Between(transform.Position, to, value => transform.Position = value));

    public Tween Scale(Transform transform, Vector3 to, float seconds) =>
        Start(transform, seconds, () => Between(transform.LocalScale, to, value => transform.LocalScale = value));

    /// <summary>Turns the short way to an orientation in the world.</summary>
    public Tween Rotate(Transform transform, Quaternion to, float seconds) => Start(transform, seconds, () =>
    {
        var from = transform.Rotation;
        return share => transform.Rotation = Quaternion.Slerp(from, to, share);
    });

    /// <summary>Calls an action after some game time.</summary>
    public Tween Call(object target, float seconds, Action action) => Start(target, 0f, () => _ => { }).After(seconds).OnCompleted(action);

    /// <summary>An empty sequence; it begins in the next frame, when all its parts have been added.</summary>
    public TweenSequence Sequence(object target)
    {
        var sequence = new TweenSequence(this, target);
        running.Add(sequence);
        return sequence;
    }

    public void Pause(object target) => ForEach(target, tween => tween.Pause());

    public void Resume(object target) => ForEach(target, tween => tween.Resume());

    /// <summary>Ends everything that moves a target, where it is.</summary>
    public void Stop(object target) => ForEach(target, tween => tween.Stop());

    /// <summary>Something moves a target, or will.</summary>
    public bool Has(object target) => running.Exists(tween => !tween.IsDone && ReferenceEquals(tween.Target, target));

    /// <summary>Any other change, told the share of its way from 0 to 1; the function runs when the tween begins.</summary>
    public Tween Start(object target, float seconds, Func<Action<float>> prepare)
    {
        var tween = new Tween(target, seconds, prepare);
        running.Add(tween);
        return tween;
    }

    /// <summary>A sequence moves the tween from now on.</summary>
    internal void Release(Tween tween) => running.Remove(tween);

    internal void Run()
    {
        // Those that a callback starts begin in the next frame.
        var count = running.Count;
        for (var i = 0; i < count && i < running.Count; i++)
        {
            var tween = running[i];
            try
            {
                tween.Advance(tween.UsesRealTime ? clock.RealFrameTime : clock.FrameTime);
            }
            catch (Exception exception)
            {
                tween.Stop();
                EngineLog.Error(exception, $"a movement of {tween.Target}");
            }
        }

        running.RemoveAll(tween => tween.IsDone);
    }

    private static Action<float> Between(Vector3 from, Vector3 to, Action<Vector3> apply) => share => apply(Vector3.Lerp(from, to, share));

    private void ForEach(object target, Action<Tween> action)
    {
        foreach (var tween in running.ToArray())
            if (ReferenceEquals(tween.Target, target)) action(tween);
    }
}
