/*
 * Plays short scripts of mouse and finger input and compares the one-finger gestures that come
 * out, joined into one line of text, with an expected line. In a script L and R press a mouse
 * button and l and r release it, a puts down or moves a finger and -a lifts it, 1.6s lets time
 * pass, and + joins steps into one frame. Each test registers its listeners first, then plays,
 * then takes what was heard, which also empties the list for the next script. The controllers are
 * reached through static members, so each case gets a new bench and disposes it.
 */
namespace Osmer.Viewer.Tests.Core;

public sealed class OneFingerTests : IDisposable
{
    private readonly GestureBench bench = new();

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Four pixels of movement still click, at the pressed point, while five start a drag and rule
    /// out the long press. 50 pixels to the left with 2 of height end in a swipe, 50 to the right
    /// with 10 of height do not.
    /// </summary>
    [Theory]
    [InlineData("L100,50 l", "a100,50 -a", "down(100,50) click(100,50) up(100,50)")]
    [InlineData("L100,50 104,50 l", "a100,50 a104,50 -a", "down(100,50) click(100,50) up(104,50)")]
    [InlineData("L100,50 1.6s l", "a100,50 1.6s -a", "down(100,50) long(100,50) longEnd(100,50) up(100,50)")]
    [InlineData("L100,50 105,50 1.6s l", "a100,50 a105,50 1.6s -a", "down(100,50) move(105,50)(5,0) up(105,50)")]
    [InlineData("L100,50 1.6s 110,50 110,60 l", "a100,50 1.6s a110,50 a110,60 -a",
        "down(100,50) long(100,50) longMove(110,50)(10,0) longMove(110,60)(0,10) longEnd(110,60) up(110,60)")]
    [InlineData("L100,50 90,51 50,52 l", "a100,50 a90,51 a50,52 -a", "down(100,50) move(90,51)(-10,1) move(50,52)(-40,1) up(50,52) left(50,52)")]
    [InlineData("L100,50 150,60 l", "a100,50 a150,60 -a", "down(100,50) move(150,60)(50,10) up(150,60)")]
    [InlineData("L100,50 160,60 1s l", "a100,50 a160,60 1s -a", "down(100,50) move(160,60)(60,10) up(160,60)")]
    public void The_finger_and_the_mouse_make_the_same_gestures(string mouse, string finger, string expected)
    {
        bench.ListenToOneFinger(GestureBench.Main);
        bench.Play(mouse);
        // A mouse that is held still goes on telling where it is.
        Assert.Equal(expected, WithoutStandstill(bench.Take()));
        // The pause keeps this press from counting as the second half of a double click with the
        // mouse's.
        bench.Play("1s " + finger);
        Assert.Equal(expected, bench.Take());
    }

    [Fact]
    public void A_drag_that_came_in_one_frame_is_a_drag()
    {
        bench.ListenToOneFinger(GestureBench.Main);
        // Press, both moves and release share a frame, so the drag arrives as one step of
        // (200,100) from the pressed point, and no click may slip in.
        bench.Play("L100,50+200,90+300,150+l 0.1s");
        Assert.Equal("down(100,50) move(300,150)(200,100) up(300,150)", bench.Take());
    }

    [Fact]
    public void A_second_press_in_time_is_a_double_click_and_the_first_one_still_clicked()
    {
        bench.ListenToOneFinger(GestureBench.Main);
        bench.Listen(GestureBench.Main.douleClickEventQueue, "double");
        // The second press yields double in place of its own down, click and up.
        bench.Play("L100,50 l 0.2s L102,50 l");
        Assert.Equal("down(100,50) click(100,50) up(100,50) double(102,50)", bench.Take());
        // A gap of 0.4s is too long for a double click, so both presses start with down; the last
        // is still held.
        bench.Play("0.4s L100,50 l 0.4s L100,50");
        Assert.Equal("down(100,50) click(100,50) up(100,50) down(100,50)", bench.Take());
    }

