namespace Osmer.Engine;

/// <summary>Runs a share from 0 to 1 over some seconds of game time, one step a frame.</summary>
public static class Tween
{
    /// <summary>Starts at 0 within this call and always ends with exactly 1; whoever stops the routine leaves things as they are.</summary>
    public static Routine Start(World world, object owner, float seconds, Action<float> apply, Func<float, float>? ease = null, Action? completed = null) =>
        world.Routines.Start(owner, Steps(world.Clock, seconds, apply, ease ?? Linear, completed));

    public static float Linear(float share) => share;

    /// <summary>Fast at first, then slower and slower: for things that glide to a place.</summary>
    public static float SlowDown(float share) => 1f - (1f - share) * (1f - share);

    private static IEnumerator<Step?> Steps(FrameClock clock, float seconds, Action<float> apply, Func<float, float> ease, Action? completed)
    {
        for (var time = 0f; time < seconds; time += clock.FrameTime)
        {
            apply(ease(time / seconds));
            yield return null;
        }

        apply(1f);
        completed?.Invoke();
    }
}
