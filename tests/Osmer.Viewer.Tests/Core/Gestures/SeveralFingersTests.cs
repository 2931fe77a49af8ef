/*
 * Checks gestures of two and four fingers, and the right mouse button and mirrored touches that
 * stand in for two fingers. Most tests go through ListenToTwoFingers, which writes down, pan, zoom
 * and up events into the bench's list in the order they come, and then compare the whole list, so
 * an extra event fails as well as a missing one. Listeners must be registered before the script is
 * played.
 */
namespace Osmer.Viewer.Tests.Core;

public sealed class SeveralFingersTests : IDisposable
{
    private readonly GestureBench bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Two_fingers_pan_together_and_zoom_against_each_other()
    {
        ListenToTwoFingers();
        // The midpoint goes from 150 to 160, which is a pan; then the distance grows from 100 to
        // 130, which is a zoom of +30. The step of a alone gives neither, and twoUp comes with the
        // first lift, so -b adds nothing.
        bench.Play("a100,50 b200,50 a110,50+b210,50 a100,50+b230,50 a110,50 -a -b");
        Assert.Equal(
            "twoDown(100,50)(200,50) pan(150,50)(160,50) larger(100,50)(230,50)+30 twoUp(110,50)(230,50)",
            bench.Take());
    }

    [Fact]
    public void The_right_button_pans_as_two_fingers_do_or_clicks()
    {
        ListenToTwoFingers();
        bench.Listen(GestureBench.Main.mouseRightKeyDownEventQueue, "rightClick");
        // Both fingers are reported at the cursor. Four pixels end in a click without twoUp; the
        // fifth pixel starts a pan, which then ends in twoUp without a click.
        bench.Play("R100,50 104,50 r R100,50 100,55 100,65 r");
        Assert.Equal(
            "twoDown(100,50)(100,50) rightClick(104,50) twoDown(100,50)(100,50) pan(100,50)(100,55) pan(100,55)(100,65) twoUp(100,65)(100,65)",
            bench.Take());
    }

    /// <summary>
    /// The answer comes when the first finger lifts: a and b moving apart from 100 to 200 pixels
    /// give True, closing to 20 gives False, and three fingers give nothing.
    /// </summary>
    [Theory]
    [InlineData("a100,100 b200,100 c100,0 d200,0 a50,100+b250,100 -a", "True")]
    [InlineData("a100,100 b200,100 c100,0 d200,0 a140,100+b160,100 -a", "False")]
    [InlineData("a100,100 b200,100 c100,0 a50,100+b250,100 -a", "")]
    public void Four_fingers_tell_at_the_lift_whether_they_spread(string script, string expected)
    {
        GestureBench.Main.fourfingerBoomEventQueue.addController("boom", fingers => bench.Heard.Add($"{fingers.Larger}"), WINDOWS_MODE.FULLSCREEN);
        bench.Play(script);
        Assert.Equal(expected, bench.Take());
    }

    [Fact]
    public void A_second_finger_ends_a_press()
    {
        bench.ListenToOneFinger(GestureBench.Main);
        // Once b has landed, neither the long wait nor a's later move and lift may add anything,
        // not even an up.
        bench.Play("a100,50 b200,50 2s -b a150,50 -a");
        Assert.Equal("down(100,50)", bench.Take());
        bench.Listen(LateUpdateEventController.Instance.oneClickEventQueue, "late click");
        bench.Play("a100,50 b200,50 -b -a");
        Assert.Equal("down(100,50)", bench.Take());
    }

    [Fact]
    public void A_mouse_plays_two_fingers_around_the_pressed_point()
    {
        ListenToTwoFingers();
        var fingers = new MirroredTouches(bench.Input);
        // The two fingers lie 100 pixels to either side of the point. Moving it by 30 moves them
        // apart by 30 each, hence 260 - 200 = +60. A frame must run after each step for it to be
        // seen separately.
        fingers.Press(new(300, 200), 2);
        bench.Viewer.Frames();
        fingers.Move(new(330, 200));
        bench.Viewer.Frames();
        fingers.Release(new(330, 200));
        bench.Viewer.Frames();
        Assert.Equal("twoDown(400,200)(200,200) larger(430,200)(170,200)+60 twoUp(430,200)(170,200)", bench.Take());
    }

    private void ListenToTwoFingers()
    {
        var main = GestureBench.Main;
        bench.ListenToBoth(main.twofingerDownEventQueue, "twoDown");
        bench.ListenToBoth(main.twofingerPanEventQueue, "pan");
        bench.ListenToBoth(main.twofingerUpEventQueue, "twoUp");
        // Zoom listeners also get the change, so this one formats its own text; the format always
        // writes a sign, as in +30.
        main.twofingerZoomEventQueue.addController("zoom", (fingers, change) =>
            bench.Heard.Add($"{(fingers.Larger ? "larger" : "smaller")}({fingers.PositionList[0].X:0},{fingers.PositionList[0].Y:0})"
                + $"({fingers.PositionList[1].X:0},{fingers.PositionList[1].Y:0}){change:+0;-0}"), WINDOWS_MODE.FULLSCREEN);
    }
}
