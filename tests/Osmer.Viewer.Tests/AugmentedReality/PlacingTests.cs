/*
 * Drives the viewer's augmented reality from a simulated camera to a body placed on a card, and
 * checks how placing, turning, switching views and failures end. Most tests go through Place:
 * SwitchOn sends the opening message and waits for pictures, StartTarcking allows a tap, and a
 * Drag that ends where it began is that tap. Feet has to be taken before placing, because
 * AssertStandsOnSpot later projects that same point of the body to the screen.
 */
using System.Numerics;
using Osmer.AugmentedReality;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.AugmentedReality;

public sealed class PlacingTests : IDisposable
{
    private static readonly Vector2 Spot = new(700, 300);

    private readonly PartsFixture body = new(isLandscape: true);
    private readonly DeskCamera desk = new("BODY", "OTHER");

    private Camera Main => Camera.Main(body.World)!;

    private Entity Body => body.View.ModelOperatorHandle!.newEntita;

    private static ScenePickingController Controller => ARFunction.pickingController;

    public void Dispose() => body.Dispose();

    [Fact]
    public void The_camera_finds_which_card_lies_where_and_learns_its_lens()
    {
        // BODY comes last, so that the pose and focal length checked below belong to a card that
        // is seen. The empty desk in between shows that an earlier find is not kept.
        foreach (var name in new[] { "OTHER", null, "BODY" })
        {
            desk.Lying = name;
            RoomCamera.Current.Start(this, () => Assert.Fail("The camera has failed."));
            WaitForPictures(3);
            Assert.Equal(name, RoomCamera.Current.Seen!.Card);
        }

        var (seen, pose) = (RoomCamera.Current.Seen!, RoomCamera.Current.Seen!.Pose!.Value);
        Assert.InRange(seen.Focal / DeskCamera.Focal, 0.95f, 1.05f);
        // The pose is the card's as the camera sees it, with minus Z ahead: its middle lies 400
        // away, and its upright, tilted by 40 degrees, points to (0, sin 40, cos 40) = (0, 0.643,
        // 0.766).
        Assert.InRange(Vector3.Distance(pose.Position, new Vector3(0, 0, -DeskCamera.Distance)), 0, 20);
        Assert.InRange(Vector3.Distance(Vector3.Transform(Vector3.UnitY, pose.Rotation), new Vector3(0, 0.643f, 0.766f)), 0, 0.03f);
    }

