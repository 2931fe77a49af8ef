/*
 * Checks through a running viewer how labels are pinned to a body, laid out, saved as a mark and
 * opened again. A test opens a label scene with OpenNew or Open, taps parts with Pin, and calls
 * Turn between pins to get a second view, because labels pinned in one pose share a view. Saving
 * goes through the dialog that the bench fills in, and Stored reads the result back from the
 * server's marks.json. The helpers look the LabelFunction up in the open view, so a scene must be
 * open before Pin, Turn or Function is called.
 */
using System.Numerics;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Marks;

public sealed class LabelTests
{
    [Fact]
    public async Task Columns_spread_evenly_and_a_new_view_begins_only_with_a_new_pose()
    {
        // The two labels share one column, a quarter of the screen left of the leftmost point, and
        // divide the height into thirds: the higher point gets 2/3, the lower 1/3.
        await using var bench = new MarksBench();
        var labels = OpenNew(bench);
        var screen = bench.Body.World.Screen.Size;
        var (high, low) = (Pin(bench, "Rib", 10), Pin(bench, "Head_1", -10));
        bench.Press(new Vector2(screen.X / 2, screen.Y * 0.8f));
        var x = Math.Min(high.PointOnScreen.X, low.PointOnScreen.X) - screen.X / 4;
        AssertNear(new Vector2(x, screen.Y * 2 / 3), high.Position);
        AssertNear(new Vector2(x, screen.Y / 3), low.Position);

        // Lines are drawn just for the view in the present pose. The third label therefore takes
        // the lines from the first two, and a press on a label's box brings its own pose and lines
        // back.
        Turn(bench);
        var third = Pin(bench, "Rib", -15);
        Assert.Equal([false, false, true], labels.Views.Labels.Select(label => label.HasLine));
        bench.Press(high.Position);
        Assert.Equal([true, true, false], labels.Views.Labels.Select(label => label.HasLine));
        bench.Press(third.Position);
        // Switching the turning mode on and off without moving the body must not count as a new
        // pose, so the two views stay two.
        foreach (var isOn in new[] { true, false, true, false }) labels.SetShiJiao(isOn);
        Assert.Equal(2, labels.Views.allMarkViews.Count);

        // Three labels and 28 more taps would make 31, but the count stops at 30. The shut button
        // then removes one, which leaves 29.
        for (var i = 0; i < 28; i++) Pin(bench, "Head_2", i % 8);
        Assert.Equal(30, labels.Views.MarkCount);
        bench.Find<UiButton>("shut").Click();
        Assert.Equal(29, labels.Views.MarkCount);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    public async Task Labels_are_pinned_on_the_picture_that_was_set_up(float size)
    {
        // Fitting, scale and the shifted leg are set before the places are measured. Opening the
        // label scene must then leave both parts where they were, within the half pixel that
        // AssertNear grants.
        await using var bench = new MarksBench();
        RoomFit.Of(bench.Body.World)!.Enabled = true;
        bench.Body.View.ModelOperatorHandle!.newEntita.Transform.LocalScale *= size;
        bench.Body.View.CurrentModelData["Leg"].Transform.LocalPosition += new Vector3(0.1f, 0, 0);
        bench.Body.Rest();
        var before = (bench.Body.Place("Rib"), bench.Body.Place("Leg"));
        OpenNew(bench);
        AssertNear(before.Item1, bench.Body.Place("Rib"));
        AssertNear(before.Item2, bench.Body.Place("Leg"));
    }

    [Fact]
    public async Task Labels_after_a_search_show_all_that_was_seen_also_in_a_narrower_window()
    {
        await using var bench = new MarksBench();
        var (world, view) = (bench.Body.World, bench.Body.View);
        RoomFit.Of(world)!.Enabled = true;
        view.GetModelByName("Leg")!.ApplyModel(ModelOperaType.Highlight);
        new CloseLook(view).Come(["Leg"], share: 0.2f);
        // The frames let the close look come to an end before the visible parts are listed; the
        // second run does the same for the narrower window.
        bench.Body.Scenes.Viewer.Frames(70);
        string[] seen = [.. view.CurrentModelData.Keys.Where(IsInWindow)];
        OpenNew(bench);
        world.Screen.Resize(500, 720);
        bench.Body.Scenes.Viewer.Frames(70);
        // The length is checked too, because TrueForAll is true for an empty list and would prove
        // nothing if no part had been in the window.
        Assert.True(seen.Length > 2 && Array.TrueForAll(seen, IsInWindow));

        // Reads the screen width at the moment of the call, so the same test measures the old
        // window before the resize and the new one after it. Only the horizontal place counts.
        bool IsInWindow(string part) => bench.Body.Place(part).X is var x && x > 0 && x < world.Screen.Width;
    }

    [Theory]
    [InlineData(30)]
    [InlineData(15)]
    [InlineData(7)]
    public async Task No_box_covers_another_although_all_are_pinned_for_one_side(int inEachPose)
    {
        // With 30 in each pose the labels share one view, with 15 they fill two, and with 7 they
        // fill five: four views of seven and a last one of two.
        await using var bench = new MarksBench();
        var labels = OpenNew(bench);
        var world = bench.Body.World;
        for (var i = 1; i <= 30; i++)
        {
            // Not by a tap, which would choose the ball of an earlier pose.
            Assert.True(world.Rays.Cast(Camera.Main(world)!.ScreenToRay(bench.Body.Place("Rib") + new Vector2(0, i % 8)), out var hit));
            labels.CreateNewMark(hit);
            if (i % inEachPose == 0) Turn(bench);
        }

        // The button's parent is the box. Its size is in page units, and the scale turns it into
        // screen pixels, the unit of the label positions.
        var size = bench.Find<UiButton>("shut").Parent!.Size * UIManager.Ui.Scale;
        var places = labels.Views.Labels.Select(label => label.Position).ToList();
        Assert.Equal(30, places.Count);
        // Two boxes overlap when their distance is below the box size in both directions. Every
        // place finds itself, so exactly one match means that no other box touches it; two labels
        // on the same spot would find two.
        Assert.All(places, place => Assert.Single(places, other => MathF.Abs(other.X - place.X) < size.X && MathF.Abs(other.Y - place.Y) < size.Y));
    }

    [Fact]
    public async Task A_mark_opens_alike_on_another_screen_and_keeps_order_and_numbers_when_it_is_edited()
    {
        await using var bench = new MarksBench();
        var (mark, boxes, points) = SaveTwoViews(bench);

        // The new screen is expected to halve each stored place, box and point alike, which shows
        // that places are kept relative to the screen and not in pixels.
        bench.Body.World.Screen.Resize(640, 360);
        var labels = Open(bench, new LabelOsmerScene(mark, LabelMode.MarkerEditMode, PPTRkeyMode.CopyPTT));
        foreach (var (place, label) in labels.Views.Labels.Index())
        {
            AssertNear(boxes[place] / 2, label.Position);
            // A point is projected in the present pose, so the label's own view has to be shown
            // before its point can be compared.
            labels.Views.Show(label.View);
            AssertNear(points[place] / 2, label.PointOnScreen);
        }

        var first = labels.Views.Labels.First();
        // The loop above ended on the last label's view. The first press brings the first label's
        // view back, and the second leads on to its text fields.
        bench.Press(first.Position);
        bench.Press(first.Position);
        foreach (var name in new[] { "一二三四五六七八九十一", "Thigh muscles" })
        {
            // The second pass proves that the first name was refused: eleven Chinese characters
            // count as 33 Latin letters, and the label still has the name of its part. The second
            // name is accepted, as the stored mark shows below.
            Assert.Equal("股骨", first.LabelName);
            (bench.Find<UiInput>("TitleInputField").Text, bench.Find<UiInput>("DescriptionInputField").Text) = (name, "text");
            bench.Find<UiButton>("BtnSave").Click();
        }
        bench.Find<UiButton>("button-Save").Click();
        Assert.True(bench.Save("title", "again"));
        // ExitLabel is let through the filter so that the test fails if it comes between or after
        // the two expected messages.
        Assert.Equal(["CloseLoading", "SaveLabel"], bench.Body.Host.Names.Where(name => name is "CloseLoading" or "ExitLabel" or "SaveLabel").TakeLast(2));

        var again = Stored(bench);
        // Saving under the same title replaces the mark, so its number and those of the views and
        // labels must come back unchanged and in the same order.
        Assert.Equal(Numbers(mark), Numbers(again));
        Assert.Equal(("Thigh muscles", "标记"), (again.markerViews[0].markerViewLabelList[0].cnName, again.btnType));
    }

    [Fact]
    public async Task Labels_that_are_saved_under_another_title_share_no_number_with_the_first()
    {
        await using var bench = new MarksBench();
        Open(bench, new LabelOsmerScene(SaveTwoViews(bench).Mark, LabelMode.MarkerEditMode, PPTRkeyMode.CopyPTT));
        bench.Find<UiButton>("button-Save").Click();
        Assert.True(bench.Save("another title", "note"));

        // Each of the two marks has two views with one label each, which gives four numbers per
        // mark and eight in all. A number carried over to the second mark would make the distinct
        // count smaller.
        List<string> numbers = [.. bench.Stored("marks.json").SelectMany(mark => mark["markerViews"]!).SelectMany(view => view["markerViewLabelList"]!.Select(label => $"{label["mvlId"]}").Append($"{view["mvNo"]}"))];
        Assert.Equal(8, numbers.Distinct().Count());
    }

    [Fact]
    public async Task A_label_keeps_the_pose_that_it_was_pinned_in_although_the_host_reset_the_body_before()
    {
        await using var bench = new MarksBench();
        OpenNew(bench);
        Turn(bench);
        Pin(bench, "Rib", 5);
        bench.Body.Send(SceneMessageCMD.Reset);
        // The expected pose is read before the tap, since arguments are evaluated from left to
        // right. The new label must get a view with the pose after the reset, not join the turned
        // view of the first label.
        Assert.Equal(bench.Body.View.GetCameraParam(), Pin(bench, "Leg", 5).View.CameraParams);
    }

    [Fact]
    public async Task A_label_stays_on_its_part_in_a_body_whose_arm_hangs_lower()
    {
        await using var bench = new MarksBench();
        OpenNew(bench);
        Turn(bench);
        var before = OnArm(Pin(bench, "Arm", 15));
        bench.Find<UiButton>("button-Save").Click();
        Assert.True(bench.Save("title", "note"));
        for (var i = 0; i < 3; i++) bench.Body.Rest();

        bench.Body.ArmsDrop = 0.05f;
        // The arm hangs lower by now, so the screen point itself has moved. What must stay equal
        // is its distance from the arm's place, which OnArm measures.
        var label = Open(bench, new LabelOsmerScene(Stored(bench), LabelMode.ShowLabelMode, PPTRkeyMode.CopyPTT)).Views.Labels.Single();
        AssertNear(before, OnArm(label));

        Vector2 OnArm(MarkLabelItem pinned) => pinned.PointOnScreen - bench.Body.Place("Arm");
    }

    [Fact]
    public async Task A_line_stays_on_its_point_when_the_picture_is_fitted_later()
    {
        await using var bench = new MarksBench();
        OpenNew(bench);
        var label = Pin(bench, "Rib", 5);
        var before = label.PointOnScreen;
        Camera.Main(bench.Body.World)!.Framing = new Framing(1.2f, new Vector2(0.1f, 0.05f));
        bench.Body.Rest();
        // Relies on the dot being the last child of the line manager. Its centre is compared,
        // hence half the size is added to its position.
        var dot = bench.Find<UiComponent>("MarkLineManager").Children[^1];
        // Makes sure that the new framing really moved the point; otherwise a dot that stayed
        // behind would pass unnoticed.
        Assert.True(Vector2.Distance(before, label.PointOnScreen) > 10);
        AssertNear(UIManager.Ui.PageFromScreen(label.PointOnScreen), dot.Position + dot.Size / 2);
    }

    [Fact]
    public async Task What_a_label_got_from_its_part_follows_the_language()
    {
        await using var bench = new MarksBench();
        // The row must be there before the label is pinned, because the label takes its texts from
        // its part. It also holds a description, so the test shows that the typed one wins over
        // it.
        SampleContent.Run(bench.Body.Databases[1], "insert into veva_submodel (sm_name, sm_ch_name, sm_en_name, sm_description) values ('Leg', 'Femur', 'Femur', 'the thigh')");
        OpenNew(bench);
        var label = Pin(bench, "Leg", 5);
        label.LabelDescription = "my own";
        bench.Press(label.Position);
        bench.Body.Scenes.Command("SetLanguage", "en");
        bench.Body.Rest();
        Assert.Equal(("Femur", "my own"), (label.LabelName, label.LabelDescription));
        Assert.Equal(("Femur", "my own"), (bench.Find<UiInput>("TitleInputField").Text, bench.Find<UiInput>("DescriptionInputField").Text));
    }

    [Fact]
    public async Task On_a_phone_the_host_chooses_the_label_and_hears_it_back()
    {
        MarkerEntity mark;
        // The desk bench is disposed before the phone bench starts, and only the mark object is
        // carried over.
        await using (var desk = new MarksBench()) mark = SaveTwoViews(desk).Mark;
        await using var bench = new MarksBench(isLandscape: false);
        var labels = Open(bench, new LabelOsmerScene(mark, LabelMode.ShowLabelMode, PPTRkeyMode.CopyPTT));
        ViewSwitch.Current.currentOsmerScene = labels.GetScene();
        var first = mark.markerViews[0].markerViewLabelList[0];
        // In this text a star follows the name of a part that is chosen. It must move from Rib to
        // Leg with the host's command and vanish when the choice is cancelled.
        Assert.Equal("Arm Leg Rib* Head_1 Head_2", bench.Body.Looks);

        bench.Body.Scenes.Command("ClickMarkerOnV", first.mvlId!);
        Assert.Equal("Arm Leg* Rib Head_1 Head_2", bench.Body.Looks);
        Assert.Equal(first.mvlId, (string?)bench.Body.Host.Messages[^1]["data"]!["ClickMark"]);

        // The host has closed its card; the ball must answer to the next tap.
        bench.Body.View.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.Label, SceneMessageCMD.CancelSelect);
        Assert.Equal("Arm Leg Rib Head_1 Head_2", bench.Body.Looks);

        MarkerEntity? made = null;
        new BaseMarkerFunction(bench.Body.View, FunctionID.PPTMarkerSave, true).GetMarkerData(entity => made = entity);
        // The mark is read right after the call without waiting, so the callback has to run before
        // GetMarkerData returns.
        Assert.Equal(first.labelCameraParams, made!.markerViews[0].markerViewLabelList[0].labelCameraParams);

        bench.Body.Scenes.Command("ExitMarkerOnV");
        bench.Body.Scenes.WaitFor(() => labels.GetScene().IsLeaving);
    }

