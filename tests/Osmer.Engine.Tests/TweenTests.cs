/*
 * Drives tweens with a hand-turned clock and checks the values they set and when they report
 * completion. Run advances the world in small equal steps; nothing moves between its calls, so
 * each test can look at exact moments of a movement.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class TweenTests
{
    private readonly World world = new();

    [Fact]
    public void A_movement_waits_runs_and_tells_once()
    {
        var body = new Entity(world);
        var told = 0;
        world.Tweens.Move(body.Transform, new Vector3(10f, 0f, 0f), 1f).After(0.5f).With(Ease.Linear).OnCompleted(() => told++);
        Run(0.4f);
        // Only 0.4 s of the 0.5 s delay are over. After 0.6 s more, half of the movement has run.
        Assert.Equal(0f, body.Transform.Position.X);
        Run(0.6f);
        Assert.Equal(5f, body.Transform.Position.X, 3);
        Run(2f);
        Assert.Equal((10f, 1), (body.Transform.Position.X, told));
    }

    [Fact]
    public void A_turn_goes_the_short_way()
    {
        var body = new Entity(world);
        body.Transform.LocalEuler = new Vector3(0f, 350f, 0f);
        world.Tweens.Rotate(body.Transform, Angles.FromEuler(new Vector3(0f, 10f, 0f)), 1f).With(Ease.Linear);
        Run(0.25f);
        // A quarter of the 20 degrees through 0 gives 355; the long way round would be at 265.
        Assert.Equal(355f, body.Transform.LocalEuler.Y, 1);
    }

    [Fact]
    public void It_pauses_by_target_and_dies_with_it()
    {
        var body = new Entity(world);
        var (share, told) = (0f, false);
        world.Tweens.Value(body, 0f, 1f, 1f, value => share = value).With(Ease.Linear).OnCompleted(() => told = true);
        Run(0.25f);
        world.Tweens.Pause(body);
        Run(5f);
        // The 5 s of the pause must not count, or the share would be 1.
        Assert.Equal(0.25f, share, 3);
        world.Tweens.Resume(body);
        Run(0.25f);
        body.DestroyNow();
        Run(5f);
        // The last quarter second brought it to 0.5. Once its target is destroyed, it neither goes
        // on nor reports completion.
        Assert.Equal(0.5f, share, 3);
        Assert.False(told);
    }

    [Fact]
    public void A_sequence_runs_its_parts_in_time_and_again()
    {
        var order = new List<string>();
        var (first, second) = (0f, 0f);
        var target = new object();
        var sequence = world.Tweens.Sequence(target);
        sequence.Append(world.Tweens.Value(target, 0f, 1f, 1f, value => first = value).With(Ease.Linear).OnCompleted(() => order.Add("first")));
        sequence.Append(world.Tweens.Value(target, 0f, 1f, 1f, value => second = value).With(Ease.Linear).OnCompleted(() => order.Add("second")));
        // Counts from the start of the sequence, so it falls into the middle of the first part and
        // doesn't lengthen the whole.
        sequence.Insert(0.5f, world.Tweens.Call(target, 0f, () => order.Add("inserted")));
        sequence.Repeat(2).OnCompleted(() => order.Add("all"));
        Run(1.5f);
        Assert.Equal((1f, 0.5f), (first, MathF.Round(second, 3)));
        // Repeat(2) means two rounds altogether, 4 s in length, and "all" comes once after the
        // last.
        Run(4f);
        Assert.Equal(["inserted", "first", "second", "inserted", "first", "second", "all"], order);
    }

    private void Run(float seconds)
    {
        const float step = 0.05f;
        // The limit above zero keeps a rounding remainder from adding a step.
        for (var left = seconds; left > 0.001f; left -= step)
        {
            world.Clock.Advance(step);
            world.Frame();
        }
    }
}
