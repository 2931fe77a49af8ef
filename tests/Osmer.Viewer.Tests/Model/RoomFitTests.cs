/*
 * Checks how RoomFit places a body in the part of the window that panels leave free, and whether
 * it finds the same picture again when windows, panels, texts and parts change. A test enables the
 * fit, shows a pose or a close look, runs frames until things have settled, and then compares
 * Eye.Framing or the pixels that named parts cover. The fit works on the camera's framing, while
 * poses and hands move the pivot, so tests can change one and watch the other. The order matters:
 * after a change come the frames, and only then the reading. A small scene function at the end
 * supplies a bar that reports itself loaded on demand.
 */
using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Models;

public sealed class RoomFitTests : IDisposable
{
    /// <summary>
    /// The tolerance for "in the middle" as a share of the free room, doubled for the horizontal
    /// direction. One test also uses it as the least sideways shift of a framing that counts as
    /// moved.
    /// </summary>
    private const float Far = 0.05f;

    /// <summary>
    /// The tests that go back to 1280 by 720 and expect the first picture rely on the fixture
    /// starting in a window of that size.
    /// </summary>
    private readonly PartsFixture body = new(isLandscape: true);

    public void Dispose() => body.Dispose();

    /// <summary>
    /// Looked up anew at each use, as is the fit below, so a test that opens another scene doesn't
    /// hold on to an old camera.
    /// </summary>
    private Camera Eye => Camera.Main(body.World)!;

    private RoomFit Fit => RoomFit.Of(body.World)!;

    /// <summary>The room in the window that no panel covers, in pixels.</summary>
    private Rect Free => UiSystem.Of(body.World) is var ui ? ui.ToScreen(ui.Room.AroundMiddle()) : default;

    /// <summary>
    /// Runs in a wide and in a tall window, since the side that limits the size of the body differs
    /// between them.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 900)]
    public void A_pose_that_shows_the_body_small_or_cut_off_fills_the_room_and_stays(int width, int height)
    {
        body.World.Screen.Resize(width, height);
        Fit.Enabled = true;
        // At 0.4 the body is seen small, at 2 it is larger than the room. Both have to end at the
        // same filling.
        foreach (var scale in new[] { 0.4f, 2 })
        {
            var pose = $$$"""{"parent_pos":{"x":0.1,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":{{{scale}}},"y":{{{scale}}},"z":{{{scale}}}},"child_pos":{"x":0,"y":0,"z":-4.5}}""";
            body.View.ShowPose(pose);
            // Taken before the frames run, so that the last assertion can prove that fitting
            // leaves the pose itself untouched and a saved camera parameter doesn't pick up the
            // fit.
            var stored = body.View.GetCameraParam();
            Wait();
            AssertFills(1, "Arm", "Head_2");

            // Something else has had the picture, as the camera of a room does.
            Fit.Enabled = false;
            Wait();
            Fit.Enabled = true;
            Wait();
            AssertFills(1, "Arm", "Head_2");
            Assert.Equal(stored, body.View.GetCameraParam());
        }
    }

    /// <summary>
    /// Covers both the turn that a close look asks for and the restoring of a seen room, in the
    /// window where it was seen and in a much narrower one.
    /// </summary>
    [Fact]
    public void Parts_come_close_turned_as_asked_and_what_was_seen_comes_back_in_another_window()
    {
        Fit.Enabled = true;
        var side = Quaternion.CreateFromYawPitchRoll(0.5f, 0, 0);
        new CloseLook(body.View).Come(["Leg", "Rib"], side, 0.4f);
        Wait();
        AssertFills(0.4f, "Leg", "Rib");
        // A quaternion and its negative are the same rotation, hence the absolute value. A dot
        // product above 0.999 means that the two differ by less than about 5 degrees.
        Assert.True(MathF.Abs(Quaternion.Dot(side, body.View.ModelOperatorHandle!.newEntita.Transform.Rotation)) > 0.999f);

        // Seen is what gets shown again later, and Framing is what the camera must return to in
        // the first window.
        var (seen, before) = (Fit.Seen, Eye.Framing);
        // The window changes before it is shown again, or afterwards.
        foreach (var isChanged in new[] { true, false })
        {
            // In the first pass the view is shown in the narrow window already, and the later
            // resize to the same size changes nothing. In the second pass it is shown at 1280 by
            // 720 and has to follow the resize.
            if (isChanged) body.World.Screen.Resize(500, 1000);
            Fit.Show(body.View.ModelOperatorHandle.newEntita.Transform, seen);
            Wait();
            body.World.Screen.Resize(500, 1000);
            Wait();
            var (from, to) = Around("Leg", "Rib");
            // Only left and right are checked, because the width is the scarce side in a window of
            // 500 by 1000.
            Assert.True(from.X >= Free.X && to.X <= Free.Right, $"{from} {to} {Free}");
            // Going back ends each pass where it began, which the second pass needs as its
            // starting window.
            body.World.Screen.Resize(1280, 720);
            Wait();
            Assert.Equal(before, Eye.Framing);
        }
    }

    /// <summary>
    /// With 0 the close look comes 2 frames after the text has opened, with 20 it comes 22 frames
    /// after. The part has to end in the middle either way.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void What_was_found_stands_in_the_middle_beside_a_text_in_every_window_and_in_a_saved_view(int framesBefore)
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (ui, pivot) = (UiSystem.Of(body.World), body.View.ModelOperatorHandle!.newEntita.Transform);
        // The body is still making way for the text, or has done so.
        var text = new UiComponent { Size = ui.Size * new Vector2(0.3f, 1), Blocks = true, Leaves = 0 };
        ui.Pages.AddChild(text);
        body.Scenes.Viewer.Frames(2 + framesBefore);
        var arm = body.View.GetModelByName("Arm")!;
        // The highlight marks the part as the one being looked at. It is cancelled at the end of
        // the test, and the fit then stops following the part.
        arm.ApplyModel(ModelOperaType.Highlight);
        new CloseLook(body.View).Come(["Arm"], share: 0.2f);
        Wait();
        AssertInMiddle("Arm");