    [Fact]
    public async Task A_shown_mark_opens_again_with_the_chosen_label_and_not_at_all_once_it_is_edited()
    {
        await using var bench = new MarksBench();
        var mark = SaveTwoViews(bench).Mark;
        var labels = Open(bench, new LabelOsmerScene(mark, LabelMode.ShowLabelMode, PPTRkeyMode.CopyPTT) { FirstChosen = 0 });
        Assert.Equal((0, true), (labels.ChosenPlace, labels.Views.Labels.First().HasLine));
        Assert.NotNull(labels.GetScene().OpenAgain);

        // A tap on the ball of the chosen label leaves it chosen; only the tap near the lower
        // edge, beside the body, clears the choice and the line.
        bench.Press(labels.Views.Labels.First().PointOnScreen);
        Assert.Equal(0, labels.ChosenPlace);
        bench.Press(new Vector2(bench.Body.World.Screen.Width / 2f, 5));
        Assert.Equal((null, false), (labels.ChosenPlace, labels.Views.Labels.First().HasLine));
        bench.Find<UiButton>("button-Edit").Click();
        Assert.Null(labels.GetScene().OpenAgain);
    }

    /// <summary>
    /// Makes a stored mark with Leg and Rib, each in its own view. Points are noted right after
    /// each pin because they change with the pose; boxes are noted at the end because further
    /// labels can move them. Both lists follow the order of the labels.
    /// </summary>
    private static (MarkerEntity Mark, List<Vector2> Boxes, List<Vector2> Points) SaveTwoViews(MarksBench bench)
    {
        var labels = OpenNew(bench);
        List<Vector2> points = [Pin(bench, "Leg", 5).PointOnScreen];
        Turn(bench);
        points.Add(Pin(bench, "Rib", 5).PointOnScreen);

        // Saved in a third pose, which no view has.
        Turn(bench);
        List<Vector2> boxes = [.. labels.Views.Labels.Select(label => label.Position)];
        bench.Find<UiButton>("button-Save").Click();
        Assert.True(bench.Save("title", "note"));
        for (var i = 0; i < 3; i++) bench.Body.Rest();
        return (Stored(bench), boxes, points);
    }

