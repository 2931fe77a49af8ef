using System.Numerics;

namespace Osmer.Engine.Tests;

public class InputStateTests
{
    [Fact]
    public void A_press_and_release_between_two_frames_come_in_two_frames()
    {
        var world = new World();
        var input = world.Input;
        var seen = new List<string>();
        world.InputReady += () => seen.Add(
            $"{input.MousePosition.X} {(input.MousePressed(MouseButton.Left) ? "pressed" : "")}{(input.MouseReleased(MouseButton.Left) ? "released" : "")}");

        input.MouseMove(new Vector2(1, 0));
        input.MouseDown(MouseButton.Left);
        input.MouseMove(new Vector2(5, 0));
        input.MouseUp(MouseButton.Left);
        for (var i = 0; i < 3; i++) world.Frame();

        Assert.Equal(["1 pressed", "5 released", "5 "], seen);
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
        for (var i = 0; i < 4; i++) world.Frame();

        Assert.Equal([TouchPhase.Began, TouchPhase.Moved, TouchPhase.Ended], phases);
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
        world.Input.ReleaseAll();
        for (var i = 0; i < 4; i++) world.Frame();
        Assert.False(world.Input.IsBusy);
    }
}