        // The saved view goes through JSON and back, so the test also fails if what was seen is
        // lost in writing or parsing.
        var (before, saved) = (Eye.Framing, allMarkCompress.Parse(Json.Write(body.View.SaveShot()))!.Seen);
        // The last size is the first window again, which lets the framing be compared with the one
        // from before the loop.
        foreach (var (width, height) in new[] { (1000, 760), (1600, 700), (600, 900), (1280, 720) })
        {
            body.World.Screen.Resize(width, height);
            Wait();
            AssertInMiddle("Arm");
            // First the fit adapts by itself, then the saved view is opened in the same window.
            // Both ways must give the same size to within 0.001 and put the part in the middle.
            var here = Eye.Framing;
            Fit.Show(pivot, saved);
            RoomFit.KeepUncovered(arm.Entity);
            Wait();
            Assert.Equal(here.Size, Eye.Framing.Size, 0.001f);
            AssertInMiddle("Arm");
        }

        Assert.Equal(before, Eye.Framing);
        // Nobody looks at it any more.
        arm.ApplyModel(ModelOperaType.CancelHighlight);
        text.Dispose();
        Wait();
        before = Eye.Framing;
        // With no highlight and no text left, a window only 10 pixels narrower must leave the
        // framing exactly as it is.
        body.World.Screen.Resize(1270, 720);
        Wait();
        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// Two highlighted parts are found, turned, saved, shown again and turned once more. The record
    /// of where something was found has to survive that whole chain.
    /// </summary>
    [Fact]
    public void What_was_found_is_found_again_in_a_view_that_was_opened_turned_about_it_and_saved_once_more()
    {
        Fit.Enabled = true;
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        Model[] heads = [body.View.GetModelByName("Head_1")!, body.View.GetModelByName("Head_2")!];
        foreach (var head in heads) head.ApplyModel(ModelOperaType.Highlight);
        new CloseLook(body.View).Come(["Head_1", "Head_2"], share: 0.2f);
        Wait();
        Turn();
        Fit.Show(pivot, body.View.SaveShot().Seen);
        // The text tells about the last of several parts.
        RoomFit.KeepUncovered(heads[1].Entity);
        Wait();
        Turn();

        void Turn()
        {
            // They turn about the first.
            BodyMotion.Turn(pivot, heads[0].Transform.Position, 40, 0);
            Wait();
            // FoundIn is empty when the view no longer counts as one in which something was found,
            // so a null here means that the turn has lost it.
            Assert.NotNull(body.View.SaveShot().Seen!.Value.FoundIn);
        }
    }

