/*
 * Plays mouse, touch and keyboard input against a live UiSystem and checks what the interface
 * makes of it: who owns a press, when a tip comes, how clicks, drags and typed text arrive. A test
 * writes its page as inline XML through UiFixture.Show, puts input into ui.World.Input and runs
 * frames to have it handled. Points are in design units, two to a screen pixel, so touches have to
 * be turned into pixels first. xUnit builds a new instance for every test, so no two tests share a
 * fixture, its world or its temporary folder.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly UiFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void Containers_let_pointers_through_to_the_body_and_controls_dont()
    {
        var page = ui.Show("""
            <box><row name="bar" w="400" h="100"><button name="button" style="tool" title="画笔"/></row>
              <column name="panel" style="panel" x="1000" w="200" h="200"/>
              <text name="text" y="500" text="肌肉"/></box>
            """);
        // (300, 50) lies inside the row, which is 400 by 100, but beside its button, so the
        // pointer isn't taken and no object is found.
        Assert.Equal((false, null), Under(new Vector2(300f, 50f)));
        // A text is found under the pointer and still leaves the pointer to the body.
        Assert.Equal((false, page.GetChild("text")), Under(new Vector2(20f, 510f)));
        Assert.True(Under(new Vector2(56f, 50f)).Taken);
        // The column has no control in it, yet with its panel style it takes the pointer.
        Assert.True(Under(new Vector2(1100f, 100f)).Taken);
        ui.Ui.Pages.Touchable = false;
        Assert.False(Under(new Vector2(56f, 50f)).Taken);
    }

    [Fact]
    public void A_press_belongs_to_whom_it_began_with()
    {
        var button = ui.Show("<box><button name='button' w='100' h='100'/></box>").GetChild("button")!;
        // The press starts outside the 100 by 100 button, so it stays the body's even when the
        // pointer comes over the button with the mouse still down.
        ui.MoveTo(new Vector2(500f, 500f));
        ui.World.Input.MouseDown(MouseButton.Left);
        ui.Frames();
        ui.MoveTo(button);
        Assert.False(ui.Ui.Pointers.IsOverUi());
        ui.World.Input.MouseUp(MouseButton.Left);
        ui.Frames(2);
        // Once the press is over, the button is found without a further move of the mouse.
        Assert.Same(button, ui.Ui.Pointers.ControlUnder());
    }

    [Fact]
    public void A_tip_comes_only_where_somebody_has_moved_the_mouse_to()
    {
        var page = ui.Show("<box><button name='result' w='100' h='100'/><button name='hide' tip='藏起所选' w='100' h='100' visible='false'/></box>");
        var (result, hide) = (page.GetChild("result")!, page.GetChild("hide")!);
        // Both buttons lie at the top left, so after the swap the tipped one is under a mouse that
        // still rests at (50, 50) from the click.
        ui.Click(result);
        (result.Visible, hide.Visible) = (false, true);
        Assert.False(IsTold());
        // The hand on the mouse isn't quite still.
        ui.MoveTo(new Vector2(54f, 52f));
        Assert.False(IsTold());
        // From (50, 50) this is 30 units across and 10 down, which counts as a move; the 4 and 2
        // before didn't.
        ui.MoveTo(new Vector2(80f, 60f));
        Assert.True(IsTold());

        // Without a click too, as when a key has opened something.
        hide.Visible = false;
        Assert.False(IsTold());
        hide.Visible = true;
        Assert.False(IsTold());
        ui.MoveTo(new Vector2(500f, 500f));
        ui.MoveTo(hide);
        Assert.True(IsTold());

        bool IsTold()
        {
            // Ninety frames are one and a half seconds, enough for a tip that is due. Asking
            // therefore also lets time pass for the steps that follow.
            ui.Frames(90);
            return ui.Ui.Above.ChildCount > 0;
        }
    }

    [Fact]
    public void A_toggle_has_turned_before_its_listener_runs_and_equal_listeners_run_once()
    {
        var button = (UiButton)ui.Show("<box><button name='button' style='tool' kind='toggle'/></box>").GetChild("button")!;
        var seen = new List<bool>();
        void Listener() => seen.Add(button.Selected);
        button.OnClick.Add(Listener);
        // The two delegates made from the same local function compare equal, so two clicks leave
        // two entries and not four.
        button.OnClick.Add(Listener);
        ui.Click(button);
        ui.Click(button);
        Assert.Equal([true, false], seen);
        button.Enabled = false;
        ui.Click(button);
        button.Enabled = true;
        button.ClearListeners();
        ui.Click(button);
        // Neither the click on the disabled button nor the one after ClearListeners has added an
        // entry.
        Assert.Equal(2, seen.Count);
    }

    [Fact]
    public void A_double_click_does_what_a_single_one_does()
    {
        var page = ui.Show("""
            <box><button name="record" w="200" h="100"/><button name="stop" w="200" h="100" visible="false"/>
              <button name="pen" kind="toggle" x="300" w="100" h="100"/><button name="undo" repeats="true" x="500" w="100" h="100"/>
              <box name="panel" x="700" w="300" h="300" blocks="true"><button name="close" w="100" h="100"/></box></box>
            """);
        var (record, stop, panel) = (Named("record"), Named("stop"), page.GetChild("panel")!);
        var (stops, undone) = (0, 0);
        // The two buttons share one place, so the second press of a double click on the first
        // falls where the other has just appeared.
        record.OnClick.Add(() => (record.Visible, stop.Visible) = (false, true));
        stop.OnClick.Add(() => stops++);
        Named("undo").OnClick.Add(() => undone++);
        Named("panel/close").OnClick.Add(() => panel.Visible = false);

        DoubleClick("record");
        Assert.Equal(0, stops);
        // UiFixture.Click runs frames until the pointers take a click at this place again, so this
        // one counts.
        ui.Click(stop);
        Assert.Equal(1, stops);

        DoubleClick("pen");
        // Two turns would have left the toggle unselected, so the second click was dropped.
        Assert.True(Named("pen").Selected);
        DoubleClick("undo");
        // With repeats="true" the button takes both clicks of the pair.
        Assert.Equal(2, undone);

        ui.Click(Named("panel/close"));
        ui.World.Input.MouseDown(MouseButton.Left);
        ui.Frames();
        // The panel is hidden by now and nothing else lies here, yet the press right after the
        // click still belongs to the interface. Otherwise it would hit the body behind.
        Assert.True(ui.Ui.Pointers.IsOverUi(), "The second press went through to the body.");
        ui.World.Input.MouseUp(MouseButton.Left);
        // Half a second later the place is the body's again.
        ui.Frames(30);
        Assert.False(ui.Ui.Pointers.IsOverUi());

        UiButton Named(string name) => page.Find<UiButton>(name)!;
        void DoubleClick(string name)
        {
            ui.Click(Named(name));
            // This press skips the waiting that UiFixture.Click does, so it comes two frames after
            // the first release.
            ui.World.Input.MouseDown(MouseButton.Left);
            ui.Frames();
            ui.World.Input.MouseUp(MouseButton.Left);
            ui.Frames(2);
        }
    }

    [Fact]
    public void Who_clicks_again_before_the_picture_has_changed_means_the_first_click()
    {
        var pen = (UiButton)ui.Show("<box><button name='pen' kind='toggle' w='100' h='100'/></box>").GetChild("pen")!;
        ui.MoveTo(pen);
        // The machine halts for three seconds while somebody clicks twice.
        foreach (var time in new[] { 1.0, 2.5 })
        {
            // No frame runs between the clicks, so both are handled together, though their told
            // times are 1.5 seconds apart. Going by the times alone, the second would look like a
            // click of its own.
            ui.World.Input.ToldTime = time;
            ui.World.Input.MouseDown(MouseButton.Left);
            ui.World.Input.MouseUp(MouseButton.Left);
        }

        ui.World.Input.ToldTime = null;
        ui.World.Clock.Advance(3);
        ui.Frames(5);
        // One turn leaves the toggle selected, two would have turned it back.
        Assert.True(pen.Selected);
    }

    [Fact]
    public void A_drag_scrolls_the_list_and_clicks_nothing()
    {
        var list = (UiList)ui.Show("<box><list name='list' scroll='down' w='300' h='400'><item><button style='listrow'/></item></list></box>").GetChild("list")!;
        object? clicked = null;
        list.OnClickItem.Add(happened => clicked = happened.Data);
        list.ItemCount = 30;
        ui.Frames();
        ui.MoveTo(new Vector2(150f, 300f));
        ui.World.Input.MouseDown(MouseButton.Left);
        ui.Frames();
        ui.MoveTo(new Vector2(150f, 200f));
        ui.World.Input.MouseUp(MouseButton.Left);
        ui.Frames(2);
        // The pointer went up by 100 units, from 300 to 200; the check leaves one unit of room.
        Assert.True(list.Scroller!.Position.Y >= 99f);
        Assert.Null(clicked);
        // The last of the 30 rows has to be scrolled into view before the mouse can reach it.
        list.Scroller.PercentDown = 1f;
        ui.Frames();
        ui.Click(list.GetChildAt(29));
        Assert.Same(list.GetChildAt(29), clicked);
        Assert.Equal(29, list.SelectedIndex);
    }

    [Fact]
    public void Fingers_that_are_let_go_have_changed_nothing()
    {
        var page = ui.Show("<box><button name='button' w='200' h='200'/><slider name='slider' x='400' w='400'/></box>");
        var (slider, changes) = ((UiSlider)page.GetChild("slider")!, new List<string>());
        page.GetChild("button")!.OnClick.Add(() => changes.Add("click"));
        slider.OnRelease.Add(release => changes.Add($"{slider.Value} {release.IsCancelled}"));
        slider.Value = 20;
        // Touches are given in screen pixels, so the design points are converted. The second lies
        // at the middle of the slider, which runs from 400 to 800, hence the value 50 below.
        Vector2[] places = [ui.Ui.ToScreen(new Vector2(100f, 100f)), ui.Ui.ToScreen(new Vector2(600f, 44f))];
        foreach (var (id, place) in places.Index()) ui.World.Input.TouchDown(id, place);
        ui.Frames();
        Assert.Equal(50, slider.Value);
        // The fingers are let go before they are lifted, so the TouchUp calls that follow must
        // neither click the button nor release the slider a second time.
        ui.Ui.Pointers.LetGo();
        foreach (var (id, place) in places.Index()) ui.World.Input.TouchUp(id, place);
        ui.Frames(2);
        // The slider is back at 20 when its listener runs, and the release says that it was
        // cancelled.
        Assert.Equal(["20 True"], changes);
    }

    [Fact]
    public void Drags_tell_start_way_and_end()
    {
        var shape = ui.Show("<box><shape name='shape' w='100' h='100' fill='accent'/></box>").GetChild("shape")!;
        var told = new List<string>();
        var way = Vector2.Zero;
        shape.OnDragStart.Add(() => told.Add("start"));
        // The movements are summed, so any stretch lost before the drag was recognised would show:
        // from (50, 50) to (250, 90) is (200, 40).
        shape.OnDragMove.Add(happened => way += happened.Movement);
        shape.OnDragEnd.Add(() => told.Add("end"));
        ui.MoveTo(shape);
        ui.World.Input.MouseDown(MouseButton.Left);
        ui.Frames();
        ui.MoveTo(new Vector2(150f, 50f));
        ui.MoveTo(new Vector2(250f, 90f));
        ui.World.Input.MouseUp(MouseButton.Left);
        ui.Frames(2);
        Assert.Equal(["start", "end"], told);
        Assert.Equal(new Vector2(200f, 40f), way);
    }

    [Fact]
    public void Chinese_is_composed_typed_and_edited()
    {
        var field = (UiInput)ui.Show("<box><input name='field' style='field' w='400'/></box>").GetChild("field")!;
        var submitted = "";
        field.OnSubmit.Add(happened => submitted = (string)happened.Data!);
        ui.Click(field);
        Assert.NotNull(ui.World.Input.TextArea);
        ui.World.Input.Compose("gu");
        ui.Frames();
        // What is still being composed isn't part of the text.
        Assert.Equal("", field.Text);
        ui.World.Input.Type("股骨x");
        ui.Frames();
        // Backspace takes the x, Home goes to the front, Delete takes the first character there,
        // and Enter submits the one that is left.
        foreach (var key in new[] { Key.Backspace, Key.Home, Key.Delete, Key.Enter })
        {
            ui.World.Input.KeyDown(key);
            ui.World.Input.KeyUp(key);
            ui.Frames(3);
        }

        Assert.Equal(("骨", "骨"), (field.Text, submitted));
        ui.MoveTo(new Vector2(900f, 900f));
        ui.World.Input.MouseDown(MouseButton.Left);
        ui.Frames(2);
        // A press outside the field ends the typing, so there is no text area any more.
        Assert.Null(ui.World.Input.TextArea);
    }

    [Fact]
    public void A_tip_shows_while_the_mouse_rests_and_turns_up_at_the_lower_edge()
    {
        var button = ui.Show("<box><button name='button' tip='隐藏选中的结构' w='100' h='100' bottom='0' left='0'/></box>").GetChild("button")!;
        ui.MoveTo(button);
        Assert.Equal(0, ui.Ui.Above.ChildCount);
        // One frame after the move there is no tip yet; after a second it is there.
        ui.Frames(60);
        var tip = Assert.Single(ui.Ui.Above.Children);
        // The button sits in the lower left corner, so the tip has to stand wholly above it and
        // not run out at the left.
        Assert.True(tip.X >= 0f && tip.Y + tip.Height < button.Y, $"{tip.Position} {tip.Size}");
        ui.MoveTo(new Vector2(900f, 100f));
        ui.Frames(12);
        Assert.Equal(0, ui.Ui.Above.ChildCount);
    }

    [Fact]
    public void A_tip_covers_no_other_button()
    {
        var rows = ui.Show("""
            <column left="0" top="300">
              <row><button name="first" tip="Hides the selected structure" w="100" h="100"/></row>
              <row><button name="second" w="100" h="100"/></row>
            </column>
            """);
        ui.MoveTo(rows.Find<UiButton>("first")!);
        ui.Frames(60);
        // The rows start at y 300 with the second button below the first, so a tip ending at 300
        // or higher covers neither.
        Assert.True(Assert.Single(ui.Ui.Above.Children) is var tip && tip.Y + tip.Height <= 300, $"{tip.Position}");
    }

    private (bool Taken, UiObject? Object) Under(Vector2 point)
    {
        // Moving also runs a frame, so both answers are for the new place.
        ui.MoveTo(point);
        return (ui.Ui.Pointers.IsOverUi(), ui.Ui.Pointers.ObjectUnder());
    }
}