    [Fact]
    public void A_press_let_go_in_the_frame_of_the_long_press_leaves_the_next_tap_whole()
    {
        bench.ListenToOneFinger(GestureBench.Main);
        bench.Play("L100,50 1.49s l L100,50 l");
        Assert.Equal("down(100,50) click(100,50) up(100,50) down(100,50) click(100,50) up(100,50)", bench.Take());
    }

    /// <summary>
    /// Only the last event counts: its step must start where the cursor was when the gesture
    /// resumed. In the second row that is 310 - 300 = 10, not 190 from the last drag point at 120.
    /// </summary>
    [Theory]
    [InlineData("L100,50 120,50 R l r 300,50 L301,50 311,50", "move(311,50)(10,0)")]
    [InlineData("L100,50 120,50 R 300,50 r 310,50", "move(310,50)(10,0)")]
    [InlineData("R100,50 120,50 L r l 300,50 R301,50 311,50", "pan(301,50)(311,50)")]
    public void Mixed_buttons_never_make_the_body_jump(string script, string last)
    {
        bench.ListenToBoth(GestureBench.Main.onefingerMoveEventQueue, "move");
        bench.ListenToBoth(GestureBench.Main.twofingerPanEventQueue, "pan");
        bench.Play(script);
        Assert.Equal(last, bench.Heard[^1]);
    }

    [Fact]
    public void The_late_controller_hears_short_clicks_and_every_frame_of_a_press()
    {
        var late = LateUpdateEventController.Instance;
        bench.ListenToOneFinger(late);
        bench.Listen(late.CancelOneClickEventQueue, "cancel");
        // The main controller still clicks after 1.49s, but here 0.7s is already too long.
        bench.Play("a100,50 0.7s -a");
        Assert.Equal("down(100,50) up(100,50)", bench.Take());
        // The frame of the lift repeats the last move with its old step (20,0) before up and the
        // swipe.
        bench.Play("a100,50 a110,50 a130,50 -a");
        Assert.Equal("down(100,50) move(110,50)(10,0) move(130,50)(20,0) move(130,50)(20,0) up(130,50) right(130,50)", bench.Take());
        bench.Listen(late.douleClickEventQueue, "double");
        bench.Play("a100,50 -a a101,50 -a");
        Assert.Equal("down(100,50) click(100,50) up(100,50) cancel(101,50) double(101,50) up(101,50)", bench.Take());
    }

    /// <summary>
    /// Drops words such as move(105,50)(0,0). A click at the origin would vanish too, so scripts
    /// must keep away from it.
    /// </summary>
    private static string WithoutStandstill(string heard) =>
        string.Join(" ", heard.Split(' ').Where(word => !word.EndsWith("(0,0)")));

    [Theory]
    [InlineData(new[] { 0.1, 0.2, 0.4, 0.5 }, "click double")]
    [InlineData(new[] { 0.1, 0.2, 1.2, 1.3 }, "click click")]
    [InlineData(new[] { 0.1, 0.9, 2.2, 2.3 }, "click")]
    public void On_a_slow_computer_taps_are_told_apart_by_when_the_finger_moved(double[] times, string heard)
    {
        var taps = LateUpdateEventController.Instance;
        taps.oneClickEventQueue.addController("click", _ => bench.Heard.Add("click"), WINDOWS_MODE.FULLSCREEN);
        taps.douleClickEventQueue.addController("double", _ => bench.Heard.Add("double"), WINDOWS_MODE.FULLSCREEN);
        var isDown = false;
        foreach (var time in times)
        {
            // Each event carries its own time. In the third row the finger stays down for 0.9 -
            // 0.1 = 0.8s, which is no click, although all events reach the same frame.
            bench.Input.ToldTime = time;
            if (isDown = !isDown) bench.Input.MouseDown(MouseButton.Left);
            else bench.Input.MouseUp(MouseButton.Left);
        }

        // All of it came during one long frame, and the next ones follow at once.
        bench.Viewer.Frames(seconds: 4);
        bench.Viewer.Frames(5, 0.01);
        Assert.Equal(heard, bench.Take());
    }
}