    [Fact]
    public void The_body_stands_with_its_lowest_point_where_the_tap_was_and_comes_back_as_it_was()
    {
        // Taken before AR changes the view's camera, to be compared as a whole once AR has been
        // left.
        var before = (body.View.GetCameraParam(), Main.FieldOfView, Main.Near);
        var feet = Feet();
        Place();
        Assert.Equal(Vector3.One, Body.Transform.LocalScale);
        AssertStandsOnSpot(feet);

        var (turned, front) = (Body.Transform.Rotation, FrontOnScreen());
        Drag(new Vector2(300, 500), new Vector2(420, 560));
        body.World.Input.WheelTurn(new Vector2(0, 2));
        body.Rest();
        Assert.InRange(Body.Transform.LocalScale.X, 1.2f, 1.22f);
        // The absolute value is needed because a quaternion and its negative are the same
        // rotation. The dot product is the cosine of half the angle, so 0.8 to 0.95 means a turn
        // of roughly 74 down to 36 degrees.
        Assert.InRange(MathF.Abs(Quaternion.Dot(turned, Body.Transform.Rotation)), 0.8f, 0.95f);
        // What faces the person follows his finger.
        Assert.InRange(FrontOnScreen() - front, 20, 500);
        AssertStandsOnSpot(feet);

        // As the views do that announce it themselves.
        body.View.ChangeARCamera(true);
        body.View.Scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.PressARButton);
        body.Rest();
        Assert.Equal(before, (body.View.GetCameraParam(), Main.FieldOfView, Main.Near));
        Assert.True(Body.ActiveInHierarchy && ARFunction.FristOpenAR && !ARFunction.IsARModel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_view_stands_in_the_same_place_and_AR_ends_with_the_last_one(bool wasAtTheModels)
    {
        var feet = Feet();
        Place();
        var first = body.View.Scene;
        if (wasAtTheModels) first.Close();
        Assert.Equal(wasAtTheModels, ARFunction.IsOnModelLib);
        // The second view opens while the first is still in the list, so at no moment is AR
        // without a view; only RemoveAllScene below takes the last one away.
        body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        body.Scenes.Scenes.RemoveSceneInBackGround(first);
        body.Scenes.WaitFor(() => !ARFunction.IsOnModelLib);
        WaitForPictures(3);
        AssertStandsOnSpot(feet);

        body.Scenes.Scenes.RemoveAllScene();
        body.Rest();
        Assert.Equal((false, null), (ARFunction.IsARModel, RoomCamera.Current.Seen));
    }

    [Fact]
    public void No_tap_places_before_the_start_or_after_the_card_was_lost()
    {
        SwitchOn();
        // This tap comes before StartTarcking and so must place nothing.
        Drag(Spot, Spot);
        Assert.False(Body.ActiveInHierarchy);

        Controller.StartTarcking();
        body.Rest();
        desk.Lying = null;
        // The card returns only after IsTrack is true, so the loss has been noticed by then.
        // Seeing the card again must not be enough; a tap counts only after another StartTarcking.
        body.Scenes.WaitFor(() => Controller.IsTrack);
        desk.Lying = "BODY";
        WaitForPictures(3);
        Drag(Spot, Spot);
        Assert.False(Body.ActiveInHierarchy);

        Controller.StartTarcking();
        body.Rest();
        Drag(Spot, Spot);
        Assert.True(Body.ActiveInHierarchy);
    }

    [Fact]
    public void The_start_button_comes_back_when_the_floor_is_given_up_before_the_tap()
    {
        SwitchOn();
        Controller.StartTarcking();
        body.Rest();
        Controller.OnToggleStateButtonPressed();
        body.Rest();
        Assert.NotNull(UiSystem.Of(body.World).FindPointOf("startAR"));
    }

    [Fact]
    public void The_camera_does_not_film_behind_a_slide()
    {
        Place();
        using var slide = new OverlayLayer(body.World, OverlayLayer.BackdropOrder);
        body.Rest();
        // The slide ends AR and empties Seen, yet the body has to stay active.
        Assert.Equal((false, null, true), (ARFunction.IsARModel, RoomCamera.Current.Seen, Body.ActiveInHierarchy));
    }

    [Fact]
    public void A_camera_that_fails_gives_the_body_back_and_the_button_goes_out()
    {
        var before = body.View.GetCameraParam();
        Place();
        desk.IsBroken = true;
        // The failure surfaces only when the next picture is read, so the test waits for AR to end
        // by itself.
        body.Scenes.WaitFor(() => !ARFunction.IsARModel);
        Assert.Equal((before, true), (body.View.GetCameraParam(), Body.ActiveInHierarchy));
        Assert.False(UiSystem.Of(body.World).Pages.Descendants().OfType<UiButton>().Last(button => button.Name == "AR").Selected);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(30.5, true)]
    public void Only_three_quick_resets_ask_for_a_new_place(double pause, bool stays)
    {
        var rig = new Entity(body.World).AddComponent<Orvax3DUIScript>();
        rig.OnStartMarkless();
        for (var i = 0; i < 3; i++)
        {
            // With a pause of 4 the resets fall at 4, 8 and 12 after the start and the place is
            // given up; with 30.5 they fall at 30.5, 61 and 91.5 and it stays.
            body.World.Clock.Advance(pause);
            rig.OnReset();
        }

        Assert.Equal(stays, rig.Model.IsPlaced);
    }

    /// <summary>
    /// How far, in screen pixels, a point half a unit along the body's own Z lies to the right of
    /// its origin; it grows when the front turns to the right.
    /// </summary>
    private float FrontOnScreen() => Main.WorldToScreen(Body.Transform.ToWorld(new Vector3(0, 0, 0.5f))).X - Main.WorldToScreen(Body.Transform.Position).X;

    /// <summary>
    /// The middle of the bounding box's underside, kept in the body's own coordinates so that it
    /// can be found again after the body was moved, turned or scaled.
    /// </summary>
    private Vector3 Feet()
    {
        var box = Bounds.Of(Body);
        return Body.Transform.ToLocal(box.Centre with { Y = box.Min.Y });
    }

    private void AssertStandsOnSpot(Vector3 feet)
    {
        Assert.True(Body.ActiveInHierarchy);
        var seen = Main.WorldToScreen(Body.Transform.ToWorld(feet));
        Assert.InRange(Vector2.Distance(new Vector2(seen.X, seen.Y), Spot), 0, 3);
        // The body must stand upright on the card and not on the screen: the card's tilt gives cos
        // 40 = 0.766 for Z.
        Assert.InRange(Body.Transform.Up.Z, 0.73f, 0.8f);
    }

    private void SwitchOn()
    {
        body.View.Scene.SendMessageInScene(FunctionID.All, FunctionID.ARSlam, SceneMessageCMD.IsOpenAR, true);
        WaitForPictures(3);
    }

    private void Place()
    {
        SwitchOn();
        Controller.StartTarcking();
        body.Rest();
        Drag(Spot, Spot);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        var input = body.World.Input;
        // Two frames follow each step, so the viewer meets press, move and release in separate
        // frames. Equal points make a tap.
        foreach (var step in new Action[] { () => input.MouseMove(from), () => input.MouseDown(MouseButton.Left), () => input.MouseMove(to), () => input.MouseUp(MouseButton.Left) })
        {
            step();
            body.Scenes.Viewer.Frames(2);
        }

        body.Rest();
    }

    private void WaitForPictures(int count)
    {
        // Counts from the present number, so pictures taken before the call, perhaps of another
        // card, do not satisfy the wait.
        var wanted = RoomCamera.Current.PictureCount + count;
        body.Scenes.WaitFor(() => RoomCamera.Current.PictureCount >= wanted);
    }
}
