/*
 * Covers untidy input: taps that land apart, fingers that swap places, lifts that share a frame
 * and touches that are cancelled. Each test listens on the main controller, plays a script and
 * compares all events heard, so a jump or a stray click shows up as a wrong or additional word.
 */
namespace Osmer.Viewer.Tests.Core;

/// <summary>Hands that don't do one clean gesture after the other.</summary>
public sealed class StrayFingerTests : IDisposable
{
    private readonly GestureBench hand = new();

    public void Dispose() => hand.Dispose();

    /// <summary>
    /// The second tap may land up to 16 pixels away with the mouse and 34 with a finger. The
    /// mouse's reach grows with the display scale, 16 * 2 = 32 in the last row.
    /// </summary>
    [Theory]
    [InlineData("L100,100 l L116,100 l", 1, "click(100,100) double(116,100)")]
    [InlineData("L100,100 l L117,100 l", 1, "click(100,100) click(117,100)")]
    [InlineData("a100,100 -a a134,100 -a", 1, "click(100,100) double(134,100)")]
    [InlineData("a100,100 -a a135,100 -a", 1, "click(100,100) click(135,100)")]
    [InlineData("L100,100 l L132,100 l", 2, "click(100,100) double(132,100)")]
    public void Two_quick_taps_are_a_double_tap_only_in_the_same_place(string script, float scale, string heard)
    {
        hand.Viewer.World.Screen.DisplayScale = scale;
        hand.Listen(GestureBench.Main.oneClickEventQueue, "click");
        hand.Listen(GestureBench.Main.douleClickEventQueue, "double");
        hand.Play(script);
        Assert.Equal(heard, hand.Take());
    }

    [Fact]
    public void A_third_finger_that_takes_the_place_of_the_first_makes_no_jump()
    {
        hand.ListenToBoth(GestureBench.Main.twofingerPanEventQueue, "pan");
        hand.ListenToBoth(GestureBench.Main.twofingerUpEventQueue, "up");
        // When a lifts, b and c become the pair, with their midpoint at (401,300). The next pan
        // must start there and not at the old midpoint (152,100), and the change of pair must send
        // no up.
        hand.Play("a100,100+b200,100 a102,100+b202,100 c600,500 -a b204,100+c602,500 -b+-c");
        Assert.Equal("pan(150,100)(152,100) pan(401,300)(403,300) up(204,100)(602,500)", hand.Take());
    }

    [Fact]
    public void A_turn_ends_when_all_fingers_lift_in_one_frame()
    {
        hand.ListenToOneFinger(GestureBench.Main);
        // The up must come once and at a's last point, not at the point of b, which landed during
        // the drag.
        hand.Play("a100,100 a200,100 b300,300 -a+-b");
        Assert.Equal("down(100,100) move(200,100)(100,0) up(200,100)", hand.Take());
    }

    [Fact]
    public void A_touch_that_the_system_takes_away_is_no_click()
    {
        hand.ListenToOneFinger(GestureBench.Main);
        hand.Play("a100,100");
        hand.Input.TouchCancel('a', new(100, 100));
        // Two seconds are longer than a long press needs, so a touch still taken for held would
        // show up as long.
        hand.Play("2s");
        Assert.Equal("down(100,100) up(100,100)", hand.Take());
    }
}
