/*
 * Exercises pages whose objects lie over one another: keys and pointers around modal boxes,
 * fading, sheets and panels that push others aside, the free room between them, and text fields. A
 * test loads markup with bench.Show, changes an object or sends input, lets bench.Frames carry it
 * through, and then reads places, states or pixels. Places are in design units with y counted
 * downward, on a page of 2048 by 1536 units. Input reaches the interface only when frames run, so
 * a check that comes before them would see the old state.
 */
using System.Numerics;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui.Tests;

public sealed class LayerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case and disposes it afterwards, so no
    /// page, focus or held key passes from one test to the next.
    /// </summary>
    private readonly UiFixture bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void The_edge_of_a_turned_shape_keeps_its_width()
    {
        // With the pivot in its middle the shape turns about (130, 104), so its centre stays there
        // whatever the angle.
        var page = bench.Show("""<box><shape name="line" left="100" top="100" w="60" h="8" pivot="0.5" edge="title"/></box>""");
        page.GetChild("line")!.Rotation = 89.5f;
        bench.Frames();
        var file = Path.GetTempFileName();
        bench.Ui.SavePicture(file, Colour.White);
        using var picture = SKBitmap.Decode(File.ReadAllBytes(file));
        File.Delete(file);
        // Row 52 of the picture cuts the shape through its centre, 104 units down at half a pixel
        // to the unit. The shape stands almost upright there, so its height of 8 units shows as
        // about 4 pixels across. The range of 2 to 6 leaves room for softened edges, but not for
        // an edge that thins out or doubles.
        Assert.InRange(Enumerable.Range(0, 130).Count(x => picture.GetPixel(x, 52) != SKColors.White), 2, 6);
    }

    [Fact]
    public void Keys_stay_in_what_is_modal_and_Enter_does_one_thing()
    {
        var page = bench.Show("""
            <column>
              <button name="behind" style="main"/>
              <column name="dialog" modal="true" visible="false"><button name="no" style="main"/><button name="yes" style="main"/></column>
            </column>
            """);
        List<string> heard = [];
        foreach (var button in page.Descendants().OfType<UiButton>()) button.OnClick.Add(() => heard.Add(button.Name));
        // Lists the keys the interface leaves to the rest of the program. A key that a button or
        // the focus has used must be missing here, which is why no Tab turns up in the expected
        // list.
        bench.World.InputReady += () => heard.AddRange(bench.World.Input.KeysPressed.Select(key => $"{key}"));
        // Moves the focus while the dialog is still hidden, so that it stands behind the dialog
        // once that is shown.
        Press(Key.Tab);
        page.GetChild("dialog")!.Visible = true;

        // The first Enter finds nothing focused within the dialog: it must not click "behind", and
        // so is heard as a plain key. Two Tabs lead to "yes", where Enter clicks and isn't heard a
        // second time as a key. One more Tab goes round to "no" instead of leaving the dialog.
        Press(Key.Enter, Key.Tab, Key.Tab, Key.Enter, Key.Tab, Key.Enter);
        Assert.Equal(["Enter", "yes", "no"], heard);
    }

    [Fact]
    public void Escape_closes_what_was_opened_last_and_nothing_behind_what_is_modal()
    {
        var page = bench.Show("""
            <column>
              <controller name="A"/><controller name="B"/>
              <button name="a" style="main" kind="toggle" page="A:1"/><box on="A:1" escape="a"/>
              <button name="b" style="main" kind="toggle" page="B:1"/><box on="B:1" escape="b"/>
              <button name="pen" style="main" kind="toggle" mode="true"/>
              <box name="dialog" modal="true"/>
            </column>
            """);
        var (a, b) = (page.Require<UiButton>("a"), page.Require<UiButton>("b"));
        // B is opened before A although its box comes later in the markup, so the order of opening
        // and the order of drawing would give different answers below.
        b.Click();
        a.Click();
        // The dialog is modal and shown from the start, so this Escape must leave both boxes open.
        Press(Key.Escape);
        Assert.Equal((true, true), (a.Selected, b.Selected));
        page.GetChild("dialog")!.Visible = false;
        Press(Key.Escape);
        Assert.Equal((false, true), (a.Selected, b.Selected));
        // A toggle with mode="true" has no box of its own, yet it counts as the thing opened last.
        // Escape first switches it off, and only the next Escape reaches B.
        page.Require<UiButton>("pen").Click();
        Press(Key.Escape);
        Assert.Equal((false, true), (page.Require<UiButton>("pen").Selected, b.Selected));
        Press(Key.Escape);
        Assert.False(b.Selected);
    }

    [Fact]
    public void What_leaves_fades_but_takes_no_pointer_and_can_come_back_at_once()
    {
        var menu = bench.Show("""<box><button name="menu" style="main" motion="below" top="200"/></box>""").GetChild("menu")!;
        // Lets the motion of the first appearance end, so that the alpha measured later belongs to
        // the leaving alone.
        bench.Frames(20);
        bench.MoveTo(menu);
        menu.Visible = false;
        // Six frames stop in the middle of the fade: the button is still drawn in part, but the
        // pointer resting on it no longer counts as over the interface.
        bench.Frames(6);
        Assert.InRange(menu.Alpha, 0.1f, 0.99f);
        Assert.False(bench.Ui.Pointers.IsOverUi());
        menu.Visible = true;
        bench.Frames(20);
        // The pointer hasn't moved since, so the button must take it again by itself. Alpha and
        // shift must also be back at their resting values, with nothing left over from the
        // broken-off fade.
        Assert.Equal((true, 1f, default), (bench.Ui.Pointers.IsOverUi(), menu.Alpha, menu.Shift));
    }

    [Fact]
    public void Columns_end_above_a_sheet_and_toasts_stand_above_it()
    {
        var page = bench.Show("""
            <box>
              <column name="tools" top="100" scroll="down" sheet="avoid"><shape h="1200"/></column>
              <box name="toast" bottom="100" h="60" sheet="avoid"/>
              <box name="sheet" style="sheet" left="0" right="0" bottom="0" h="800"/>
            </box>
            """);
        var (tools, toast) = (page.GetChild("tools")!, page.GetChild("toast")!);
        // The sheet begins at 1536 - 800 = 736, and both objects end 24 units above it, at 712.
        // The column gets shorter for this, while the toast keeps its height and moves up.
        Assert.Equal((712f, 712f), (tools.Y + tools.Height, toast.Y + toast.Height));
        page.GetChild("sheet")!.Visible = false;
        bench.Frames();
        // Without the sheet the column ends with its content, at 100 + 1200 = 1300, and the toast
        // returns to its own edge, at 1536 - 100 = 1436.
        Assert.Equal((1300f, 1436f), (tools.Y + tools.Height, toast.Y + toast.Height));
    }

    [Fact]
    public void A_column_ends_above_a_bar_that_stands_on_a_sheet()
    {
        var page = bench.Show("""
            <box>
              <column name="menu" top="100" scroll="down" sheet="avoid"><shape h="1200"/></column>
              <box name="bar" left="0" right="0" bottom="0" h="100" sheet="avoid"/>
              <box style="sheet" left="0" right="0" bottom="0" h="800"/>
            </box>
            """);
        bench.Frames(2);
        var (menu, bar) = (page.GetChild("menu")!, page.GetChild("bar")!);
        // The bar has bottom 0 and so rests right on the sheet: 736 - 100 = 636. The menu gives
        // way to the raised bar rather than to the sheet, and ends 24 units above it, at 612.
        Assert.Equal((612f, 636f), (menu.Y + menu.Height, bar.Y));
    }

    [Fact]
    public void A_bar_in_the_corner_stands_beside_a_side_panel_while_that_is_shown()
    {
        var page = bench.Show("""
            <box>
              <box name="bar" left="32" bottom="100" w="200" h="60" sheet="avoid"/>
              <box name="side" style="panel" left="0" top="0" bottom="0" w="600"/>
            </box>
            """);
        // The bar keeps its own distance of 32, now counted from the panel's right edge: 600 + 32
        // = 632.
        Assert.Equal(632f, page.GetChild("bar")!.X);
        page.GetChild("side")!.Visible = false;
        bench.Frames();
        Assert.Equal(32f, page.GetChild("bar")!.X);
    }

    [Fact]
    public void The_room_ends_at_panels_and_bars_of_the_device_and_a_place_in_it_is_found()
    {
        var page = bench.Show("""
            <box>
              <box name="side" style="panel" left="0" top="0" bottom="0" w="600"/>
              <button name="tool" style="tool" right="0" bottom="0" w="100" h="100"/>
              <box name="menu" style="panel" modal="true" left="900" top="0" bottom="0" right="0"/>
              <box name="page" style="panel" left="0" top="0" bottom="0" right="0" visible="false"/>
            </box>
            """);
        var (room, size) = (bench.Ui.Room, bench.Ui.Size);
        // The sides are given as left, top, right and bottom: the bars take 40 units at the top
        // and 20 at the bottom.
        room.Bars = new Sides(0, 40, 0, 20);
        bench.Frames();
        // The side panel takes 600 from the left and the device's bars take 60 from the height.
        // The modal menu, which covers all from 900 on, takes nothing away.
        Assert.Equal(new Rect(600, 40, size.X - 600, size.Y - 60), room.AroundMiddle());
        Assert.Equal(room.AroundMiddle(), room.Docked);
        // A place of 200 by 200 with a margin of 20 goes to the lower corner asked for. From the
        // bottom that is 20 for the bar, 20 margin and 200 of its own. On the left it starts at
        // 600 + 20, on the right it ends 20 before the tool, which gives 100 + 20 + 200 = 320.
        Assert.Equal(new Rect(620, size.Y - 240, 200, 200), room.FindPlace(new(200), new(20), isLeft: true));
        Assert.Equal(new Rect(size.X - 320, size.Y - 240, 200, 200), room.FindPlace(new(200), new(20), isLeft: false));
        page.GetChild("page")!.Visible = true;
        bench.Frames();
        // A panel over the whole page leaves no place at all, and the answer is null rather than
        // some rectangle that overlaps.
        Assert.Null(room.FindPlace(new(200), new(20), isLeft: false));
        // Bare ground may lie on panels, so a place is found even now. Only the button is avoided:
        // 100 for the tool, 20 margin and 80 of its own make 200 from the bottom.
        Assert.Equal(new Vector2(size.X - 100, size.Y - 200), room.FindBareGround(new(80), 20, isHigh: false, page.GetChild("menu")!));
    }

    [Fact]
    public void What_must_lie_somewhere_on_a_full_page_lies_over_its_list_and_over_no_button()
    {
        bench.Show("""
            <column>
              <row h="120"><button name="search" style="main" grow="1" h="120"/></row>
              <column grow="1" scroll="down"><button grow="1" h="3000"/></column>
            </column>
            """);
        // The component handed over is on no page. The search button fills the upper 120 units
        // from side to side, and the list's single button fills all the rest, so the place can
        // only be found if what scrolls in a list doesn't count as an obstacle.
        var place = bench.Ui.Room.FindBareGround(new(80), 20, isHigh: true, new UiComponent());
        Assert.True(place.Y >= 120, $"{place}");
    }

    [Fact]
    public void A_small_panel_stands_as_near_to_its_place_as_others_let_it()
    {
        var page = bench.Show("""
            <box>
              <box name="tools" style="panel" right="0" top="0" bottom="0" w="100"/>
              <button name="opener" style="tool" right="116" top="200" w="100" h="100"/>
              <box name="search" style="panel" right="100" top="0" bottom="0" w="600" visible="false"/>
              <box name="pens" near="free" style="raised" right="16" top="200" w="300" h="400"/>
            </box>
            """);
        var (pens, size) = (page.GetChild("pens")!, bench.Ui.Size);
        // The tools hold the panel 100 + 16 from the right edge. The opener lies in that same
        // stretch and ends at 300, so the panel moves down to 316. With its own width of 300 it
        // begins 416 from the right.
        Assert.Equal(new Vector2(size.X - 416, 316), pens.Position);
        page.GetChild("search")!.Visible = true;
        bench.Frames();
        // The search panel pushes it further left, to 100 + 600 + 16 + 300 = 1016 from the right
        // edge. There it is clear of the opener, so it goes back up to the 200 it asked for.
        Assert.Equal(new Vector2(size.X - 1016, 200), pens.Position);
        page.GetChild("search")!.Visible = page.GetChild("tools")!.Visible = page.GetChild("opener")!.Visible = false;
        bench.Frames();
        Assert.Equal(new Vector2(size.X - 316, 200), pens.Position);
    }

    [Fact]
    public void Below_a_bar_and_short_tools_the_whole_width_is_free()
    {
        bench.Show("""
            <box>
              <box name="bar" style="panel" left="0" top="0" right="0" h="100"/>
              <box name="tools" style="panel" left="0" top="100" w="100" h="690"/>
            </box>
            """);
        bench.Frames();
        var size = bench.Ui.Size;
        // The tools end below the window's middle, but above that of what the bar leaves.
        Assert.InRange(790, size.Y / 2, (size.Y + 100) / 2);
        // The tools reach past the window's middle, but not past the middle of what lies below the
        // bar, so the part beneath them is chosen, at full width.
        Assert.Equal(new Rect(0, 790, size.X, size.Y - 790), bench.Ui.Room.AroundMiddle(keepsWidth: true));
    }

    [Fact]
    public void Above_a_high_text_in_a_corner_the_whole_width_is_free()
    {
        bench.Show("""<box><box name="text" style="panel" left="0" bottom="0" w="700" h="900"/></box>""");
        bench.Frames();
        var size = bench.Ui.Size;
        // The text must reach over the middle of the window, or both calls below could return the
        // same part beside it.
        Assert.True(900 > size.Y / 2);
        // The same text is avoided in two ways: keepsWidth gives up its 900 units of height and
        // takes what is above, keepsHeight gives up its 700 units of width and takes what is
        // beside it.
        Assert.Equal(new Rect(0, 0, size.X, size.Y - 900), bench.Ui.Room.AroundMiddle(keepsWidth: true));
        Assert.Equal(new Rect(700, 0, size.X - 700, size.Y), bench.Ui.Room.AroundMiddle(keepsHeight: true));
    }

    [Fact]
    public void Beside_high_tools_names_keep_the_whole_height()
    {
        bench.Show("""<box><box name="tools" style="panel" left="0" top="100" w="100" h="900"/></box>""");
        bench.Frames();
        // Even with keepsWidth the height is kept here. The tools cost only 100 units of width,
        // while the free part below them would be just 536 high.
        Assert.Equal(new Rect(100, 0, bench.Ui.Size.X - 100, bench.Ui.Size.Y), bench.Ui.Room.AroundMiddle(keepsWidth: true));
    }

    [Fact]
    public void A_finger_beside_a_small_control_on_a_panel_means_it()
    {
        var check = bench.Show("""<box style="panel"><button name="check" style="check" left="100" top="100"/></box>""").Require<UiButton>("check");
        // This point is 8 units left of the control and so on the panel, which must not swallow
        // the touch.
        var beside = bench.Ui.ToScreen(new(92, 130));
        bench.World.Input.TouchDown(0, beside);
        bench.World.Input.TouchUp(0, beside);
        bench.Frames(3);
        Assert.True(check.Selected);
    }

    [Theory]
    [InlineData("false", "mine")]
    [InlineData("true", "theirs")]
    public void Fields_share_the_clipboard_but_keep_a_password(string isPassword, string copied)
    {
        var field = bench.Show($"""<box><input name="field" style="field" text="mine" password="{isPassword}"/></box>""").Require<UiInput>("field");
        var input = bench.World.Input;
        input.Clipboard.Text = "theirs";
        field.RequestFocus();
        // Control stays down for the rest of the test, since only Press lets go of its keys. So A,
        // C and V act as select all, copy and paste.
        input.KeyDown(Key.LeftControl);
        Press(Key.A, Key.C);
        // A password must not reach the clipboard, so for it the earlier text stays there.
        Assert.Equal(copied, input.Clipboard.Text);
        input.Clipboard.Text = "股骨";
        Press(Key.V);
        // Pasting works for both kinds, and replaces the whole text because Control+A has selected
        // it.
        Assert.Equal("股骨", field.Text);
    }

    [Fact]
    public void A_short_text_that_takes_the_place_of_a_long_one_is_seen_like_any_other()
    {
        var field = bench.Show("""<box><input name="field" style="field" w="400"/></box>""").Require<UiInput>("field");
        field.RequestFocus();
        var seen = Type("股骨");
        // The long text makes the field scroll. If the scrolled place were kept, the short text
        // typed next would be drawn elsewhere and its pixels would differ from the first picture.
        Type("longer than all the room that its field has");
        Assert.Equal(seen, Type("股骨"));

        byte[] Type(string text)
        {
            // Typing replaces the selection, so each call starts from the full old text and ends
            // with the new one alone.
            field.SelectAll();
            bench.World.Input.Type(text);
            bench.Frames();
            var picture = new Picture(400, 100);
            bench.Ui.DrawOn(picture, field);
            return picture.Pixels;
        }
    }

    /// <summary>
    /// Presses the keys one after another. A key goes down and up before any frame runs, so a short
    /// tap must count as well, and the frames after it let its effect settle before the next key.
    /// </summary>
    private void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            bench.World.Input.KeyDown(key);
            bench.World.Input.KeyUp(key);
            bench.Frames(2);
        }
    }
}
