/*
 * Checks how input that arrives between two frames is spread over the frames that follow. A test
 * queues events on the input of a new World and then calls Frame, while a handler on InputReady
 * notes what each frame tells. Events that would hide one another in a single frame, such as a
 * press and its release, must come out in order and in separate frames. Typed text depends further
 * on TextArea, which stands for an open field, and on the world's clock.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class InputStateTests
{
    [Fact]
    public void A_press_the_way_and_the_release_between_two_frames_come_one_after_the_other()
    {
        var world = new World();
        var input = world.Input;
        var seen = new List<string>();
        world.InputReady += () => seen.Add(
            $"{string.Concat(input.Way.Select(point => $"{point.X}>"))}{input.MousePosition.X} {(input.MousePressed(MouseButton.Left) ? "pressed" : "")}{(input.MouseReleased(MouseButton.Left) ? "released" : "")}");

        input.MouseMove(new Vector2(1, 0));
        input.MouseDown(MouseButton.Left);
        // The way keeps its turning points: 21 lies between 20 and 40 and is dropped, while 40
        // stays because the mouse then goes back to 5.
        foreach (var x in new[] { 20, 21, 40, 5 }) input.MouseMove(new Vector2(x, 0));
        input.MouseUp(MouseButton.Left);
        // Three frames tell the press, the way and the release; the fourth shows that neither the
        // way nor the release is told twice.
        for (var i = 0; i < 4; i++) world.Frame();

        Assert.Equal(["1 pressed", "20>40>5 ", "5 released", "5 "], seen);
    }

    [Fact]
    public void What_is_written_before_a_press_comes_before_it()
    {
        var world = new World();
        var input = world.Input;
        var seen = new List<string>();
        world.InputReady += () => seen.Add(input.Text + (input.MousePressed(MouseButton.Left) ? "pressed" : ""));

        input.Type("a");
        input.Type("b");
        input.MouseDown(MouseButton.Left);
        // Both letters fit into one frame, but the press must wait for the second, or a listener
        // couldn't tell which came first.
        for (var i = 0; i < 2; i++) world.Frame();

        Assert.Equal(["ab", "pressed"], seen);
    }

    [Fact]
    public void A_finger_keeps_its_id_and_ends_once()
    {
        var world = new World();
        var input = world.Input;
        var phases = new List<TouchPhase>();
        world.InputReady += () => phases.AddRange(input.Touches.Select(touch => touch.Phase));

        input.TouchDown(7, Vector2.Zero);
        input.TouchMove(7, Vector2.One);
        input.TouchUp(7, Vector2.One);
        // One frame for each phase, and a fourth to show that the ended finger is gone from
        // Touches.
        for (var i = 0; i < 4; i++) world.Frame();

        Assert.Equal([TouchPhase.Began, TouchPhase.Moved, TouchPhase.Ended], phases);
    }

    [Fact]
    public void After_a_halt_each_thing_is_told_with_the_time_at_which_it_was_done()
    {
        var world = new World();
        var times = new List<double>();
        foreach (var time in new[] { 0.1, 0.2, 1.1, 1.2 })
        {
            world.Input.ToldTime = time;
            // The count of times is even for 0.1 and 1.1 and odd for 0.2 and 1.2, so presses and
            // releases alternate and each needs a frame of its own.
            if (times.Count % 2 == 0) world.Input.MouseDown(MouseButton.Left);
            else world.Input.MouseUp(MouseButton.Left);
            times.Add(time);
        }

        world.Clock.Advance(4);
        var told = new List<double>();
        world.InputReady += () => told.Add(world.Input.Time);
        for (var i = 0; i < 5; i++) world.Frame();
        // Four frames carry the times of their events although the clock already stands at 4; the
        // fifth has no event left and tells the clock's time.
        Assert.Equal([.. times, 4], told);
    }

    [Theory]
    [InlineData(10, "ab")]
    [InlineData(300, "")]
    public void Letters_wait_a_while_for_the_field_that_a_click_opens(int frames, string heard)
    {
        var (world, seen) = (new World(), "");
        world.Input.MouseDown(MouseButton.Left);
        world.Input.Type("a");
        world.Frame();
        world.Input.Type("b");
        // Ten frames are a sixth of a second, after which the letters are still there; 300 frames
        // are five seconds, after which they are dropped.
        for (var i = 0; i < frames; i++)
        {
            world.Clock.Advance(1 / 60.0);
            world.Frame();
        }

        world.Input.TextArea = Vector4.Zero;
        world.InputReady += () =>
        {
            seen += world.Input.Text;
            world.Input.UseUpText();
        };
        for (var i = 0; i < 2; i++) world.Frame();
        Assert.Equal(heard, seen);
    }

    [Fact]
    public void Letters_that_each_field_leaves_again_hold_up_a_press_only_for_a_while()
    {
        var (world, isPressed) = (new World(), false);
        world.InputReady += () =>
        {
            // The handler opens a field whenever text comes but doesn't call UseUpText, so the
            // letter is left over each time.
            if (world.Input.Text.Length > 0) world.Input.TextArea = Vector4.Zero;
            // A press is told in one frame, so it has to be remembered across the loop.
            isPressed |= world.Input.MousePressed(MouseButton.Left);
        };
        world.Input.Type("a");
        world.Frame();
        world.Input.MouseDown(MouseButton.Left);
        for (var i = 0; i < 300; i++)
        {
            world.Clock.Advance(1 / 60.0);
            world.Frame();
        }

        Assert.True(isPressed);
    }

    [Fact]
    public void Keys_that_edit_a_text_come_between_what_was_written_before_and_after_them()
    {
        var (world, seen) = (new World(), "");
        world.Input.TextArea = Vector4.Zero;
        world.Input.Type("ab");
        world.Input.KeyDown(Key.Backspace);
        world.Input.Type("c");
        // A field takes a frame's text first, then its keys.
        world.InputReady += () =>
        {
            seen += world.Input.Text + (world.Input.KeyPressed(Key.Backspace) ? "<" : "");
            world.Input.UseUpText();
        };
        // Had the c come in the same frame as Backspace, the result would be abc<, because the
        // handler notes the text before the key.
        for (var i = 0; i < 3; i++) world.Frame();
        Assert.Equal("ab<c", seen);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Nothing_stays_held_when_the_window_loses_the_focus(int framesBefore)
    {
        var world = new World();
        world.Input.TouchDown(7, Vector2.Zero);
        world.Input.MouseDown(MouseButton.Left);
        world.Input.KeyDown(Key.Space);
        for (var i = 0; i < framesBefore; i++) world.Frame();
        // With 0 frames before, the presses are still waiting in the queue; with 2, frames have
        // already run on them. Both ways must end with nothing held.
        world.Input.ReleaseAll();
        for (var i = 0; i < 4; i++) world.Frame();
        Assert.False(world.Input.IsBusy);
    }
}