    /// <summary>
    /// Either another part has been found before, or a hand has turned the body. Both leave the fit
    /// with something of its own to keep when the window changes.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_looked_up_while_the_body_is_fitted_to_another_window_stands_in_its_middle_too(bool isSecond)
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (ui, pivot) = (UiSystem.Of(body.World), body.View.ModelOperatorHandle!.newEntita.Transform);
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.3f, 1), Blocks = true, Leaves = 0 });
        if (isSecond) Find("Arm");
        else pivot.Rotation *= Quaternion.CreateFromYawPitchRoll(0.4f, 0, 0);
        Wait();
        body.World.Screen.Resize(1000, 760);
        // After 2 frames the fit to the new window is still under way, and "Leg" is looked up in
        // the middle of it. Waiting longer here would no longer test the overlap.
        body.Scenes.Viewer.Frames(2);
        Find("Leg");
        Wait();
        AssertInMiddle("Leg");

        void Find(string name)
        {
            var part = body.View.GetModelByName(name)!;
            part.ApplyModel(ModelOperaType.Highlight);
            // Whatever is selected is on its way to the middle by then.
            body.View.SetTarget(part.Entity);
            // SetTarget sets the pivot moving. Stopping that movement at once leaves the close
            // look as the only thing that brings the part to the middle.
            body.World.Tweens.Stop(pivot);
            body.World.Routines.Start(body, ComeClose(name));
        }

        // The two empty steps hand control back before the close look starts, so it comes while
        // the fit is already reacting to the highlight and the resize.
        IEnumerator<Step?> ComeClose(string name)
        {
            yield return null;
            yield return null;
            new CloseLook(body.View).Come([name], share: 0.2f);
        }
    }

    /// <summary>
    /// The target is set 3 frames after the resize, during the fit. What is chosen for later
    /// windows must then be the room around the part, not the one from before.
    /// </summary>
    [Fact]
    public void A_part_that_comes_to_the_middle_while_the_body_is_fitted_to_another_window_is_chosen_for_the_next()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        body.View.ModelOperatorHandle!.newEntita.Transform.Rotation *= Quaternion.CreateFromYawPitchRoll(0.4f, 0.2f, 0);
        body.World.Screen.Resize(1000, 760);
        body.Scenes.Viewer.Frames(3);
        body.View.SetTarget(body.View.GetModelByName("Leg")!.Entity);
        Wait();
        var (seen, chosen) = (Fit.Seen.Plain, Fit.Chosen.Plain);
        // X plus Right is twice the horizontal middle, so a tolerance of 0.001 lets the two
        // middles differ by 0.0005. Widths aren't compared.
        Assert.Equal(seen.X + seen.Right, chosen.X + chosen.Right, 0.001f);
    }

    /// <summary>
    /// With the other four parts hidden, the single part is the whole view. Looking it up without a
    /// share must fill the room once, as showing the whole would, and not enlarge it beyond that.
    /// </summary>
    [Fact]
    public void What_is_looked_up_gets_no_more_room_than_the_whole_view_fills()
    {
        Fit.Enabled = true;
        body.View.SetModelsVisible(["Leg", "Rib", "Head_1", "Head_2"], false);
        new CloseLook(body.View).Find(["Arm"]);
        Wait();
        AssertFills(1, "Arm");
    }

    /// <summary>
    /// The second run hides parts right after the pose is shown, before any frame has run. The
    /// first hides nothing, and both must give the same fitting.
    /// </summary>
    [Theory]
    [InlineData("Rib HideOthers")]
    [InlineData("Rib TransparentOthers")]
    [InlineData("-Arm,Leg")]
    public void Whoever_hides_parts_before_the_body_is_fitted_gets_the_same_picture_as_afterwards(string steps)
    {
        Fit.Enabled = true;
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        // ToList runs the passes one after the other here and now. The order counts, because the
        // second one leaves parts hidden in the shared body.
        var fits = new[] { "", steps }.Select(early =>
        {
            body.View.ShowPose(body.View.GetCameraParam());
            body.Do(early);
            Wait();
            return Fit.FittingOf(pivot);
        }).ToList();
        Assert.Equal(fits[0], fits[1]);
    }

    /// <summary>
    /// A turn by hand counts as a choice: it is kept, and other windows adapt to it. Growth that is
    /// reported through FitGrown is instead brought back into the free room.
    /// </summary>
    [Fact]
    public void What_a_hand_has_chosen_is_seen_in_another_window_and_what_has_grown_by_itself_comes_into_the_room()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        pivot.Rotation *= Quaternion.CreateFromYawPitchRoll(0.2f, 0, 0);
        Wait();
        var before = Eye.Framing;
        foreach (var (width, height) in new[] { (400, 1000), (1280, 720), (400, 1000) })
        {
            body.World.Screen.Resize(width, height);
            Wait();
            AssertInside();
            // In the tall window the body has to be smaller to fit, so only the wide one can be
            // compared with the first framing.
            if (width > height) Assert.Equal(before, Eye.Framing);
        }

        // At double size the body may reach beyond the room. FitGrown tells the fit that nobody
        // chose this, so it may make the body smaller again.
        pivot.LocalScale *= 2;
        Fit.FitGrown(pivot);
        Wait();
        AssertInside();

        void AssertInside()
        {
            var (from, to) = Around("Arm", "Head_2");
            Assert.True(from.X >= Free.X && to.X <= Free.Right && from.Y >= Free.Y && to.Y <= Free.Top, $"{from} {to} {Free}");
        }
    }

    /// <summary>
    /// Guards against a size that creeps: each narrow window shrinks the picture, and if that
    /// shrunk size were taken as chosen after a move, the next wide window would show it smaller.
    /// </summary>
    [Fact]
    public void A_close_up_that_is_only_moved_stays_as_large_however_often_the_window_turns()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        pivot.LocalScale *= 4;
        Wait();
        var before = Eye.Framing;
        foreach (var (width, height) in new[] { (400, 1000), (1280, 720), (400, 1000), (1280, 720) })
        {
            // The small move comes before each resize, so the fit sees a change by hand in the
            // narrow windows too. Only sizes are compared, as the place does shift with the moves.
            pivot.Position += new Vector3(0.01f, 0, 0);
            Wait();
            body.World.Screen.Resize(width, height);
            Wait();
            if (width > height) Assert.Equal(before.Size, Eye.Framing.Size, 0.001f);
            else Assert.True(Eye.Framing.Size < before.Size);
        }

        // What a hand has enlarged in another window is chosen there.
        body.World.Screen.Resize(400, 1000);
        Wait();
        // The chosen room still has the shape of the wide window although the window is now tall,
        // because the moves there didn't count as a new choice.
        Assert.True(Fit.Chosen.Plain.Width > Fit.Chosen.Plain.Height);
        pivot.LocalScale *= 2;
        Wait();
        // Enlarging in the tall window does count, and the chosen room takes on that window's
        // upright shape.
        Assert.True(Fit.Chosen.Plain.Width < Fit.Chosen.Plain.Height);
    }

    /// <summary>
    /// The caller hands over its framing straight after the resize, with no frame between. The fit
    /// to the new window must not replace it, so the very same value is expected in all three.
    /// </summary>
    [Fact]
    public void Who_shows_a_body_the_same_way_in_each_window_has_it_so_there()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var framing = new Framing(0.5f, new Vector2(0, 0.1f));
        foreach (var (width, height) in new[] { (500, 900), (800, 600), (500, 900) })
        {
            body.World.Screen.Resize(width, height);
            Fit.GoOnWith(body.View.ModelOperatorHandle!.newEntita.Transform, framing, isMoved: true);
            Wait();
            Assert.Equal(framing, Eye.Framing);
        }
    }

    /// <summary>
    /// A long body needs more width or height depending on how it lies. The angles are in radians:
    /// 1.57 is about a quarter turn, which lays it along another axis.
    /// </summary>
    [Fact]
    public void Something_long_that_stands_alone_stays_in_the_window_however_it_is_turned()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        pivot.LocalScale *= 2;
        Fit.FitGrown(pivot);
        Wait();
        foreach (var (yaw, pitch, roll) in new[] { (0f, 0f, 0f), (1.57f, 0, 0), (0, 0, 1.57f), (0.8f, 0.4f, 1.2f), (1.2f, 0, 1.4f) })
        {
            pivot.Rotation = Quaternion.CreateFromYawPitchRoll(yaw, pitch, roll);
            Wait();
            var (from, to) = Around("Arm", "Head_2");
            // The bound is the whole window and not the free room, so the body may reach under a
            // panel but not past an edge.
            Assert.True(from.X >= 0 && from.Y >= 0 && to.X <= body.World.Screen.Width && to.Y <= body.World.Screen.Height, $"{yaw} {pitch} {roll}: {from} {to}");
        }
    }

    /// <summary>
    /// A stance is only computed and then applied by the caller, so the pixels can be read at once,
    /// without waiting for frames.
    /// </summary>
    [Fact]
    public void A_close_up_moves_to_parts_outside_of_it_and_stays_for_those_that_it_shows()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (pivot, isMoved) = (body.View.ModelOperatorHandle!.newEntita.Transform, new List<bool>());
        var closeUp = new BodyStance(pivot.Position, pivot.Rotation, 1.6f);
        var (room, page) = (UiSystem.Of(body.World).Room, new UiComponent { Size = new Vector2(1, 100) });
        UiSystem.Of(body.World).Pages.AddChild(page);
        foreach (var name in new[] { "Rib", "Leg", "Arm", "Head_2" })
        {
            // Each part starts from the same close-up. Otherwise the stance found for one part
            // would decide whether the next one is already in view.
            closeUp.ApplyTo(pivot);
            BodyStance Find() => Fit.StanceShowing(pivot, [body.View.GetModelByName(name)!.Entity], closeUp, 0.01f, 0.8f, new Vector2(0.1f));
            var stance = Find();
            // A page that leaves nothing of the window for a moment changes nothing of it.
            room.Gap = page;
            Assert.Equal(stance, Find());
            room.Gap = null;
            isMoved.Add(stance != closeUp);
            stance.ApplyTo(pivot);
            var (from, to) = Around(name);
            Assert.True(from.X >= Free.X && to.X <= Free.Right && from.Y >= Free.Y && to.Y <= Free.Top, $"{name}: {from} {to}, {Free}, {stance}");
        }

        // Both outcomes have to occur among the four parts. Without this, a method that moves in
        // each case, or in none, could pass the check of the pixels.
        Assert.Contains(true, isMoved);
        Assert.Contains(false, isMoved);
    }

    /// <summary>
    /// A page names the room that stays through Gap, while a sheet blocks what it covers and needs
    /// IsBesidePanel. Both have to give the first framing back when they are gone.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Beside_what_opens_for_a_while_the_body_is_seen_and_afterwards_it_stands_as_before(bool isPage)
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (before, ui) = (Eye.Framing, UiSystem.Of(body.World));
        // Either a sheet over the lower half, or a page that leaves the left third.
        var panel = new UiComponent { Size = ui.Size * (isPage ? new Vector2(0.33f, 1) : new Vector2(1, 0.5f)), Blocks = !isPage, Leaves = 0 };
        if (!isPage) panel.Y = ui.Size.Y / 2;
        ui.Pages.AddChild(panel);
        if (isPage) ui.Room.Gap = panel;
        else Fit.IsBesidePanel = true;
        Wait();
        var (from, to) = Around("Arm", "Head_2");
        // Screen pixels count upwards while the UI counts downwards. A sheet over the lower half
        // therefore means that the body starts at 360 or higher in a window 720 high. Beside the
        // page its middle lies left of about 422 of 1280.
        Assert.True(isPage ? (from.X + to.X) / 2 < body.World.Screen.Width * 0.33f : from.Y >= body.World.Screen.Height / 2f, $"{from} {to}");

        // A line on the body holds it where it is.
        var (stroke, drawnOn) = (PenInk.Current.Sheet.Begin(Colour.White, 0.01f), Eye.Framing);
        foreach (var x in new[] { 0.2f, 0.3f, 0.4f }) stroke.Add(new Vector2(x, 0.5f));
        (ui.Room.Gap, Fit.IsBesidePanel) = (null, false);
        Wait();
        Assert.Equal(drawnOn, Eye.Framing);
        stroke.Remove();
        panel.Dispose();
        Wait();
        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// Shows a room that is given outright instead of a fitted pose. Since that counts as chosen, a
    /// page may push it aside but not shrink it.
    /// </summary>
    [Fact]
    public void What_somebody_has_chosen_to_see_is_moved_aside_from_a_page_and_stays_as_large()
    {
        Fit.Enabled = true;
        Fit.Show(body.View.ModelOperatorHandle!.newEntita.Transform, new SeenRoom(new Rect(-0.8f, -0.03f, 1.6f, 0.4f), Framing.None));
        Wait();
        var (before, ui) = (Eye.Framing, UiSystem.Of(body.World));
        var page = new UiComponent { Size = ui.Size * new Vector2(0.33f, 1) };
        ui.Pages.AddChild(page);
        ui.Room.Gap = page;
        Wait();
        // Compared without a tolerance: the page may change the way but must not touch the size at
        // all.
        Assert.Equal(before.Size, Eye.Framing.Size);
        Assert.True(Eye.Framing.Way.X < before.Way.X - Far);
    }

    /// <summary>
    /// The framing beside a text is kept through three things: hidden parts, tools opening on the
    /// other side, and saving and showing again. Closing the text must still lead back to the
    /// framing without it.
    /// </summary>
    [Fact]
    public void What_is_left_of_a_body_stays_in_its_place_beside_a_text_when_tools_open_and_in_a_saved_view()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (ui, alone) = (UiSystem.Of(body.World), Eye.Framing);
        var text = new UiComponent { Size = ui.Size * new Vector2(0.45f, 1), Blocks = true, Leaves = 0 };
        ui.Pages.AddChild(text);
        Wait();
        var beside = Eye.Framing;
        // Makes sure that the text has moved the body, since the later comparisons would prove
        // little if both framings were the same.
        Assert.NotEqual(alone, beside);

        body.View.SetModelsVisible(["Arm", "Leg", "Head_1"], false);
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.1f, 1), X = ui.Size.X * 0.9f, Blocks = true, Leaves = 0 });
        Wait();
        // Only two parts are left, and the tools take another tenth of the width. A fresh fit
        // could place them differently, so equality shows that no new fit was made.
        Assert.Equal(beside, Eye.Framing);

        var saved = allMarkCompress.Parse(Json.Write(body.View.SaveShot()))!;
        Fit.Show(body.View.ModelOperatorHandle!.newEntita.Transform, saved.Seen);
        Wait();
        Assert.Equal(beside, Eye.Framing);
        text.Dispose();
        Wait();
        Assert.Equal(alone, Eye.Framing);
    }

    /// <summary>
    /// The text opens right after the pose, and the tool panel 4 frames later. The body must end
    /// where it does when the same text opens after all has settled.
    /// </summary>
    [Fact]
    public void A_text_that_opens_before_all_panels_have_come_moves_the_body_as_one_that_opens_later()
    {
        Fit.Enabled = true;
        var ui = UiSystem.Of(body.World);
        body.View.SetModelsVisible(["Arm", "Leg", "Head_1", "Head_2"], false);
        body.View.ShowPose(body.View.GetCameraParam());
        var text = OpenText();
        body.Scenes.Viewer.Frames(4);
        // The panel covers the width from 0.7 on and the text from 0.65 on, so the panel lies
        // wholly behind the text and must not add to the shift.
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.3f, 1), X = ui.Size.X * 0.7f, Blocks = true });
        Wait();
        var early = Eye.Framing;
        text.Dispose();
        Wait();
        OpenText();
        Wait();
        Assert.Equal(early.Way.X, Eye.Framing.Way.X, 0.001f);

        UiComponent OpenText()
        {
            var opened = new UiComponent { Size = ui.Size * new Vector2(0.35f, 1), X = ui.Size.X * 0.65f, Blocks = true, Leaves = 0 };
            ui.Pages.AddChild(opened);
            return opened;
        }
    }

    /// <summary>
    /// The body was fitted with all its parts and some were hidden later. Coming back to the first
    /// window must bring the old framing, not a new fit around what is left.
    /// </summary>
    [Fact]
    public void A_body_stands_as_before_beside_a_text_when_its_window_comes_back_though_parts_were_hidden_since()
    {
        Fit.Enabled = true;
        var ui = UiSystem.Of(body.World);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.45f, 1), Blocks = true, Leaves = 0 });
        Wait();
        body.View.SetModelsVisible(["Arm", "Leg"], false);
        Wait();
        var before = Eye.Framing;
        TurnThereAndBack();

        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// As long as HasCursor is set the text leaves the framing alone. Clearing it moves the body
    /// without the text being opened again, so the fit has to notice the flag itself.
    /// </summary>
    [Fact]
    public void A_text_moves_the_body_aside_only_when_no_cursor_points_at_it()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (ui, alone) = (UiSystem.Of(body.World), Eye.Framing);
        Fit.HasCursor = true;
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.45f, 1), Blocks = true, Leaves = 0 });
        Wait();
        Assert.Equal(alone, Eye.Framing);
        Fit.HasCursor = false;
        Wait();
        Assert.NotEqual(alone, Eye.Framing);
    }

    /// <summary>
    /// The pose is shown again while the bar is away, so the body is fitted without it. When the
    /// bar returns, the first framing must come back exactly.
    /// </summary>
    [Fact]
    public void A_bar_that_a_reset_puts_away_for_a_moment_has_its_room_again()
    {
        Fit.Enabled = true;
        var ui = UiSystem.Of(body.World);
        var bar = new UiComponent { Size = ui.Size * new Vector2(1, 0.4f), Y = ui.Size.Y * 0.6f, Blocks = true };
        ui.Pages.AddChild(bar);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var before = Eye.Framing;
        bar.Visible = false;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        Assert.NotEqual(before, Eye.Framing);
        bar.Visible = true;
        Wait();
        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// One pivot is shown twice among panels of different height. The second showing sets the room
    /// that counts from then on, and a remembered first one must not come back when the text grows.
    /// </summary>
    [Fact]
    public void A_body_that_the_next_view_shows_among_fewer_panels_stays_when_a_text_grows_there()
    {
        Fit.Enabled = true;
        body.Scenes.Scenes.RemoveAllScene();
        var ui = UiSystem.Of(body.World);
        var text = new UiComponent { Size = ui.Size * new Vector2(1, 0.5f), Y = ui.Size.Y * 0.5f, Blocks = true };
        ui.Pages.AddChild(text);
        // This body is built by hand and belongs to no scene, so the fit has only the pivot that
        // Show hands it to go by.
        var pivot = new Entity(body.World, "Body").Transform;
        pivot.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        new Entity(body.World, "Part", pivot.Entity).AddComponent(new MeshDrawing { Mesh = MeshShapes.Ball(1.5f, 8) });
        var framings = new List<Framing>();
        foreach (var height in new[] { 0.5f, 0.2f })
        {
            text.Height = ui.Size.Y * height;
            text.Y = ui.Size.Y - text.Height;
            Fit.Show(pivot);
            Wait();
            framings.Add(Eye.Framing);
        }

        // Shows that the height of the text matters when a body is shown. Below, the text grows
        // from 0.2 to 0.4 of the height and must no longer matter.
        Assert.NotEqual(framings[0], framings[1]);
        text.Height = ui.Size.Y * 0.4f;
        text.Y = ui.Size.Y - text.Height;
        Wait();
        Assert.Equal(framings[1], Eye.Framing);
    }

    /// <summary>
    /// Covers both ways to fit, around a resting body and around the way of a moving one. Closing
    /// the panel doesn't move the body, and neither does a trip through another window.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_body_stands_as_before_in_its_first_window_though_a_panel_has_closed_since_it_was_fitted(bool isMoving)
    {
        Fit.Enabled = true;
        var ui = UiSystem.Of(body.World);
        var panel = new UiComponent { Size = ui.Size * new Vector2(0.4f, 1), Blocks = true };
        ui.Pages.AddChild(panel);
        if (isMoving) Fit.Show(body.View.ModelOperatorHandle!.newEntita.Transform, new Rect(-0.2f, -0.3f, 0.4f, 0.6f), null);
        else body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var before = Eye.Framing;
        panel.Visible = false;
        Wait();
        Assert.Equal(before, Eye.Framing);
        TurnThereAndBack();

        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// Each window keeps its own framing. After a turn by hand and a change of panels the test goes
    /// there, back and there again, and both framings must be met unchanged.
    /// </summary>
    [Fact]
    public void A_body_that_hands_turn_while_panels_come_and_go_stands_as_before_in_each_window()
    {
        Fit.Enabled = true;
        var ui = UiSystem.Of(body.World);
        var panel = new UiComponent { Size = ui.Size * new Vector2(0.2f, 1), Blocks = true };
        ui.Pages.AddChild(panel);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        // The window in which the hand turns the body alternates, and so does the panel: hidden in
        // the first pass, shown in the second, hidden again in the third.
        foreach (var (size, other) in new[] { ((1280, 720), (720, 1280)), ((720, 1280), (1280, 720)), ((1280, 720), (720, 1280)) })
        {
            Resize(size);
            pivot.Rotation *= Quaternion.CreateFromYawPitchRoll(0.4f, 0.2f, 0);
            panel.Visible = !panel.Visible;
            Wait();
            var before = Eye.Framing;
            Resize(other);
            var there = Eye.Framing;
            Resize(size);
            Assert.Equal(before, Eye.Framing);
            Resize(other);
            Assert.Equal(there, Eye.Framing);
        }

        void Resize((int Width, int Height) size)
        {
            body.World.Screen.Resize(size.Width, size.Height);
            Wait();
        }
    }

    /// <summary>
    /// In the window where a part is pulled the picture stays still under the hand. In other
    /// windows the pulled part has to be within the edges, and the first window then shows its old
    /// framing again.
    /// </summary>
    [Fact]
    public void A_part_that_was_pulled_aside_is_in_every_window()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (before, part) = (Eye.Framing, body.View.GetModelByName("Rib")!);
        // The homes are noted before the part is moved. Noted afterwards, the new place would
        // count as the home and the part as not pulled at all.
        body.View.Pull!.NoteHomes([part]);
        part.Transform.LocalPosition += new Vector3(0, 0.3f, 0);
        Wait();
        Assert.Equal(before, Eye.Framing);
        // The first size is much lower and the second much narrower, so the raised part is tested
        // against the upper edge and the sides. The last size leads back for the final comparison.
        foreach (var (width, height) in new[] { (1280, 400), (600, 900), (1280, 720) })
        {
            body.World.Screen.Resize(width, height);
            Wait();
            var (from, to) = Around("Rib");
            Assert.True(from.X >= 0 && from.Y >= 0 && to.X <= width && to.Y <= height, $"{width}: {from} {to}");
        }

        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// KeepInSight names only one part, yet the pixels of the whole body are checked. Nothing else
    /// is hidden or highlighted, so keeping that part in sight must not push the others under the
    /// text.
    /// </summary>
    [Fact]
    public void All_that_is_isolated_is_seen_above_the_text_about_one_part_of_it()
    {
        Fit.Enabled = true;
        var (ui, pivot) = (UiSystem.Of(body.World), body.View.ModelOperatorHandle!.newEntita.Transform);
        // A quarter turn lays the body on its side, and FitGrown has it fitted anew in that
        // position.
        pivot.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        Fit.FitGrown(pivot);
        Wait();
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(1, 0.5f), Y = ui.Size.Y / 2, Blocks = true, Leaves = 0 });
        RoomFit.KeepInSight(body.View.GetModelByName("Leg")!.Entity);
        Wait();
        var (from, to) = Around("Arm", "Head_2");
        Assert.True(from.Y >= body.World.Screen.Height / 2f && to.Y <= body.World.Screen.Height, $"{from} {to}");
    }

    /// <summary>
    /// A hidden part still has a place. Asking for it to stay in sight once it is hidden must give
    /// the same framing as while it was seen.
    /// </summary>
    [Fact]
    public void The_place_of_a_part_that_was_hidden_while_selected_is_above_its_text()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (ui, leg, before) = (UiSystem.Of(body.World), body.View.GetModelByName("Leg")!, Eye.Framing);
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(1, 0.5f), Y = ui.Size.Y / 2, Blocks = true, Leaves = 0 });
        leg.ApplyModel(ModelOperaType.Highlight);
        RoomFit.KeepInSight(leg.Entity);
        Wait();
        var seen = Eye.Framing;
        Assert.NotEqual(before, seen);
        body.View.SetModelsVisible(["Leg"], false);
        RoomFit.KeepInSight(leg.Entity);
        Wait();
        Assert.Equal(seen, Eye.Framing);
    }

    /// <summary>
    /// The text covers the right 45 percent, and the target brings the part towards the middle. The
    /// framing that results has to return after a trip through a tall window.
    /// </summary>
    [Fact]
    public void A_part_that_comes_to_the_middle_is_seen_beside_a_panel_there_and_again_when_the_window_comes_back()
    {
        Fit.Enabled = true;
        var (ui, leg) = (UiSystem.Of(body.World), body.View.GetModelByName("Leg")!.Entity);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        ui.Pages.AddChild(new UiComponent { Size = ui.Size * new Vector2(0.45f, 1), X = ui.Size.X * 0.55f, Blocks = true, Leaves = 0 });
        RoomFit.KeepInSight(leg);
        body.View.SetTarget(leg);
        Wait();
        var before = Eye.Framing;
        TurnThereAndBack();

        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// Names take their room through a limit and not through a panel. Setting it moves the body to
    /// the left of it, and null gives the first framing back.
    /// </summary>
    [Fact]
    public void A_body_makes_way_for_names_as_long_as_they_stand_there()
    {
        Fit.Enabled = true;
        body.View.SetModelsVisible(["Arm", "Leg", "Head_1", "Head_2"], false);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var (before, ui) = (Eye.Framing, UiSystem.Of(body.World));
        Fit.NamesAtRight = ui.Size.X * 0.6f;
        Wait();
        var (from, to) = Around("Rib");
        // The limit is 0.6 of the width, which is 768 pixels in a window 1280 wide. One pixel is
        // allowed on either side for rounding.
        Assert.True(from.X >= Free.X - 1 && to.X <= body.World.Screen.Width * 0.6f + 1, $"{from} {to}");
        Fit.NamesAtRight = null;
        Wait();
        Assert.Equal(before, Eye.Framing);
    }

    /// <summary>
    /// The expected framing is taken first, in the second window with nothing open. The body then
    /// gets there with a card open that closes afterwards, and must arrive at nearly the same
    /// picture.
    /// </summary>
    [Fact]
    public void In_another_window_the_body_stands_as_if_nothing_had_been_open_beside_it()
    {
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        var ui = UiSystem.Of(body.World);
        body.World.Screen.Resize(1000, 760);
        Wait();
        var expected = Eye.Framing;
        body.World.Screen.Resize(1280, 720);
        Wait();
        var card = new UiComponent { Size = ui.Size * new Vector2(0.4f, 1), Blocks = true, Leaves = 0 };
        ui.Pages.AddChild(card);
        Wait();
        body.World.Screen.Resize(1000, 760);
        Wait();
        card.Dispose();
        Wait();
        Assert.Equal(expected.Size, Eye.Framing.Size, 0.01f);
        Assert.Equal(expected.Way.X, Eye.Framing.Way.X, 0.01f);
    }

    /// <summary>
    /// Tools at the left count as part of the room and a text at the right doesn't. The text may
    /// come and go in both windows without moving the body.
    /// </summary>
    [Fact]
    public void Tools_that_were_away_while_the_window_changed_move_the_body_when_they_are_back_and_a_text_that_opens_never_does()
    {
        var ui = UiSystem.Of(body.World);
        var tools = new UiComponent { Size = ui.Size * new Vector2(0.3f, 1), Blocks = true };
        var text = new UiComponent { Size = ui.Size * new Vector2(0.2f, 1), X = ui.Size.X * 0.8f, Blocks = true, Visible = false };
        ui.Pages.AddChild(tools);
        ui.Pages.AddChild(text);
        Fit.Enabled = true;
        body.View.ShowPose(body.View.GetCameraParam());
        foreach (var (width, height) in new[] { (1280, 720), (1200, 720) })
        {
            body.World.Screen.Resize(width, height);
            Wait();
            var before = Eye.Framing;
            text.Visible = true;
            Wait();
            Assert.Equal(before, Eye.Framing);
            text.Visible = false;
            Wait();
        }

        // Measured in the window 1200 wide with the tools there. The rest of the test reaches that
        // window without them and must come back to this value once they show.
        var expected = Eye.Framing;
        body.World.Screen.Resize(1280, 720);
        Wait();
        tools.Visible = false;
        Wait();
        body.World.Screen.Resize(1200, 720);
        Wait();
        // Proves that the missing tools did change the place. Otherwise the last comparison would
        // hold even if their return did nothing.
        Assert.NotEqual(expected.Way.X, Eye.Framing.Way.X, 0.01f);
        tools.Visible = true;
        Wait();
        Assert.Equal(expected.Way.X, Eye.Framing.Way.X, 0.001f);
    }

    /// <summary>
    /// Opens the scene twice, with the bar reported as loaded at once and then only after the body
    /// has settled. Both must end at one framing.
    /// </summary>
    [Fact]
    public void A_bar_that_comes_long_after_the_body_stands_still_gets_its_room()
    {
        // The function has to be registered before the scenes are opened, since they look for it
        // among their functions.
        SceneFeatures.Current.AddFunction((view, line) => new RightMenu3D(view, line.Id));
        Fit.Enabled = true;
        var framings = new List<Framing>();
        foreach (var isLate in new[] { false, true })
        {
            body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
            body.View.ShowPose(body.View.GetCameraParam());
            var bar = body.View.Functions.OfType<RightMenu3D>().Single();
            if (isLate) Wait();
            bar.Come();
            Wait();
            framings.Add(Eye.Framing);
        }

        // Two framings that were never set would also be equal, so the first is checked to be a
        // real one.
        Assert.NotEqual(Framing.None, framings[0]);
        Assert.Equal(framings[0], framings[1]);
    }

    /// <summary>
    /// The visible picture runs from -0.5 to 0.5. The whole way has to lie in it and take more than
    /// half of its height, and the head must be either wholly in or wholly out.
    /// </summary>
    [Fact]
    public void A_moving_body_is_shown_by_its_way_and_never_cut_at_the_head()
    {
        Fit.Enabled = true;
        var pivot = body.View.ModelOperatorHandle!.newEntita.Transform;
        var head = new Rect(-0.05f, 0.3f, 0.1f, 0.1f);
        // The first way would end above the jaw, the second at the neck, the third far below.
        foreach (var (way, isWhole) in new[] { (new Rect(-0.1f, 0.05f, 0.2f, 0.3f), true), (new Rect(-0.1f, -0.1f, 0.2f, 0.385f), true), (new Rect(-0.1f, -0.4f, 0.2f, 0.2f), false) })
        {
            Fit.Show(pivot, way, head);
            Wait();
            var (all, seen) = (Eye.Framing.Apply(way), Eye.Framing.Apply(head));
            Assert.True(all.Y >= -0.5f && all.Top <= 0.5f && all.Height > 0.5f, $"{all}");
            // Taken in means that the top of the head is at 0.5 or below. Left out means that even
            // its lower edge is at 0.5 or above.
            Assert.True(isWhole ? seen.Top <= 0.5f : seen.Y >= 0.5f, $"{seen}");
        }
    }

    /// <summary>Until the picture has arrived.</summary>
    [Fact]
    public void A_body_that_comes_in_place_of_a_page_does_not_come_out_of_the_one_that_the_page_has_covered()
    {
        Fit.Enabled = true;
        // Another pose, which is seen enlarged.
        body.View.ShowPose("""{"parent_pos":{"x":0.1,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":60,"z":0},"parent_scale":{"x":0.4,"y":0.4,"z":0.4},"child_pos":{"x":0,"y":0,"z":-4.5}}""");
        Wait();
        // A set keeps equal framings once, so it collects the distinct pictures that are seen. It
        // starts with the old body's enlarged one.
        var framings = new HashSet<Framing> { Eye.Framing };
        var page = new ViewScene(new SceneRecipe("Page", []), "PAGE", "TEST");
        body.Scenes.Scenes.AddScene(page, AddScentType.Overlay);
        Wait();
        body.Scenes.Scenes.RemoveAllScene();
        body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        // Looks at each frame separately, because a movement out of the old picture would be over
        // after a long wait. Travel must stay the identity throughout.
        for (var frame = 0; frame < 20; frame++)
        {
            body.Scenes.Viewer.Frames(1);
            Assert.Equal(Matrix4x4.Identity, Eye.Travel);
            framings.Add(Eye.Framing);
        }

        // One framing belongs to the old body and one to the new. A third would be a step between
        // them or an unfitted picture that showed for a frame.
        Assert.Equal(2, framings.Count);
    }

    /// <summary>
    /// The body is shown while a page lies over it and a panel stands open, and both then go. The
    /// fitting must equal that of a pose shown afterwards, so the panel may leave no trace in it.
    /// </summary>
    [Fact]
    public void A_body_that_comes_below_a_page_is_fitted_among_its_own_panels()
    {
        Fit.Enabled = true;
        var (pivot, ui) = (body.View.ModelOperatorHandle!.newEntita.Transform, UiSystem.Of(body.World));
        var page = new ViewScene(new SceneRecipe("Page", []), "PAGE", "TEST");
        body.Scenes.Scenes.AddScene(page, AddScentType.Overlay, delayTime: 100);
        var panel = new UiComponent { Size = ui.Size * new Vector2(0.4f, 1), Blocks = true };
        ui.Pages.AddChild(panel);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        panel.Dispose();
        body.Scenes.Scenes.RemoveSceneInBackGround(page);
        Wait();
        var fit = Fit.FittingOf(pivot);
        body.View.ShowPose(body.View.GetCameraParam());
        Wait();
        Assert.Equal(Fit.FittingOf(pivot), fit);
    }

    /// <summary>
    /// Runs 70 frames at once, which the tests take as enough for movements, routines and fits to
    /// end. A framing read earlier may still be on its way.
    /// </summary>
    private void Wait() => body.Scenes.Viewer.Frames(70);

    /// <summary>
    /// Ends at 1280 by 720, so it only leads back when the caller began in a window of that size.
    /// </summary>
    private void TurnThereAndBack()
    {
        foreach (var (width, height) in new[] { (720, 1280), (1280, 720) })
        {
            body.World.Screen.Resize(width, height);
            Wait();
        }
    }

    /// <summary>
    /// The larger of the two filled shares counts, as the tighter side limits the size. For a share
    /// of 0.4 the result may lie between 0.3 and 0.41, for 1 between 0.75 and 1.01.
    /// </summary>
    private void AssertFills(float share, params string[] parts)
    {
        var ((from, to), free) = (Around(parts), Free);
        var filled = MathF.Max((to.X - from.X) / free.Width, (to.Y - from.Y) / free.Height);
        Assert.InRange(filled, share * 0.75f, share + 0.01f);
        AssertInMiddle(parts);
    }

    /// <summary>
    /// The middle of the parts may be off by a tenth of the free width and a twentieth of its
    /// height. In a room of 1000 by 700 pixels that is 100 sideways and 35 up or down.
    /// </summary>
    private void AssertInMiddle(params string[] parts)
    {
        var ((from, to), free) = (Around(parts), Free);
        Assert.InRange((from.X + to.X) / 2, free.X + free.Width * (0.5f - 2 * Far), free.X + free.Width * (0.5f + 2 * Far));
        Assert.InRange((from.Y + to.Y) / 2, free.Y + free.Height * (0.5f - Far), free.Y + free.Height * (0.5f + Far));
    }

    /// <summary>
    /// Puts each corner point of the meshes through the camera and takes the box around them, in
    /// pixels. This follows the true outline at any rotation, and parts are measured without asking
    /// whether they are visible.
    /// </summary>
    private (Vector2 From, Vector2 To) Around(params string[] parts)
    {
        var all = Bounds.Empty;
        foreach (var part in parts)
        {
            var drawing = body.View.GetModelByName(part)!.Entity.Get<MeshDrawing>()!;
            foreach (var point in drawing.Mesh!.Positions) all = all.Including(Eye.WorldToScreen(drawing.Transform.ToWorld(point)));
        }

        return (all.Min.AsVector2(), all.Max.AsVector2());
    }

    /// <summary>A bar over the lower third, in a scene that shows its panels only when the last of them has loaded.</summary>
    private sealed class RightMenu3D(BaseModelView view, FunctionID id) : BaseModelFunction(view, id, true)
    {
        /// <summary>
        /// Set in UiInstance and reported as loaded in Come. Until then the scene has one component
        /// that it still waits for.
        /// </summary>
        private UniversalUIComponent? late;

        public override void Init()
        {
        }

        /// <summary>
        /// Adds the bar at once, from 0.67 of the height down, and then registers a second, empty
        /// component. That one keeps the loading open although the bar already exists.
        /// </summary>
        public override void UiInstance(bool isHorizontal)
        {
            var bar = UiManager.CreateGcomponentAgent(this, "PageManager", "Page", true, UIDisplayArea.Null, 0, AnchorPoint.Null);
            bar.TargetPanel.AddChild(new UiComponent { Size = bar.TargetPanel.Size * new Vector2(1, 0.33f), Y = bar.TargetPanel.Size.Y * 0.67f, Blocks = true });
            late = new UIGcomponentAgent(new UiComponent(), UiManager, this, false, UIDisplayArea.Null).UniversalPanel;
            UiManager.InitFunctionComponentDic(this, late);
        }

        /// <summary>
        /// Needs UiInstance to have run, as it passes on the component made there. Reporting it
        /// comes first, so the state after loading is entered with nothing outstanding from this
        /// function.
        /// </summary>
        public void Come()
        {
            UiManager.FunctionLoadedComponentDic(this, late!);
            EnterState(FunctionState.UIInstanceAfter);
        }
    }
}
