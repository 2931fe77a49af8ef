/*
 * Drives a whole body of parts by mouse, wheel and touch, and checks what stays in sight, what
 * gets selected and how undo divides the movements. The helpers at the end turn a gesture into
 * input and frames, and the tests read the body's root transform, a part's place on the screen or
 * the selected name. Words given to body.Do, such as a part's name, undo or redo, stand for steps
 * of the user.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

/// <summary>What a person looks at stays under the hand, and undo takes back each movement by itself.</summary>
public sealed class HandTests : IDisposable
{
    /// <summary>
    /// A point of the screen where no part lies; a drag from here turns the body without touching a
    /// part.
    /// </summary>
    private static readonly Vector2 Beside = new(100, 100);

    private readonly PartsFixture body = new();

    private InputState Input => body.World.Input;

    private Camera Eye => Camera.Main(body.World)!;

    private Transform Root => body.View.ModelOperatorHandle!.newEntita.Transform;

    public void Dispose() => body.Dispose();

    [Theory]
    [InlineData("wheel")]
    [InlineData("pinch")]
    [InlineData("beside")]
    public void What_was_zoomed_at_stays_in_the_window_and_keeps_its_distance(string how)
    {
        // This pinch spreads the fingers from 100 to 400 pixels apart. In the case "beside", the
        // wheel is turned 50 pixels above the Arm's place, so the pointer need not be right on it.
        if (how == "pinch") Pinch(body.Place("Arm"), 300);
        else Wheel(body.Place("Arm") + new Vector2(0, how == "beside" ? 50 : 0), 12);
        Assert.True(Root.LocalScale.Z > 2);
        for (var i = 0; i < 10; i++)
        {
            // The height of the goal alternates between 0 and 100, so the drags tilt the body as
            // well as turn it around.
            Drag(Beside, Beside + new Vector2(300, i % 2 * 100));
            var seen = Eye.WorldToScreen(body.View.CurrentModelData["Arm"].Transform.Position);
            Assert.True(Eye.PixelRect.Contains(seen.X, seen.Y), $"at {seen} after drag {i}");
            Assert.InRange(seen.Z, 3.6f, 5.4f);
        }
    }

    [Fact]
    public void A_chosen_part_goes_before_what_was_zoomed_at_and_a_reset_forgets_both()
    {
        Wheel(body.Place("Arm"), 2);
        // Head_2 is selected after the wheel was turned at the Arm. It must now keep its place on
        // the screen to within a pixel while the body turns.
        body.Do("Head_2");
        var chosen = body.Place("Head_2");
        Drag(Beside, Beside + new Vector2(200, 0));
        Assert.True(Vector2.Distance(chosen, body.Place("Head_2")) < 1);

        body.View.SendMessageInModelView(FunctionID.LeftMenu, FunctionID.All, SceneMessageCMD.Reset);
        Drag(Beside, Beside + new Vector2(200, 0));
        // With choice and zoom point forgotten, the drag turns the body around its own place, so
        // the position is still the standard one.
        Assert.Equal(new Vector3(0, 0, BodyMotion.StandardDepth), Root.Position);
    }

    [Fact]
    public void The_middle_under_a_touch_lies_halfway_through_the_body_but_not_as_deep_as_a_far_part()
    {
        var middle = new Vector3(body.Place("Rib") + Vector2.One, 0);
        Assert.Equal(-4.5f, BodyHits.FindMiddle(middle, "none")!.Value.Point.Z, 0.01f);
        // Setting the Arm far behind the rest shifts the middle by only 0.43, from -4.5 to -4.93,
        // though the Arm now lies 3 deep.
        body.View.CurrentModelData["Arm"].Transform.LocalPosition = new Vector3(0, 0, -3);
        Assert.Equal(-4.4f - 0.53f, BodyHits.FindMiddle(middle, "none")!.Value.Point.Z, 0.02f);
    }

    [Fact]
    public void The_wheel_glides_around_the_point_under_the_pointer()
    {
        var pointer = body.Place("Arm");
        var arm = body.View.CurrentModelData["Arm"].Transform;
        // The point is kept in the Arm's own coordinates, so that it can be followed on the screen
        // while the body grows.
        var point = arm.ToLocal(BodyHits.Find(new(pointer, 0))!.Value.Point);
        Input.MouseMove(pointer);
        Input.WheelTurn(new(0, 1));
        var sizes = new HashSet<float>();
        for (var i = 0; i < 10; i++)
        {
            Frames();
            sizes.Add(Root.LocalScale.Z);
            Assert.Equal(pointer.X, Eye.WorldToScreen(arm.ToWorld(point)).X, 0.01f);
        }
        // Five to eight different sizes in ten frames show that the wheel's effect is spread over
        // several frames and is over before the last one.
        Assert.InRange(sizes.Count, 5, 8);
        Assert.Equal(1.1f, Root.LocalScale.Z, 0.0001f);
    }

    [Fact]
    public void A_tap_and_at_once_a_drag_elsewhere_select_and_turn()
    {
        body.Tap("Arm");
        // The drag follows the tap at once and begins on another part. It must count neither as
        // the second half of a double click nor as a new choice.
        Drag(body.Place("Rib"), body.Place("Rib") + new Vector2(100, 0));
        Assert.Equal("Arm", body.Selected);
        Assert.NotEqual(0, Root.Euler.Y);
    }

    [Fact]
    public void A_drag_that_begins_during_a_flight_is_a_step_of_its_own()
    {
        var arm = body.Place("Arm");
        body.Tap("Arm");
        body.Tap("Arm");
        // Eighty frames make the drag outlast the flight that the two taps began. The first undo
        // takes back only the turn and leaves the Arm in the middle, at x 640; the second takes
        // back the flight.
        Drag(Beside, Beside + new Vector2(400, 0), frames: 80);
        Assert.NotEqual(0, Root.Euler.Y);
        body.Do("undo");
        Assert.Equal(0, Root.Euler.Y);
        Assert.Equal(640, body.Place("Arm").X, 1f);
        body.Do("undo");
        Assert.Equal(arm, body.Place("Arm"));
    }

    [Fact]
    public void The_way_to_what_a_search_has_found_is_a_step_of_its_own()
    {
        var arm = body.Place("Arm");
        body.Send(SceneMessageCMD.ModelClick, "Arm", FunctionID.SearchFunction);
        Frames(80);
        // Choosing the Leg and undoing it must bring back the view of the found Arm. The next undo
        // returns the body to its first place but keeps the Arm selected.
        body.Do("Leg undo");
        Frames(80);
        Assert.Equal(640, body.Place("Arm").X, 1f);
        body.Do("undo");
        Assert.Equal((arm, "Arm"), (body.Place("Arm"), body.Selected));
        body.Do("redo");
        Assert.Equal(640, body.Place("Arm").X, 1f);
    }

    [Fact]
    public void On_a_finer_screen_the_same_way_of_the_hand_turns_as_far()
    {
        // At a scale of 2, a way of 7 pixels still passes for a tap and selects the Arm, while 200
        // pixels turn by 25 degrees, as 100 do at a scale of 1.
        body.World.Screen.DisplayScale = 2;
        Drag(body.Place("Arm"), body.Place("Arm") + new Vector2(7, 0));
        Assert.Equal("Arm", body.Selected);
        body.Do("beside");
        Drag(Beside, Beside + new Vector2(200, 0), frames: 1);
        Assert.Equal(335, Root.Euler.Y, 0.01f);
    }

    [Fact]
    public void The_colour_under_the_cursor_goes_when_it_leaves_the_body()
    {
        // The order matters: the cursor must first colour the Arm, so that there is something to
        // clear when it moves off.
        foreach (var (point, name) in new[] { (body.Place("Arm"), "Arm"), (Beside, "") })
        {
            body.View.SendMessageInModelView(FunctionID.CursorMode, FunctionID.PreSelectionFunction, SceneMessageCMD.CursorPreSelect, new Vector3(point, 0));
            Assert.Equal(name, body.View.CursorOverModel);
        }
    }

    [Fact]
    public void Undo_takes_back_all_that_a_restless_hand_did_and_redo_brings_it_again()
    {
        // A fixed seed repeats the same gestures in each run, so a failure can be reproduced.
        var random = new Random(1);
        var first = Pose();
        const int gestures = 300;
        for (var i = 0; i < gestures; i++)
        {
            var point = new Vector2(random.Next(400, 900), random.Next(250, 500));
            // The last factor is 1 or -1, so the hand goes either way.
            var way = new Vector2(random.Next(30, 150), random.Next(-80, 80)) * (random.Next(2) * 2 - 1);
            switch (random.Next(6))
            {
                case 0: Drag(point, point + way); break;
                case 1: Drag(point, point + way / 2, MouseButton.Right); break;
                // The upper bound is excluded: from 3 steps back to 3 forward, 0 among them.
                case 2: Wheel(point, random.Next(-3, 4)); break;
                case 3: Pinch(point, way.X / 2); break;
                case 4: TurnThenPan(point, way); break;
                default:
                    // Two drags without any way make a double click.
                    Drag(point, point);
                    Drag(point, point);
                    break;
            }
        }
        // A flight from the last gesture must have ended, or the pose taken here would not be the
        // final one.
        Frames(80);
        var last = Pose();
        // One gesture can leave more than one step, so there are 900 undos for 300 gestures; those
        // beyond the first step must change nothing.
        for (var i = 0; i < 3 * gestures; i++) body.Do("undo");
        Assert.Equal(first, Pose());
        Assert.Equal("", body.Selected);
        for (var i = 0; i < 3 * gestures; i++) body.Do("redo");
        // Redo is allowed a hundredth of rounding, whereas undo had to restore the first pose
        // exactly.
        Assert.All(last.Zip(Pose()), pair => Assert.True(Vector3.Distance(pair.First, pair.Second) < 0.01f));
    }

    private Vector3[] Pose() => [Root.Position, Root.Up, Root.LocalScale];

    private void Frames(int count = 1) => body.Scenes.Viewer.Frames(count);

    private void Wheel(Vector2 point, int steps)
    {
        Input.MouseMove(point);
        Input.WheelTurn(new(0, steps));
        Frames(8);
    }

    private void Drag(Vector2 from, Vector2 to, MouseButton button = MouseButton.Left, int frames = 3)
    {
        Input.MouseMove(from);
        Input.MouseDown(button);
        Frames();
        // The counter is a float, so i / frames isn't cut to a whole number and the last move ends
        // exactly at the goal. Equal ends give a click.
        for (var i = 1f; i <= frames; i++)
        {
            Input.MouseMove(Vector2.Lerp(from, to, i / frames));
            Frames();
        }
        Input.MouseUp(button);
        Frames();
    }

    /// <summary>
    /// The fingers lie above and below the centre. Each moves by half of growth, so their distance
    /// goes from 100 to 100 + growth; a negative growth brings them together.
    /// </summary>
    private void Pinch(Vector2 centre, float growth)
    {
        for (var i = 0; i <= 5; i++)
        {
            var reach = new Vector2(0, 50 + growth * i / 10);
            Action<int, Vector2> touch = i == 0 ? Input.TouchDown : Input.TouchMove;
            touch(0, centre - reach);
            touch(1, centre + reach);
            Frames();
        }
        LiftBoth();
    }

    private void TurnThenPan(Vector2 point, Vector2 way)
    {
        Input.TouchDown(0, point);
        Input.TouchMove(0, point + way);
        Frames(2);
        // The second finger lands while the first is still down, which ends the turn. Both then
        // move by the same fifth of the way, so their distance stays equal and the body is moved
        // without being zoomed.
        Input.TouchDown(1, point);
        Frames();
        Input.TouchMove(0, point + way * 1.2f);
        Input.TouchMove(1, point + way * 0.2f);
        Frames();
        LiftBoth();
    }

    private void LiftBoth()
    {
        // Both fingers go up where they are and before the next frame, so no frame sees a single
        // finger left.
        foreach (var touch in Input.Touches) Input.TouchUp(touch.Id, touch.Position);
        Frames(2);
    }
}
