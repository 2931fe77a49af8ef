/*
 * Checks the clock of the viewer: Tick's time-outs, its listeners for frames and seconds, and the
 * turns of the controllers. Time passes only through viewer.Frames, which takes a number of frames
 * and the length of each, so due times are exact. Each test also lets one callback throw, to show
 * that the others still run.
 */
namespace Osmer.Viewer.Tests.Core;

public class TickTests
{
    [Fact]
    public void Due_time_outs_fire_newest_first_unless_another_cancelled_them()
    {
        using var viewer = new TestViewer();
        var fired = new List<string>();
        var cancelled = Tick.AddTimeoutInvoke(() => fired.Add("cancelled"), 0.1f);
        Tick.AddTimeoutInvoke(() => fired.Add("first"), 0.1f);
        Tick.AddTimeoutInvoke(() => throw new InvalidOperationException("broken"), 0.1f);
        // This one is added last and so runs first, in time to cancel the oldest. The time-out it
        // adds itself must wait for the next frame, however short its delay.
        Tick.AddTimeoutInvoke(() =>
        {
            fired.Add("last");
            Tick.RemoveTimeoutInvoke(cancelled);
            Tick.AddTimeoutInvoke(() => fired.Add("new"), 0.001f);
        }, 0.1f);

        viewer.Frames(1, 0.2);
        Assert.Equal(["last", "first"], fired);
        viewer.Frames();
        Assert.Equal(["last", "first", "new"], fired);
        // A delay of zero is not accepted: the answer is 0 in place of a usable number.
        Assert.Equal(0, Tick.AddTimeoutInvoke(() => { }, 0));
    }

    [Fact]
    public void Seconds_and_frames_are_counted_once_for_each_listener()
    {
        using var viewer = new TestViewer();
        int frames = 0, seconds = 0;
        var gaps = new List<float>();
        void Frame() => frames++;
        Tick.AddFrameInvoke(() => throw new InvalidOperationException("broken"));
        Tick.AddFrameInvoke(Frame);
        // Adding the same method twice counts once: 1 + 4 frames give 5, not 10.
        Tick.AddFrameInvoke(Frame);
        Tick.AddSecondsInvoke(() => seconds++);
        Tick.AddFixedSecondsInvoke(gaps.Add);

        // One long frame of 2.5 s counts as a single second and carries nothing over. The next
        // comes after four frames of 0.3 s, with a gap of 1.2 s.
        viewer.Frames(1, 2.5);
        viewer.Frames(4, 0.3);
        Assert.Equal(5, frames);
        Assert.Equal(2, seconds);
        Assert.Equal([2.5f, 1.2f], gaps.Select(gap => MathF.Round(gap, 3)));
    }

    [Fact]
    public void Controllers_get_their_turn_in_order_and_one_that_throws_stops_nobody()
    {
        using var viewer = new TestViewer();
        var turns = new List<string>();
        Controller first = new("first", turns), broken = new("broken", turns), last = new("last", turns);
        first.Enter();
        broken.Enter();
        last.Enter();
        viewer.Frames();
        Assert.Equal(["first", "broken", "last", "late first", "late broken", "late last"], turns);

        turns.Clear();
        first.Exit();
        // Leaving twice must do no harm, and the remaining controllers keep their order.
        first.Exit();
        viewer.Frames();
        Assert.Equal("broken", turns[0]);
    }

    private sealed class Controller(string name, List<string> turns) : BaseController
    {
        public override string GetSceneType() => "NULL";

        public override void OnUpdate()
        {
            turns.Add(name);
            if (name == "broken") throw new InvalidOperationException(name);
        }

        public override void OnLateUpdate() => turns.Add("late " + name);
    }
}