    private static LabelFunction OpenNew(MarksBench bench) => Open(bench, new LabelOsmerScene("BODY", "MODELS", bench.Body.View, LabelMode.EditLabelMode));

    /// <summary>
    /// The rests give the scene time to come up; only then can the label function be found in the
    /// view.
    /// </summary>
    private static LabelFunction Open(MarksBench bench, LabelOsmerScene scene)
    {
        bench.Body.Open(scene);
        for (var i = 0; i < 3; i++) bench.Body.Rest();
        return Function(bench);
    }

    private static LabelFunction Function(MarksBench bench) => bench.Body.View.Functions.OfType<LabelFunction>().Single();

    /// <summary>
    /// Taps the given number of pixels above the part's place, or below it if negative, and returns
    /// the label that is current afterwards. The tap has to hit the body for this to be the new
    /// label.
    /// </summary>
    private static MarkLabelItem Pin(MarksBench bench, string part, float above)
    {
        bench.Press(bench.Body.Place(part) + new Vector2(0, above));
        return Function(bench).CurrentMarkLabelItem!;
    }

    /// <summary>
    /// Turns the body by the same angles from wherever it stands, so repeated calls give different
    /// poses. The turning mode must be on during the turn and off again before the next tap can
    /// pin.
    /// </summary>
    private static void Turn(MarksBench bench)
    {
        Function(bench).SetShiJiao(true);
        BodyMotion.Turn(bench.Body.View.ModelOperatorHandle!.newEntita.Transform, new Vector3(0, 0, -4.5f), 17.3f, 7.7f);
        Function(bench).SetShiJiao(false);
    }

    /// <summary>
    /// Also asserts that exactly one mark is stored, so it cannot be used after saving under a
    /// second title.
    /// </summary>
    private static MarkerEntity Stored(MarksBench bench) => new LabelDaoImpl().getMarkerEntity(Json.Write(Assert.Single(bench.Stored("marks.json"))))!;

    private static List<string> Numbers(MarkerEntity mark) =>
        [.. mark.markerViews.SelectMany(view => view.markerViewLabelList.Select(label => $"{mark.mkNo} {view.mvNo} {label.mvlId} {label.smName}"))];

    private static void AssertNear(Vector2 expected, Vector2 actual) => Assert.Equal(0, Vector2.Distance(expected, actual), 0.5f);
}
